// The live events of the day.
#include "server/calendar.h"
#include "server/endpoint.h"

namespace server {

ENDPOINT(GetResActivities) {
    SGetResActivities answer;
    for (const EventRun& run : RunsAt(call.data, call.now))
        if (Maybe<ResActivity> entry = EntryOfRun(run, [&](TextView path) { return call.data.Read(path); }))
            answer.activities.push_back(*entry);
    return answer;
}

}  // namespace server

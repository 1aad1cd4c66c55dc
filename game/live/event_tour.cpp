/*
 * Makes a server list of a single event from the config files on disk and has ActivityModel parse
 * it, so that the event's times are set around the present server time.
 */
#include "game/live/event_tour.h"

#include "engine/base/files.h"
#include "engine/platform/content.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/net/wire/event_entries.h"

namespace live {

void ListEvent(EActivityType kind, int64_t beganMsAgo, int64_t lastsMs) {
    std::unique_ptr<Files> serverData = MachineFiles({.data = ContentFolder() + "/../server/data"});
    auto read = [&](TextView path) {
        std::optional<Bytes> content = serverData->Read(PathBelow(DataFolder, path));
        return content ? Text(*content) : Text();
    };
    int64_t start = ActivityEntity::ServerTime() - beganMsAgo;
    // By default it began an hour ago, ends three days after its start, and can be claimed for one
    // day more.
    Maybe<ResActivity> entry = EntryOfRun({int(kind), start, start + lastsMs, start + lastsMs + DayMs}, read);
    if (!entry) throw Error(Format("server/data/events has no config for {0}", NameOf(kind)));
    SGetResActivities list;
    list.activities.push_back(*entry);
    ActivityModel::Instance().ParseActivityServerData(list);
}

}  // namespace live

/*
 * Builds one entry of the live event list from a run's times and its kind's configuration file.
 * EntryOfRun has ConfigOfKind fetch the text, merged with another kind's where the file asks for
 * it, and gives none if there is no text.
 */
#include "game/net/wire/event_entries.h"

#include "engine/base/calendar.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/live/activity_type.h"

namespace net {

RECORD(EventRun)

static Text ConfigFileOf(int64_t kind) { return Format("events/{0}.json", kind); }

// A file that is no JSON goes out as it is: the game closes that event, and the others run.
static Text ConfigOfKind(int kind, const Function<Text(TextView path)>& read) {
    Text text = read(ConfigFileOf(kind));
    Json own = Json::Parse(text);
    if (own["like"].IsNone()) return text;

    Map<Text, Text> members;
    // The kind's own document comes second, so its tables replace those of the same name. A "like"
    // inside the other document is dropped, not followed.
    for (const Json& document : {Json::Parse(read(ConfigFileOf(own["like"].AsInt()))), own})
        for (const Json& table : document)
            if (table.Name() != "like") members[table.Name()] = table.ToText();
    List<Text> written;
    for (const auto& [name, table] : members) written.push_back(ToJson(name) + ":" + table);
    return "{" + Join(written, ",") + "}";
}

Maybe<ResActivity> EntryOfRun(const EventRun& run, const Function<Text(TextView path)>& read) {
    ResActivity entry;
    entry.config = ConfigOfKind(run.kind, read);
    if (entry.config.IsNone()) return nullptr;
    // Kind 31 starting at 172800000 ms becomes k31-2, so two runs of a kind that start on one UTC
    // day share an id.
    entry.activityId = Format("k{0}-{1}", run.kind, run.start / DayMs);
    entry.activityType = NameOf(live::EActivityType(run.kind));
    entry.startTime = run.start;
    entry.endTime = run.end;
    entry.rewardEndTime = run.rewardEnd;
    entry.manualEnd = run.manualEnd;
    return entry;
}

}  // namespace net

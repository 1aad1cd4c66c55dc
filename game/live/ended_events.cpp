/*
 * Lets the save's records of events go in three steps, once the server has stopped listing them. A
 * map in the extension data holds for each such id the day on which it was first missed.
 * NoteEndedEvents fills it from each server list, LetGoOfPaidEvents replaces days that are old
 * enough by the mark IsDue, and ForgetEndedEvents removes the marked records. Each reads the map
 * afresh and writes it back only when it has changed.
 */
#include "game/live/ended_events.h"

#include <unordered_set>

#include "engine/base/json.h"
#include "engine/base/value_access.h"
#include "game/live/activity_entity.h"
#include "game/save/events/storage_activity.h"
#include "game/save/extension_data.h"
#include "game/save/storage_manager.h"

namespace live {

constexpr TextView EndedEventsKey = "EndedEvents", KeyPrefix = "Activity_";
constexpr TextView CountedKind = "ActivityComboMaster";  // analytics count its records
// IsDue takes the place of a day in the same map, so no real day may be 0.
constexpr int DaysKept = 60, IsDue = 0;

using DaysById = Map<Text, int>;

static DaysById ReadEnded() {
    DaysById ended;
    const StorageExtensionData* saved = CommonUtils::GetExtensionData(EndedEventsKey);
    // Unreadable notes count as none, so the wait for every ended event starts over.
    if (!saved || !ReadJson(*saved->Parm1, ended)) ended.clear();
    return ended;
}

static void WriteEnded(const DaysById& ended) {
    CommonUtils::SetExtensionData(EndedEventsKey, ToJson(ended), "", "", "");
}

// Asks for every record whether it goes, by its event's id.
template <class Condition>
static void SweepRecords(Condition goes) {
    StorageActivity& events = GetStorage<StorageActivity>();
    for (const RecordField& kind : valueType<StorageActivity>.record()) {
        if (kind.Name() == CountedKind) continue;
        void* records = reinterpret_cast<char*>(&events) + kind.offset;
        for (MapNode* record = nullptr; (record = ValueAccess::NextEntry(records, record));) {
            TextView id = *static_cast<const Text*>(ValueAccess::Key(record));
            // Some keys carry the prefix and others don't: "Activity_12" and "12" are the same
            // event.
            if (id.starts_with(KeyPrefix)) id.remove_prefix(KeyPrefix.size());
            if (!goes(id)) continue;
            ValueAccess::RemoveEntry(*kind.type, records, record);
            ReportChange();
        }
    }
}

void NoteEndedEvents(const List<ResActivity>& listed) {
    if (!StorageManager::Instance().Inited()) return;
    std::unordered_set<Text> running;
    for (const ResActivity& event : listed) running.insert(event.activityId);
    const DaysById before = ReadEnded();
    const int today = ActivityEntity::Today();
    DaysById ended;
    ended.MakePresent();
    // This sweep only visits, as its condition is false for each record. An id that is listed
    // again isn't carried over, so its wait starts anew should it end once more.
    SweepRecords([&](TextView id) {
        if (running.contains(id)) return false;
        // With today at 100, a noted 70 stays, a new id gets 100, and 130, from a clock since set
        // back, becomes 100. A mark of 0 survives the min.
        ended[id] = std::min(before.Get(id, today), today);
        return false;
    });
    if (ended != before) WriteEnded(ended);
}

void LetGoOfPaidEvents() {
    const int today = ActivityEntity::Today();
    DaysById ended = ReadEnded();
    bool hasChanged = false;
    // At day 100 an event missed since day 40 is marked, one since day 41 is not.
    for (auto& [id, since] : ended)
        if (since != IsDue && today - since >= DaysKept) since = IsDue, hasChanged = true;
    if (hasChanged) WriteEnded(ended);
}

void ForgetEndedEvents() {
    DaysById ended = ReadEnded();
    // An id without a note falls back to 1, which isn't IsDue, so its record stays.
    SweepRecords([&](TextView id) { return ended.Get(id, !IsDue) == IsDue; });
    if (ended.RemoveIf([](const auto& entry) { return entry.value == IsDue; })) WriteEnded(ended);
}

}  // namespace live

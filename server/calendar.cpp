/*
 * Works out which event runs matter at a given time. The calendar is read anew on each call, so an
 * edit counts from the next one. Runs of lanes are computed from the days since 1970 and stored
 * nowhere; the others are listed singly.
 */
#include "server/calendar.h"

#include "engine/base/calendar.h"
#include "engine/base/record.h"

namespace server {

constexpr const char* CalendarFile = "calendar.json";
constexpr int UsualEventDays = 3;

// Its slots follow each other, round and round, from the first day of 1970 on.
struct CalendarLane {
    int days{}, claimDays{};
    List<List<int>> slots;  // the kinds in each
};
RECORD(CalendarLane)

struct Calendar {
    Map<Text, CalendarLane> lanes;
    List<EventRun> runs;  // beside those of the lanes
};
RECORD(Calendar)

static void AddRunsOfSlot(const CalendarLane& lane, int64_t slot, List<EventRun>& runs) {
    // With days 3, slot 4 lasts from day 12 up to day 15; of three slots it takes slots[1]. The
    // caller must rule out an empty list, as its size divides.
    int64_t start = slot * lane.days * DayMs, end = start + lane.days * DayMs;
    for (int kind : lane.slots[slot % lane.slots.size()])
        runs.push_back({kind, start, end, end + lane.claimDays * DayMs});
}

List<EventRun> RunsAt(const DataFiles& data, int64_t now) {
    Calendar calendar = data.ReadJson<Calendar>(CalendarFile);
    List<EventRun> runs = calendar.runs;
    for (const auto& [name, lane] : calendar.lanes) {
        if (lane.days < 1 || lane.slots.empty()) continue;
        int64_t slot = now / DayMs / lane.days;
        // The slot before is over, but its rewards may still be open.
        if (slot > 0) AddRunsOfSlot(lane, slot - 1, runs);
        AddRunsOfSlot(lane, slot, runs);
    }
    // The end itself is already outside. Taking the later of the two keeps a run whose rewardEnd
    // lies before its end.
    runs.RemoveIf([&](const EventRun& run) { return now < run.start || now >= std::max(run.end, run.rewardEnd); });
    return runs;
}

EventRun RunInPhase(const DataFiles& data, int kind, EventPhase phase, int64_t now) {
    int days = UsualEventDays;
    // If several lanes have the kind, the last one visited decides.
    for (const auto& [name, lane] : data.ReadJson<Calendar>(CalendarFile).lanes)
        for (const List<int>& kinds : lane.slots)
            if (kinds.Contains(kind)) days = lane.days;
    // Claim with 3 days: it began 73 hours ago, ended an hour ago, and can be claimed for 23 more
    // hours.
    int64_t start = now - HourMs - (phase == EventPhase::Claim ? days * DayMs : 0), end = start + days * DayMs;
    return {kind, start, end, end + DayMs};
}

void ListOnly(DataFiles& data, const List<EventRun>& runs) {
    Calendar calendar = data.ReadJson<Calendar>(CalendarFile);
    calendar.lanes.clear();
    calendar.runs = runs;
    data.Put(CalendarFile, ToJson(calendar));
}

}  // namespace server

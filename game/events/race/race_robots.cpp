// The robots of the race: who they are, when they score, and where that leaves the player.
#include <cmath>

#include "engine/base/calendar.h"
#include "engine/base/random.h"
#include "game/events/race/race_model.h"
#include "game/framework/player_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace events::race {

constexpr int RobotsInARace = 4, StatusOfFreeHeads = 1;

// Removes what it draws, so two robots never get the same entry. The pool must not be empty.
static Text TakeAny(List<Text>& pool) {
    int index = SharedRandom().IntBelow(0, pool.size());
    Text taken = pool[index];
    pool.RemoveAt(index);
    return taken;
}

// The upper end itself is not drawn. ReadRobots has made sure that both ends exist.
static int DrawBelow(const List<int>& range) { return SharedRandom().IntBelow(range[0], range[1]); }

void ExpressCompete2021ActivityModel::CreatePlayers(Record& record) {
    // The player must stay first: LookAtTrack takes the front entry for his.
    auto& player = record.PlayerList.Add();
    player.Isme = true;
    player.PlayerName = *GetStorage<StorageCommon>().FacebookName;
    player.HeadIconID = *GetStorage<StorageCommon>().FacebookId;

    List<Text> names, heads;
    for (const auto& row : RaceTables().ExpressComplete2021RandomNPCConfigs) names.push_back(row.RandomID);
    for (const TablePlayerHead& head : PlayerManager::Instance().PlayerHeadConfigList())
        if (head.status == StatusOfFreeHeads) heads.push_back(head.Icon);
    // Ends early when names or heads run out, so three free heads make three robots. The ids 1 to
    // 4 are those by which the robots' config rows are found.
    for (int npcID = 1; npcID <= RobotsInARace && !names.empty() && !heads.empty(); ++npcID) {
        auto& robot = record.PlayerList.Add();
        robot.NpcID = npcID;
        robot.PlayerName = TakeAny(names);
        robot.HeadIconID = TakeAny(heads);
    }
}

// Cuts the time from begin to end into equal slots and draws one moment in each, away from its
// edges. The moments come out in rising order, which AllNPCTryGetScore needs.
List<uint64_t> ExpressCompete2021ActivityModel::CulAddTime(uint64_t beginTime, uint64_t endTime, int timesADay,
                                                           int64_t marginMs) {
    // Four times a day make slots of six hours. The clamp prevents a division by zero and keeps a
    // slot at a minute or longer, so that the loop advances.
    int64_t slot = DayMs / Clamp(timesADay, 1, 24 * 60);
    // Two margins can't exceed the slot. In one of six hours, a margin of one hour leaves the four
    // in the middle.
    marginMs = std::clamp<int64_t>(marginMs, 0, slot / 2);
    List<uint64_t> moments;
    for (uint64_t slotBegins = beginTime; slotBegins <= endTime; slotBegins += slot) {
        uint64_t moment = slotBegins + marginMs + SharedRandom().IntBelow(0, int(slot - 2 * marginMs));
        // The last slot may reach past the end; a moment drawn there is dropped, not moved.
        if (moment <= endTime) moments.push_back(moment);
    }
    return moments;
}

void ExpressCompete2021ActivityModel::InitStartTime() {
    Record& record = GetExpressCompete2021Storage();
    IsFirstOpenMain = *record.StartTime == 0;
    if (!IsFirstOpenMain) return;
    record.StartTime = ServerTime();
    // A race first seen after its end gets a start time, but its robots get neither moments nor
    // first points.
    if (IsActivityInReward()) return;
    for (auto& robot : record.PlayerList) {
        const ExpressCompete2021NPCConfig* row = robot.Isme ? nullptr : RaceTables().GetNPCConfigByNPCID(robot.NpcID);
        // A robot that already has moments keeps them and its score.
        if (!row || !robot.AddScoreTimes.empty()) continue;
        robot.AddScoreTimes.AddRange(
            CulAddTime(record.StartTime, EndTime, row->Change_times, row->Change_intervals * SecondMs));
        // A draw of 37 becomes 30, and a negative one 0.
        robot.Score = ParseScore(std::max(DrawBelow(row->Default_point), 0));
    }
}

static uint64_t NPCAddScore(const ExpressCompete2021NPCConfig& robot, float speed) {
    // A draw of 20 at a speed of 100 points an hour and a share of 0.25 gives 45. The clamp comes
    // before the cast, since a negative double has no defined unsigned value.
    double gain =
        std::nearbyint(double(float(DrawBelow(robot.Independent_variable)) + speed * robot.Dependent_variable));
    return uint64_t(std::clamp<double>(gain, 0, std::numeric_limits<int>::max()));
}

// Also after the end, for the moments before it: or not looking would be the way to win.
void ExpressCompete2021ActivityModel::AllNPCTryGetScore() {
    Record& record = GetExpressCompete2021Storage();
    if (record.GetRankReward || *record.StartTime == 0) return;
    uint64_t until = std::min(ServerTime(), EndTime);
    // Negative if the race was first seen after its end, because the start then lies behind the
    // end; the speed is 0 in that case.
    int64_t elapsed = until - *record.StartTime;
    // Points an hour since the start: 300 points in two hours are 150.
    float speed = elapsed > 1 ? float(*record.TotalScore * HourMs) / float(elapsed) : 0;
    for (auto& robot : record.PlayerList) {
        const ExpressCompete2021NPCConfig* row = RaceTables().GetNPCConfigByNPCID(robot.NpcID);
        int passed = 0;
        // Stops at the first moment still to come. All moments passed since the last look use the
        // present speed, and each gain is cut to tens before it is added: two gains of 45 add 80.
        // Removing them afterwards keeps them from paying twice.
        for (; row && passed < robot.AddScoreTimes.size() && robot.AddScoreTimes[passed] <= until; ++passed)
            robot.Score = *robot.Score + ParseScore(NPCAddScore(*row, speed));
        if (passed > 0) robot.AddScoreTimes.RemoveRange(0, passed);
    }
}

List<ExpressCompete2021PlayerEntry> ExpressCompete2021ActivityModel::LookAtTrack() {
    // Catching up comes before starting. On the first look there is no start time yet, so nothing
    // is scored, and the robots' first points are saved but shown as 0 until the next look.
    AllNPCTryGetScore();
    InitStartTime();
    Record& record = GetExpressCompete2021Storage();
    List<ExpressCompete2021PlayerEntry> entries;
    for (const auto& racer : record.PlayerList)
        entries.push_back(
            {*racer.PlayerName, *racer.HeadIconID, IsFirstOpenMain && !racer.Isme ? 0 : *racer.Score, *racer.Isme});

    for (auto& entry : entries)
        entry.m_RankIndex = 1 + int(std::ranges::count_if(entries, [&](const auto& other) {
                                return other.m_Score > entry.m_Score || (entry.m_Score == 0 && &other < &entry);
                            }));
    record.Rank = entries.front().m_Score > 0 ? entries.front().m_RankIndex : 0;
    return entries;
}

void ExpressCompete2021ActivityModel::SettleRank() {
    // Without the check, this look would itself start the race for a player who never saw the
    // track.
    if (*GetExpressCompete2021Storage().StartTime != 0) LookAtTrack();
}

}  // namespace events::race

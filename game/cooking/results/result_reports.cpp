/*
 * Turns moments around a win, the way home and video taps into analytics events. The functions
 * keep no state, so the caller must see to it that each is called once per occasion.
 */
#include "game/cooking/results/result_reports.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/game_helper.h"

namespace cooking {

constexpr int LevelBeforeFirstKeyBox = 1021;

// The number is the level's place in the whole game, as advertisers know it.
constexpr std::pair<int, int> MilestoneLevels[] = {
    {1151, 15},  {2151, 30},  {2251, 40},  {2301, 45},  {3051, 50},  {3101, 55},  {3151, 60},  {3201, 65},
    {3251, 70},  {3301, 75},  {4101, 85},  {4151, 90},  {5031, 120}, {5231, 140}, {6011, 160}, {6211, 180},
    {6311, 200}, {7191, 220}, {8171, 260}, {8371, 280}, {9151, 300}, {10231, 350}};

// An enter time of 2 or more sends nothing, which leaves later wins of the first level out.
void ReportFirstLevelWon(int levelId) {
    if (levelId == CommonUtils::FirstLevelId && GameHelper::GetLevelEnterTime(levelId) <= 1)
        BiUtil::SendGameEvent(GameEventType::GameEventFteFinished11);
}

// Only an exact id counts: winning 2151 sends GAME_EVENT_PASS_LV30_1, winning 2152 sends nothing.
void ReportMilestoneWon(int levelId) {
    for (auto [milestone, number] : MilestoneLevels)
        if (milestone == levelId) BiUtil::onThirdPartyTracking(Format("GAME_EVENT_PASS_LV{0}_1", number));
}

// For leaving the win, not for winning: the first level has a separate event for each.
void ReportWinLeft(int levelId) {
    if (levelId == CommonUtils::FirstLevelId) BiUtil::SendGameEvent(GameEventType::GameEventFteFinished112);
    if (levelId == LevelBeforeFirstKeyBox) BiUtil::SendGameEvent(GameEventType::GameEventFtePopUnlockRound);
}

void ReportWayHome() { BiUtil::SendGameEvent(GameEventType::GameEventFteLoadingProgressBackroom); }

void ReportVideoTap(VideoPosition placement) {
    BiUtil::SendGameEvent(GameEventType::GameEventRewardVideoTap, NameOf(placement));
}

}  // namespace cooking

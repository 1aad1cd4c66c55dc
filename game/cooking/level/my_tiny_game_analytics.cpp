// What the play object tells analytics.
#include "game/analytics/bi_util.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"

namespace cooking {

// Matched against LevelId, and reported only while the entry count of that level is at most 1, so
// a later entry sends nothing.
constexpr std::pair<int, GameEventType> FirstEntryMilestones[] = {
    {1011, GameEventType::GameEventFteEnterLevel11},
    {1021, GameEventType::GameEventFteEnterLevel21},
};

// Keyed by the DisplayID text and not by LevelId, so a key must be spelled exactly as the level's
// row has it.
constexpr std::pair<TextView, GameEventType> WinMilestones[] = {
    {"15-1", GameEventType::GameEventFteCompleteLevel151},   {"20-1", GameEventType::GameEventFteCompleteLevel201},
    {"30-1", GameEventType::GameEventFteCompleteLevel301},   {"50-1", GameEventType::GameEventFteCompleteLevel501},
    {"60-1", GameEventType::GameEventFteCompleteLevel601},   {"90-1", GameEventType::GameEventFteCompleteLevel901},
    {"100-1", GameEventType::GameEventFteCompleteLevel1001}, {"120-1", GameEventType::GameEventFteCompleteLevel1201},
    {"150-1", GameEventType::GameEventFteCompleteLevel1501}, {"200-1", GameEventType::GameEventFteCompleteLevel2001},
};

// Needs a level to be set, as it reads LevelId from it for every row of the table.
void MyTinyGame::SendBiEvent() const {
    for (auto [levelId, milestone] : FirstEntryMilestones)
        if (levelId == level->LevelId && GameHelper::GetLevelEnterTime(levelId) <= 1)
            analytics::BiUtil::SendGameEvent(milestone);
}

// Reads the id from the level's own copy of its row. A level whose DisplayID is not in the table
// sends nothing.
void MyTinyGame::SendCompleteLevelBI() {
    for (auto [displayId, milestone] : WinMilestones)
        if (Level()->CopyConfig.DisplayID == displayId) analytics::BiUtil::SendGameEvent(milestone);
}

// The last one that the streak grants, or 0.
static uint32_t GrantedBoost(Ref<StreakInLevel> streak, const LevelCollection& level) {
    // A streak that is not open comes in as null and counts as having granted nothing.
    if (!streak) return 0;
    uint32_t granted = 0;
    // The order of this list decides which boost is told when several are held: each match
    // overwrites the one before. With SupperCook and InstantCook both granted, InstantCook is
    // returned. A level on an activity timeline yields 0 whatever the streak holds.
    for (BoostTypeEnum boost :
         {BoostTypeEnum::SupperCook, BoostTypeEnum::DoubleProfit, BoostTypeEnum::InstantCook, BoostTypeEnum::AutoServe})
        if (streak->IsHaveBuff(boost) && !level.IsUseActivityTimeline()) granted = uint32_t(boost);
    return granted;
}

// Clears the reported boost and keeps the grants in the two members. SaveWinStreakBI puts them
// into the report later, when the failed windows are due.
void MyTinyGame::ParseWinStreakBI() {
    GameBIManager::Instance().LevelInfo.winStreakBoost = 0;
    winStreakBoost = GrantedBoost(InLevelEvents::Instance().WinStreak.IfOpen(), *level);
    mysteryBoxBoost = GrantedBoost(InLevelEvents::Instance().MysteryBox.IfOpen(), *level);
}

// Both streaks share the one report field, and the mystery box is written last, so it wins. Its 0
// is skipped, or it would wipe what the win streak has just put there.
void MyTinyGame::SaveWinStreakBI() const {
    const InLevelEvents& entered = InLevelEvents::Instance();
    auto& report = GameBIManager::Instance().LevelInfo;
    if (entered.WinStreak.IfOpen()) report.winStreakBoost = winStreakBoost;
    if (entered.MysteryBox.IfOpen() && mysteryBoxBoost != 0) report.winStreakBoost = mysteryBoxBoost;
}

}  // namespace cooking

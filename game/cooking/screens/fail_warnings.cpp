/*
 * Asks the events one after another whether leaving this level would cost the player something,
 * and stops at the first that opens its warning. Each check looks for its open event, tests what
 * is at stake, and returns whether it has warned. Some warnings are also reported to analytics on
 * the way.
 */
#include "game/cooking/screens/fail_warnings.h"

#include "game/analytics/bi_util.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/level_collection.h"
#include "game/live/activity_type.h"

namespace cooking {
namespace {

// Opens the event's warning if it applies.
bool WarnIf(bool applies, WarningEventInLevel& event, const FailWarning& warning) {
    if (applies) event.OpenWarning(warning);
    return applies;
}

// Returns true without a condition, so it can close a chain of &&. The terms before it decide
// whether the warning opens at all, and must stay in front.
bool WarnAndReport(WarningEventInLevel& event, const FailWarning& warning, bool saysWinBuff,
                   OpsEventType type = OpsEventType::GameFeature) {
    event.OpenWarning(warning);
    analytics::BiUtil::SendOpsEvent(type, OpsEventAction::QuitPopup, event.ActivityId(), ToText(warning.level->LevelId),
                                    saysWinBuff ? "win_buff" : "lose_buff");
    return true;
}

bool WarnOfWinStreak(const InLevelEvents& events, const FailWarning& warning) {
    Ref<WinStreakInLevel> streak = events.WinStreak.IfOpen();
    // A streak isn't at stake in an event's restaurant or in a challenge, so the next event gets
    // its turn there.
    bool isAtStake = !ActivityBuffModel::Instance().IsActivityRestaurant(warning.level->MapId) &&
                     !events.ChallengeOf(*warning.level);
    return streak && isAtStake && WarnAndReport(*streak, warning, !streak->HasActivedBuffs(), OpsEventType::WinStreak);
}

bool WarnOfFoodAdventure(const InLevelEvents& events, const FailWarning& warning) {
    Ref<FoodAdventureInLevel> adventure = events.FoodAdventure.IfOpen();
    // One coin is enough to warn; with 0 there is nothing to lose.
    return adventure && WarnIf(adventure->OutputCoinNum() >= 1, *adventure, warning);
}

bool WarnOfMagicHat(const InLevelEvents& events, const FailWarning& warning) {
    Ref<MagicHatInLevel> hat = events.MagicHatInForce();
    return hat && events.IsOrdinaryMap(warning.level->MapId) && WarnAndReport(*hat, warning, hat->IsHatActived());
}

bool WarnOfMysteryBox(const InLevelEvents& events, const FailWarning& warning) {
    Ref<MysteryBoxInLevel> box = events.MysteryBox.IfOpen();
    // A box without a run of wins has nothing to lose, and one outside the ordinary maps isn't
    // touched by this level.
    if (!box || box->GetWinLevelContinuousAmount() == 0 || !events.IsOrdinaryMap(warning.level->MapId)) return false;
    return WarnAndReport(*box, warning, box->HasActivedBuffs());
}

bool WarnOfComboMaster(const InLevelEvents& events, const FailWarning& warning) {
    Ref<ComboMasterInLevel> master = events.ComboMaster.IfOpen();
    const LevelCollection& level = *warning.level;
    if (!master || !master->AppliesTo(level.LevelId)) return false;
    // Warns only once the best combo has met the target, for until then leaving forfeits nothing.
    return WarnIf(master->DoesMeetTarget(level.LevelId, level.ComboMgr->MaxComboRecord), *master, warning);
}

bool WarnOfCandies(const InLevelEvents& events, const FailWarning& warning) {
    Ref<HalloweenCandyInLevel> candy = events.HalloweenCandy.IfOpen();
    int collected = warning.level->GetCurrentActivityCount(live::EActivityType::OPS_EVENT_TYPE_HALLOWEEN_CANDY);
    return candy && WarnIf(collected > 0, *candy, warning);
}

}  // namespace

bool TryOpenFailWarning(const FailWarning& warning) {
    // The order is the priority: with a streak at stake and three candies collected, only the
    // streak warns. A new check needs the same signature, or the list has no common type.
    for (auto warn :
         {WarnOfWinStreak, WarnOfFoodAdventure, WarnOfMagicHat, WarnOfMysteryBox, WarnOfComboMaster, WarnOfCandies}) {
        if (warn(InLevelEvents::Instance(), warning)) return true;
    }
    return false;
}

}  // namespace cooking

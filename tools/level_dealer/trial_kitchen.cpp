/*
 * Launches the game once, without a window, and then plays trial after trial in it. The
 * constructor hooks into the gathering of a level; Play points `current` at its trial, sets
 * upgrades, skill and seed in the game's shared managers and enters the level anew, whereupon the
 * hook puts the trial's rows in. IsStuckIn strings several plays together as the tries of one
 * player. Since all trials share one game, what a trial depends on must be set again before each.
 */
#include "tools/level_dealer/trial_kitchen.h"

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr int FramesPerSecond = 20;
constexpr int LastLevel = 5153;
constexpr float LongestLaunch = 1000, LongestLevel = 900;
constexpr int TriesWithoutBoost = 3, MostTries = 6;
// That is 5,153,000,000, while first seeds up to the last level end at 5,153,000, so later tries
// don't run into another player's first ones.
constexpr uint64_t NextTry = 1000 * FirstSeedOf(LastLevel);  // away from the tries of all other players

TrialKitchen::TrialKitchen()
    : driver({.name = "Trials",
              .headless = true,
              .headlessFramesPerSecond = FramesPerSecond,
              .keepsFiles = false,
              .hasNetwork = false,
              .isDevelopment = true}) {
    SetLogTarget({});
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().Level.emplace().LevelID = 1011;
    MyMain::Launch();
    for (float waited = 0; !MyMain::myGame().IsInTinyGame() && waited < LongestLaunch; ++waited) Run(1);
    ClientMgr::Instance().DebugUnlockLevel(LastLevel, SubLevelCount);
    // Runs while Play enters a level, so `current` must be set by then. The level is reset last,
    // to start from the rows that were just put in.
    LevelHooks::Instance().Gathered.Add(&MyMain::myGame(), [this](LevelCollection& level) {
        level.CopyConfig = current->level;
        level.CopyConfig.OverlappedDefaultPatience +=
            AdjustLevelManager::Instance().GetAdjustPatienceChangeValue(current->level);
        level.TimelineConfig = current->timeline;
        level.ResetByGame({});
    });
}

void TrialKitchen::Run(float seconds) {
    if (!driver.Run(seconds)) throw Error("The game was told to quit");
}

static int WorthOf(const TimelineConfig& timeline, const LevelCollection& level) {
    int worth = 0;
    for (const TimelineCustomerInfo& guest : timeline.Infos)
        for (int food : guest.Foods) worth += FoodHelper::GetFoodPrice(level, food);
    return worth;
}

TrialEnd TrialKitchen::Play(const Trial& trial) {
    // What closes may open the next one, whose buttons the robot would tap in the new level.
    UIManager::Instance().ClearAllWindows();
    Run(1);
    current = &trial;
    int mapId = trial.level.RestaurantId();
    // Goes through all rows of the map and not just the trial's upgrades, so that none stays from
    // the trial before.
    for (const UpgradeConfig& row : MapConfigManager::Instance().MapConfigDict.at(mapId)->UpgradeConfigs())
        progress::FCUpgradeManager::Instance().SetUpgradeItemLevel(mapId, row.Id, trial.upgrades.Get(row.Id));
    // A next try keeps the losses that were counted before it, since they are what eases it.
    if (!trial.isNextTry) AdjustLevelManager::Instance().Reset();
    RobotSettings::Instance().StandIn(trial.skill);
    // Seeded before the level is entered, so that its building draws from the trial's seed, too.
    SharedRandom() = Random(trial.seed);
    // Within the state: leaving that would drop all that the next level needs again.
    Ref<MyTinyGame> game = MyMain::myGame().GetTinyGame();
    UIManager::Instance().ClearAllWindows();
    game->Exit();
    TinyGameFsmParam wanted;
    wanted.LevelID = trial.level.LevelId;
    wanted.BoostIds = trial.boosts;
    game->Enter(wanted);
    // Goes frame by frame, so that the seconds counted below start as soon as the level is built.
    for (float waited = 0; !game->IsBuilt() && waited < LongestLaunch; ++waited) Run(1.0f / FramesPerSecond);

    const LevelResult& result = game->Level()->LevelResult;
    const CustomerManager& customers = *game->Level()->CustomerMgr;
    List<int> scores, unseen;
    int lull = 0, longestLull = 0;
    for (float seconds = 0; seconds < LongestLevel; ++seconds) {
        // Not a frame longer, or the robot's next tap would press what opens then.
        for (int frame = 0; frame < FramesPerSecond && !game->HasEnded(); ++frame) Run(1.0f / FramesPerSecond);
        scores.push_back(result.CurrentScore);
        // Where time runs out, they begin anew after the last one.
        int waiting = 100 * customers.CustomerWaitQueue.size() / trial.timeline.Infos.size();
        // The share can only fall: if 5 of 40 guests are left, it is 12, and it stays there when
        // the queue is filled again.
        unseen.push_back(unseen.empty() ? waiting : std::min(waiting, unseen.back()));
        if (game->HasEnded()) break;
        lull = customers.GetCustomerCountOnScreen() == 0 ? lull + 1 : 0;
        longestLull = std::max(longestLull, lull);
    }
    if (!result.IsSuccess) AdjustLevelManager::Instance().Lose();  // as whoever leaves the window of the loss
    return {.isWon = result.IsSuccess,
            .score = result.CurrentScore,
            .coins = result.RewardCoins,
            .worth = WorthOf(trial.timeline, *game->Level()),
            .scores = std::move(scores),
            .unseen = std::move(unseen),
            .longestLull = longestLull};
}

static BoostTypeEnum HelpIn(const CopyConfig& level) {
    if (level.MatchFailedType(FailedType::Scorch) || level.MatchFailedType(FailedType::All))
        return BoostTypeEnum::SupperCook;
    return level.LevelPassType == LevelPassType::Coin ? BoostTypeEnum::DoubleProfit : BoostTypeEnum::InstantCook;
}

bool TrialKitchen::IsStuckIn(Trial trial) {
    for (int tries = 0; tries < MostTries; ++tries) {
        // Tries 0 to 2 go without a boost, 3 to 5 with one.
        if (tries == TriesWithoutBoost) trial.boosts = {HelpIn(trial.level)};
        if (Play(trial).isWon) return false;
        // From here on Play doesn't reset the easing, and the shifted seed gives the player
        // another day.
        trial.isNextTry = true;
        trial.seed += NextTry;
    }
    return true;
}

}  // namespace cooking

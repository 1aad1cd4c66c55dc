/*
 * Brings a running game to the home screen with the state a plan asks for. The constructor hangs
 * the changes to the save on WhenLoggedIn, and GoHome then ticks the game until it is home.
 * Restart does the same without applying the plan again, since it only renews the daily present.
 */
#include "tests/support/home_game.h"

#include <gtest/gtest.h>

#include "game/account/windows/ui_loading_controller.h"
#include "game/framework/rewards.h"
#include "game/guide/teaching.h"
#include "game/home/daily/local_day.h"
#include "game/launch/launch_plan.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace framework {

constexpr float LongestWayHomeSeconds = 40, WayHomeFrameSeconds = 0.05f;

HomeGame::HomeGame(const HomePlan& plan)
    : RunningGame(plan.around, plan.screen), logsIn(plan.logsIn), isTaught(plan.isTaught) {
    // The plan is copied into the hook, so the hook doesn't depend on how long the caller's plan
    // lives.
    launch::LaunchPlan::Instance().WhenLoggedIn = [plan, this] {
        if (plan.pastLevel > 0) launch::BookWinsBefore(plan.pastLevel + 1);
        if (!plan.has.empty())
            for (auto [id, amount] : CommonUtils::GetProceedsList(plan.has))
                CommonUtils::AddReward(id, amount, {ItemChangeReason::CreateProfile}, true);
        plan.before();
        // Read last, because `before` may be what sets the day.
        hasDailyPresent = GetStorage<StorageGlobal>().DailyBonus.LastClaimDailyBonusDay > 0;
    };
    GoHome();
}

void HomeGame::Restart() {
    RunningGame::Restart();
    if (hasDailyPresent)
        launch::LaunchPlan::Instance().WhenLoggedIn = [] {
            // Uses the day of the restart, as the clock may have moved on since the plan was
            // applied.
            GetStorage<StorageGlobal>().DailyBonus.LastClaimDailyBonusDay = home::LocalDay();
        };
    GoHome();
}

void HomeGame::GoHome() {
    guide::Teaching::Instance().IsOff = !isTaught;
    launch::LaunchPlan::Instance().AsksServer = logsIn;
    launch::LaunchPlan::Instance().StopsBeforeLogin = false;
    // Being home underneath the loading window doesn't count yet.
    auto isAtHome = [] { return MyMain::myGame().IsInDecoration() && !account::UILoadingController::IsShown(); };
    for (float waited = 0; !isAtHome(); waited += WayHomeFrameSeconds) {
        // A failed ASSERT leaves only GoHome, so the caller carries on with a game that isn't
        // home.
        ASSERT_LT(waited, LongestWayHomeSeconds) << "the game doesn't get home" << testing::PrintToString(errors);
        Tick(WayHomeFrameSeconds);
    }
}

}  // namespace framework

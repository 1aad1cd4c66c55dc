/*
 * Takes one player through three starts of the game and compares his belongings after each, so
 * that a gift given twice or a reward owed too early shows up.
 */
#include <gmock/gmock.h>

#include "game/framework/user_data_moudule.h"
#include "game/launch/launch_plan.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace launch {

namespace {

void GoOnToTheTown(RunningGame& game) {
    // Restart comes before this in each round, and the login follows only once the flag is off.
    LaunchPlan::Instance().StopsBeforeLogin = false;
    game.Run(2, 0.04f);
}

}  // namespace

TEST(TheLogin, WelcomesANewPlayerOnceAndOwesAnOldOneTheRewardOfANewVersion) {
    RunningGame game;
    // The rounds are a new player, the same one again, and the same one after an update. Adding
    // the bool raises the version code by 1 in the third round only.
    for (bool isUpdated : {false, false, true}) {
        game.device.facts.versionCode += isUpdated;
        game.Restart();
        GoOnToTheTown(game);
        EXPECT_TRUE(MyMain::myGame().IsInDecoration());
        EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Coin), 200);
        EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Gem), 30);
        EXPECT_EQ(progress::EnergyModel::Instance().EnergyNumber(), 5);
        EXPECT_EQ(store::StoreUIModel::Instance().BoostCount(int(BoostTypeEnum::SupperCook)), 2);
        EXPECT_EQ(GetStorage<StorageGlobal>().UpgradeReward.PendingUpgradeReward, isUpdated);
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace launch

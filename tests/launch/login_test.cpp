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

const Text Menu = "Main/UI/Canvas/Root/LevelMenu(Clone)/Root/";

void GoOnToTheMenu(RunningGame& game) {
    LaunchPlan::Instance().StopsBeforeLogin = false;
    game.Run(2, 0.04f);
}

}  // namespace

TEST(TheLogin, WelcomesANewPlayerOnceAndOwesAnOldOneTheRewardOfANewVersion) {
    RunningGame game;
    for (bool isUpdated : {false, false, true}) {
        game.device.facts.versionCode += isUpdated;
        game.Restart();
        GoOnToTheMenu(game);
        EXPECT_TRUE(MyMain::myGame().IsInDecoration());
        EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Coin), 200);
        EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Gem), 30);
        EXPECT_EQ(progress::EnergyModel::Instance().EnergyNumber(), 5);
        EXPECT_EQ(store::StoreUIModel::Instance().BoostCount(int(BoostTypeEnum::SupperCook)), 2);
        EXPECT_EQ(GetStorage<StorageGlobal>().UpgradeReward.PendingUpgradeReward, isUpdated);
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheLevelMenu, OffersTheNewestLevelAndOfAWonOneTheNextStar) {
    RunningGame game;
    for (int won : {1011, 1012, 1021}) progress::ClientMgr::Instance().FinishLevel(won);
    GoOnToTheMenu(game);
    EXPECT_EQ(game.TextOf(Menu + "Chosen/Name"), "Level 3-1");
    game.Tap(Menu + "Levels/Grid/Level1011");
    game.Tick();
    EXPECT_EQ(game.TextOf(Menu + "Chosen/Name"), "Level 1-3");
    game.Tap(Menu + "Levels/Grid/Level1041");
    game.Tap(Menu + "Restaurants/Restaurant2");
    EXPECT_EQ(game.TextOf(Menu + "Chosen/Name"), "Level 1-3");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheLevelMenu, OffersLivesForGemsInPlaceOfALevelWhenNoneIsLeft) {
    RunningGame game;
    GoOnToTheMenu(game);
    progress::EnergyModel::Instance().CostEnergy(5, {});
    game.Tap(Menu + "Chosen/Play");
    game.Run(1.5f, 0.1f);
    EXPECT_TRUE(MyMain::myGame().IsInDecoration());
    game.Tap("Main/UI/Canvas/Root/Notice(Clone)/notice/ButtonObject/RetryButton");
    game.Run(1, 0.1f);
    EXPECT_EQ(progress::EnergyModel::Instance().EnergyNumber(), 5);
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Gem), 18);
}

}  // namespace launch

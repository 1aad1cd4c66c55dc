#include "game/framework/user_data_moudule.h"
#include "game/config/decoration_config_manager.h"

#include <gtest/gtest.h>

#include "game/config/cooking/game_config_manager.h"
#include "game/net/messages/account.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_common.h"
#include "tests/support/running_game.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace framework {

// The game is declared before the module, so it is constructed first and destroyed last.
struct PurseTest : testing::Test {
    using Purse = UserDataMoudule;
    SavedGame game;
    UserDataMoudule module;
};

TEST_F(PurseTest, SpendsOnlyWhatIsThere) {
    EXPECT_TRUE(Purse::CanAford(ResourceId::Gem, 0));
    EXPECT_FALSE(Purse::CostRes(ResourceId::Gem, 1, {}));
    Purse::AddRes(ResourceId::Gem, 9, {});
    // A negative amount must not work as a hidden charge: the balance stays at 9. In the same way
    // CostRes refuses 0 and -3, and 10 because it is more than there is.
    Purse::AddRes(ResourceId::Gem, -5, {});
    for (int refused : {10, 0, -3}) EXPECT_FALSE(Purse::CostRes(ResourceId::Gem, refused, {})) << refused;
    EXPECT_EQ(Purse::GetRes(ResourceId::Gem), 9);

    EXPECT_TRUE(Purse::CostRes(ResourceId::Gem, 9, {}));
    EXPECT_EQ(Purse::GetRes(ResourceId::Gem), 0);
    EXPECT_EQ(game.log.back(), "扣费:Gem 数量:9");
}

TEST_F(PurseTest, BalancesStayBetweenZeroAndTheLargestNumber) {
    Purse::SetRes(ResourceId::Key, -3);
    EXPECT_EQ(Purse::GetRes(ResourceId::Key), 0);

    Purse::SetRes(ResourceId::Coin, INT32_MAX - 1);
    // INT32_MAX - 1 + 100 would overflow, so the sum stops at INT32_MAX.
    Purse::AddRes(ResourceId::Coin, 100, {});
    EXPECT_EQ(Purse::GetRes(ResourceId::Coin), INT32_MAX);
}

TEST_F(PurseTest, ABalanceOutlivesACrashOneFrameLater) {
    Purse::AddRes(ResourceId::Coin, 450, {});
    // One frame is enough for the balance to be written. The crash comes right after it.
    game.Tick();
    game.Crash();
    EXPECT_EQ(Purse::GetRes(ResourceId::Coin), 450);
}

TEST_F(PurseTest, UnlimitedLivesAreATimeAndNoBalance) {
    Purse::AddRes(ResourceId::Energy_Infinity, 3600, {});
    Purse::AddRes(ResourceId::Energy_Infinity, 600, {});
    // The two grants add up: 3600 + 600 = 4200 seconds, or 4,200,000 milliseconds. The tolerance
    // stays just under one second.
    EXPECT_NEAR(progress::EnergyModel::Instance().EnergyUnlimitedLeftTime(), 4'200'000, 999);
    EXPECT_EQ(Purse::GetRes(ResourceId::Energy_Infinity), 0);
}

TEST_F(PurseTest, BoughtBoostsAreNamedInTheReason) {
    auto details = [&](ItemChangeReason reason, ResourceId id) {
        // For a boost bought with Iap its name goes in front, x and y move back one place and z
        // drops out. Another resource or another reason leaves the three details untouched.
        ItemChangeReasonArgs args = module.ItemChangeReasonAddInfo({reason, "x", "y", "z"}, id);
        return Format("{0} {1} {2}", args.data1, args.data2, args.data3);
    };
    EXPECT_EQ(details(ItemChangeReason::Iap, ResourceId::AddTime), "AddTime x y");
    EXPECT_EQ(details(ItemChangeReason::Iap, ResourceId::Gem), "x y z");
    EXPECT_EQ(details(ItemChangeReason::Ads, ResourceId::AddTime), "x y z");
}

TEST_F(PurseTest, TheTownGetsRecordsOnlyForWhatItsTablesKnow) {
    // Stage 3, node 4 and item 5 are the only known ids. InitConfigs has to come after the tables
    // are put in place.
    game.assets.Put("configs/globalanddecoration/stages.json", R"([{"id": 3}])");
    game.assets.Put("configs/globalanddecoration/nodes.json", R"([{"id": 4, "defaultItem": 5}])");
    game.assets.Put("configs/globalanddecoration/item.json", R"([{"id": 5}])");
    DecorationConfigManager::Instance().InitConfigs();

    StorageItem* item = Purse::GetStorageItem(1, 2, 3, 4, 5);
    ASSERT_TRUE(item);
    // The second request must return the same record and not make another.
    EXPECT_EQ(Purse::GetStorageItem(1, 2, 3, 4, 5), item);
    EXPECT_EQ(Purse::GetStorageNode(1, 2, 3, 4)->Id, 4);
    EXPECT_EQ(Purse::GetStorageNode(1, 2, 3, 4)->CurrentItemId, 5);

    // Each of these has one unknown id, for the stage, the node and the item in turn, and each
    // adds one error. The area still has a single stage afterwards, so the failed request for
    // stage 9 left no record behind.
    EXPECT_FALSE(Purse::GetStorageItem(1, 2, 9, 4, 5));
    EXPECT_FALSE(Purse::GetStorageItem(1, 2, 3, 9, 5));
    EXPECT_FALSE(Purse::GetStorageItem(1, 2, 3, 4, 9));
    EXPECT_EQ(game.errors.size(), 3u);
    EXPECT_EQ(Purse::GetStorageArea(1, 2).StagesData.size(), 1);
}

TEST_F(PurseTest, OnlyTheLastFailedLevelIsRemembered) {
    module.SetFailedLevelCount(1011, 2);
    module.SetFailedLevelNoticed(1011, true);
    // A new count for the same level keeps the noticed flag. A count for another level replaces
    // the record, so 1011 falls back to 0.
    module.SetFailedLevelCount(1011, 3);
    EXPECT_TRUE(module.IsFailedLevelNoticed(1011));
    EXPECT_EQ(module.GetFailedLevelCount(1011), 3);

    module.SetFailedLevelCount(1021, 1);
    EXPECT_FALSE(module.IsFailedLevelNoticed(1021));
    EXPECT_EQ(module.GetFailedLevelCount(1011), 0);
}

TEST_F(PurseTest, TheServerHearsOfAnInvitedPlayerUntilItAnswers) {
    ServerStandIn api;
    GameConfigManager::Instance().GlobalConfig.InviteRewardLevel = 1000005;
    GetStorage<StorageCommon>().InviteCode = "friend";
    module.PassLevel(1, 1000004);
    EXPECT_EQ(api.Waiting(), 0);

    module.PassLevel(1, 1000005);
    EXPECT_EQ(api.Next<CInviteFinished>().inviteCode, "friend");
    api.Fail(ErrorCode::NetworkError);
    // The first report failed, so the next pass sends it again, even though this level is below
    // the reward level. Once it is answered, later passes send nothing.
    module.PassLevel(1, 1000002);
    api.Answer(SInviteFinished());
    module.PassLevel(1, 1000003);
    EXPECT_EQ(api.Waiting(), 0);

    EXPECT_EQ(module.GetMaxPassedLevelId(1), 1000005);
    // The next level follows the one passed last, 1000003, although 1000004 has been passed
    // already. The highest level passed is kept separately and does not go down.
    EXPECT_EQ(module.GetNextLevelId(1), 1000004);
}

TEST(UserDataMoudule, AMapBeginsAtItsFirstLevel) {
    RunningGame game;
    game.Run(1);
    Ref<UserDataMoudule> module = MyMain::myGame().ModuleMgr.Get<UserDataMoudule>();
    EXPECT_EQ(module->GetNextLevelId(99), UserDataMoudule::NoLevelUnlocked);
    EXPECT_EQ(module->GetMaxUnlockMapId(), 1);

    // Asking for the next level of map 2 also unlocks that map, as the two checks below show. Map
    // 99 has no levels, and asking for it changed nothing.
    EXPECT_EQ(module->GetNextLevelId(2), 2011);
    EXPECT_EQ(module->GetMaxUnlockMapId(), 2);
    EXPECT_EQ(module->GetMaxUnlockLevelId(), 2011);
}

}  // namespace framework

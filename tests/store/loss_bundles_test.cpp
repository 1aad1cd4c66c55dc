/*
 * Follows the two bundles offered around a lost level: when they may be shown, what they deliver
 * and how long they rest or keep their draw. Most tests set the clock and call the models
 * directly, since the rules depend on days and hours. One plays from home to a lost level and buys
 * through the window.
 */
#include <gtest/gtest.h>

#include <set>

#include "game/config/cooking/game_config_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/store/bundles/level_failed_bundle_model.h"
#include "game/store/bundles/moreguest_bundle_model.h"
#include "tests/home/at_home.h"
#include "tests/support/play_from_home.h"
#include "tests/support/running_game.h"
#include "tests/support/shopping_game.h"

namespace store {

constexpr int64_t SomeDayOf2024 = 1'720'000'000'000;

TEST(TheLevelFailedBundle, GoesByWhatThePlayerHasPaidAndWhen) {
    RunningGame game;
    game.clock.utcMs = SomeDayOf2024;
    LevelFailedBundleModel& bundle = LevelFailedBundleModel::Instance();
    // The bundle isn't offered to a new player; finishing level 1061 opens it.
    EXPECT_FALSE(bundle.CanShow());
    ClientMgr::Instance().FinishLevel(1061);
    // Row 0 means no offer. Below 1000 cents row 1 is shown even right after a payment. From 1000
    // on, the time since the last payment decides: nothing at 23 hours, row 3 at 24, and row 2 at
    // 14 days.
    for (auto [cents, hoursAgo, row] : {std::tuple{999, 0, 1}, {1000, 23, 0}, {1000, 24, 3}, {1000, 14 * 24, 2}}) {
        GetStorage<StorageCommon>().RevenueUSDCents = cents;
        GetStorage<StorageCommon>().LastRevenueTime = SomeDayOf2024 - hoursAgo * HourMs;
        EXPECT_EQ(bundle.CanShow() ? bundle.Config->id : 0, row) << cents << " cents, " << hoursAgo << " hours ago";
    }
}

TEST(TheLevelFailedBundle, DeliversWhatWasBoughtWhateverIsOnOfferAndThenRests) {
    RunningGame game;
    game.clock.utcMs = SomeDayOf2024;
    ClientMgr::Instance().FinishLevel(1061);
    ASSERT_TRUE(LevelFailedBundleModel::Instance().CanShow());
    // An unknown product gives no reward, while a known one is delivered whichever row is on offer
    // at the time.
    EXPECT_EQ(LevelFailedBundleModel::Instance().PurchasedSuccessfully(17), std::nullopt);
    EXPECT_EQ(LevelFailedBundleModel::Instance().PurchasedSuccessfully(2202)->Get(ResourceId::Gem), 100);

    game.Restart();
    LevelFailedBundleModel& bundle = LevelFailedBundleModel::Instance();
    // The purchase now lies 30 days in the future. Counted from there, the rest would last over a
    // month; instead it ends between 23 and 25 hours after the time that was set back.
    game.clock.utcMs -= 30 * DayMs;  // it was ahead
    EXPECT_FALSE(bundle.CanShow());
    game.clock.utcMs += 23 * HourMs;
    EXPECT_FALSE(bundle.CanShow());
    game.clock.utcMs += 2 * HourMs;
    EXPECT_TRUE(bundle.CanShow());
}

TEST(TheLevelFailedBundle, IsBoughtBesideALostLevelAndKept) {
    ShoppingGame game({.pastLevel = 2011, .before = home::HaveNoPresentsDue});
    int gems = home::Held(ResourceId::Gem);
    PlayFromHome(game);
    game.Run(8, 0.1f);
    cooking::LevelResult& result = MyMain::myGame().GetTinyGame()->Level()->LevelResult;
    // One point short, so the end dispatched below is a loss.
    result.CurrentScore = result.NeedScore - 1;
    cooking::GameEventDispatcher::Instance().Dispatch(cooking::GameEventConst::C_GameEnd);
    game.Run(5, 0.1f);
    game.PressBack();  // the offer to go on
    game.Run(1);
    Text offer = home::Windows + "LevelFailedUI(Clone)/LevelFailedUI/InfiniteGroup";
    // Held from before the purchase, to check that this very panel is hidden once its bundle is
    // bought.
    Ref<Node> panel = game.Find(offer);
    game.Tap(offer + "/BuyButton");
    game.FinishPurchase();
    EXPECT_FALSE(panel->IsActive());

    // The gems and the unlimited energy must be saved by the time the purchase is finished, as a
    // crash leaves no later chance.
    game.files.CrashNow();
    game.Restart();
    EXPECT_EQ(home::Held(ResourceId::Gem), gems + 30);
    EXPECT_TRUE(EnergyModel::Instance().IsEnergyUnlimited());
}

TEST(TheContinueBundle, KeepsItsDrawForADayOrUntilItIsBought) {
    RunningGame game([](TestGame& around) {
        around.clock.utcMs = SomeDayOf2024;
        // The 0 in the reward list is the place for the drawn item, whose count is multiplied by
        // the 2 beside it: item 4 comes as 2 * 3 = 6 and item 5 as 2 * 1 = 2. Item 8 has weight 0
        // and is never drawn.
        around.assets.Put("Configs/Cooking/CommonConfig/moreguestbundle.json", R"({"config": [{"ShopItemId": 9,
            "OriginalItem": 5, "IsOpen": 1, "RewardItemList": [0, 201], "RewardItemCountList": [2, 500],
            "RandomItemList": [4, 8, 5], "RandomItemCountList": [3, 9, 1], "RandomItemWeightList": [1, 0, 1]}]})");
    });
    MoreguestBundleModel& bundle = MoreguestBundleModel::Instance();
    const MoreguestBundleConfig& row = *bundle.GetConfig(BoostTypeEnum::AddTime);
    std::set<std::pair<int, int>> drawn;
    // Asks twice a day and expects the same answer. Forty days at equal weights are enough for
    // both items to turn up.
    for (int day = 0; day < 40; ++day, game.clock.utcMs += DayMs) {
        UIItemData item = bundle.GetRewardWithRandom(row)[0];
        EXPECT_EQ(bundle.GetRewardWithRandom(row)[0], item);
        drawn.insert({int(item.id), item.count});
    }
    EXPECT_EQ(drawn, (std::set<std::pair<int, int>>{{4, 6}, {5, 2}}));

    EXPECT_TRUE(bundle.GetOpenState(BoostTypeEnum::AddTime));
    UIItemData today = bundle.GetRewardWithRandom(row)[0];
    // The product has to be the one of a row in the table; 9 is, 8 isn't, and nothing is given for
    // it.
    EXPECT_FALSE(bundle.PopRewardUIWindow({.id = 8}));
    EXPECT_TRUE(bundle.PopRewardUIWindow({.id = 9}));
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(int(today.id)), today.count);
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Coin), 500);
    drawn.clear();
    // The clock stands still here, so a change of item can come from a purchase but not from a new
    // day.
    for (int purchase = 0; purchase < 40; ++purchase) {
        UIItemData next = bundle.GetRewardWithRandom(row)[0];
        drawn.insert({int(next.id), next.count});
        bundle.PopRewardUIWindow({.id = 9});
    }
    EXPECT_EQ(drawn.size(), 2) << "each purchase makes room for another draw";

    // Whoever has the boost in hand is not offered its bundle.
    StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::AddTime), 1, {}, false);
    EXPECT_FALSE(bundle.GetOpenState(BoostTypeEnum::AddTime));
}

}  // namespace store

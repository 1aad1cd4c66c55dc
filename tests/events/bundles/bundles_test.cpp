#include <gmock/gmock.h>

#include "game/events/bundles/magic_box/magical_sale_controller.h"
#include "game/events/bundles/special/special_bundle_controller.h"
#include "game/events/bundles/steps/continuous_box_ui_controller.h"
#include "game/live/activity_type.h"
#include "game/save/storage_common.h"
#include "game/store/store_ui_model.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_store.h"
#include "tests/support/reports.h"

namespace events::bundles::bundles_test {

constexpr EActivityType Special = EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_BOOST,
                        Stairs = EActivityType::OPS_EVENT_TYPE_STEP_BUNDLE,
                        Box = EActivityType::OPS_EVENT_TYPE_UPGRADE_BUNDLE;

struct OfferGame : EventGame {
    using EventGame::EventGame;

    // As on a way home.
    bool Offers(PopupStage stage) {
        bool hasOpened = PopupManager::Instance().Run(stage).result;
        Run(0.5f, 0.1f);
        return hasOpened;
    }
    void TakeRewards() {
        RunUntil(IsUp<CommonGetRewardController>);
        Run(1.5f, 0.1f);
        PressBack();
        RunUntil([] { return !IsUp<CommonGetRewardController>(); });
    }
};

TEST(TheSpecialBundle, OpensOnceADaySellsOneADayAndMovesOn) {
    OfferGame game(Special);
    game.Offers(PopupStage::CheckAutoOpenSpecialBundle);
    ASSERT_TRUE(IsUp<SpecialBundleController>());
    EXPECT_EQ(game.Reads("Diamond/Text"), "×40");
    int gems = Gems();
    game.Use("PriceButton");
    game.TakeRewards();
    EXPECT_FALSE(IsUp<SpecialBundleController>());

    game.Restart();
    EXPECT_EQ(Gems(), gems + 40);
    EXPECT_FALSE(game.Offers(PopupStage::CheckAutoOpenSpecialBundle));
    game.Use("SpecialBundleButton(Clone)");
    EXPECT_EQ(game.Reads("Root/DescText"), "Sold out for today");
    EXPECT_EQ(game.Reads("Diamond/Text"), "×40");
    EXPECT_FALSE(game.Seen("PriceButton"));
    game.Use("Root/Close");
    EXPECT_EQ(Reported("Sale ShowEntry").size(), 1);

    game.PassTime(DayMs);
    EXPECT_TRUE(game.Offers(PopupStage::CheckAutoOpenSpecialBundle));
    EXPECT_EQ(game.Reads("Diamond/Text"), "×120");
    EXPECT_TRUE(game.Seen("PriceButton"));
    game.End();
    game.Run(2, 0.1f);
    EXPECT_FALSE(IsUp<SpecialBundleController>());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSpecialBundle, LetsThePopupsGoOnHoweverItCloses) {
    OfferGame game(Special);
    game.PressBack();
    for (bool buys : {false, true}) {
        bool hasGoneOn = false;
        PopupManager::Enter(PopupStage::CheckWorld2Guide, [&](const HomeArrival&) {
            hasGoneOn = true;
            return PopResult::False;
        });
        SpecialBundle().GetStorageActivityData().AutoOpenDay = 0;
        PopupManager::Instance().StartPopupChecking(false, false, false);
        game.RunUntil(IsUp<SpecialBundleController>);
        game.Run(0.5f, 0.1f);
        EXPECT_FALSE(hasGoneOn);
        if (buys) game.Use("PriceButton");
        buys ? game.TakeRewards() : game.PressBack();
        game.RunUntil([&] { return hasGoneOn; });
    }
}

TEST(TheGiftStairs, AreClimbedInOrderAndLeadToTheNextChain) {
    OfferGame game(Stairs);
    game.PressBack();
    Steps().GetStorageActivityData().AutoOpenDay = 0;
    game.PassTime(-2 * HourMs);
    EXPECT_FALSE(game.Offers(PopupStage::CheckAutoOpenStepBundle));
    game.PassTime(2 * HourMs);
    EXPECT_TRUE(game.Offers(PopupStage::CheckAutoOpenStepBundle)) << "today's opening is still to come";
    EXPECT_TRUE(game.Seen("StepBundleButton(Clone)/Root/RedPoint"));
    EXPECT_FALSE(game.Seen("BundleCell1/ButtonGroup/OverText"));
    game.Use("BundleCell3/ButtonGroup/FreeLockButton");
    EXPECT_TRUE(IsUp<StepBundleTipBoxController>());
    game.PressBack();
    int gems = Gems(), coins = Held(ResourceId::Coin);
    Steps().ClaimBunlde(Steps().ActiveSteps()[2]);
    EXPECT_EQ(Gems(), gems);

    game.Use("BundleCell1/ButtonGroup/FreeButton");
    EXPECT_EQ(Held(ResourceId::Coin), coins + 200);
    game.TakeRewards();
    game.RunUntil(IsUp<ContinuousBoxUIController>);
    EXPECT_TRUE(game.Seen("BundleCell2/ButtonGroup/BuyLockButton"));
    EXPECT_FALSE(game.Seen("StepBundleButton(Clone)/Root/RedPoint"));
    game.Use("BundleCell2/ButtonGroup/BuyButton");
    game.TakeRewards();
    EXPECT_EQ(Gems(), gems + 70);
    game.RunUntil(IsUp<ContinuousBoxUIController>);

    game.Restart();
    EXPECT_FALSE(game.Offers(PopupStage::CheckAutoOpenStepBundle));
    game.Use("StepBundleButton(Clone)");
    EXPECT_TRUE(game.Seen("BundleCell1/ButtonGroup/OverText"));
    EXPECT_TRUE(game.Seen("BundleCell2/ButtonGroup/BoughtText"));
    game.Use("BundleCell3/ButtonGroup/FreeButton");
    EXPECT_EQ(Gems(), gems + 85);
    EXPECT_EQ(Steps().ActiveSteps()[0].Id, 21);
    EXPECT_EQ(Steps().GetStepBundleState(Steps().ActiveSteps()[0]), StepBundleState::Unlocked);
    EXPECT_THAT(game.errors, testing::IsEmpty());

    game.BeginAgain();
    EXPECT_EQ(Steps().ActiveSteps()[0].Id, 11);
}

TEST(TheGiftStairs, KeepTheNextPopupWaitingWhileAGiftFliesHome) {
    OfferGame game(Stairs);
    game.RunUntil(IsUp<ContinuousBoxUIController>);
    bool hasGoneOn = false;
    PopupManager::Enter(PopupStage::CheckAutoClaimBattlePassRewards, [&](const HomeArrival&) {
        hasGoneOn = true;
        return PopResult::False;
    });
    game.Use("BundleCell1/ButtonGroup/FreeButton");
    game.TakeRewards();
    game.RunUntil(IsUp<ContinuousBoxUIController>);
    EXPECT_FALSE(hasGoneOn);
    game.Use("ContinuousBoxUI(Clone)/Root/CloseButton");
    game.RunUntil([&] { return hasGoneOn; });
}

TEST(TheGiftStairs, BeginAnewOnAChainThatNamesItself) {
    OfferGame game(Stairs);
    Steps().Debug_SetStepBundleActivityConfigId(3);
    for (const StepBundleBundleConfig& step : Steps().ActiveSteps()) {
        Steps().RefreshUnlockAnimationState();
        Steps().PurchasedSuccessfully({Steps().ActivityId, step.Id});
    }
    const StorageCookStepBundleActivity& record = Steps().GetStorageActivityData();
    EXPECT_EQ(*record.BundleId, 31);
    EXPECT_TRUE(record.ClaimedBundles.empty());
    EXPECT_TRUE(record.UnlockAnimationState.empty());
}

TEST(TheMagicBox, GrowsWithWinsAndBeginsAnewWhenBought) {
    OfferGame game(Box);
    game.Offers(PopupStage::CheckAutoOpenUpgradeBundle);
    EXPECT_EQ(game.Reads("Diamond/Text"), "×60");
    game.Use("MagicalSale(Clone)/Root/CloseButton");
    MagicBox().AddProgress();
    EXPECT_FALSE(game.Offers(PopupStage::CheckAutoOpenUpgradeBundle));

    game.Restart();
    game.Run(1, 0.1f);
    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(game.Reads("MagicBoxScheduleUI(Clone)/Root/Bar/Text"), "0/3");
    game.GoHomeFromWin();
    game.RunUntil(IsUp<MagicalSaleController>);
    EXPECT_EQ(game.Reads("Diamond/Text"), "×75");
    EXPECT_EQ(game.Reads("Slider/Text"), "0/3");
    EXPECT_EQ(game.Reads("BottomGroup/Item(Clone)/Text"), "×1,500") << "the rockets are new, and still hidden";
    game.Run(2.5f, 0.1f);
    EXPECT_EQ(game.Reads("BottomGroup/Item(Clone)/Text"), "×2");

    int gems = Gems();
    game.Use("RightGroup/BuyButton");
    game.TakeRewards();
    game.Restart();
    EXPECT_EQ(Gems(), gems + 75);
    EXPECT_EQ(MagicBox().Bundle()->Id, 21);
    EXPECT_EQ(MagicBox().GetCurrentUpgradeNeedProgress(), 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheMagicBox, GrowsOneLevelAtATimeUntilItIsFull) {
    OfferGame game(Box);
    const struct {
        int wins, bundle, progress;
        bool grows, isFull;
    } openings[] = {{1, 11, 1, false, false}, {9, 12, 0, true, false}, {0, 12, 0, false, false},
                    {3, 13, 0, true, false},  {4, 14, 4, true, true},  {5, 14, 4, false, true}};
    for (auto [wins, bundle, progress, grows, isFull] : openings) {
        for (int win = 0; win < wins; ++win) MagicBox().AddProgress();
        EXPECT_EQ(MagicBox().CanUpgrade(), grows) << wins;
        EXPECT_EQ(MagicBox().Bundle()->Id, bundle);
        EXPECT_EQ(*MagicBox().GetStorageActivityData().Progress, progress);
        EXPECT_EQ(MagicBox().IsFull(), isFull);
    }
}

TEST(TheMagicBox, IsClosedOnABundleThatHasNoRow) {
    OfferGame game(Box);
    ASSERT_TRUE(MagicBox().IsActivityOpened());
    MagicBox().GetStorageActivityData().BundleId = 999;
    MagicBox().GetStorageActivityData().AutoOpenDay = 0;
    EXPECT_FALSE(game.Offers(PopupStage::CheckAutoOpenUpgradeBundle)) << "the popups would wait for no window";
}

TEST(ABundleOfAnEvent, ThatIsPaidLateGivesWhatWasShownAndLeavesTheNextEventAlone) {
    const struct {
        EActivityType kind;
        void (*buy)();
        int gems;
        int (*onOffer)();
        int firstBundle;
    } offers[] = {{Special, [] { SpecialBundle().Purchase(); }, 40,
                   [] { return SpecialBundle().GetActivedActivityConfig()->Id; }, 1},
                  {Box, [] { MagicBox().Purchase(); }, 60, [] { return MagicBox().Bundle()->Id; }, 11},
                  {Stairs,
                   [] {
                       Steps().PurchasedSuccessfully({Steps().ActivityId, 11});
                       Steps().ClaimBunlde(Steps().ActiveSteps()[1]);
                   },
                   70, [] { return *Steps().GetStorageActivityData().BundleId; }, 11}};
    for (const auto& offer : offers) {
        OfferGame game(offer.kind);
        ASSERT_TRUE(game.Model().IsActivityOpened());
        game.store.delay = 1000;
        int gems = Gems();
        offer.buy();
        game.Run(1, 0.1f);
        game.BeginAgain();
        for (int visit = 0; visit < 2; ++visit) {
            StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
            game.Run(1, 0.1f);
        }
        EXPECT_EQ(Gems(), gems + offer.gems) << int(offer.kind);
        ASSERT_TRUE(game.Model().IsActivityOpened());
        EXPECT_EQ(offer.onOffer(), offer.firstBundle);
    }
}

TEST(AChainOfBundles, GoesByTheSpendingGroupAndIsClosedWithoutOne) {
    OfferGame game(Stairs);
    StorageCommon& player = GetStorage<StorageCommon>();
    player.RevenueUSDCents = 1500;
    player.RevenueCount = 2;
    player.LastRevenueTime = game.clock.UtcMs() - DayMs;
    EXPECT_EQ(Steps().ActiveSteps()[0].Id, 11) << "it was chosen before";
    Steps().Reset();
    EXPECT_EQ(Steps().ActiveSteps()[0].Id, 21);

    StepBundleActivityConfigManager& config = StepBundleActivityConfigManager::Instance();
    Text rows = R"("activityconfig": [{"ActivityConfigId": 1, "BundleGroup": "5"}], "bundleconfig": [{"Id": 5}]})";
    for (auto [groups, isOpen] : {std::pair(R"({"usergroup": [{"ActivityConfigId": 1}], )", true),
                                  {"{", true},
                                  {R"({"usergroup": [{"ActivityConfigId": 0}], )", false},
                                  {R"({"usergroup": [], )", false}}) {
        ASSERT_TRUE(config.InitConfigs(groups + rows));
        Steps().Reset();
        EXPECT_EQ(Steps().IsActivityOpened(), isOpen) << groups;
    }
    EXPECT_FALSE(config.InitConfigs(R"({"activityconfig": [{"ActivityConfigId": 1, "BundleGroup": "6"}]})"));
}

}  // namespace events::bundles::bundles_test

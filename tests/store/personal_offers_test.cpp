/*
 * Plays the personal offers in a running game: starter packs, the special sale, the lucky bundle
 * and the sale that ends ads. A test starts at a chosen level, writes into the save to make an
 * offer due, then restarts, comes home or asks the offer's model, and checks windows, gems and
 * reports. The save outlives a restart and the models are single instances, so leftovers are reset
 * before an offer is awaited and gems are read before the purchase they are compared with.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/level_hooks.h"
#include "game/home/daily/ui_welfare_controller.h"
#include "game/live/activity_type.h"
#include "game/live/live_hooks.h"
#include "game/save/storage_common.h"
#include "game/save/storage_currency.h"
#include "game/store/personal_offers/lucky_bundle_controller.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/personal_offers/remove_ad_controller.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "game/store/personal_offers/special_sale_model.h"
#include "game/store/personal_offers/starter_pack_model.h"
#include "game/store/personal_offers/starter_windows.h"
#include "game/store/store_ui_model.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/ads/ad_game.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace store::personal_offers_test {

using home::Held;
using home::IsUp;

constexpr int PastAllOffers = 5011;

StorageGlobal& Save() { return GetStorage<StorageGlobal>(); }

// No event of the server's is listed, and no offer comes unless the test lets it.
struct OffersGame : EventGame {
    // The welfare window can open at the start and would cover the home screen, so its button is
    // pressed and 3 seconds pass before a test begins. If it isn't up after the first second,
    // nothing more is run.
    explicit OffersGame(int pastLevel = PastAllOffers) : EventGame(EActivityType::NONE, {.pastLevel = pastLevel}) {
        Run(1, 0.1f);
        if (!IsUp<home::UIWelfareController>()) return;
        Use("UIWelfare(Clone)/Root/PlayButton");
        Run(3, 0.1f);
    }

    // The button must be on the screen already. Waits for the reward window, so it serves only
    // purchases that end in one, then closes it and leaves 3 seconds for what follows.
    void Buy(TextView button) {
        Run(0.5f, 0.1f);
        Use(button);
        RunUntil(IsUp<CommonGetRewardController>);
        Run(1.5f, 0.1f);
        PressBack();
        Run(3, 0.1f);
    }
    void StartAgain() {
        Restart();
        Run(1, 0.1f);
    }
};

TEST(TheStarterPacks, ComeOnceByThemselvesAndHoldOtherSalesBackUntilBoughtOut) {
    {
        OffersGame early(4063);
        EXPECT_FALSE(LiveHooks::CanOpenStarterPack());
        EXPECT_FALSE(Save().StarterPack.IsOpened);
    }
    OffersGame game;
    Save().StarterPack.IsOpenedPopup = false;
    game.StartAgain();
    ASSERT_TRUE(IsUp<BeginnerBundleController>());
    game.Use("BeginnerBundle(Clone)/Root/Close");
    EXPECT_FALSE(IsUp<BeginnerBundleController>());
    game.Use("BeginnerBundleButton");
    // Read before the first purchase: the 150 at the end is what both bundles bring together.
    int gems = Held(ResourceId::Gem);
    game.Buy("BundleCell1/PriceButton");
    EXPECT_FALSE(IsUp<BeginnerBundleController>());

    Save().Ad.UserGroup = 3;
    game.StartAgain();
    EXPECT_FALSE(IsUp<BeginnerBundleController>());
    EXPECT_TRUE(LiveHooks::CanOpenStarterPack());
    // This bundle has just been bought. Asking for it again must start no payment, which also
    // keeps the success reports at two.
    StarterPackModel::Instance().PurchaseStarterPack(201);
    EXPECT_FALSE(StoreUIModel::Instance().IsPaying);
    game.Use("BeginnerBundleButton");
    EXPECT_TRUE(game.Seen("BundleCell1/BoughtText"));
    game.Buy("BundleCell2/PriceButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 150);
    EXPECT_FALSE(LiveHooks::CanOpenStarterPack());
    EXPECT_FALSE(game.Seen("BeginnerBundleButton"));
    EXPECT_EQ(Reported("StarterPackSuccess").size(), 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheStarterPacks, FollowALossOnceADayUntilOneIsBought) {
    OffersGame game;
    game.clock.zoneMinutes = 300;
    Save().StarterPack.LastPopupTime = 0;
    // Leaves the clock 10 minutes before the next day's stamp, so that the rows of the table can
    // cross it.
    game.PassTime(CommonUtils::GetTimeStamp(game.clock.UtcMs(), 1) - game.clock.UtcMs() - 10 * MinuteMs);
    EXPECT_FALSE(PopupManager::Instance().Run(PopupStage::CheckIfCanShowBeginnerBundlePopupWhenQvFailured).result);
    // Each row adds to the time of the one before. Counted from the day's turn the checks fall at
    // -10, +10, +70 and +190 minutes. The second is in a new day but only 20 minutes after the
    // first window, the third comes 80 minutes after it, and the fourth is in the day that the
    // third has used.
    const struct {
        int minutesLater;
        bool opens;
        const char* why;
    } losses[] = {{0, true, "the first"},
                  {20, false, "a new day, but too soon"},
                  {60, true, "a new day"},
                  {120, false, "the same day"}};
    for (auto [minutesLater, opens, why] : losses) {
        game.PassTime(minutesLater * MinuteMs);
        EXPECT_EQ(StarterPackModel::Instance().CheckIfCanShowBeginnerBundlePopupWhenQvFailured(), opens) << why;
    }
    // Another day on, the popup would be due again, so the refusal can only come from the
    // purchase.
    game.PassTime(DayMs);
    Save().StarterPack.PurchasedShopIds.Add(201);
    EXPECT_FALSE(StarterPackModel::Instance().CheckIfCanShowBeginnerBundlePopupWhenQvFailured());
}

TEST(TheSpecialSale, IsDrawnForBuyersSellsOneBundleAndRests) {
    OffersGame game;
    SpecialSaleModel& sale = SpecialSaleModel::Instance();
    EXPECT_FALSE(sale.CheckIfCanOpen(false));
    Save().StarterPack.PurchasedShopIds.AddRange({201, 202});
    EXPECT_FALSE(sale.CheckIfCanOpen(true));
    // The check above failed and left the chance at 20, and each miss adds 20. Won at the first
    // draw it stands at 20, after two misses at 20 + 2 * 20 = 60, and after four at 100, which
    // can't miss. A fifth miss therefore fails the test instead of looping on.
    int misses = 0;
    while (!sale.CheckIfCanOpen(true)) ASSERT_LE(++misses, 4);
    EXPECT_EQ(*Save().SpecialSale.Probability, 20 + 20 * misses);

    GetStorage<StorageCommon>().RevenueUSDCents = 2000;
    GetStorage<StorageCommon>().LastRevenueTime = game.clock.UtcMs() - 14 * DayMs;
    EXPECT_TRUE(sale.CheckIfCanShowSpecialSalePopup(true));
    EXPECT_FALSE(sale.CheckIfCanShowSpecialSalePopup(true));
    EXPECT_TRUE(sale.CheckIfCanShowIcon());
    int gems = Held(ResourceId::Gem);
    game.Buy("BundleCell1/PriceButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 190);
    EXPECT_FALSE(IsUp<SpecialSaleController>());
    EXPECT_FALSE(sale.CheckIfCanShowIcon());
    EXPECT_EQ(*Save().SpecialSale.Probability, 0) << "the next one is drawn anew";

    // The rest lasts 48 hours: the sale is still closed at 47 and open an hour later.
    game.PassTime(47 * HourMs);
    EXPECT_FALSE(sale.CheckIfCanOpen(false));
    game.PassTime(HourMs);
    EXPECT_TRUE(sale.CheckIfCanOpen(false));
    SpecialSaleController::Open_Debug(1);
    game.PassTime(DayMs);
    game.Run(1.5f, 0.1f);
    EXPECT_FALSE(IsUp<SpecialSaleController>());
}

TEST(TheSpecialSale, ComesByItselfAndThenStaysBehindTheStarterPacksButton) {
    OffersGame game;
    Save().StarterPack.PurchasedShopIds.AddRange({201, 202});
    int starts = 0;
    // Six starts are the most it can take: one check that fails, then draws at 20, 40, 60, 80 and
    // 100. The button must be there exactly when the sale is, since the starter packs themselves
    // are sold out.
    while (!IsUp<SpecialSaleController>()) {
        ASSERT_LE(++starts, 6);
        game.StartAgain();
        EXPECT_EQ(bool(game.Seen("BeginnerBundleButton")), IsUp<SpecialSaleController>());
    }
    game.Use("SpecialSale(Clone)/Root/Close");
    EXPECT_FALSE(IsUp<SpecialSaleController>());
    game.StartAgain();
    EXPECT_FALSE(IsUp<SpecialSaleController>());
    game.Use("BeginnerBundleButton");
    EXPECT_TRUE(game.Seen("BundleCell3/PriceButton"));
}

TEST(TheLuckyBundle, GreetsAPoorPlayerAsksTwiceAndComesOnceBetweenLevels) {
    OffersGame game;
    UserDataMoudule::SetRes(ResourceId::Gem, 4);
    LuckyBundleModel::Instance().Reset();
    game.StartAgain();
    ASSERT_TRUE(IsUp<LuckyBundleController>());
    // The first close only brings a question, the second gives the offer up, and one close is
    // reported for both.
    game.Use("Root/Close");
    EXPECT_TRUE(game.Seen("GiveUpNoticeState"));
    game.Use("Root/Close");
    EXPECT_FALSE(IsUp<LuckyBundleController>());
    EXPECT_EQ(Reported("LuckyBundleClose").size(), 1);

    LuckyBundleModel::Instance().Reset();
    EXPECT_FALSE(LuckyBundleModel::Instance().Trigger(false, false));
    EXPECT_TRUE(Save().LuckyBundle.CDStartTimeDict.empty()) << "no pause for what wasn't shown";
    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    EXPECT_FALSE(LuckyBundleModel::Instance().IsShowingWindow && !IsUp<LuckyBundleController>());

    UserDataMoudule::SetRes(ResourceId::Gem, 4);
    LuckyBundleModel::Instance().Reset();
    game.StartAgain();
    game.Buy("PriceButton");
    EXPECT_FALSE(IsUp<LuckyBundleController>());
    EXPECT_EQ(Held(ResourceId::Gem), 94);
}

TEST(TheLuckyBundle, IsTheLastListedRowWhoseRuleHoldsAndWhosePauseIsOver) {
    OffersGame game;
    LuckyBundleModel& lucky = LuckyBundleModel::Instance();
    lucky.Reset();
    for (int boost = 1; boost <= 10; ++boost)
        StoreUIModel::Instance().UseBoost(boost, StoreUIModel::Instance().BoostCount(boost), {}, false);
    // The rows share one clock, so hoursLater adds up. A lost level with 5 gems shows bundle 3,
    // then 2 while 3 pauses, and 23 hours later neither. With 4 gems bundle 1 fits as well. One
    // hour on, 24 after its first show, 3 is free again and wins as the last listed. Group 2 gets
    // its bundle from the login only, and group 9 gets none, even without gems and after 99 hours.
    const struct {
        int group, hoursLater, gems;
        bool fromLogin, isLost;
        int shown;
    } checks[] = {{1, 0, 5, true, false, 0},  {1, 0, 5, false, true, 3}, {1, 0, 5, false, true, 2},
                  {1, 23, 5, false, true, 0}, {1, 0, 4, false, true, 1}, {1, 1, 4, false, true, 3},
                  {2, 0, 5, false, false, 0}, {2, 0, 5, true, false, 4}, {9, 99, 0, true, true, 0}};
    for (auto [group, hoursLater, gems, fromLogin, isLost, shown] : checks) {
        GetStorage<StorageCommon>().RemoteGroupIdDatas.Set(UserGroupKey::LuckyBundle, group);
        game.clock.utcMs += hoursLater * HourMs;
        UserDataMoudule::SetRes(ResourceId::Gem, gems);
        cooking::LevelHooks::Instance().Entering();
        // ElementsAre wants exactly one report, so those of the rows before have to go.
        ForgetReports();
        EXPECT_EQ(lucky.Trigger(fromLogin, isLost), shown != 0);
        if (shown)
            EXPECT_THAT(Reported("LuckyBundleShow"),
                        testing::ElementsAre(testing::EndsWith(Format("data1={0}", shown).Chars())));
        LuckyBundleController::Close();
    }
}

TEST(RemovingAds, IsSoldAloneWithANoticeOrWithABundle) {
    for (bool withBundle : {false, true}) {
        OffersGame game(2011);
        int gems = Held(ResourceId::Gem);
        game.Use("UIRemoveAdsButton");
        // Only the bundle ends in a reward window. The end of ads sold alone passes through a
        // notice that has to be confirmed, and Buy would wait there for a window that doesn't
        // come.
        if (withBundle) {
            game.Buy("Item2/PriceButton");
        } else {
            game.Use("Item1/PriceButton");
            game.Use("ButtonGroup/OkButton");
            game.Run(1, 0.1f);
        }
        EXPECT_FALSE(IsUp<RemoveAdController>() || IsUp<RemoveAdNoticeController>());
        EXPECT_FALSE(game.Seen("UIRemoveAdsButton"));
        game.Restart();
        EXPECT_TRUE(GetStorage<StorageCurrency>().RemoveAd);
        EXPECT_EQ(Held(ResourceId::Gem), gems + (withBundle ? 100 : 0));
        EXPECT_THAT(game.errors, testing::IsEmpty());
    }
}

TEST(TheWayHome, BringsTheStarterPacksAfterALossAndNoMoreAdsAfterAnInterstitial) {
    ads::AdGame game(
        {.pastLevel = PastAllOffers,
         .around = ads::WithAdTable("configinterstitialad",
                                    R"([{"placeId": 1, "adSwitch": 1, "unlockLevel": 1021, "maxTimes": 9}])")});
    game.ads.course = FakeAds::Watched;
    RemoveAdModel::Instance().Reset();
    Save().StarterPack.LastPopupTime = 0;
    // Both offers are made due before the first trip, so the way the level ended decides: a win
    // brings the sale that ends ads, a loss the starter packs, and not the two together.
    for (bool hasWon : {true, false}) {
        game.ComeHomeFromALevel(hasWon);
        EXPECT_EQ(IsUp<RemoveAdController>(), hasWon);
        EXPECT_EQ(IsUp<BeginnerBundleController>(), !hasWon);
        game.Back();
    }
}

TEST(RemovingAds, IsOfferedAsOftenADayAsTheSettingSays) {
    OffersGame game(2011);
    RemoveAdModel& offer = RemoveAdModel::Instance();
    offer.Reset();
    // Two openings a day, the third refused. The day passes in the loop's last part, so after the
    // loop a third day has begun with its openings unused, and the refusal there is due to the
    // flag alone.
    for (int day = 0; day < 2; ++day, game.PassTime(DayMs)) {
        for (int time = 0; time < 2; ++time) EXPECT_TRUE(offer.TryAutoOpen());
        EXPECT_FALSE(offer.TryAutoOpen());
    }
    GetStorage<StorageCurrency>().RemoveAd = true;
    EXPECT_FALSE(offer.TryAutoOpen());
}

}  // namespace store::personal_offers_test

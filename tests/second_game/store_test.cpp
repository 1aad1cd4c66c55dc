/*
 * Checks the seaside store and its offers from the tap on a price to the coins in the save, with a
 * platform store and a server that can be told to fail, wait or answer late. SeasideShopper adds
 * the store's cells to the helpers that change sides, and its BreakOff leaves a payment that is
 * paid but not confirmed. CheckVerifyUnfulfilledPayments later delivers such a payment, and many
 * tests change the side, the window or the day in between. The amounts are sums over the 300 coins
 * of the present, so a pack that is delivered twice or not at all shows in the total.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/progress/energy_model.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/offers/gift_banners.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/reward_lists.h"
#include "game/second_game/store/shop_model.h"
#include "game/second_game/store/store_cells.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/windows/remove_ad_window.h"
#include "game/store/store_ui_model.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/second_game/seaside_game.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"
#include "tests/support/videos.h"

namespace second_game {
namespace {

const Brenvik::Shop* Row(int id) { return BrenvikConfig::GameConfig().GetShop(id); }
int Coins() { return BrenvikItem::GetCount(BrenvikItem::Coin); }

Text Ids(const ShopHub::Shops& rows) {
    List<Text> ids;
    for (const Brenvik::Shop& row : rows) ids.push_back(ToText(row.Id));
    return Join(ids, " ");
}

// Store, Shelf, Bundles and Packs look the nodes up on every call, since the cells are rebuilt
// when the list changes. They need an open store window.
struct SeasideShopper : OnBothSides<ShoppingGame> {
    using OnBothSides::OnBothSides;

    static Ref<Node> Store() { return UIManager::GetOpenedWindow<BrenvikStoreUIController>()->node; }
    // The store has a full list and a short one, and just one of them is shown. A lack of coins
    // opens the short one.
    static Ref<Node> Shelf() {
        return Store()->Find(Store()->Find("ScrollView")->IsActive() ? "ScrollView" : "ScrollViewAbbreviation");
    }
    static Ref<Node> Bundles() { return Shelf()->Find("Viewport/Content/StoreUICommodityGroup"); }
    static Ref<Node> Packs() { return Shelf()->Find("Viewport/Content/StoreUIBaseCommodityGroup"); }

    // Goes by the place of the button on the screen, as seen by the cell's own camera, because
    // cells of one kind can share a path.
    void TapIn(Ref<Node> cell, TextView button = "PriceButton") {
        Tap(WorldToScreen(cell->FindDescendant(button)->WorldCentre(), CameraOf(*cell)));
    }
    // It is paid, and the server can't confirm it.
    void BreakOff(const Function<void()>& buy) {
        // The fault must stand before the purchase and be gone afterwards, or the later check
        // would fail as well. Clearing takes away all faults, including those that a test has
        // added itself.
        backend.faults.Add("VerifyPayment=status:500");
        buy();
        FinishPurchase();
        UIManager::CloseWindow<NoticeController>();  // which says so
        backend.faults.Clear();
    }
};

// Follows one visit to the short list: a cancelled purchase, a real one, a video, then the button
// for more. In Packs the first cell is the video, the second row 12 and the last that button.
TEST(SecondGameStore, ALackOfCoinsLeadsToAShortListWhoseCellsSellForMoneyAndForAVideo) {
    SeasideShopper game;
    LoadAds(game);
    game.GoToLobby(8);
    GamePlayBridge::Instance().PopupShop(1301, "buy_item");
    game.Run(0.6f);
    EXPECT_EQ(game.Bundles()->ChildCount(), 2) << "the ice-break pack waits for its level";

    game.store.failure = StorePurchaseFailure::UserCancelled;
    game.TapIn(game.Packs()->Child(1));
    game.FinishPurchase();
    game.store.failure.reset();
    game.errors.clear();                         // the platform's word on it
    UIManager::CloseWindow<NoticeController>();  // and the game's
    // Two taps in a row on different cells. The second comes while the first purchase is running
    // and is ignored, so one purchase and 300 + 2800 = 3100 coins remain.
    game.TapIn(game.Packs()->Child(1));
    game.TapIn(game.Packs()->Child(2));
    game.FinishPurchase();
    EXPECT_FALSE(UIManager::GetOpenedWindow<CommonGetRewardController>()) << "the coins fly from their cell";
    game.Run(2);
    EXPECT_EQ(game.store.purchases.size(), 1);
    EXPECT_EQ(game.TextOf(game.Store()->Path() + "/TopGroup/DiamondNum/BgImage/__NumberText"), "3,100");

    // A video that is broken off brings nothing, and the one watched to the end brings 40, which
    // makes 3140.
    for (bool isWatched : {false, true}) {
        LoadAds(game);
        game.TapIn(game.Packs()->Child(0));
        EndVideo(game, isWatched);
    }
    game.Run(2);
    EXPECT_EQ(Coins(), 3140);
    EXPECT_EQ(game.Packs()->ChildCount(), 5) << "the video cools down";

    game.TapIn(game.Packs()->Child(4), "OpenUpButton");
    game.Run(0.2f);
    // The button has changed the short list into the full one, so both groups have grown.
    EXPECT_EQ(game.Bundles()->ChildCount(), 5);
    EXPECT_EQ(game.Packs()->ChildCount(), 6);
    EXPECT_EQ(Reported("LackCoin"),
              (Lines{"GameEvent GameEventBrenvikLackCoinShop data1=buy_item data2=1001",
                     "GameEvent GameEventBrenvikLackCoinShopBuy data1=buy_item data2=1001 data3=12",
                     "GameEvent GameEventBrenvikLackCoinShopMore data1=buy_item data2=1001"}));
    game.PressBack();
    game.Run(0.5f);
    EXPECT_FALSE(BrenvikStoreUIController::IsOpen());
    EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")), "3,140");
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// He taps the price, closes the store and changes sides, all within the five seconds that the
// platform takes. The answer then finds neither the window nor the lobby that asked.
TEST(SecondGameStore, TheRemovalOfAdsHoldsForBothGamesAlsoWhenHeLeavesBeforeTheAnswer) {
    SeasideShopper game;
    BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
    game.GoToLobby(8);
    game.Tap(game.Lobby("TopMain/Root/ShopBtn"));
    game.Run(0.6f);
    game.store.delay = 5;
    game.TapIn(game.Bundles()->Child(0));
    game.PressBack();
    game.Run(0.5f);
    game.GoToRestaurants();
    game.Run(6);
    // A restart before the checks makes them read what was saved and not what was left in memory.
    game.Restart();
    EXPECT_TRUE(StoreUIModel::Instance().GetNoADSState());
    // The pack brings 2000 coins beside the removal of ads.
    EXPECT_EQ(Coins(), 2300);
    EXPECT_TRUE(EnergyModel::Instance().IsEnergyUnlimited());
    EXPECT_FLOAT_EQ(UserSegmentationModel::GetLastPayPrice(), 5.99f);
    // The price is booked for both games: as the last payment in the player's segmentation and in
    // the seaside shop's own total.
    EXPECT_FLOAT_EQ(ShopModel::GetTotalPayment(), 5.99f);
    game.GoToLobby();
    EXPECT_EQ(Ids(ShopHub::GetAvailablePopupShopsLe()), "31 101 11 12 13 14") << "101 is the video's";
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(SecondGameStore, AnOpenStoreTakesTheRemovalOfAdsDownWhenALatePaymentBringsIt) {
    SeasideShopper game;
    game.GoToLobby(8);
    // Row 101 is paid but unconfirmed when the store opens, so its offers are still on the shelf.
    game.BreakOff([] { BrenvikIap::Purchase(Row(101), {}, {}); });
    game.Tap(game.Lobby("TopMain/Root/ShopBtn"));
    game.Run(0.6f);
    int offered = game.Bundles()->ChildCount();
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(2);
    // Two cells offered the removal of ads, and both must go without the store being opened again.
    EXPECT_EQ(game.Bundles()->ChildCount(), offered - 2);
}

TEST(SecondGameStore, WhatThePlatformDeliversLateComesToWhoStaysInTheLobby) {
    SeasideShopper game;
    game.GoToLobby(8);
    // The platform holds two paid products for which the game has no purchase running, as after a
    // crash in the middle of buying.
    for (int row : {11, 12}) game.store.PayFor(Row(row)->GetProductId());
    // He does nothing but wait. The game has to look for such payments by itself, and a little
    // more than a minute must be enough.
    game.Run(62, 0.1f);
    // The payments come one at a time. The second waits until the reward window of the first is
    // closed, and only then do its 2800 coins arrive.
    EXPECT_EQ(Coins(), 300 + 500);
    ASSERT_TRUE(UIManager::GetOpenedWindow<CommonGetRewardController>());
    game.PressBack();
    game.Run(1);
    EXPECT_EQ(Coins(), 300 + 500 + 2800);
}

// The platform can't start at first, so the windows show the dollar prices of the tables. When it
// starts later, an open window must change its labels in place. Each button gets a game of its
// own, because the platform starts once per game.
TEST(SecondGameStore, AnOpenWindowTakesItsPricesFromThePlatformOnceThatHasStarted) {
    for (TextView button : {"ShopBtn", "ButtonMovieGiftPack", "ButtonADS", "ButtonSignIn"}) {
        SeasideShopper game(
            {.around = [](TestGame& around) { around.store.startFailure = StoreStartFailure::PurchasingUnavailable; }});
        BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
        game.GoToLobby(10);
        game.TapIn(BrenvikUI::FindView<HomePanel>()->node, button);
        // Searches every label in every open window, so one price that was forgotten is enough to
        // find the dollar sign again.
        auto namesPrice = [](TextView price) {
            for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
                for (Ref<Label> label : window->node->AllBelow<Label>())
                    if (label->text->View().find(price) != TextView::npos) return true;
            return false;
        };
        EXPECT_TRUE(namesPrice("$")) << button;
        // Every row gets the new price, so no window can still have a reason to show dollars.
        for (const Brenvik::Shop& row : *BrenvikConfig::GameConfig().ShopConfig())
            game.store.texts[row.GetProductId()] = {"6,49 €", "", "", "EUR", 6.49};
        game.store.startFailure.reset();
        game.Run(6, 0.1f);
        EXPECT_TRUE(namesPrice("6,49 €") && !namesPrice("$")) << button;
    }
}

TEST(SecondGameStore, OfRowsThatShareAProductThePaidOneIsDelivered) {
    SeasideShopper game;
    // After this two rows have one product id, and the product alone no longer tells 500 coins
    // from 6000. It is done before the lobby is entered, so that the seaside tables are built from
    // the changed row.
    for (TableShop& row : config::GameConfigManager::Instance().AllShopConfigs)
        if (row.id == 200013) row.product_id = "com.lumacrest.tavelo.seaside.coins2";
    game.GoToLobby();
    game.BreakOff([] { BrenvikIap::Purchase(Row(11), {}, {}); });

    // The first comes back while the second is on its way.
    game.backend.faults.Add("PreparePayment=delay:1000,times=1");
    // The server holds this purchase back while the check below confirms the payment for row 11.
    // The late one must bring its own 500 and leave the running purchase alone.
    BrenvikIap::Purchase(Row(13), {}, {});
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(4);
    EXPECT_EQ(Coins(), 300 + 500 + 6000);

    // Now row 13 itself is paid and confirmed late. It must bring its own 6000 and not the 500 of
    // the row it shares the product with.
    game.BreakOff([] { BrenvikIap::Purchase(Row(13), {}, {}); });
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(1);
    EXPECT_EQ(Coins(), 300 + 500 + 2 * 6000);
    EXPECT_TRUE(UIManager::GetOpenedWindow<CommonGetRewardController>());
}

// Only one purchase may run at a time, and the guard for that gives way after a timeout. The
// request of the first is lost, the second takes the guard over, and the failure of the first must
// not open it.
TEST(SecondGameStore, ALateAnswerLeavesTheNewerPurchaseItsGuard) {
    SeasideShopper game;
    game.GoToLobby();
    game.backend.faults.Add("PreparePayment=drop,times=1");
    int refused = 0;
    BrenvikIap::Purchase(Row(11), [&](bool success, const Text&) { refused += !success; }, {});
    // Moves the clock past the timeout, since otherwise the second purchase would be turned away.
    Engine::Current().clock.realTime += BrenvikIap::PurchaseTimeoutSeconds;
    game.store.delay = 100;
    BrenvikIap::Purchase(Row(12), {}, {});
    // The first request fails within these 70 seconds, while the second purchase is still waiting
    // for a platform that takes 100.
    game.Run(70, 0.25f);
    EXPECT_EQ(refused, 1);
    EXPECT_TRUE(BrenvikIap::IsPurchasing());
    EXPECT_EQ(BrenvikIap::PendingShopId(), 12);
}

TEST(SecondGameOffers, TheIceBreakPackComesByItselfTwiceADayAndChangesWithTheDays) {
    SeasideGame game;
    game.GoToLobby(10);
    // GoToLobby has set this to 99 to keep the popups away, so it goes back to zero here.
    BrenvikEnv::Save().IceBreakTodayPopTimes = 0;
    // Each call builds the lobby anew, which is when the popup is decided. NotePopup marks the
    // sign-in as shown, so that it doesn't take the place of the pack.
    auto comesAfter = [&](double seconds) {
        game.clock.Advance(seconds);
        SevenSignModel::NotePopup();
        BrenvikEntryModel::ReloadBrenvikHome();
        game.FinishSwitch();
        return BrenvikLuckyBundleController::IsOpen();
    };
    // Goes to the next midnight, so that all the visits of the first day fall into one day.
    game.clock.Advance(86400 - BrenvikEnv::GetCurrentTimestamp() % 86400);
    // The second popup needs about an hour after the first: 3000 seconds are too few, 3000 + 700
    // are enough. Another 3700 bring nothing, since two a day is the limit. A day later the count
    // starts again, and on the day after that the pack changes from 31 to 32.
    EXPECT_TRUE(comesAfter(1));
    EXPECT_FALSE(comesAfter(3000));
    EXPECT_TRUE(comesAfter(700));
    EXPECT_FALSE(comesAfter(3700));
    EXPECT_TRUE(comesAfter(86400));
    EXPECT_EQ(NewIceBreakModel::GetCurrentShopId(), 31);
    EXPECT_TRUE(comesAfter(86400));
    EXPECT_EQ(NewIceBreakModel::GetCurrentShopId(), 32);
}

TEST(SecondGameOffers, TheIceBreakPackIsGoneOnceItIsBought) {
    SeasideShopper game({.around = [](TestGame& fresh) { fresh.clock.Advance(100 * 86400); }});
    game.GoToLobby(10);
    game.TapIn(BrenvikUI::FindView<HomePanel>()->node, "ButtonMovieGiftPack");
    game.Run(0.6f);
    Ref<Node> window = UIManager::GetOpenedWindow<BrenvikLuckyBundleController>()->node;
    // Moves his first visit back three days while the window is open, so the pack for today is
    // another than the one he is looking at. The purchase must go by the window.
    BrenvikEnv::Save().FirstBrenvikEnterMs = BrenvikEnv::GetCurrentTimestampMs() - 3 * DayMs;
    ASSERT_EQ(NewIceBreakModel::GetCurrentShopId(), 32) << "and yet he gets what he sees";
    // A cancelled purchase leaves the window open for another try, and a paid one closes it.
    for (auto failure : {std::optional(StorePurchaseFailure::UserCancelled), {}}) {
        game.store.failure = failure;
        game.TapIn(window);
        game.Run(3);
        EXPECT_EQ(BrenvikLuckyBundleController::IsOpen(), failure.has_value());
    }
    // 300 + 1500, the coins of row 31. Row 32 has become the current pack, so this shows which one
    // was delivered.
    EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")), "1,800");
    auto isOffered = [] {
        return BrenvikUI::FindView<HomePanel>()->node->FindDescendant("ButtonMovieGiftPack")->IsActive();
    };
    EXPECT_FALSE(isOffered());
    game.StartAgain();
    EXPECT_FALSE(isOffered());
}

TEST(SecondGameOffers, AnIceBreakPackThatComesLateInTheRestaurantsIsNotOfferedAgain) {
    SeasideShopper game;
    game.GoToLobby(10);
    game.BreakOff([] { NewIceBreakSystem::Pay(*Row(31), nullptr, {}, {}); });
    // The next start goes to the restaurants, so the payment is confirmed without a lobby ever
    // being built in that session.
    HomeKindMemory::SetCurrent(HomeKind::Qv6);
    game.Restart();
    game.Run(1);
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(1);
    EXPECT_EQ(Coins(), 1800);
    EXPECT_TRUE(EnergyModel::Instance().IsEnergyUnlimited());
    // Delivery itself must mark the pack as bought, whatever side he is on, or the lobby would
    // offer it again.
    EXPECT_FALSE(NewIceBreakSystem::CanShowGate());
}

TEST(SecondGameOffers, WhatComesLateWhileItsWindowIsOpenIsNotSoldAgain) {
    SeasideShopper game;
    BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
    game.GoToLobby(10);
    Ref<Node> lobby = BrenvikUI::FindView<HomePanel>()->node;
    // Leaves a payment unconfirmed, opens the window that sells the same row, and lets the payment
    // arrive. The button in the lobby must vanish, and the checks after each call see that the
    // window has closed.
    auto comesLate = [&](int row, TextView button) {
        game.BreakOff([row] { BrenvikIap::Purchase(Row(row), {}, {}); });
        game.TapIn(lobby, button);
        game.Run(0.6f);
        EXPECT_TRUE(BrenvikLuckyBundleController::IsOpen() || UIManager::GetOpenedWindow<BrenvikRemoveAdController>());
        StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
        game.Run(2);
        EXPECT_FALSE(lobby->FindDescendant(button)->IsActive()) << button;
    };
    comesLate(31, "ButtonMovieGiftPack");
    EXPECT_FALSE(BrenvikLuckyBundleController::IsOpen());
    // Pays for the pack that he already has, as a banner still on the screen could do. No purchase
    // may begin.
    NewIceBreakSystem::Pay(*Row(31), nullptr, {}, {});
    EXPECT_FALSE(BrenvikIap::IsPurchasing()) << "nor by a banner that still shows it";

    // The reward window of the first pack would lie over the lobby and catch the next tap.
    UIManager::Instance().ClearAllWindows();
    game.Run(3);
    comesLate(101, "ButtonADS");
    EXPECT_FALSE(UIManager::GetOpenedWindow<BrenvikRemoveAdController>());
    EXPECT_EQ(game.store.purchases.size(), 2);
}

TEST(SecondGameOffers, TheBannerSellsTheIceBreakPackAndThenTheCheapestThatIsWorthHisLastPrice) {
    SeasideShopper game;
    game.GoToLobby(2);
    std::string story;
    // Buys from the banner twice, first cancelled and then paid. With leaves set, the banner is
    // disposed before the payment is through.
    auto buy = [&](bool leaves) {
        Ref<HomePanel> lobby = BrenvikUI::FindView<HomePanel>();
        Ref banner = GiftBannerFactory::Attach(lobby, lobby->node, [&] { story += 'p'; }, [&] { story += 'f'; });
        // Attach gives nothing when no pack fits, which is the expected result for the last price
        // of 25.
        if (!banner) return Text("none");
        game.Tick();
        game.store.failure = StorePurchaseFailure::UserCancelled;
        game.TapIn(banner->node, "BuyBtn");
        game.Run(2);
        game.store.failure = {};
        game.TapIn(banner->node, "BuyBtn");
        // Read before Dispose, after which the node may no longer be there.
        Text name = banner->node->Name();
        if (!leaves) game.Run(4);
        banner->Dispose();
        game.Run(3);
        return name;
    };
    EXPECT_EQ(buy(false), "UIStoreMoviePack(Clone)");
    EXPECT_EQ(buy(false), "UIStorePropItem(Clone)");
    BrenvikEnv::Save().LastPayUsd = 10;
    EXPECT_EQ(buy(true), "UIStorePropItemPurple(Clone)");
    BrenvikEnv::Save().LastPayUsd = 25;
    EXPECT_EQ(buy(false), "none");
    // Each of the two paid banners that stayed called its callbacks once and in this order.
    // Cancelled attempts added nothing, and neither did the banner he left, though its payment
    // went on.
    EXPECT_EQ(story, "pfpf");
    EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")), "15,000");
}

TEST(SecondGameOffers, ABannerGoesWhenItsPackIsBoughtInTheStore) {
    SeasideShopper game;
    game.GoToLobby(10);
    Ref<HomePanel> lobby = BrenvikUI::FindView<HomePanel>();
    Ref banner = GiftBannerFactory::Attach(lobby, lobby->node, {}, {});
    // Bought past the banner, which must stay as long as the purchase is only under way and go
    // when it is delivered.
    NewIceBreakSystem::Pay(*Row(31), nullptr, {}, {});
    EXPECT_TRUE(banner->node->IsActive());
    game.FinishPurchase();
    EXPECT_FALSE(banner->node->IsActive());
    banner->Dispose();
}

// A double sign-in pays out twice the day's reward. If the payment is confirmed late, it must
// still count for the day it was bought on and leave the sign-in of the present day open.
TEST(SecondGameOffers, ADoubledSignInIsForTheDayOnWhichItWasPaid) {
    struct Case {
        bool claimsMeanwhile;
        int daysLater, shares;
    };
    // If he has claimed the day meanwhile, one share in all is counted here. After one day or
    // seven he gets both shares of the old day, and seven days later shows that the same weekday
    // isn't mistaken for it.
    for (auto [claimsMeanwhile, daysLater, shares] : {Case{false, 0, 2}, {true, 0, 1}, {false, 1, 2}, {false, 7, 2}}) {
        SeasideShopper game({.around = [](TestGame& fresh) { fresh.clock.Advance(100 * 86400); }});
        game.GoToLobby(30);
        auto [item, count] = SevenSignModel::GetRewards(0, 1)[0];
        int before = BrenvikItem::GetCount(item);
        auto buy = [] { SevenSignSystem::Instance().BuyDouble(*Row(1), {}); };
        // The payment has to hang whenever something happens before it is confirmed. Just the
        // first case buys without interruption.
        claimsMeanwhile || daysLater ? game.BreakOff(buy) : buy();
        if (claimsMeanwhile) SevenSignModel::SignSuccess();
        // Moves the start of the sign-in back instead of the clock forward, which makes today a
        // later day of it and leaves everything else at its time.
        BrenvikEnv::Save().SevenSignUnlockPop = SevenSignModel::UnlockPop() - daysLater * 86400;
        game.FinishPurchase();
        StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
        game.Run(2);
        EXPECT_EQ(BrenvikItem::GetCount(item) - before, count * shares);
        EXPECT_EQ(SevenSignModel::IsTodayClaimed(), daysLater == 0);
        if (claimsMeanwhile) {
            EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")), ToText(Coins()));
        }
    }
}

TEST(SecondGameStore, OrdersFlagsAndRewardListsAreReadAsWritten) {
    RunningGame game;
    // What follows the id is carried along unchanged, colons included. Zero, negative ids, text in
    // place of a number, another spelling of the prefix and other formats are refused.
    for (const char* context : {"brenvik:12", "brenvik:12:a:b"})
        EXPECT_EQ(BrenvikIap::EncodeOrderContext(*BrenvikIap::DecodeOrderContext(context)), context);
    for (const char* context : {"", "brenvik:0", "brenvik:-3", "brenvik:x:y", "Brenvik:12", R"({"shopId":4})"})
        EXPECT_FALSE(BrenvikIap::DecodeOrderContext(context)) << context;

    // A flag is broken at the space that makes its lines most even: 5 and 9 letters are better
    // than 10 and 4. If two breaks are equally good, as 4 and 10 or 10 and 4, the later one is
    // taken. Text without spaces is cut within, with the longer part first, and a single word is
    // just trimmed.
    const std::pair<const char*, const char*> flags[] = {{"abcd efghi jklm", "abcd efghi\njklm"},
                                                         {"abcde fghi jklm", "abcde\nfghi jklm"},
                                                         {"最受欢迎的", "最受欢\n迎的"},
                                                         {" Popular ", "Popular"}};
    for (auto [text, broken] : flags) EXPECT_EQ(BrenvikStoreCells::TwoLines(text), broken);

    game.assets.Put("config/brenvik/game/item.json", R"([{"Id":11}, {"Id":7,"ItemKind":4,"ItemKindParam":"3,102,2"},
        {"Id":8,"Effect":7,"EffectParam":[12,30]}, {"Id":9,"Effect":7,"EffectParam":[12,1]}])");
    using Rewards = List<ItemAmount>;
    // With true, item 7 is left out, and with false it is replaced by what its parameter names,
    // two of item 102. Item 55 is not in the table and is dropped.
    EXPECT_EQ(ModelUtility::FilterRewards({{11, 100}, {7, 1}, {55, 1}}, true), (Rewards{{11, 100}}));
    EXPECT_EQ(ModelUtility::FilterRewards({{11, 100}, {7, 1}}, false), (Rewards{{11, 100}, {102, 2}}));
    // Items 8 and 9 have the same effect in different sizes, so they are added up in the smaller
    // one: three of item 8 at 30 each make 90 of item 9. Plain items add up by id, 5 + 3 = 8.
    EXPECT_EQ(ModelUtility::MergeGenericItem({{11, 5}, {8, 2}, {8, 1}, {11, 3}}), (Rewards{{9, 90}, {11, 8}}));
}

}  // namespace
}  // namespace second_game

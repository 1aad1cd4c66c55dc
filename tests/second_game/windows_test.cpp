/*
 * Drives a running game through its windows the way a player would, and checks what ends up on
 * screen, in the save, in the reports and at the fake store and server. SeasideVisitor supplies
 * the moves: find an open window, tap a node in it, let game time run, read a label. PausedLevel
 * stands in for the level behind the windows, so a test can tell whether that level was given
 * back. State lives in global managers and in the save, so the steps of a test depend on those
 * before them, and time has to run before a window can be expected to open or close. The theme
 * test at the end opens no windows and queries the rules directly.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "engine/scene/application.h"
#include "engine/ui/screen_points.h"
#include "game/config/texts/localization_manager.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/guidance/brenvik_guide.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/spare/theme_restaurant_system.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/views/item_widgets.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/second_game/windows/delete_account.h"
#include "game/second_game/windows/energy_notice.h"
#include "game/second_game/windows/gift_banner_host.h"
#include "game/second_game/windows/profile.h"
#include "game/second_game/windows/remove_ad_window.h"
#include "game/second_game/windows/settings.h"
#include "game/second_game/windows/sign_in.h"
#include "game/services/support/contact_us_controller.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/waiting_manager.h"
#include "tests/second_game/seaside_game.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"
#include "tests/support/videos.h"

namespace second_game {
namespace {

// The lookups are static and work on whatever is open now. Open gives null for a closed window,
// but In and what builds on it use the result at once, so their window must be open already.
struct SeasideVisitor : OnBothSides<ShoppingGame> {
    using OnBothSides::OnBothSides;

    // The node of a window or a view; none while it is closed.
    template <class T>
    static Ref<Node> Open() {
        Ref<T> shown;
        // Views and windows are kept in two places, so the base class decides at compile time
        // which one is asked. Only the chosen call is instantiated for T.
        if constexpr (std::is_base_of_v<UIView, T>)
            shown = BrenvikUI::FindView<T>();
        else
            shown = UIManager::GetOpenedWindow<T>();
        return shown ? shown->node : nullptr;
    }
    template <class T>
    static Ref<Node> In(TextView name) {
        return Open<T>()->FindDescendant(name);
    }
    // Takes the label at or under the named node, so the name of a button works as well as that of
    // its text.
    template <class T>
    static Text Says(TextView name) {
        return *In<T>(name)->template GetBelow<Label>()->text;
    }
    // Taps the point of the screen where the node is drawn, so whatever lies over it can take the
    // tap, as for a player. Pass 0 seconds to act before the game has reacted, for a double tap or
    // a window closed midway.
    template <class T>
    void TapIn(TextView name, float thenSeconds = 0.6f) {
        Ref<Node> target = In<T>(name);
        // A failed ASSERT leaves only this helper, not the test that called it, so later checks
        // still run and may fail as a consequence.
        ASSERT_TRUE(target && target->IsActiveInHierarchy()) << name;
        Tap(WorldToScreen(target->WorldCentre(), CameraOf(*target)));
        Run(thenSeconds);
    }
    void TapInLobby(TextView name) {
        Tap(Find("CanvasBrenvik/Root/UILobby(Clone)")->FindDescendant(name)->Path());
        Run(0.6f);
    }
    // False when no notice is open. The text may be a part of any label in the notice, so a test
    // needs to quote only the telling words.
    static bool NoticeSays(TextView text) {
        return Open<NoticeController>() &&
               std::ranges::any_of(Open<NoticeController>()->AllBelow<Label>(),
                                   [&](Ref<Label> label) { return TextView(*label->text).find(text) != text.npos; });
    }
    void Back() {
        PressBack();
        Run(0.5f);
    }
    static int Has(int itemId) { return BrenvikItem::GetCount(itemId); }
    // Writes the balance straight into the save, without going through a purchase or a reward.
    static void SetCoins(int count) { BrenvikEnv::Save().Coin = count; }
    // Reads the number drawn in the lobby, whereas Has asks for the stock itself. Checking both
    // shows whether the display has kept up.
    Text CoinsInLobby() { return TextOf(Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")); }
};

// A level that only counts how often it was stopped.
struct PausedLevel final : IPlayOneHost {
    // A balance, not a total: Resume takes back what Pause added. 1 means one pause is still held,
    // and 0 that each one was matched.
    int pauses = 0;
    // Registers itself on construction, so pauses asked of PlayOne from then on are counted here.
    PausedLevel() { PlayOne::SetHost(this); }
    void Pause() override { ++pauses; }
    void Resume() override { --pauses; }

    IPlayOneLevel Level() const override { return {}; }
    int LevelId() const override { return 8; }
    int FailCount() const override { return 0; }
    PlayOneStatus CurrentStatus() const override { return PlayOneStatus::Playing; }
    List<IdCount> Rewards() const override { return {}; }
    void Exit() override {}
    void NextLevel() override {}
    void Restart() override {}
    void GiveUp() override {}
    PlayOneFailProgress GetFailProgress() const override { return {}; }
    bool IsOverSpace() const override { return false; }
    int ReviveCount() const override { return 0; }
    int GetRevivePrice() const override { return 0; }
    eAdvertiseRe ReviveAdType() const override { return {}; }
    bool Revive(PlayOneReviveMode) override { return false; }
    bool IsAdsEnabled(eAdvertiseRe) const override { return true; }
};

// --- boosters --------------------------------------------------------------------------------------------------------

using PropNotice = BrenvikBuyPropNoticeController;

// Members are built in order before the constructor body runs, so the item is looked up with the
// base game already there, and the level is the host before the lobby opens.
struct BoosterBuyer : SeasideVisitor {
    const Brenvik::Item* shuffle = BrenvikConfig::GameConfig().FindItem(BrenvikItem::Wind);
    List<int> bought;  // 1 for one by video
    PausedLevel level;

    BoosterBuyer() { GoToLobby(8); }
    // The callback holds a pointer to this fixture, so the fixture must outlive any notice it is
    // handed to.
    Function<void(bool)> Note() {
        return [this](bool byAd) { bought.push_back(byAd); };
    }
    void Offer() {
        GamePlayBridge::Instance().PopupBuyItem(shuffle, Note(), true, eAdvertiseRe::PlayOneBuyProp);
        Run(0.6f);
    }
};

// Takes one button through its four looks: locked, free for the lesson, empty and for sale, then
// stocked again.
TEST(SecondGameWindows, APropsButtonOpensAtItsLevelIsFreeForItsLessonAndThenSells) {
    BoosterBuyer game;
    constexpr TextView Drawn = R"(<template><node size="100"><Button/><InGameItemWidget/>
        <node name="Normal"><label name="NumberText"/><node name="NumberBG"/><node name="AddBtn"/><node name="RVBtn"/>
        <node name="Free"/></node><node name="Lock"><label name="Text"/></node><node name="VFX_iconBoom"/>
        </node></template>)";
    Ref<Node> button = ReadTemplate(Assets::Current(), Drawn, "prop")->CopyInto(game.AddCanvas());
    button->SetActive(true);
    game.Tick();
    // Joins the last path part of each active node in list order. "Normal/AddBtn" gives "AddBtn ",
    // while "Lock" has no slash, so rfind returns npos, adding 1 wraps to 0 and the whole name is
    // kept.
    auto look = [&] {
        Text shown = "";
        for (TextView part : {"Lock", "Normal/NumberText", "Normal/AddBtn", "Normal/Free"})
            if (button->Find(part)->IsActiveInHierarchy()) shown = shown + part.substr(part.rfind('/') + 1) + " ";
        return shown;
    };
    int level = BrenvikConfig::GameConfig().GlobalConfig()->WindUnlockLevel;
    BrenvikEnv::SetCurrentMainLevel(level);
    Ref<InGameItemWidget> widget = button->Get<InGameItemWidget>();
    widget->Initialize(*game.shuffle, level, level);
    EXPECT_EQ(look(), "Lock ");
    // Being at the unlock level wasn't enough: the button stays locked until the event for its own
    // item arrives.
    EventDispatcherExtension::Invoke(GameEvent::PropUnlockedEvent{BrenvikItem::Wind});
    EXPECT_EQ(look(), "Free ");
    GuidanceModel::SetGuidanceCompleted("WindGuidanceHandler");
    // Spends exactly what is held, so the count is 0 whatever the game started with. With the
    // lesson completed too, the button has to offer a purchase instead of a free use.
    BrenvikItem::Cost(BrenvikItem::Wind, game.Has(BrenvikItem::Wind), "PlayLevel");
    widget->RefreshUI();
    EXPECT_EQ(look(), "NumberText AddBtn ");

    // Exactly one purchase's worth, which also checks that a balance equal to the price is enough.
    game.SetCoins(game.shuffle->BuyPrice);
    button->Get<Button>()->clicked();
    game.Run(0.6f);
    game.TapIn<PropNotice>("Button");
    // Counts the purchase, not the pieces. The next test shows that a pack holds three.
    EXPECT_EQ(PlayOne::GetCurrentActive()->Props[Brenvik::ItemEffectType::Wind].bought, 1);
    // No RefreshUI this time: the button has to follow the purchase by itself.
    EXPECT_EQ(look(), "NumberText ");
    widget->Dispose();
}

TEST(SecondGameWindows, ABoosterIsSoldByThePackForCoinsAndSinglyForAVideo) {
    BoosterBuyer game;
    int had = game.Has(BrenvikItem::Wind), price = game.shuffle->BuyPrice;
    // One coin short, so the buy button must lead to the store instead of selling.
    game.SetCoins(price - 1);
    game.Offer();
    EXPECT_EQ(game.level.pauses, 1);
    EXPECT_EQ(game.Says<PropNotice>("LivesText"), ToText(price));
    game.TapIn<PropNotice>("Button");
    ASSERT_TRUE(BrenvikStoreUIController::IsOpen());
    WaitingManager::Instance().Open(0.1f);  // any further window takes the store's forced order away
    game.Run(0.5f);
    EXPECT_LT(*game.Open<BrenvikGiftBannerHost>()->Get<Canvas>()->order,
              *game.Open<BrenvikStoreUIController>()->Get<Canvas>()->order);
    game.Back();

    // Enough for two packs, with two taps and no time between them. If the second tap also paid,
    // the balance would be 0 instead of price and the stock would grow by 6 instead of 3.
    game.SetCoins(2 * price);
    game.TapIn<PropNotice>("Button", 0);
    game.TapIn<PropNotice>("Button");
    EXPECT_EQ(game.Has(BrenvikItem::Coin), price);
    EXPECT_EQ(game.Has(BrenvikItem::Wind), had + 3);
    EXPECT_FALSE(game.Open<PropNotice>() || game.Open<BrenvikGiftBannerHost>());
    EXPECT_EQ(game.level.pauses, 0);

    game.Offer();
    EXPECT_EQ(game.Says<PropNotice>("Number"), "×3");
    EXPECT_EQ(game.Says<PropNotice>("RvButton"), "Free ×1");
    // No ad has been loaded yet, so the tap must explain itself and leave the offer open for the
    // rounds below.
    game.TapIn<PropNotice>("RvButton");
    EXPECT_TRUE(game.NoticeSays("still loading"));
    game.Back();
    // The abandoned video comes first and must give nothing while leaving the offer usable. The
    // watched one then adds the single 1 expected in bought, after the 0 from the coin purchase.
    for (bool isWatched : {false, true}) {
        LoadAds(game);
        game.TapIn<PropNotice>("RvButton", 0);
        EndVideo(game, isWatched);
    }
    game.Run(0.6f);
    EXPECT_EQ(game.bought, (List<int>{0, 1}));
    EXPECT_EQ(game.level.pauses, 0);
    // One report for each Offer so far. Coming back from the store to the same notice doesn't
    // count as another.
    EXPECT_EQ(Reported("BuyItemPop").size(), 2);
    BrenvikEnv::SetCurrentMainLevel(4);
    game.Offer();
    EXPECT_FALSE(game.In<PropNotice>("RvButton")->IsActive()) << "videos come later";
    EXPECT_EQ(game.errors, std::vector<Text>());
    game.StartAgain();
    // Three from the pack and one from the video, read after a restart to show that both were
    // saved.
    EXPECT_EQ(game.Has(BrenvikItem::Wind), had + 4);
    EXPECT_EQ(game.Has(BrenvikItem::Coin), price);
}

TEST(SecondGameWindows, OtherGoodsCostNothingOnceTheyAreGoneAndEveryWayOutGivesTheLevelBack) {
    BoosterBuyer game;
    game.SetCoins(200);
    bool isOnSale = false;
    // CanBuy reads isOnSale by reference, so the test can withdraw the goods or bring them back
    // without building another offer.
    auto offer = [&] {
        PropNotice::Open({.OnBought = game.Note(),
                          .Custom = {{.Title = "A slot", .Price = 150, .CanBuy = [&] { return isOnSale; }}}});
        game.Run(0.6f);
    };
    offer();
    EXPECT_FALSE(game.In<PropNotice>("RvButton")->IsActive());
    // The goods are gone, so the tap closes the notice and takes nothing: the 200 coins stay.
    game.TapIn<PropNotice>("Button");
    EXPECT_FALSE(game.Open<PropNotice>());
    EXPECT_EQ(game.Has(BrenvikItem::Coin), 200);

    isOnSale = true;
    offer();
    // Called directly instead of through game.Back(), which would let half a second pass. The next
    // offer has to start while this one is still closing.
    UIManager::Instance().Back();
    EXPECT_EQ(game.level.pauses, 0);
    offer();  // while the first banner is still leaving
    EXPECT_TRUE(game.Open<BrenvikGiftBannerHost>());
    game.TapIn<PropNotice>("Button");
    // 200 - 150 = 50. The refused try and the offer that was backed out of cost nothing and never
    // called OnBought.
    EXPECT_EQ(game.Has(BrenvikItem::Coin), 50);
    EXPECT_EQ(game.bought, List<int>{0});

    // With neither an item nor custom goods there is nothing to sell, so no notice may open and no
    // pause may be left behind.
    PropNotice::Open({});
    EXPECT_FALSE(game.Open<PropNotice>());
    EXPECT_EQ(game.level.pauses, 0);
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(SecondGameWindows, TheBannerStandsBelowTheNoticeAndClosesItWhenItsPackHasLanded) {
    BoosterBuyer game;
    game.Offer();
    Ref<Node> panel = game.In<PropNotice>("notice"), slot = game.In<BrenvikGiftBannerHost>("GiftBanner");
    EXPECT_NEAR(slot->LocalPosition().x, 0, 1);
    panel->SetAnchoredPosition({200, -100});
    game.Tick();
    // Half the difference in widths moves the slot from the centre to the side: a slot 400 wide in
    // a parent 1000 wide would stand at x = 300.
    EXPECT_NEAR(slot->LocalPosition().x, (slot->Parent()->Width() - slot->Width()) / 2, 1) << "no room below";

    int coins = game.Has(BrenvikItem::Coin);
    game.TapIn<BrenvikGiftBannerHost>("BuyBtn", 0);
    // Goes frame by frame to stop right when the coins land, since the panel must be hidden by
    // then, before the windows have finished closing. The limit of 120 frames ends the loop if the
    // pack never arrives.
    for (int frame = 0; frame < 120 && game.Has(BrenvikItem::Coin) == coins; ++frame) game.Tick();
    EXPECT_GT(game.Has(BrenvikItem::Coin), coins);
    EXPECT_FALSE(panel->IsActive());
    game.Run(3);
    EXPECT_FALSE(game.Open<PropNotice>() || game.Open<BrenvikGiftBannerHost>());
    EXPECT_EQ(game.level.pauses, 0);
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// --- lives -----------------------------------------------------------------------------------------------------------

using LivesNotice = BrenvikEnergyNoticeController;

TEST(SecondGameWindows, LivesAreRefilledForThisGamesCoinsAndOneComesForAVideo) {
    SeasideVisitor game;
    game.GoToLobby(8);
    // Uses up whatever lives there are, so that the play button brings up the notice instead of a
    // level.
    auto playWithoutLives = [&] {
        BrenvikItem::Cost(BrenvikItem::Life, game.Has(BrenvikItem::Life), "PlayLevel");
        game.TapInLobby("PlayBtn");
    };
    game.SetCoins(LivesNotice::Price() - 1);
    playWithoutLives();
    game.TapIn<LivesNotice>("Button2");
    ASSERT_TRUE(BrenvikStoreUIController::IsOpen());
    game.Back();
    // The 7 spare coins make the exact charge visible: the lobby must show 7 afterwards.
    game.SetCoins(LivesNotice::Price() + 7);
    game.TapIn<LivesNotice>("Button2");
    EXPECT_EQ(game.Has(BrenvikItem::Life), 5);
    EXPECT_EQ(game.CoinsInLobby(), "7");
    EXPECT_FALSE(game.Open<LivesNotice>());

    playWithoutLives();
    for (bool isWatched : {false, true}) {
        LoadAds(game);
        game.TapIn<LivesNotice>("Button1", 0);
        // Closes the notice while the video is running. The life was earned by watching and must
        // arrive without the window that asked for it.
        if (isWatched) UIManager::CloseWindow<LivesNotice>();
        EndVideo(game, isWatched);
        EXPECT_EQ(game.Has(BrenvikItem::Life), int(isWatched));
    }

    // Changes the loaded config itself, since the notice reads its price from there. A price of 0
    // has to mean "not for sale", or the refill would cost nothing.
    const_cast<Brenvik::Item*>(BrenvikConfig::GameConfig().FindItem(BrenvikItem::Life))->BuyPrice = 0;
    game.Run(0.5f);
    playWithoutLives();
    game.TapIn<LivesNotice>("Button2");
    EXPECT_EQ(game.Has(BrenvikItem::Life), 0) << "what has no price isn't free";
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// --- the sign-in -----------------------------------------------------------------------------------------------------

using SignIn = BrenvikSignInController;

// Draws the open sign-in window as one character a day: x for claimed, - for missed, ! for
// claimable now and . for still to come. The parts are tested in that order, so the first one that
// is active decides. "x-!...." is day 1 claimed, day 2 missed and day 3 open.
Text SignInWeek() {
    Text marks = "";
    for (int day = 1; day <= SignIn::Days; ++day) {
        auto shows = [&](TextView part) {
            return SeasideVisitor::In<SignIn>(Format("Day{0}", day))->Find(part)->IsActive();
        };
        marks = marks + (shows("OverIcon") ? "x" : shows("BGMask") ? "-" : shows("GreenBG") ? "!" : ".");
    }
    return marks;
}

TEST(SecondGameWindows, TheSignInComesByItselfPaysOnceADayAndKeepsAMissedDayMissed) {
    SeasideVisitor game({.around = [](TestGame& fresh) { fresh.clock.Advance(100 * 86400); }});
    game.GoToLobby(30, true);
    game.Run(0.6f);
    game.SetCoins(0);
    EXPECT_EQ(SignInWeek(), "!......");
    game.TapIn<SignIn>("ClaimButton");
    EXPECT_EQ(game.Has(BrenvikItem::Coin), 100);
    EXPECT_TRUE(game.Open<CommonGetRewardController>());
    EXPECT_FALSE(game.In<HomePanel>("ButtonSignIn")->Find("ClaimButton")->IsActive());
    EXPECT_FALSE(BrenvikLuckyBundleController::IsOpen()) << "the next popup waits for the reward";
    EXPECT_EQ(Reported("DailyGift"), (Lines{"GameEvent GameEventBrenvikDailyGiftShow",
                                            "GameEvent GameEventBrenvikDailyGiftGet data1=1 data2=[11,100] data3=1"}));

    BrenvikEnv::Save().IceBreakTodayPopTimes = 99;
    game.StartAgain();
    game.TapInLobby("ButtonSignIn");
    // The claim has outlived the restart: doubling is no longer offered, and the button left there
    // merely closes the window, with the balance still at 100.
    EXPECT_FALSE(game.In<SignIn>("DoubleButton")->IsActive());
    game.TapIn<SignIn>("ClaimedButton");
    EXPECT_FALSE(SignIn::IsOpen());
    EXPECT_EQ(game.Has(BrenvikItem::Coin), 100);

    // Moving the start of the week back two days makes today its third day. The second went by
    // without a claim and stays missed.
    BrenvikEnv::Save().SevenSignUnlockPop = SevenSignModel::UnlockPop() - 2 * 86400;
    game.TapInLobby("ButtonSignIn");
    EXPECT_EQ(SignInWeek(), "x-!....");
    // Five days on top of the two make seven, a whole week, so a new one begins at day 1 with
    // nothing claimed.
    BrenvikEnv::Save().SevenSignUnlockPop = SevenSignModel::UnlockPop() - 5 * 86400;
    // Dates the last login a day back, so the running game meets a change of day while the window
    // is open and has to redraw it.
    BrenvikEnv::Save().CrossDayLastLoginMs = BrenvikEnv::GetCurrentTimestampMs() - DayMs;
    game.Run(0.1f);
    EXPECT_EQ(SignInWeek(), "!......") << "he has left it open until the next week";
    game.Back();
    // Looking at the new week and leaving must not count as claiming its first day.
    EXPECT_FALSE(SignIn::IsOpen() || SevenSignModel::IsTodayClaimed());
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// Doubling goes through a store purchase, so the window may be gone by the time the payment comes
// through. Both cases must pay 200 once.
TEST(SecondGameWindows, TheDoubledSignInIsPaidOnceWhetherOrNotItsWindowWaits) {
    for (bool waits : {true, false}) {
        SeasideVisitor game;
        game.GoToLobby(30);
        game.SetCoins(0);
        game.TapInLobby("ButtonSignIn");
        game.TapIn<SignIn>("DoubleButton", 0);
        // Calls the click handlers directly, so even a click that gets past whatever blocks taps
        // can't start a second purchase or add the plain reward.
        for (const char* button : {"DoubleButton", "ClaimButton"}) game.In<SignIn>(button)->Get<Button>()->clicked();
        if (!waits) UIManager::CloseWindow<SignIn>();
        game.FinishPurchase();
        EXPECT_EQ(game.store.purchases.size(), 1);
        EXPECT_EQ(game.Has(BrenvikItem::Coin), 200);
        // The reward window appears only if the sign-in is still there. Without it, the coins must
        // show in the lobby straight away.
        EXPECT_EQ(bool(game.Open<CommonGetRewardController>()), waits);
        if (!waits) EXPECT_EQ(game.CoinsInLobby(), "200");
        // Compared with a plain claim, the amount goes from 100 to 200 and data3 from 1 to 2.
        EXPECT_EQ(Reported("DailyGiftGet"),
                  Lines{"GameEvent GameEventBrenvikDailyGiftGet data1=1 data2=[11,200] data3=2"});
    }
}

// --- no ads ----------------------------------------------------------------------------------------------------------

TEST(SecondGameWindows, TheRemovalOfAdsCanBeTriedAgainAndTakesItsButtonAway) {
    using NoAds = BrenvikRemoveAdController;
    SeasideVisitor game;
    BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
    game.GoToLobby(8);
    game.SetCoins(0);
    PausedLevel level;
    game.TapInLobby("ButtonADS");
    EXPECT_EQ(level.pauses, 1);
    EXPECT_EQ(game.Says<NoAds>("NumGroup"), "×2,000");
    Text buy = game.In<NoAds>("Item2")->Path() + "/PriceButton";
    // Cancelling was the player's own choice and gets no notice. A declined payment does, and
    // neither may set RemoveAd.
    game.store.failure = StorePurchaseFailure::UserCancelled;
    game.Tap(buy);
    game.FinishPurchase();
    EXPECT_FALSE(game.Open<NoticeController>());
    game.store.failure = StorePurchaseFailure::PaymentDeclined;
    game.Tap(buy);
    game.FinishPurchase();
    EXPECT_TRUE(game.NoticeSays("payment was declined"));
    game.Back();
    EXPECT_FALSE(GetStorage<StorageCurrency>().RemoveAd);

    game.store.failure.reset();
    // Taken before the purchase that succeeds, as the lobby may have asked for the groups already.
    // Only the increase matters.
    int groupsAsked = game.backend.Count("CGetSegmentationConfig");
    game.Tap(buy);
    game.FinishPurchase();
    EXPECT_TRUE(game.NoticeSays("The ads are gone"));
    game.Back();
    game.Run(3);
    EXPECT_GT(game.backend.Count("CGetSegmentationConfig"), groupsAsked) << "who pays gets other offers";
    EXPECT_TRUE(GetStorage<StorageCurrency>().RemoveAd);
    EXPECT_FALSE(game.Open<NoAds>());
    EXPECT_EQ(level.pauses, 0);
    EXPECT_EQ(game.CoinsInLobby(), "2,000");
    EXPECT_FALSE(game.Find(game.Page("SideBtnGroup"))->FindDescendant("ButtonADS")->IsActive());
}

TEST(SecondGameWindows, ARestoredRemovalOfAdsIsNotSoldAgain) {
    SeasideVisitor game;
    BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
    game.GoToLobby(8);
    // Buys without opening the window, just to leave a purchase on record that can be restored
    // later.
    BrenvikIap::Purchase(BrenvikConfig::GameConfig().GetShop(101), {}, {});
    game.FinishPurchase();
    GetStorage<StorageCurrency>().RemoveAd = false;  // as on his next device
    // The lobby is loaded again so that it is built with the flag cleared. The button must be
    // looked up after this, not before.
    BrenvikEntryModel::ReloadBrenvikHome();
    game.FinishSwitch();
    Ref<Node> offer = game.Find(game.Page("SideBtnGroup"))->FindDescendant("ButtonADS");
    ASSERT_TRUE(offer->IsActive());
    game.TapInLobby("SetBtn");
    // Fails a single request. The first try has to report it, and the second then works with
    // nothing else changed.
    game.backend.faults.Add("CheckSubPayments=status:500,times=1");
    game.TapIn<BrenvikSetController>("ButtonRestore", 1.5f);
    EXPECT_TRUE(game.NoticeSays("can't be reached"));
    game.Back();
    game.TapIn<BrenvikSetController>("ButtonRestore", 1.5f);
    EXPECT_TRUE(GetStorage<StorageCurrency>().RemoveAd);
    EXPECT_FALSE(offer->IsActive());
}

// --- profile and settings --------------------------------------------------------------------------------------------

using Profile = BrenvikChooseHeadIconController;
using Settings = BrenvikSetController;

TEST(SecondGameWindows, TheProfileChoosesHeadAndFrameAtATapAndChecksTheName) {
    SeasideVisitor game;
    game.GoToLobby(9);
    game.TapInLobby("SetBtn");
    EXPECT_TRUE(game.In<Settings>("RedPoint")->IsActive());
    game.TapIn<Settings>("HeadBG");
    game.TapIn<Profile>("panda");
    // The visitor is at level 9, so the level 12 head brings a tip and leaves the chosen head as
    // it was.
    EXPECT_EQ(game.Says<UIBrenvikTips>("Root"), "Unlocks at level 12");
    EXPECT_EQ(AvatarSystem::AvatarId(), 2001);

    game.TapIn<Profile>("fox", 0.1f);
    game.TapIn<Profile>("FrameTab", 0.1f);
    game.TapIn<Profile>("frame_rose", 0.1f);
    EXPECT_TRUE(game.In<Profile>("frame_rose")->Find("SelectedFrame")->IsActive());
    auto picture = [](Ref<Node> node) { return *node->Get<Image>()->sprite; };
    // The fox must already show in the frame previews, the settings and the lobby, before anything
    // is confirmed.
    Ref<Sprite> fox = AvatarSystem::GetStaticItemSprite(2005);
    EXPECT_EQ(picture(game.In<Profile>("frame_gold")->Find("HeadBG")), fox);
    EXPECT_EQ(picture(game.In<Settings>("HeadBG")->Find("HeadBG")), fox);
    EXPECT_EQ(picture(game.Find(game.Lobby("TopMain/HeadItem/Root/HeadIcon"))), fox);

    // Names are trimmed before they are checked. Three spaces come down to nothing and are
    // refused, while "  Ann  " passes and is saved as "Ann".
    for (const char* name : {"   ", "  Ann  "}) {
        game.In<Profile>("ImportText")->Get<InputField>()->SetValue(name);
        game.TapIn<Profile>("ConfirmButton");
        EXPECT_EQ(game.NoticeSays("1 to 16"), Trim(name).IsEmpty());
        game.Back();
    }
    EXPECT_FALSE(AvatarSystem::HasRedPoint() || game.In<Settings>("RedPoint")->IsActive());
    EXPECT_EQ(game.errors, std::vector<Text>());
    game.StartAgain();
    EXPECT_EQ(AvatarSystem::AvatarId(), 2005);
    EXPECT_EQ(AvatarSystem::FrameId(), 3002);
    EXPECT_EQ(PlayerManager::Instance().PlayerName(), "Ann");
}

TEST(SecondGameWindows, TheSettingsLeadToRestoringSupportAndALanguageThatKeepsHimOnThisSide) {
    SeasideVisitor game;
    game.GoToLobby(2);
    game.TapInLobby("SetBtn");
    // At level 2 the head doesn't lead to the profile yet and only shows a tip.
    game.TapIn<Settings>("HeadBG");
    EXPECT_TRUE(game.Open<UIBrenvikTips>() && !game.Open<Profile>());
    game.TapIn<Settings>("ButtonRestore", 1);
    EXPECT_TRUE(game.NoticeSays("nothing to restore"));
    game.Back();
    game.TapIn<Settings>("ContactButton");
    EXPECT_TRUE(game.Open<ContactUsController>() && !game.Open<Settings>());
    EXPECT_EQ(Reported("GameEventContactUs"), Lines{"GameEvent GameEventContactUs data1=brenvik_setting"});
    EXPECT_EQ(Reported("Setting"), Lines());
    game.Back();

    game.TapInLobby("SetBtn");
    game.TapIn<Settings>("ButtonMultilingual");
    // Takes whichever language stands second, so the test doesn't depend on the list. The node's
    // name doubles as the locale compared below.
    Text other = game.In<BrenvikChooseLanguageController>("Content")->Child(1)->Name();
    game.TapIn<BrenvikChooseLanguageController>(other, 0.1f);
    game.TapIn<BrenvikChooseLanguageController>("OKtButton");
    // Changing the language goes through a switch of state, which has to end in this game's lobby
    // and not the other one's.
    game.FinishSwitch();
    EXPECT_EQ(LocalizationManager::Instance().GetCurrentLocale(), other);
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
}

TEST(SecondGameWindows, TheAccountIsDeletedOnlyByTheTypedWordAndTheDeviceWipedOnlyAfterTheServer) {
    using Confirm = UIBrenvikDeleteConfirm;
    SeasideVisitor game;
    game.GoToLobby(8);
    game.TapInLobby("SetBtn");
    game.TapIn<Settings>("DeleteAccountButton");
    game.TapIn<UIBrenvikDeleteAccount>("LaterBtn");
    // Closes only the topmost window. The two beneath it must stay open.
    game.Back();
    EXPECT_TRUE(!game.Open<Confirm>() && game.Open<UIBrenvikDeleteAccount>() && game.Open<Settings>());
    game.TapIn<UIBrenvikDeleteAccount>("LaterBtn");
    // Case and outer spaces don't matter, but the word must be whole and alone. The accepted
    // spelling has to come last, because the taps below need the button it leaves enabled.
    for (auto [typed, enables] :
         {std::pair("delete", true), {"delet", false}, {"delete me", false}, {" DELETE ", true}}) {
        game.In<Confirm>("InputField")->Get<InputField>()->SetValue(typed);
        EXPECT_EQ(game.In<Confirm>("ConfirmButton")->IsActive(), enables) << typed;
    }
    // Given without a count, this fault stays until Clear. A refused deletion must neither quit
    // the game nor touch the save, so the level is still 8.
    game.backend.faults.Add("DeleteAccount=status:500");
    game.TapIn<Confirm>("ConfirmButton", 1.5f);
    EXPECT_TRUE(game.NoticeSays("couldn't be deleted"));
    game.Back();
    EXPECT_FALSE(Application::Current().HasQuit());
    EXPECT_EQ(BrenvikEnv::GetCurrentMainLevel(), 8);

    game.backend.faults.Clear();
    // Keeps the request unanswered until ReleaseHeld, which opens a gap in which the cancel button
    // can be tried.
    game.backend.faults.Add("DeleteAccount=hold");
    game.TapIn<Confirm>("ConfirmButton", 0.2f);
    game.TapIn<Confirm>("CancelButton");
    EXPECT_TRUE(game.Open<Confirm>()) << "nothing takes a tap while the server is asked";
    game.backend.ReleaseHeld();
    game.Run(1.5f);
    // The final notice must withstand the back button, since its own button is what quits the
    // game.
    game.Back();
    ASSERT_TRUE(game.NoticeSays("has been deleted"));
    game.TapIn<NoticeController>("RetryButton");
    EXPECT_TRUE(Application::Current().HasQuit());
    game.RunningGame::Restart();
    // Back at level 1 instead of 8: the save on the device is gone.
    EXPECT_EQ(BrenvikEnv::GetCurrentMainLevel(), 1);
}

// --- themes ----------------------------------------------------------------------------------------------------------

TEST(SecondGameThemes, FollowTheLevelAndOfferEachChestAndTheLatestCelebrationOnce) {
    using Themes = ThemeRestaurantSystem;
    using enum ThemeRestaurantState;
    RunningGame game;
    // Theme 9 has one bound instead of two and comes out as ComingSoon. Theme 1 lists three reward
    // ids but two counts, so its chest pays two items and the third id is dropped.
    game.assets.Put("config/brenvik/game/themerestaurant.json", R"([{"Id":9, "LevelRange":[5]},
        {"Id":1, "LevelRange":[1,20], "RewardItemIds":[11,100,101], "RewarditemCnt":[50,2]},
        {"Id":2, "LevelRange":[21,40]}])");
    // The level is the one to be played next, so 20 are finished at level 21. Progress is finished
    // levels over the theme's last level: 19 / 40 = 0.475 at level 20 and 39 / 40 = 0.975 at level
    // 40, held at 1 beyond the end. The settled theme goes by the level just finished, which is
    // why it is still 1 at level 21.
    const struct {
        int level, theme, settled;
        ThemeRestaurantState second;
        float progress;
        bool hasNext, showsProgress;
        int celebration;
    } cases[] = {{20, 1, 1, Locked, 0.475f, true, true, -1},
                 {21, 2, 1, InProgress, 0.5f, true, true, 1},
                 {40, 2, 2, InProgress, 0.975f, true, true, 1},
                 {41, 2, 2, Completed, 1, false, true, 2},
                 {42, 2, 2, Completed, 1, false, false, 2}};
    for (const auto& each : cases) {
        // Adds the level to each failure message, since all the rows share the same checks.
        SCOPED_TRACE(each.level);
        BrenvikEnv::SetCurrentMainLevel(each.level);
        EXPECT_EQ(Themes::CurrentThemeId(), each.theme);
        EXPECT_EQ(Themes::SettleThemeId(), each.settled);
        EXPECT_EQ(Themes::GetState(2), each.second);
        EXPECT_FLOAT_EQ(Themes::GetProgressNormalized(2), each.progress);
        EXPECT_EQ(Themes::HasNextThemeToUnlock(), each.hasNext);
        EXPECT_EQ(Themes::ShouldShowSettleProgress(), each.showsProgress);
        EXPECT_EQ(Themes::GetPendingCelebrationTheme(), each.celebration);
        EXPECT_EQ(Themes::CanClaimChest(1), each.level > 20);
    }
    EXPECT_EQ(Themes::GetState(9), ComingSoon);
    EXPECT_EQ(Themes::GetChestReward(1), (List<ItemAmount>{{11, 50}, {100, 2}}));
    Themes::MarkChestClaimed(1);
    // Theme 1 was never marked as shown, yet nothing is pending afterwards: showing the latest
    // celebration also settles the earlier ones.
    Themes::MarkUnlockShown(2);
    EXPECT_FALSE(Themes::CanClaimChest(1));
    EXPECT_EQ(Themes::GetPendingCelebrationTheme(), Themes::NoTheme);
}

}  // namespace
}  // namespace second_game

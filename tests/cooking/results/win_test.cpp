/*
 * Plays levels to a win and checks what the player is paid, sees on the screen and brings home.
 * The tests start a ResultGame, end or open a level's windows, tap through them by node path and
 * then compare the purse, the event diary and the message to the home. SaveWinOf saves a win
 * without a window, for tests that win several levels in a row. Balances are read before the step
 * under test, because the purse is paid at once while the figures on the screen follow later.
 */
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/cooking/results/win/level_completed_ui_controller.h"
#include "game/cooking/results/win/level_star_progress_bar_controller.h"
#include "game/live/activity_type.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/key_model.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/cooking/results/result_game.h"
#include "tests/support/purse.h"
#include "tests/support/reports.h"

namespace cooking::win_test {

using enum ResourceId;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Win = LevelWinUIController;
using Box = LevelStarProgressBarController;

// Without its window.
LevelWin SaveWinOf(int levelId) {
    // The score is set to exactly what is needed, which is enough for a win. The result is closed
    // with OnGameEnd before LevelWin is built from it. The returned win still tells the coins of
    // the level itself, which the callers set apart from those of a box.
    LevelCollection level(levelId);
    level.LevelResult.CurrentScore = level.LevelResult.NeedScore;
    level.LevelResult.OnGameEnd();
    LevelWin win(level);
    win.SaveResult();
    return win;
}

TEST(AWin, IsSavedWhenItsWindowOpensAndLeadsPastTheBoxHome) {
    ResultGame game({.levelId = 1011});
    int coins = Coins();
    // A failed try is noted first, so that the zero expected below means the win cleared the
    // count.
    ClientMgr::Instance().RefreshLevelFailedCount(false);
    game.Win();
    int earned = game.Result().RewardCoins;
    EXPECT_EQ(ClientMgr::Instance().GetLevelFaliedCount(), 0);
    EXPECT_EQ(ClientMgr::Instance().MainCurrentLevelId, 1021);
    // The purse, the player's keys and the key resource are compared while the window is still
    // open, so the payment cannot depend on a tap or on the way home.
    EXPECT_EQ(std::tuple(Coins(), KeyModel::PlayerKeys(), UserDataMoudule::GetRes(Key)),
              std::tuple(coins + earned, 1, 1));
    EXPECT_EQ(game.Says<Win>("LevelWinUI/Rewards/Coins/AmountText"), ToText(earned));
    EXPECT_EQ(game.Says<Win>("LevelWinUI/Paper/Figures/Takings/AmountText"), ToText(game.Result().CurrentScore));
    EXPECT_FALSE(game.Shows<Win>(game.WinVideo));
    EXPECT_THAT(Reported("FteFinished11"), SizeIs(1));

    constexpr const char* CoinBar = "LevelWinUI/CurrencyGroup/HomeCoinNum/BgImage/__NumberText";
    game.Run(3, 0.25f);
    // The purse already holds the new sum, but after three seconds the bar still shows the old
    // one. It starts to count when Next is tapped.
    EXPECT_EQ(game.Says<Win>(CoinBar), ToText(coins));
    game.TapIn<Win>(game.Next);
    // Going back right after Next must not skip the box, which the next line waits for.
    game.PressBack();
    game.RunUntil([&] { return bool(game.Opened<Box>()); });
    game.Run(0.5f, 0.1f);
    game.PressBack();
    EXPECT_EQ(game.Says<Box>("LevelWinUI/ProgressBar/ProgressText"), "1/3");
    EXPECT_EQ(game.Says<Win>(CoinBar), ToText(coins + earned)) << "it counts on beside the box";

    FsmParamDecoration told = game.RunHomeAndHear();
    EXPECT_TRUE(told.Success && told.RecommendLevel && told.LevelCompletedBoxRewardDict.empty());
    EXPECT_EQ(std::pair(told.RewardCompletedLevelId, told.MapId), std::pair(1011, 1));
    EXPECT_EQ(Coins(), coins + earned);
    // The end of the level is announced once, as a win, however many windows came after it.
    EXPECT_THAT(game.endings.heard, ElementsAre(true));
    for (auto step : {"FteFinished112", "FteLoadingProgressBackroom"}) EXPECT_THAT(Reported(step), SizeIs(1)) << step;
    EXPECT_THAT(game.errors, IsEmpty());
}

// Runs the same way twice, patiently and with taps. The times are the point: without a tap the box
// is open 1.4 seconds after Next, with one it is open after 0.3.
TEST(AWin, ShowsTheBoxOnceTheCoinsHaveLandedAndTapsHurryAllOfIt) {
    for (bool isHasty : {false, true}) {
        ResultGame game({.levelId = 1011});
        game.Win();
        game.Run(0.5f, 0.1f);
        game.TapIn<Win>(game.Next);
        if (isHasty) game.Tap(Vec2{600, 300});
        game.Run(isHasty ? 0.3f : 1.4f);
        EXPECT_TRUE(game.Opened<Box>());

        game.Run(0.35f);
        if (isHasty) game.Tap(Vec2{600, 300});
        game.Run(0.05f);
        // Both runs have now spent 0.4 seconds more on the box. The second tap has closed it for
        // the hasty player, while the patient one still sees it.
        EXPECT_EQ(bool(game.Opened<Box>()), !isHasty);
    }
}

TEST(AWin, IsPaidAndLeadsHomeAlsoWhenItsWindowFails) {
    ResultGame game({.levelId = 1011});
    int coins = Coins();
    // The template is replaced after the game has started and before the win, so that it is this
    // window that cannot be built. Coins and the message to the home must not hang on it.
    game.assets.Put("Prefabs/UI/Cooking/LevelFinish/LevelWinUI.xml", "<template><node name='Broken'/></template>");
    game.Win();
    EXPECT_EQ(Coins(), coins + game.Result().RewardCoins);
    EXPECT_EQ(game.RunHomeAndHear().RewardCompletedLevelId, 1011);
}

TEST(AWin, PaysKeysAndEachBoxOnceAndNoGems) {
    ResultGame game({.levelId = 1011});
    // Boxes now stand at two and three finished levels of the restaurant.
    WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].RewardProgress = "2,3";
    struct Case {
        int levelId, keys, boxCoins, barTarget;
    };
    // Repeats are in the list to show that a level counts once. 1011 is the first finished level
    // and fills the bar towards the box at 2; 1012 is the second and pays 100; 1021 is the third
    // and pays 250; 1013 is the fourth, with no box left, so its target is 0. Winning 1011 or 1012
    // again pays no key and no box and gives a target of 0. The keys come from 1011 and 1021, the
    // first stages of their levels, and not from 1012 or 1013.
    for (Case c : {Case{1011, 1, 0, 2}, Case{1011, 0, 0, 0}, Case{1012, 0, 100, 2}, Case{1012, 0, 0, 0},
                   Case{1021, 1, 250, 3}, Case{1013, 0, 0, 0}}) {
        SCOPED_TRACE(c.levelId);
        int coins = Coins(), keys = KeyModel::PlayerKeys();
        LevelWin win = SaveWinOf(c.levelId);
        // A level won again still pays its own coins, so these are taken from the win and the
        // box's are added to them.
        EXPECT_EQ(Coins() - coins, win.RewardCoinsBeforeVideo + c.boxCoins);
        EXPECT_EQ(KeyModel::PlayerKeys() - keys, c.keys);
        EXPECT_EQ(win.Box.TargetFinishedLevelNum, c.barTarget);
    }
    EXPECT_THAT(Reported("Diamond amount"), ElementsAre(testing::_, testing::HasSubstr("normal")));
    EXPECT_EQ(ClientMgr::Instance().MainMaxRoundId(), 0);
}

TEST(AWin, GivesNoBoxTwiceWhenARestaurantGetsFurtherOnes) {
    ResultGame game({.levelId = 1011});
    // A reference into the live config, so that assigning to it changes the boxes between two
    // wins.
    Text& boxes = WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].RewardProgress;
    auto boxCoinsOf = [](int levelId) {
        // The result is what the purse gained beyond the level's own coins, which leaves the share
        // of the box.
        int coins = Coins();
        LevelWin win = SaveWinOf(levelId);
        return Coins() - coins - win.RewardCoinsBeforeVideo;
    };
    boxes = "1";
    EXPECT_EQ(boxCoinsOf(1011), 100);
    // The box at 1 has been paid and stays in the list. 1012 is the second finished level and
    // reaches nothing; 1013 is the third and gets the 250 of the second box, not the 100 of the
    // first again.
    boxes = "1,3";
    EXPECT_EQ(boxCoinsOf(1012), 0);
    EXPECT_EQ(boxCoinsOf(1013), 250);
}

TEST(AWin, ThatReachesABoxShowsItAndHandsItToTheHome) {
    ResultGame game({.levelId = 1013});
    int coins = Coins();
    game.Win();
    // These stand for what an event adds to the box. They are set once the win is saved and before
    // Next leads to the box.
    Win::SetLevelRushRewards({{Coin, 5}, {Gem, 1}});
    int earned = game.Result().RewardCoins;
    game.TapIn<Win>(game.Next);
    game.RunUntil([&] { return bool(game.Opened<CommonGetRewardController>()); });
    // The bar has reached the level's coins, but the box's 100 are not in it yet.
    EXPECT_EQ(game.Says<Win>("LevelWinUI/CurrencyGroup/HomeCoinNum/BgImage/__NumberText"), ToText(coins + earned));
    game.Run(0.6f, 0.1f);
    game.PressBack();
    // The home hears the box and the event as one sum: 100 and 5 make 105 coins, with the gem
    // beside them.
    EXPECT_EQ(game.RunHomeAndHear().LevelCompletedBoxRewardDict, (Map<ResourceId, int>{{Coin, 105}, {Gem, 1}}));
    // The purse grew by the box's 100 alone. The event's 5 coins are passed on in the message and
    // not paid here.
    EXPECT_EQ(Coins(), coins + earned + 100);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheVideoAfterAWin, DoublesTheCoinsWheneverItEndsAndNeverHoldsThePlayer) {
    for (bool endsAtHome : {false, true}) {
        ResultGame game({.levelId = 1012});
        OfferVideos(game);
        game.Win();
        // Read after the win, so this balance already includes the coins earned. One more payment
        // of the same size is what doubles them.
        int earned = game.Result().RewardCoins, coins = Coins();
        game.Run(0.5f, 0.1f);
        game.TapIn<Win>(game.WinVideo);
        EXPECT_TRUE(Win::IsClickContinue());
        EXPECT_EQ(game.ads.shownPlacements, List<Text>{"DoubleCoinCooking"});
        // In the second round the video is still running when the player taps Next and goes home.
        // The window then keeps showing the single sum, and the other half is paid when the video
        // ends.
        if (!endsAtHome) EndVideo(game);
        game.Run(2, 0.1f);
        EXPECT_EQ(game.Says<Win>("LevelWinUI/Rewards/Coins/AmountText"), ToText(endsAtHome ? earned : 2 * earned));
        game.TapIn<Win>(game.Next);
        game.RunHome();
        if (endsAtHome) EndVideo(game);
        EXPECT_EQ(Coins(), coins + earned);
        EXPECT_THAT(Reported("Ads data1=5"), SizeIs(1));
        EXPECT_THAT(game.errors, IsEmpty());
    }
}

TEST(AWonChallenge, PaysGachaCoinsAndExperienceAndLeavesTheMainRoadAlone) {
    ResultGame game({.levelId = ResultGame::ChallengeId});
    OfferVideos(game);
    ExtraModeManager& challenge = ExtraModeManager::Instance();
    // Starts 10 short of the first step of 50, so that the 30 of this challenge carry the player
    // over it.
    challenge.SetCurrentExp(1, 40, true);
    int coins = Coins(), highest = ClientMgr::Instance().MainMaxLevel();
    game.Win();
    constexpr const char* Exp = "LevelWinUI/CurrencyGroup/ChallengeLevelProgress/ChallengeLevelSlider/ExpText";
    EXPECT_EQ(game.Says<Win>(Exp), "40/50");
    EXPECT_FALSE(game.Shows<Win>("LevelWinUI/Rewards/Coins"));
    game.Run(0.5f, 0.1f);
    game.TapIn<Win>(game.WinVideo);
    EndVideo(game);
    game.Run(2, 0.1f);
    game.TapIn<Win>(game.Next);
    // Waits for either outcome, so that a box opening by mistake ends the wait and fails the next
    // line.
    game.RunUntil([&] { return !game.Opened<Win>() || game.Opened<Box>(); });
    EXPECT_FALSE(game.Opened<Box>());
    game.RunHome();
    // 40 and 30 make 70; the first step takes 50, which leaves level 2 with 20.
    EXPECT_EQ(std::pair(challenge.GetCurrentLevel(1), challenge.GetCurrentlExp(1)), std::pair(2, 20));
    // 7 gacha coins for the win and 3 for the video make 10, while the ordinary coins and the
    // highest level stay as they were.
    EXPECT_EQ(std::tuple(UserDataMoudule::GetRes(GachaCoin), Coins(), ClientMgr::Instance().MainMaxLevel()),
              std::tuple(10, coins, highest));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(EventsOnAWin, AreShownThenCreditedInTheirOrderAndAFailingOneCostsNothing) {
    using enum EActivityType;
    ResultGame game({.levelId = 1021});
    OfferVideos(game);
    EventDiary& diary = game.events.diary;
    WinEntries& entries = WinEntries::Instance();
    bool isAnimating = true;
    // The credits are entered in another order than they run in: this one comes first here and
    // last in the diary. The one below throws, and the others must still run.
    entries.Credits[WinCredit::UpgradeBundle] = [&](const LevelCollection&) { diary.Note("last credit"); };
    entries.Credits[WinCredit::BattlePass] = [](const LevelCollection&) { throw Error("broken"); };
    entries.Credits[WinCredit::Merge] = [&](const LevelCollection& level) {
        // Tells whether the credit runs before the level is marked as passed, which an event needs
        // to know a first win by.
        diary.Note(CommonUtils::IsPassedLevel(level.LevelId) ? "late credit" : "first credit");
    };
    entries.Rows[WinRow::TurntablesCoin] = [&](const LevelCollection&) {
        return WinReward{ResUtil::GetIcon(RouletteDrawBoostCoin), 4, [&](Ref<Node>) { diary.Note("flies"); }};
    };
    // An event may have nothing to hang up. The next in the list then gets the first place, which
    // is why the diary names FirstActivityFloatPos for the other one.
    entries.Pendants[OPS_EVENT_TYPE_NEW_PIGGY_BANK] = [](Ref<Node>, LevelCollection&) {
        return std::optional<WinWidget>();
    };
    entries.Pendants[OPS_EVENT_TYPE_LEVEL_RUSH] = [&](Ref<Node> parent, LevelCollection&) {
        // The last member tells the window whether the widget is still moving. The test switches
        // it by hand.
        return WinWidget{Gem, diary.Make(parent->Name(), parent), [&] { return isAnimating; }};
    };
    InGameActivityButtonList.Enter([] { return List{OPS_EVENT_TYPE_NEW_PIGGY_BANK, OPS_EVENT_TYPE_LEVEL_RUSH}; });
    EventVideoAfterWin.Enter([] {
        return WinVideoExtra{VideoPosition::DoubleRouletteDrawCoin, WinRow::TurntablesCoin, RouletteDrawBoostCoin, 2};
    });
    AddCookingFundBaseScore.Enter([&](int) { diary.Note("fund"); });

    game.Win();
    EXPECT_EQ(diary.shown, "FirstActivityFloatPos, first credit, last credit, fund");
    EXPECT_EQ(KeyModel::PlayerKeysRecord(), 2);
    EXPECT_TRUE(game.Opened<Win>()->GetResTransform(Gem));
    diary.shown = "";
    game.Run(0.5f, 0.1f);
    // Neither button may do anything while the widget moves.
    for (auto button : {game.WinVideo, game.Next}) game.TapIn<Win>(button);
    EXPECT_FALSE(Win::IsClickContinue());

    isAnimating = false;
    game.TapIn<Win>(game.WinVideo);
    EndVideo(game);
    game.Run(2, 0.1f);
    // The row's 4 and the video's 2 make 6 on the screen. The purse gets just the 2, since the
    // row's entry here shows its coins and credits none.
    EXPECT_EQ(game.Says<Win>("LevelWinUI/Rewards/TurntablesCoin/AmountText"), "6");
    EXPECT_EQ(UserDataMoudule::GetRes(RouletteDrawBoostCoin), 2);
    game.TapIn<Win>(game.Next);
    // The diary was emptied after the win, so this is what the taps since then have caused: the
    // row's coins set off once.
    EXPECT_EQ(diary.shown, "flies");
}

TEST(TheRestaurantsOfEvents, EndTheirLevelsWithWindowsOfTheirOwn) {
    ResultGame game({.levelId = 1021});
    // Opens the three windows a level can end with and returns what the events noted, starting
    // from an empty diary.
    auto openAll = [&] {
        game.events.diary.shown = "";
        Win::Open(&game.Level(), nullptr);
        MoreguestController::Open(&game.Level());
        LevelFailedUIController::Open(&game.Level());
        return game.events.diary.shown;
    };
    game.events.pass.mapId = 1;
    EXPECT_EQ(openAll(), "pass win, pass notice");
    // The pass still claims the restaurant, so this also shows that the summer event goes before
    // it.
    game.events.summer.isOpen = true;
    ActivityBuffModel::Instance().ActivityRestaurantId = 1;
    EXPECT_EQ(openAll(), "summer win, summer offer, summer failed");
    // With an event's window in place of the usual one, the win is not saved here.
    EXPECT_FALSE(CommonUtils::IsPassedLevel(1021));
}

TEST(TheLevelCompletedWindow, PaysGemsTooCountsItsCoinsAndLetsGoAfterTheEvents) {
    using Completed = LevelCompletedUIController;
    constexpr const char* CoinText = "LevelCompletedUI/UI/MiddleBG/Target/TargetCoin/Text";
    ResultGame game({.levelId = 1013});
    game.events.master.isOpen = game.events.streak.isOpen = game.events.box.isOpen = true;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    LevelResult& result = game.Result();
    result.SetUseDoubleCoinBoost(true);
    result.RewardCoins = 300, result.ComboCoin = 100, result.RewardDiamond = 2;
    // Both balances are read before the window opens, as opening it may already pay.
    int coins = Coins(), gems = UserDataMoudule::GetRes(Gem);
    Completed::Open(&game.Level(), nullptr);
    EXPECT_EQ(game.Says<Completed>(CoinText), "100");
    game.Run(4, 0.1f);
    EXPECT_EQ(game.Says<Completed>(CoinText), "300");
    game.TapIn<Completed>("LevelCompletedUI/Button/NextButton");
    // An event's window is still open, so Next must not close this one. The test stops here on
    // failure, because the taps below need the window.
    ASSERT_TRUE(game.Opened<Completed>());

    game.events.diary.close();
    game.TapIn<Completed>("LevelCompletedUI/UI/close");
    // The events follow one another in a fixed order, whatever the order in which they were opened
    // above.
    EXPECT_EQ(game.events.diary.shown, "master reward, master start, streak start");
    EXPECT_FALSE(game.RunHomeAndHear().RecommendLevel);
    EXPECT_EQ(std::pair(Coins(), UserDataMoudule::GetRes(Gem)), std::pair(coins + 300, gems + 2));
    EXPECT_TRUE(CommonUtils::IsPassedLevel(1013));
    EXPECT_THAT(game.errors, IsEmpty());
}

}  // namespace cooking::win_test

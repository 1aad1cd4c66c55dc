/*
 * Plays the daily challenge of a finished restaurant from its tab in the level window through the
 * level and back, and checks the rules behind it. Part of the tests tap through the whole way and
 * compare plays, lives, medal, reports and the offered level before and after, also over a
 * restart, a new day or another login. The rest put small rule tables in place of the game's
 * configs and call ExtraModeManager directly, so that the drawn numbers can be worked out by hand.
 * The manager is a singleton that both the windows and the tests read and set.
 */
#include "engine/base/strings.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/home/challenge/infinite_level_ui_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/extra_mode_manager.h"
#include "game/store/store_ui_model.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/reports.h"

namespace home::challenge_test {

using testing::IsEmpty;

ExtraModeManager& Challenges() { return ExtraModeManager::Instance(); }

// He has finished the first restaurant.
struct Challenger : LevelWindowGame {
    explicit Challenger(Function<void(TestGame&)> around = {})
        : LevelWindowGame({.pastLevel = 2011, .around = around}) {}
    // The window opens on the restaurant being played, the second, so the first has to be chosen
    // before its challenge tab; each tap gets half a second to settle.
    void OpenTab() {
        Open();
        TapPart("Restaurant1", 0.5f);
        TapPart("ChallengeToggle", 0.5f);
    }
};

TEST(AChallenge, IsPlayedAsShownForNoLifeAndItsWinRaisesTheMedal) {
    Challenger game;
    // The 25 points are laid in so that this single win is enough to raise the medal, with 5
    // points left over at the end.
    Challenges().SetCurrentExp(1, 25, false);
    int lives = EnergyModel::Instance().EnergyNumber(), rockets = StoreUIModel::Instance().BoostCount(3);
    game.OpenTab();
    int offered = Challenges().GetRandomLevel(1);
    // Read before the start, so that the level can be held against what the player was shown.
    Text target = game.Reads("ChallengeTarget/GameModeGroup/Targets/Target1/Text");
    EXPECT_EQ(game.Reads("LastNumText"), "Plays left today: 3");
    EXPECT_FALSE(
        Challenges().IsEnablePlayUnlockAnimation(1, ExtraModeManager::UnlockAnimationType::MapLevelPropertyTab))
        << "its lock has opened once";
    // A count left over from an earlier level: the report at the end must read 0, which shows that
    // entering a challenge clears it.
    GameBIManager::Instance().LevelInfo.foodBurn = 4;  // of the level before
    game.TapPart("Prop3");
    Object race;
    int entered = 0;
    LevelStartHooks::Instance().Entered.Add(&race, [&](int levelId) { entered = levelId; });
    // No time is run after the tap, so the hook must have fired with the offered level by the time
    // it returns.
    game.TapPart("ChallengeStartButton", 0);
    EXPECT_EQ(entered, offered);

    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    EXPECT_TRUE(level->IsExtraMode());
    EXPECT_EQ(level->LevelId, offered);
    EXPECT_EQ(ToText(level->LevelResult.NeedScore), target);
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(3), rockets - 1);
    game.Run(3, game.Step);
    // The score has to be set before the end is dispatched, since it decides between win and loss;
    // the next test sends the same event without it and loses.
    level->LevelResult.CurrentScore = level->LevelResult.NeedScore;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    // Waits for the win window for 200 ticks at most, so a window that never comes fails the
    // checks instead of hanging.
    for (int i = 0; i < 200 && !IsUp<LevelWinUIController>(); ++i) game.Tick(game.Step);
    game.Tick();
    EXPECT_THAT(game.errors, IsEmpty());
    const LevelInfo& report = GameBIManager::Instance().LevelInfo;
    EXPECT_EQ(std::tuple(report.foodBurn, report.enterTime, report.enterMode), std::tuple(0u, 1u, Text("entry")));

    // All that follows is read after the game was killed, so the used play, the medal and the
    // newly drawn level must have been saved.
    game.Kill();
    game.OpenTab();
    EXPECT_EQ(game.Reads("LastNumText"), "Plays left today: 2");
    EXPECT_EQ(game.Reads("RankText"), "Challenge level 2");
    EXPECT_NE(Challenges().GetRandomLevel(1), offered);
    // A challenge costs no life, and its win leaves the main progress at 2011.
    EXPECT_EQ(std::tuple(EnergyModel::Instance().EnergyNumber(), Challenges().GetCurrentlExp(1),
                         ClientMgr::Instance().MainMaxLevel()),
              std::tuple(lives, 5, 2011));
    EXPECT_EQ(Reported("Challengemode"), (Lines{"GameEvent GameEventChallengemodeStart data1=1",
                                                "GameEvent GameEventChallengemodeEnd data1=1 data2=True"}));
}

TEST(AChallenge, ThatIsLostCostsItsPlayAndLeadsBackToItsTabUntilAnotherLevelIsPlayed) {
    Challenger game;
    int lives = EnergyModel::Instance().EnergyNumber();
    game.OpenTab();
    game.TapPart("ChallengeStartButton", 0);
    ASSERT_TRUE(game.RunIntoLevel());
    game.Run(3, game.Step);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.Run(5, game.Step);
    // Closes the offer to go on, which accepts the loss; only then does the way lead home.
    game.TapPart("Moreguest/Title/close", 5);
    // The play button alone opens the challenge tab here, without choosing restaurant or tab,
    // because a challenge was played last. The lost play is used up but earns no points.
    game.Press(PlayPath);
    EXPECT_EQ(game.Reads("LastNumText"), "Plays left today: 2");
    EXPECT_EQ(std::pair(EnergyModel::Instance().EnergyNumber(), Challenges().GetCurrentlExp(1)), std::pair(lives, 0));

    game.TapPart("Restaurant2", 0.5f);
    game.TapPart("LevelToggle", 0.5f);
    game.TapPart("State1/PlayButton", 0);
    ASSERT_TRUE(game.RunIntoLevel());
    // Zero stands for no challenge played last, so starting an ordinary level ends the shortcut to
    // the tab.
    EXPECT_EQ(Challenges().LastRunningMapId, 0);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(AChallenge, IsNotBegunByADoubleTapOnTheButtonThatLeadsBackToIt) {
    Challenger game;
    // With a play already used, the play button leads straight to the challenge tab, whose start
    // button can then be tapped at the end without opening the tab by hand.
    Challenges().SetCurrentUsedTime(1, 1);
    // The pixel is taken while the button is in view, because the second tap must land on the same
    // spot after the window has come up over it.
    Vec2 play = game.PixelOf(PlayPath);
    game.Tap(play);
    game.Run(0.15f);
    game.Tap(play);
    EXPECT_FALSE(game.RunIntoLevel());
    game.TapPart("ChallengeStartButton", 0);
    EXPECT_TRUE(game.RunIntoLevel());
}

TEST(AChallenge, ChangesThePatienceAndTheArrivalOfItsCustomers) {
    Challenger game([](TestGame& around) {
        List<Text> rules;
        // One rule for each pass type, so that one fits whichever level was drawn. At 100% both
        // changes are certain: 4 less patience and 5000 milliseconds more between customers.
        for (int passType : {0, 1, 2})
            rules.push_back(Format(R"({{"levelPassType": {0}, "hasTimelimit": 1, "PatienceChangeProbability": "100%",
                "PatienceChange": "-4", "IntervalChangeProbability": "100%", "IntervalChange": "5000"}})",
                                   passType));
        around.assets.Put("Configs/GlobalAndDecoration/difficulty.json", Format("[{0}]", Join(rules, ",")));
    });
    game.OpenTab();
    game.TapPart("ChallengeStartButton", 0);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    const List<Ref<Customer>>& guests = level->CustomerMgr->CustomerBornList;
    float seconds = 0;
    // Counts only the time in which the level isn't paused, and gives up after 400 ticks if nobody
    // comes.
    for (int i = 0; i < 400 && guests.empty(); ++i, game.Tick(game.Step))
        if (!level->SceneFsmGame->IsPause) seconds += game.Step;
    ASSERT_FALSE(guests.empty());
    EXPECT_EQ(guests[0]->MaxPatientTime, float(level->CopyConfig.OverlappedDefaultPatience - 4));
    // The first customer waits out the added 5 seconds; the small margin allows for the length of
    // a tick.
    EXPECT_GT(seconds, 4.9f);
}

TEST(AChallenge, StaysForTheDayAndIsLockedWhenItsPlaysAreUsedUntilTheNext) {
    Challenger game;
    game.OpenTab();
    int offered = Challenges().GetRandomLevel(1);
    int target = Challenges().GetLevelData(offered)->PassNumber;
    // Uses up all three plays of the day, which swaps the start button for its locked twin.
    Challenges().SetCurrentUsedTime(1, 3);

    game.Restart();
    game.OpenTab();
    // The restart must bring back the same drawn target and not draw a new one, or players could
    // pick their challenge by restarting.
    EXPECT_EQ(game.Reads("ChallengeTarget/GameModeGroup/Targets/Target1/Text"), ToText(target));
    EXPECT_FALSE(game.Part("ChallengeStartButton"));
    game.TapPart("ChallengeStartButton_Lock");
    EXPECT_EQ(game.Reads("Bg/DescribeText"), "No plays left. Come back tomorrow!");

    game.ComeBackAfter(24);
    game.OpenTab();
    EXPECT_EQ(game.Reads("LastNumText"), "Plays left today: 3");
    EXPECT_NE(Challenges().GetRandomLevel(1), offered);
}

TEST(AChallenge, CanBePlayedAgainOnceANewDayBeginsWhileItsTabStaysOpen) {
    Challenger game;
    Challenges().ResetTime();
    Challenges().SetCurrentUsedTime(1, 3);
    game.OpenTab();
    EXPECT_FALSE(game.Part("ChallengeStartButton"));
    game.Leave();
    // One day in milliseconds, passed while the game is in the background with the tab still open.
    game.clock.utcMs += 24 * 3'600'000;
    game.Return();
    // Nothing is tapped from here on: the open tab has to notice the new day by itself.
    game.Run(2.5f, game.Step);
    EXPECT_TRUE(game.Part("ChallengeStartButton"));
    EXPECT_EQ(game.Reads("LastNumText"), "Plays left today: 3");
}

TEST(AChallenge, IsForgottenWhenAnotherPlayerLogsIn) {
    Challenger game;
    Challenges().SetCurrentUsedTime(1, 1);
    ClientMgr::Instance().ClearCookingData();
    // Goes through the login again without restarting the process, so what the manager holds in
    // memory has to be dropped as well as the save.
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
    game.Run(1);
    game.GoHome();
    game.Run(1);
    game.Open();
    // If the old challenge were still remembered, the window would try its tab and answer with a
    // notice; it must open on the first level instead.
    EXPECT_FALSE(game.Part("Bg/DescribeText")) << "the first restaurant's challenge isn't open to him";
    EXPECT_EQ(game.Reads("TitleText1"), "Level 1-1");
}

TEST(AChallenge, IsShutUntilItsRestaurantIsFinishedAndWithoutLevels) {
    Challenger game([](TestGame& around) { around.assets.Put("Configs/Cooking/Map1Config/extralevel.json", "[]"); });
    game.Open();
    // The window stands on the second restaurant, which isn't finished, so the tap only brings a
    // notice and the tab stays shut.
    game.TapPart("ChallengeToggle", 0.3f);
    EXPECT_FALSE(game.Part("ChallengeToggleList"));
    EXPECT_EQ(game.Reads("Bg/DescribeText"), "Finish this restaurant to open its challenge.");
    EXPECT_FALSE(game.Part("Restaurant2/MapLevelIcon"));
    EXPECT_TRUE(game.Part("Restaurant1/MapLevelIcon"));

    game.TapPart("Restaurant1", 0.5f);
    game.TapPart("ChallengeToggle", 0.5f);
    // The first restaurant is finished, so its tab opens, but with an empty level list there is
    // nothing to start and the button is locked.
    EXPECT_TRUE(game.Part("ChallengeStartButton_Lock"));
}

TEST(AChallenge, StartsFromItsOwnWindowToo) {
    Challenger game;
    int offered = Challenges().GetRandomLevel(1);
    InfiniteLevelUIController::Open(offered, 1);
    game.Run(0.5f);
    game.TapPart("ButtonObject/Button", 0);
    LevelCollection* level = game.RunIntoLevel();
    EXPECT_TRUE(level && level->IsExtraMode() && level->LevelId == offered);
}

TEST(TheDrawOfAChallenge, FollowsTheRuleForItsRestaurantOrElseAnyOther) {
    // Both random ranges have equal ends, so the draw is certain: 3 seconds are added and 5 is
    // taken off the target. Doubled braces are literal ones for Format.
    constexpr auto Rule = R"({{"levelPassType": {0}, "mapId": "{1}", "ValueChange": "{2}", "RandomTimeChange": "[3,3]",
                             "RandomValueChange": "[-5,-5]"}})";
    struct Case {
        List<Text> rules;
        int seconds, target, drawnSeconds;
    };
    // From a target of 300 in 90 seconds: the rule naming restaurant 1 beats the blank one, 300 +
    // 10% - 5 = 325 and 90 + 10% + 3 = 102. If none names it, another rule of the same pass type
    // serves, 150 - 5 = 145 and 45 + 3 = 48. A level without a time limit stays at 0 seconds, and
    // with rules of another pass type only, nothing changes.
    for (const Case& c :
         {Case{{Format(Rule, 0, "", "0"), Format(Rule, 0, "[1,2]", "10%")}, 90, 325, 102},
          Case{{Format(Rule, 1, "[1,1]", "0"), Format(Rule, 0, "[7,9]", "-50%")}, 90, 145, 48},
          Case{{Format(Rule, 0, "", "0")}, 0, 295, 0}, Case{{Format(Rule, 1, "", "10%")}, 90, 300, 90}}) {
        RunningGame game([&](TestGame& around) {
            around.assets.Put("Configs/GlobalAndDecoration/create.json", Format("[{0}]", Join(c.rules, ",")));
            around.assets.Put(
                "Configs/Cooking/Map1Config/extralevel.json",
                Format(R"([{{"LevelId": 1911, "MapId": "1", "LevelPassValue": 300, "TimeOut": {0}}}])", c.seconds));
        });
        EXPECT_EQ(Challenges().ResetLevelContent(1), 1911);
        // With a single level to draw from, the second draw has to return the same one again, and
        // the changes must not pile up on those of the first.
        EXPECT_EQ(Challenges().ResetLevelContent(1), 1911);
        CopyConfig level = *Challenges().GeneratedLevel(*MapConfigManager::Instance().MapConfigDict.at(1), 1911);
        EXPECT_EQ(std::pair(level.LevelPassValue, level.TimeOut), std::pair(c.target, c.drawnSeconds));
    }
}

TEST(TheDrawOfAChallenge, NeverRepeatsAndChangesCustomersByTheRuleWithATimeLimit) {
    RunningGame game([](TestGame& around) {
        // The first rule names the restaurant but no time limit; the second asks for one, and the
        // expected -4 shows that it is chosen for this level.
        around.assets.Put("Configs/GlobalAndDecoration/difficulty.json", R"([
            {"levelPassType": 0, "mapId": "[1,1]", "PatienceChange": "9"},
            {"levelPassType": 0, "hasTimelimit": 1, "PatienceChangeProbability": "100%", "PatienceChange": "-4",
             "IntervalChangeProbability": "-1%", "IntervalChange": "1500"}])");
    });
    std::set<int> drawn;
    for (int i = 0, last = 0; i < 200; ++i) {
        int level = Challenges().ResetLevelContent(1);
        // Compares each draw with the one before and stores it in the same step; last begins at 0,
        // which is no level.
        EXPECT_NE(level, std::exchange(last, level));
        drawn.insert(level);
    }
    EXPECT_EQ(drawn.size(), 4u);

    Challenges().CalculateCustomerData(*MapConfigManager::Instance().MapConfigDict.at(1), 1911);
    // The interval is given in milliseconds, 1500 becoming 1.5 seconds. It is filled in even
    // though a chance of -1% never lets it apply, so callers must ask IsCustomerIntervalChange
    // before using it.
    EXPECT_EQ(std::tuple(Challenges().CustomerPatience, Challenges().IsCustomerPatienceChange(),
                         Challenges().CustomerInterval, Challenges().IsCustomerIntervalChange()),
              std::tuple(-4, true, 1.5f, false));
}

TEST(TheMedal, RisesByAllThatAGainPaysForAndNoFurtherThanItsTop) {
    RunningGame game;
    WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].UpdateNeedExp = "100,200,300";
    // Gains add up. 80 stays below 100; 80 + 250 = 330 pays 100 and 200 at once and leaves 30 at
    // level 3; 30 + 270 pays the last 300 exactly. At the top nothing is left to pay for, so 999
    // is simply kept.
    for (auto [gain, level, left] : {std::tuple{80, 1, 80}, {250, 3, 30}, {270, 4, 0}, {999, 4, 999}}) {
        Challenges().SetCurrentExp(1, gain, false);
        EXPECT_EQ(std::pair(Challenges().GetCurrentLevel(1), Challenges().GetCurrentlExp(1)), std::pair(level, left));
    }
    // One report for each level gained, so the gain of 250 makes two of the three.
    EXPECT_EQ(Reported("MapUpgrade").size(), 3u);
}

}  // namespace home::challenge_test

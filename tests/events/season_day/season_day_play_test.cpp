// The spring day and the summer day as they are shipped, played by taps.
#include <gmock/gmock.h>

#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/deco/deco_manager.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/season_names.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/my_main.h"
#include "game/guide/teaching.h"
#include "game/launch/state_curtain.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/story_sub_system.h"
#include "game/ui/loading_transition_controller.h"
#include "tests/events/town_buildings.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/follow_guides.h"
#include "tests/support/music.h"
#include "tests/support/videos.h"

namespace events::season_day::season_day_play_test {

using enum ResourceId;

// Brings a test into the day's main window and plays its levels by taps. Both seasons share these
// steps, because their windows differ only in the season's name at the front. The name is set
// after the base has started the game and before the constructor's body calls Enter, which needs
// it.
struct DayGame : EventGame {
    // Through the announcement to the main window.
    explicit DayGame(const SeasonNames& names, Vec2 screen = {1334, 750})
        : EventGame(names.kind, {.pastLevel = PastAllEventConditions, .screen = screen}), name(names.name) {
        Enter();
    }
    // For spring, "Main(Clone)" becomes "SpringDayMain(Clone)".
    Text In(TextView window) const { return Text(name) + window; }
    // Needed again after each Restart, which shows the announcement once more.
    void Enter() {
        Use(In("Notice(Clone)/Root/PlayButton"));
        WaitForMain();
    }
    // The main window can stand there while the loading transition still covers it, so both are
    // asked. The season's own loading window may outlast this, and tests that tap by pixel wait
    // for it as well.
    void WaitForMain() {
        RunUntil([this] { return Seen(In("Main(Clone)")) && !LoadingTransitionController::IsOpen(); });
    }

    // Good only while a level is loaded, since the pointers are followed unchecked. Ask again
    // after each Cook instead of keeping the reference.
    LevelCollection& Level() { return *MyMain::myGame().GetTinyGame()->Level(); }
    void PassBuff() {
        Use(In("RandomBuffNotice(Clone)/Root/BottomBtn"));
        // The level stands still until the buff notice is gone, so whatever follows must wait for
        // the pause to end.
        RunUntil([] { return !MyMain::myGame().GetTinyGame()->IsPause; });
    }
    // The opener is the button or map point that brings up the start window: spring has one play
    // button for its next level, summer a point for each.
    void Cook(TextView opener) {
        Use(opener);
        Use(In("StartUI(Clone)/Root/PlayButton"));
        PassBuff();
    }
    void EndWith(int score) {
        // With the second chances used up, the end of the level leads straight to its result. The
        // test of the second chance sends the same event without this line and gets the offer. The
        // score has to be set before the event, which settles the level.
        GameStaticMemberManager::Instance().SecondChanceBoostTime = GameCommonConst::C_MaxSecondChanceBoostTime;
        Level().LevelResult.CurrentScore = score;
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
        Run(1, 0.1f);
    }
    // The score must be enough to win, as the button tapped here belongs to the win window.
    void WinWith(int score) {
        EndWith(score);
        Use("BttomGroup/UpgradeButton");
        WaitForMain();
    }
    // The robot is set up before the level is opened and really cooks it, so the wait gets a limit
    // of 300. The result is the robot's own and no score is put in.
    void LetRobotWin(TextView opener) {
        RobotSettings::Instance().StandIn(RobotSettings::Best);
        Cook(opener);
        RunUntil([this] { return bool(Seen("BttomGroup/UpgradeButton")); }, 300);
        Run(1, 0.1f);
        Use("BttomGroup/UpgradeButton");
        WaitForMain();
    }
    bool IsTownPreviewed() { return DecoManager::Current()->CurrentWorld->IsPreviewMode(); }
    // Goes by the pixel and not by the button, so whatever lies on top there gets the tap. A left
    // of 0 means the place itself.
    void TapNextTo(TextView pathEnd, float left) { Tap(PixelOf(Seen(pathEnd)->Path()) - Vec2{left, 0}); }
    // A second tap before a finger can have meant what the first has opened.
    void TapTwiceNextTo(TextView pathEnd, float left) {
        // Worked out before the first tap, so that the second falls on the same pixel even if a
        // window has opened over the button.
        Vec2 pixel = PixelOf(Seen(pathEnd)->Path()) - Vec2{left, 0};
        Tap(pixel);
        Run(0.2f, 0.05f);
        Tap(pixel);
    }

    const char* name;
};

TEST(TheSpringDayByHand, TakesATicketALevelPaysGemsAndGivesItsBuildings) {
    constexpr int Meadow = 1010034;
    DayGame game(OfSpring);
    int gems = Held(Gem), coins = Held(Coin), lives = EnergyModel::Instance().EnergyNumber();
    // Copied out before the levels, because the event's own ids must not move the player's
    // progress in the restaurant.
    int highest = GetStorage<StorageCook>().MaxLevel;
    EXPECT_TRUE(game.IsTownPreviewed());
    for (int level : {901011, 901021}) {
        game.Cook("BottomGroup/PlayButton");
        EXPECT_EQ(game.Level().LevelId, level);
        game.WinWith(game.Level().LevelResult.NeedScore);
    }
    // Two levels have taken one ticket each from the five at the start. The gems they pay vary,
    // hence a range, while coins and lives stay as they were.
    EXPECT_EQ(Held(SpringDayTicket), 3);
    EXPECT_THAT(Held(Gem) - gems, testing::AllOf(testing::Ge(4), testing::Le(10)));
    EXPECT_EQ(Held(Coin), coins);
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), lives);
    EXPECT_EQ(*GetStorage<StorageCook>().MaxLevel, highest);

    game.Restart();
    game.Enter();
    EXPECT_EQ(game.Reads("LevelNumberText"), "3");
    // Two wins are enough for the first building but not for the second.
    EXPECT_FALSE(game.Seen("Cell2/SelectedButton/CanGetStateButton"));
    game.Use("Cell1/SelectedButton/CanGetStateButton");
    EXPECT_TRUE(TownPrizes::OwnsBuilding(Meadow));
    // Owning a building does not yet put it in the town. It is chosen and confirmed here, and
    // after the day has ended it must stand there.
    game.Use("ChangeBuildingsButton");
    game.Use("ConfirmButton");

    game.End();
    game.RunUntil([] { return bool(Home()); });
    EXPECT_FALSE(game.IsTownPreviewed());
    game.Restart();
    EXPECT_TRUE(StandsInTown(Meadow));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSpringDayByHand, TellsItsStoryOnceAndGoesOnAfterIt) {
    // A plain EventGame, because DayGame would be past the announcement before the guides could be
    // switched on.
    EventGame game(OfSpring.kind);
    Teaching::Instance().IsOff = false;
    game.Use("SpringDayNotice(Clone)/Root/PlayButton");
    FollowGuides(game);
    EXPECT_TRUE(StorySubSystem::IsStoryFinished(StoryTrigger::SpringDayOpen, "0"));
    game.Use("RightGroup/CloseButton");
    game.RunUntil([&] { return Home() && !game.Seen("SpringDayLoading(Clone)"); });
    game.Use("SpringDayButton(Clone)");
    // FollowGuides returns 0 when there was nothing to follow, so the story and its guides do not
    // come a second time.
    EXPECT_EQ(FollowGuides(game), 0);
    game.Use("BottomGroup/PlayButton");
    EXPECT_TRUE(game.Seen("SpringDayStartUI(Clone)"));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSpringDayByHand, IsLeftWindowByWindowWithTheBackKey) {
    DayGame game(OfSpring);
    game.RunUntil([&] { return !game.Seen("SpringDayLoading(Clone)"); });
    game.Use("BottomGroup/PlayButton");
    game.PressBack();
    // Three seconds are given so that a back key that reached too far would show: the first press
    // may close only the start window, the second leaves the day.
    game.Run(3, 0.1f);
    EXPECT_FALSE(game.Seen("SpringDayStartUI(Clone)"));
    EXPECT_FALSE(Home());
    game.PressBack();
    game.RunUntil([] { return bool(Home()); });
    EXPECT_FALSE(game.IsTownPreviewed());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSpringDayByHand, TakesATicketForEachRetryAndLeadsToTheShopWithoutOne) {
    DayGame game(OfSpring);
    // With a single ticket the first try takes the last one, so the retry leads to the shop. The
    // free offer gives 3, and the second retry leaves 2.
    UserDataMoudule::SetRes(SpringDayTicket, 1);
    game.Cook("BottomGroup/PlayButton");
    game.EndWith(0);
    game.Use("SpringDayLevelFailedUI(Clone)/Root/PlayButton");
    game.Use("FreeCell/StateGroup/ClaimButton");
    EXPECT_EQ(Held(SpringDayTicket), 3);
    EXPECT_TRUE(game.Seen("FreeCell/StateGroup/CoolDownButton"));
    game.Run(2, 0.1f);
    game.Use("SpringDayShop(Clone)/Root/CloseButton");
    game.Use("SpringDayLevelFailedUI(Clone)/Root/PlayButton");
    game.PassBuff();
    EXPECT_EQ(Held(SpringDayTicket), 2);

    game.EndWith(0);
    // Giving up costs no further ticket, and the next level is still the first.
    game.Use("SpringDayLevelFailedUI(Clone)/Root/CloseButton");
    game.WaitForMain();
    EXPECT_EQ(game.Reads("LevelNumberText"), "1");
    EXPECT_EQ(Held(SpringDayTicket), 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(ALevelThatOutlastsItsDay, PaysAsAnyOtherAndLeavesALivingTown) {
    constexpr int Meadow = 1010034;
    for (auto [names, levelId, opener, pay] : {std::tuple(&OfSpring, 901021, "BottomGroup/PlayButton", Gem),
                                               std::tuple(&OfSummer, 902011, "Map/Level1", SummerDayCoin)}) {
        DayGame game(*names);
        // With the first level passed, the one played here is the second, after which spring's
        // first building is earned.
        if (names == &OfSpring) CommonUtils::LevelPassed(901011);
        int highest = GetStorage<StorageCook>().MaxLevel, had = Held(pay);
        game.Cook(opener);
        EXPECT_EQ(game.Level().LevelId, levelId);
        // The day ends while the level still runs, and only then is the level won.
        game.End();
        game.EndWith(game.Level().LevelResult.NeedScore);
        game.Use("BttomGroup/UpgradeButton");
        // There is no main window to go back to any more, so the way out leads home. WinWith would
        // wait for the day's window and cannot be used.
        game.RunUntil([] { return Home() && !LoadingTransitionController::IsOpen(); });
        EXPECT_GT(Held(pay), had);
        // Nobody has claimed the meadow, yet it is owned after the end. In the summer pass it must
        // not be, as it belongs to spring.
        EXPECT_EQ(TownPrizes::OwnsBuilding(Meadow), names == &OfSpring);
        EXPECT_FALSE(game.IsTownPreviewed());
        EXPECT_EQ(*GetStorage<StorageCook>().MaxLevel, highest);
    }
}

// On a narrow screen the one button lies over the other.
TEST(TheSpringDayByHand, StartsNoLevelByADoubleTapOnItsPlayButton) {
    DayGame game(OfSpring, {1000, 750});
    game.RunUntil([&] { return !game.Seen("SpringDayLoading(Clone)"); });
    game.Run(0.5f);
    // The first tap opens the start window, and the second, 0.2 seconds later, falls on the button
    // that now lies there. If it counted, the start window would be gone after three seconds.
    game.TapTwiceNextTo("BottomGroup/PlayButton", 130);
    game.Run(3, 0.1f);
    EXPECT_TRUE(game.Seen("SpringDayStartUI(Clone)"));
}

TEST(TheSpringDayByHand, ShowsItsSquareWhateverTheBackKeyDoesMeanwhile) {
    DayGame game(OfSpring);
    game.RunUntil([&] { return !game.Seen("SpringDayLoading(Clone)"); });
    game.Run(0.5f);
    game.TapNextTo("LeftGroup/PreviewButton", 0);
    // Pressed in the same moment as the preview opens. The first press must not undo it: the
    // bottom row has slid below the screen's edge, at y = 0. The later press brings the main
    // window back without leaving the day.
    game.PressBack();
    game.Run(2, 0.1f);
    EXPECT_LT(game.PixelOf(game.Seen("SpringDayMain(Clone)/BottomGroup")->Path()).y, 0);
    game.PressBack();
    game.Run(2, 0.1f);
    EXPECT_FALSE(game.Seen("SpringDayPreviewBuilding"));
    EXPECT_FALSE(Home());
}

TEST(TheSpringDayByHand, KeepsABuildingsTipOverItWhileTheRowIsScrolled) {
    constexpr const char* Cell = "Cell3/SelectedButton";
    DayGame game(OfSpring, {1000, 750});
    game.Use(Cell);
    auto at = [&](TextView pathEnd) { return game.PixelOf(game.Seen(pathEnd)->Path()); };
    Vec2 start = at(Cell);
    game.Press(start);
    // Five steps of 30 pixels, each with its own tick, so that the row sees a drag and not a jump.
    // The cell must have gone more than 50 pixels to the left, and the tip must be within 2 pixels
    // of it.
    for (int step = 1; step <= 5; ++step) {
        game.Move(start - Vec2{30.0f * step, 0});
        game.Tick();
    }
    game.Release(start - Vec2{150, 0});
    game.Run(1, 0.05f);
    EXPECT_LT(at(Cell).x, start.x - 50);
    EXPECT_NEAR(at("SpringDayCellTipBox").x, at(Cell).x, 2);
}

TEST(TheCurtainToALevel, HasItsSeasonsColoursFromTheFirstVisitOn) {
    for (auto [names, levelId, theme] :
         {std::tuple(&OfSpring, 901011, UIType::SpringDay), std::tuple(&OfSummer, 902011, UIType::SummerDay)}) {
        EventGame game(names->kind);
        TinyGameFsmParam level;
        level.LevelID = 1011;
        // The same parameter is used twice: an ordinary level keeps the normal curtain, also while
        // the event runs. With the season's level and type it gets the season's colours, though no
        // window of the day has been opened.
        EXPECT_EQ(launch::StateCurtain::ParaFor(FsmStateType::Cooking, level).uiType, UIType::Normal);
        level.LevelID = levelId;
        level.ActivityType = names->kind;
        EXPECT_EQ(launch::StateCurtain::ParaFor(FsmStateType::Cooking, level).uiType, theme);
    }
}

TEST(TheTicketShop, SellsForGemsButNotWhileARewardFlies) {
    DayGame game(OfSummer);
    UserDataMoudule::SetRes(Gem, 40);
    Ref<Audio> music = MusicHeard("bgm_map902/bgm_map902");
    ASSERT_TRUE(music);
    game.Use("SummerDayCoconutNum");
    EXPECT_FALSE(game.Seen("SummerDayMain(Clone)"));
    game.Use("DiamondCell/StateGroup/ClaimButton");
    // The second tap comes while the reward of the first still flies and must buy nothing. 40 gems
    // become 25, which is one purchase of 15, and the tickets become 9.
    game.Use("DiamondCell/StateGroup/ClaimButton");
    EXPECT_EQ(Held(Gem), 25);
    EXPECT_EQ(Held(SummerDayTicket), 9);
    game.Run(2, 0.1f);
    game.Use("SummerDayShop(Clone)/Root/CloseButton");
    EXPECT_EQ(game.Reads("SummerDayCoconutNum/BgImage/__QuantityText"), "9");
    EXPECT_EQ(MusicHeard("bgm_map902/bgm_map902"), music) << "it has gone on meanwhile";
}

TEST(TheSummerDayByHand, PaysEachStarOnceAndSellsBuildingsForThem) {
    constexpr int FirstLevel = 902011, Parasol = 1020025;
    DayGame game(OfSummer);
    // The second level is still closed, so its point on the map opens no start window.
    game.Use("Map/Level2");
    EXPECT_FALSE(game.Seen("SummerDayStartUI(Clone)"));
    struct Play {
        // A pointer to member names the threshold instead of its number, which can only be read
        // once Cook has loaded the level. The three rows are a win with two stars, one with a
        // single star and one with three.
        int CopyConfig::* score;
        int coins, grade;
    } plays[] = {{&CopyConfig::LevelPassValue2, 2, 1},
                 {&CopyConfig::LevelPassValue, 2, 1},
                 {&CopyConfig::LevelPassValue3, 3, 2}};
    // A star pays one coin, and only the first time. Two stars give 2 coins, the weaker second
    // play adds nothing and does not lower the grade, and the third star brings the total to 3.
    // Grades count from 0, so three stars are grade 2.
    for (const Play& play : plays) {
        game.Cook("Map/Level1");
        game.WinWith(game.Level().CopyConfig.*play.score);
        EXPECT_EQ(Held(SummerDayCoin), play.coins);
        EXPECT_EQ(SummerDay().GetUnlockMaxLevel(FirstLevel), play.grade);
    }
    EXPECT_EQ(Held(SummerDayTicket), 3);

    game.Restart();
    game.Enter();
    game.Use("ToggleGroup/BuildingGroup");
    // Only the building chosen last is bought. It costs 1 of the 3 coins, which leaves 2.
    game.Use("Building2");
    game.Use("Building1");
    game.Use("DetermineButton/DetermineButton");
    game.RunUntil([] { return TownPrizes::OwnsBuilding(Parasol); });
    EXPECT_EQ(Held(SummerDayCoin), 2);
    game.Run(3, 0.1f);

    game.Use("SummerDayButton(Clone)");
    game.Use("ToggleGroup/BuildingGroup");
    // Back is pressed in the same moment as the tap on the box. Its reward must come anyway: 2
    // tickets on top of the 3 left.
    game.TapNextTo("Point1", 0);
    game.PressBack();
    game.CloseRewards();
    EXPECT_EQ(Held(SummerDayTicket), 5);
    EXPECT_TRUE(SummerDay().IsClaimedReward(1));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSummerDayByHand, ShowsTheStarsThatAreWonAndWhatTheOthersAskFor) {
    DayGame game(OfSummer);
    // Writes each star as * if won and - if not, with its number behind it if one is shown. The
    // start window shows the targets: -12-16-20 means that nothing is won yet and 12, 16 and 20
    // are asked for.
    auto row = [&](TextView window) {
        Text shown = "";
        for (int star = 1; star <= 3; ++star) {
            Text stars = game.In(window) + "(Clone)/Root/";
            if (window == "LevelWinUI") stars = stars + "RewardsGroup/";
            stars = stars + "SummerDayLevelProgress/";
            shown = shown + (game.Seen(Format("{0}StarsState/Star{1}/Won", stars, star)) ? "*" : "-");
            if (game.Seen(Format("{0}TargetNumGroup/Star{1}Text", stars, star)))
                shown = shown + game.Reads(Format("{0}TargetNumGroup/Star{1}Text", stars, star));
        }
        return shown;
    };
    game.Use("Map/Level1");
    EXPECT_EQ(row("StartUI"), "-12-16-20");
    game.Use("SummerDayStartUI(Clone)/Root/PlayButton");
    game.PassBuff();
    // 17 lies between 16 and 20, so two stars are won, and the win window puts the score itself at
    // the second. EndWith is used because WinWith would close that window before it is read.
    game.EndWith(17);
    game.Run(4, 0.1f);
    EXPECT_EQ(row("LevelWinUI"), "**17-");
    game.Use("BttomGroup/UpgradeButton");
    game.WaitForMain();
    game.Use("Map/Level1");
    EXPECT_EQ(row("StartUI"), "**-20");
}

TEST(TheSummerDayByHand, SellsCoinsInThePickerAndGivesItsLastBuildingInABox) {
    constexpr const char* BarAtHome = "UIWorldMainTopGroupStateMain/SummerDayCurrencyNum";
    DayGame game(OfSummer);
    SummerDay().Debug_FinishLevels(11);
    // Too few coins for the four buildings, so the picker first offers more and that notice is
    // closed. The first three can be paid from the 18; for the fourth, coins are bought in the
    // picker, which brings the bar to 12, and that building takes them all.
    UserDataMoudule::SetRes(SummerDayCoin, 18);
    game.Use("ToggleGroup/BuildingGroup");
    game.Use("SummerDayBuyPropNotice(Clone)/Root/CloseButton");
    for (int index = 0; index < 4; ++index) {
        game.Use(Format("Building{0}", index + 1));
        game.Run(1, 0.1f);
        if (index == 3) {
            game.Use(BarAtHome);
            game.Use("Root/BuyButton");
            game.CloseRewards();
            game.Run(3, 0.1f);
            EXPECT_EQ(game.Reads(Text(BarAtHome) + "/BgImage/__QuantityText"), "12");
        }
        game.Use("DetermineButton/DetermineButton");
        // The town has to be back in its normal state and open to taps before the season's button
        // can lead into the day again.
        game.RunUntil([] { return Home()->Status() == DecoUIStatus::Normal && HomeScreen::IsCanCliciked(); });
        game.Use("SummerDayButton(Clone)");
        game.Use("ToggleGroup/BuildingGroup");
    }
    // The last box is opened and the game restarted at once. Its building must be owned although
    // nobody has waited for the reward window.
    game.Use("Point4");
    game.Restart();
    EXPECT_EQ(Held(SummerDayCoin), 0);
    for (const SummerDayShopConfig& row : SummerDayConfigManager::Instance().ShopConfigs)
        EXPECT_TRUE(StandsInTown(row.RewardItemId)) << row.Id;
    EXPECT_TRUE(TownPrizes::OwnsBuilding(SummerDayActivityModel::BuildingList().back()));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheTicketShop, HasItsFreeTicketsAgainAtMidnightAlsoWhileItIsOpen) {
    DayGame game(OfSpring);
    game.Use("ActivityCurrencyNum");
    game.Use("FreeCell/StateGroup/ClaimButton");
    EXPECT_FALSE(game.Seen("ActivityCurrencyNum/BgImage/AddImage/__Reminder"));
    const ActivityTicketConfig& free = ActivityCommonConfigManager::Instance().ActivityTicketConfigs.front();
    // The clock is moved on by just what the offer has left, with the shop still open, so the
    // offer has to renew itself there. Five tickets at the start and twice 3 free ones make 11.
    game.PassTime(ActivityTicketModel::Instance().GetTicketCountdown(free));
    game.Run(2, 0.1f);
    game.Use("FreeCell/StateGroup/ClaimButton");
    EXPECT_EQ(Held(SpringDayTicket), 11);
}

TEST(TheTicketShop, PaysAVideoAndSellsEndlessTicketsOnce) {
    DayGame game(OfSummer);
    OfferVideos(game);
    game.Use("SummerDayCoconutNum");
    game.Use("VideoCell/StateGroup/ClaimButton");
    EndVideo(game);
    // The video has added its ticket. The count is still 7 after a level is begun below, since the
    // endless tickets pay for that.
    game.RunUntil([] { return Held(SummerDayTicket) == 7; });
    game.Run(3, 0.1f);
    game.Use("UnlimitedBundle/StateGroup/ClaimButton");
    game.RunUntil([&] { return bool(game.Seen("CommonGetReward(Clone)")); });
    game.Run(1, 0.1f);
    game.Tap(Vec2{5, 5});
    game.Run(4, 0.1f);
    EXPECT_EQ(game.Reads("UnlimitedBundle/StateGroup/CoolDownButton/TimerText"), "Sold out");
    game.Use("SummerDayShop(Clone)/Root/CloseButton");
    game.Cook("Map/Level1");
    EXPECT_EQ(Held(SummerDayTicket), 7);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSummerDayByHand, OffersASecondChanceAndThenARetryForATicket) {
    DayGame game(OfSummer);
    game.Cook("Map/Level1");
    // Sent directly and not through EndWith, which would use up the second chance that is to be
    // offered here.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.Run(1, 0.1f);
    game.Use("SummerDayMoreguest(Clone)/Moreguest/Title/close");
    game.Run(1, 0.1f);
    game.TapNextTo("SummerDayLevelFailedUI(Clone)/Root/PlayButton", 0);
    // The retry and the ticket bar are tapped one right after the other. Only the retry may count.
    // The level and its retry have taken two tickets from six, which leaves 4.
    game.TapNextTo("ActivityCurrencyNum", 0);
    game.PassBuff();
    EXPECT_FALSE(game.Seen("SummerDayShop(Clone)")) << "it would lie over the running level";
    EXPECT_EQ(Held(SummerDayTicket), 4);
    EXPECT_EQ(SummerDay().MaxLevelNumber(), 0);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSummerDayByHand, TeachesItsShopAfterTheFirstWin) {
    DayGame game(OfSummer);
    game.Cook("Map/Level1");
    // Switched on only when the level is running, so that the guides begin with the win and do not
    // stand in the way of Cook.
    Teaching::Instance().IsOff = false;
    game.WinWith(game.Level().LevelResult.NeedScore);
    FollowGuides(game);
    game.Use("DetermineButton/DetermineButton");
    EXPECT_EQ(SummerDayActivityModel::CurrentShopLevel(), 1);
}

// With whatever buffs they get.
TEST(TheRobot, WinsEveryLevelOfTheSpringDay) {
    DayGame game(OfSpring);
    // One ticket for each of the ten levels, so the robot can afford no lost try.
    UserDataMoudule::SetRes(SpringDayTicket, 10);
    for (int level = 1; level <= 10; ++level) game.LetRobotWin("BottomGroup/PlayButton");
    EXPECT_FALSE(game.Seen("BottomGroup/PlayButton"));
    game.Use("Cell5/SelectedButton/CanGetStateButton");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheRobot, CooksOnToTheThirdStarOfEveryLevelOfTheSummerDay) {
    DayGame game(OfSummer);
    // Twelve levels and twelve tickets: the third star has to come at the first try.
    UserDataMoudule::SetRes(SummerDayTicket, 12);
    for (int level = 1; level <= 12; ++level) {
        game.LetRobotWin(Format("Map/Level{0}", level));
        // The ids go up in tens: level 1 is 902011 and level 12 is 902121. Grade 2 stands for
        // three stars.
        EXPECT_EQ(SummerDay().GetUnlockMaxLevel(902001 + 10 * level), 2) << level;
    }
    game.Use("ToggleGroup/BuildingGroup");
    EXPECT_FALSE(game.Seen("SummerDayBuyPropNotice(Clone)")) << "he has coins for all that there is";
    game.Use("ToggleGroup/MapToggle");
    // Now the coins are too few for the buildings, so the same tab offers more. The purchase adds
    // 10.
    UserDataMoudule::SetRes(SummerDayCoin, 27);
    game.Use("ToggleGroup/BuildingGroup");
    game.Use("Root/BuyButton");
    game.RunUntil([&] { return Held(SummerDayCoin) == 37; });
    EXPECT_FALSE(SummerDay().TryFirstOpen());
    EXPECT_THAT(game.errors, testing::IsEmpty());
    // The kitchen's props are those of another restaurant, whose clips have its number in their names.
    for (const Text& line : game.log) EXPECT_EQ(line.View().find("has no state"), TextView::npos) << line.Chars();
}

}  // namespace events::season_day::season_day_play_test

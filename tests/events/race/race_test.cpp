/*
 * Plays the race event through its windows on a fake device and checks what the player sees, how
 * his points count and when he is paid. RaceGame starts the shared contest game for this event
 * type, and its Join brings a test past the announcement. The tests then add points, win levels,
 * pass time or end the event. What they share is the storage behind Race(), which outlives
 * Restart. Prizes are checked by what is held before and after, so the amount has to be read
 * before the step that pays.
 */
#include "game/events/race/windows/race_main_window.h"
#include "game/events/race/windows/race_notices.h"
#include "game/guide/teaching.h"
#include "game/live/activity_type.h"
#include "game/ui/common_windows.h"
#include "game/ui/notice_controller.h"
#include "tests/events/contest_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/music.h"

namespace events::race::race_test {

using RaceWindow = ExpressCompeteRankingListMainUIController;

struct RaceGame : ContestGame {
    RaceGame() : ContestGame(EActivityType::OPS_EVENT_TYPE_EXPRESS_COMPETE) {}

    // Joins through the model instead of the announcement's buttons. With IsFirstOpenHelp set, the
    // race button leads on to the track without the Root/BottomBtn step that the first test has to
    // take. Restart comes last, so that the tests begin in a game started with the race already
    // joined.
    void Join() {
        Race().TakeNotice();
        Race().GetExpressCompete2021Storage().IsFirstOpenHelp = true;
        Race().LookAtTrack();
        Restart();
    }
    // Waits for the reward window before it presses back, since an earlier press would go to the
    // window beneath, which may be the race itself.
    void CloseRewards() {
        RunUntil([this] { return bool(Seen("CommonGetReward(Clone)")); });
        Run(2, 0.1f);
        PressBack();
        Run(1, 0.1f);
    }
    // The scores stand in the order of PlayerList, not by rank. The player's own is the first, as
    // the robots' test shows with its 0.
    static List<uint64_t> Scores() {
        return Race().GetExpressCompete2021Storage().PlayerList.ConvertAll([](auto& racer) { return *racer.Score; });
    }
};

TEST(TheRace, IsAnnouncedTaughtPlayedAndPaidOnce) {
    RaceGame game;
    Teaching::Instance().IsOff = false;
    game.Use("Root/PlayButton");
    game.Use("Root/BottomBtn");
    // Each tap moves the guide on by one step up to 4, and the fourth tap leads from 4 to 6.
    for (int step = 1; step <= 4; ++step) {
        EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, step);
        game.Tap(Vec2(50, 50));
        game.Run(0.3f, 0.1f);
    }
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, 6);
    Teaching::Instance().IsOff = true;
    game.Use("OKButton");
    EXPECT_TRUE(game.Seen("State1/PlayButton"));
    game.PressBack();
    game.Run(0.6f, 0.05f);

    // A won level is worth 30 points, so 245 becomes 275, just past the mark of 270. That makes
    // the win itself open the box that holds the one InstantCook counted below.
    Race().AddPlayerScore(245);
    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(game.Reads("ExpressCompeteRankingFloatingObject(Clone)/Root/Bar/Text"), "275/270");
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.GoHomeFromWin();
    game.CloseRewards();
    EXPECT_EQ(game.Reads("__TargetPositionRank1/PlayerGroup/BG/__IntegralNumText"), "270");
    EXPECT_TRUE(game.Seen("GiftCell1/BoxGroup/CheckImage") && game.Seen("GiftCell2/BoxGroup/CheckImage"));
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets + 1);
    game.Use("__TargetPositionRank1/RewardBoxButton");
    EXPECT_TRUE(OpenedWindow<ExpressCompeteTipsController>());

    Race().AddPlayerScore(1000);
    int64_t gems = game.Has(ResourceId::Gem);
    game.End();
    game.Run(2, 0.1f);
    EXPECT_FALSE(OpenedWindow<RaceWindow>());
    // The first start opens the race by itself and pays, the second does neither. The same sum of
    // 8 + 15 + 40 is expected both times, so a prize paid twice would show on the second pass.
    for (int start = 0; start < 2; ++start) {
        game.Restart();
        game.Run(2, 0.1f);
        EXPECT_EQ(bool(OpenedWindow<RaceWindow>()), start == 0);
        if (start > 0) game.Use("ExpressCompeteButton(Clone)");
        EXPECT_EQ(game.Has(ResourceId::Gem), gems + 8 + 15 + 40);
    }
    game.BeginAgain();
    EXPECT_EQ(Race().GetCurrTurnTotalScore(), 0u);
}

TEST(TheRace, HasAGuideThatGivesWayToAWindow) {
    RaceGame game;
    Teaching::Instance().IsOff = false;
    game.Use("Root/PlayButton");
    game.Use("Root/BottomBtn");
    int step = *Race().GetExpressCompete2021Storage().GuideStep;
    // The confirm window comes up over the running guide. The button must reach that window, and
    // the step must stay as it was until the next tap on the guide.
    CommonUtils::OpenCommonConfirmWindow({.DescString = "The race's server is back."});
    game.Run(0.5f, 0.1f);
    game.Use("ButtonObject/RetryButton");
    EXPECT_FALSE(OpenedWindow<NoticeController>());
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, step);
    game.Tap(Vec2(50, 50));
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, step + 1) << "it goes on";
}

TEST(TheRace, ExplainsTheTrackOnceItStandsStill) {
    RaceGame game;
    Teaching::Instance().IsOff = false;
    Race().TakeNotice();
    Race().GetExpressCompete2021Storage().IsFirstOpenHelp = true;
    RaceWindow::OpenMainUI();
    // At a fifth of its speed the opening animation lasts five times as long, so after one second
    // the guide must still be at step 0, and it may begin only in the next.
    OpenedWindow<RaceWindow>()->node->Get<Animator>()->speed = 0.2f;  // as where its pictures come late
    game.Run(1, 0.1f);
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, 0);
    game.Run(1, 0.1f);
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, 1);
}

TEST(TheRace, KeepsItsMusicWhileItsRulesAreRead) {
    RaceGame game;
    game.Join();
    game.Use("ExpressCompeteButton(Clone)");
    Ref<Audio> music = MusicHeard("places/snack_rally");
    ASSERT_TRUE(music);
    game.Use("HelpButton");
    game.Run(2, 0.1f);
    // Comparing the Ref, not just the name, shows that the same audio plays on and was not begun
    // anew.
    EXPECT_EQ(MusicHeard("places/snack_rally"), music);
    game.Use("Root/BottomBtn");
    game.Run(2, 0.1f);
    EXPECT_EQ(MusicHeard("places/snack_rally"), music);
    game.PressBack();
    game.Run(0.1f);
    EXPECT_FALSE(MusicHeard("places/snack_rally"));
    EXPECT_TRUE(MusicHeard("decoration/world1_bg"));
}

TEST(TheRace, CountsALevelThatWasBegunInTimeAndNoOther) {
    RaceGame game;
    game.Join();
    // This level starts before the end and is won after it, so its 30 points count. The second one
    // starts after the end and must leave the total at 30.
    game.StartLevel();
    game.End();
    game.WinLevel();
    EXPECT_EQ(Race().GetCurrTurnTotalScore(), 30u);
    game.Restart();
    UIManager::CloseWindow<RaceWindow>();
    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(Race().GetCurrTurnTotalScore(), 30u);
}

TEST(TheRace, TellsWhoHasWonSinceHisLastLook) {
    RaceGame game;
    game.Join();
    EXPECT_EQ(Race().GetCurRank(), 0);
    Race().AddPlayerScore(1000);
    int64_t gems = game.Has(ResourceId::Gem);
    game.End();
    game.Run(1.1f, 0.1f);
    EXPECT_TRUE(game.Seen("ExpressCompeteButton(Clone)/Root/RedPoint"));
    // The boxes' 8 and 15 gems come without the race being opened. The 40 for the place follow
    // only after the restart, when the reward window is shown.
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 8 + 15);
    game.Restart();
    game.CloseRewards();
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 8 + 15 + 40);
}

TEST(TheRace, ShowsWhatItsBoxesHeldToWhoLeavesWhileTheyOpen) {
    RaceGame game;
    game.Join();
    Race().AddPlayerScore(300);
    game.Use("ExpressCompeteButton(Clone)");
    // Back is pressed while the boxes open. It must not close the race, which still stands after
    // the rewards and goes only with the next press.
    game.PressBack();
    game.CloseRewards();
    EXPECT_TRUE(OpenedWindow<RaceWindow>());
    game.PressBack();
    EXPECT_FALSE(OpenedWindow<RaceWindow>());
}

TEST(TheRace, ExplainsNoLanesThatCannotBeSeenOffline) {
    RaceGame game;
    game.Join();
    game.device.reach = Reachability::None;
    game.Run(1, 0.1f);
    Teaching::Instance().IsOff = false;
    game.Use("ExpressCompeteButton(Clone)");
    game.Run(1, 0.1f);
    EXPECT_TRUE(game.Seen("__NoNetworkGroup"));
    EXPECT_EQ(*Race().GetExpressCompete2021Storage().GuideStep, 0);
}

TEST(TheRace, OpensByItselfForThePrizeOnlyOnline) {
    for (Reachability reach : {Reachability::None, Reachability::LocalNetwork}) {
        RaceGame game;
        game.Join();
        Race().AddPlayerScore(1000);
        // The level is begun before the end and won after it, so it is the way home, not a
        // restart, that may open the race.
        game.StartLevel();
        game.End();
        game.device.reach = reach;
        game.WinLevel();
        game.GoHomeFromWin();
        game.Run(3, 0.1f);
        EXPECT_EQ(bool(OpenedWindow<RaceWindow>()), reach != Reachability::None);
        game.errors.clear();
    }
}

TEST(TheRace, IsWonByPlayingDailyAndLostByStayingAway) {
    for (auto [days, isWon] : {std::pair(3, true), {1, false}}) {
        RaceGame game;
        Race().LookAtTrack();
        // Each day brings the points of six levels, 180, and 23 hours. Three days make 540 points
        // and must win, while one day's 180 must end below second place.
        for (int day = 0; day < days; ++day) {
            Race().AddPlayerScore(6 * 30);
            Race().LookAtTrack();
            game.PassTime(23 * HourMs);
        }
        game.End();
        Race().LookAtTrack();
        EXPECT_TRUE(isWon ? Race().GetCurRank() == 1 : Race().GetCurRank() > 2) << Race().GetCurRank();
    }
}

TEST(TheRace, MovesItsRobotsByTheClockHoweverOftenItIsLookedAt) {
    for (int looks : {1, 24}) {
        RaceGame game;
        // Every robot gets the same numbers except for its Npc_id, so the scores expected below do
        // not hang on the shipped table. This is done before the test first looks at the track.
        for (auto& robot : RaceTables().ExpressComplete2021NPCConfigs)
            robot = {robot.Npc_id, robot.Npc_id, 3600, {29, 29}, 0.2f, {15, 15}};
        Race().LookAtTrack();
        for (int look = 0; look < looks; ++look) {
            // One look after 24 hours or 24 looks an hour apart both add up to one day, so the
            // robots must reach the same scores.
            game.PassTime(DayMs / looks);
            Race().LookAtTrack();
        }
        EXPECT_EQ(game.Scores(), (List<uint64_t>{0, 30, 50, 70, 90}));
        EXPECT_EQ(Race().GetCurRank(), 0);

        // The scores are now 75, 30, 50, 70 and 90. The ranks come unsorted, in the racers' order:
        // the player's 75 is second behind the 90 that stands last.
        Race().AddPlayerScore(75);
        List<int> ranks;
        for (const auto& racer : Race().LookAtTrack()) ranks.push_back(racer.m_RankIndex);
        EXPECT_EQ(ranks, (List<int>{2, 5, 4, 2, 1}));
    }
}

TEST(TheRace, HasAsManyRobotsAsNames) {
    RaceGame game;
    // Two names allow two robots, which with the player make three lanes. The table is replaced
    // before Reset, so that the new race is filled from it.
    RaceTables().ExpressComplete2021RandomNPCConfigs = {{"Ann"}, {"Bo"}};
    Race().Reset();
    game.Use("Root/CloseButton");
    Race().GetExpressCompete2021Storage().IsFirstOpenHelp = true;
    game.Use("ExpressCompeteButton(Clone)");
    EXPECT_TRUE(game.Seen("__TargetPositionRank3"));
    EXPECT_FALSE(game.Seen("__TargetPositionRank4"));
}

}  // namespace events::race::race_test

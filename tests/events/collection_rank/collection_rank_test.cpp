/*
 * Follows a ranking contest in which smiles from won levels raise the player's score, complete
 * tasks and decide a rank against robots. Scores are set through the model or in storage, while
 * rewards are taken through the windows and compared with the gem balance. The last tests move the
 * clock to check how robots gain points between two looks at the list.
 */
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/events/collection_rank/collect_challenge_leaderboard.h"
#include "game/events/collection_rank/collect_challenge_windows.h"
#include "game/live/activity_type.h"
#include "game/save/events/storage_activity.h"
#include "tests/events/contest_game.h"

namespace events::collection_rank::collection_rank_test {

// The notice is marked as taken and its window closed, so it neither covers the home screen nor
// returns after a restart.
struct RankingGame : ContestGame {
    RankingGame() : ContestGame(EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK) {
        Ranking().TakeNotice();
        UIManager::CloseWindow<CollectChallengeNoticeController>();
    }
};

TEST(TheCollectionRanking, CountsTheSmilesOfAWonLevelAndPaysTaskAndRankOnce) {
    RankingGame game;
    // One short of the first target, so the smiles of the coming level are what completes the
    // task.
    Ranking().AddScore(Ranking().GetTaskCollectionNumber(1) - 1);
    int before = Ranking().GetScore();
    RobotSettings::Instance().StandIn(RobotSettings::Best);
    game.StartLevel();
    game.RunUntil([] { return LevelOnTour().LevelResult.CurrentSmileCount >= 2; }, 60);
    // Read directly before the win: the comparison below is exact, and a guest served in between
    // would spoil it.
    int smiles = LevelOnTour().LevelResult.CurrentSmileCount;
    game.WinLevel();
    EXPECT_EQ(Ranking().GetScore(), before + smiles);

    int64_t gems = game.Has(ResourceId::Gem);
    game.GoHomeFromWin();
    game.Use("CollectChallengeReward(Clone)/Root/Button");
    EXPECT_EQ(game.Reads("ScheduleText"), "0/50");
    EXPECT_EQ(game.Reads("CollectChallengeLeaderboardOwnItem/FractionNumberText"), ToText(before + smiles));
    // Task 1 was paid through its window and task 2 is not reached, so both refuse and the balance
    // has grown by 3 only.
    EXPECT_FALSE(Ranking().ClameTaskReward(1) || Ranking().ClameTaskReward(2));
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 3);

    // Written straight into storage to lift the player to a rank that pays, without playing for
    // it.
    Ranking().GetStorageActivityData().CollectionNumber = 5000;
    game.End();
    game.Restart();
    game.Use("CollectChallengeLead(Clone)/Root/PlayButton");
    game.Use("CollectChallengeFinalReward(Clone)/Root/Button");
    // A second start must not offer the rank reward again. The balance stays at 3 for the task
    // plus 50 for the rank.
    game.Restart();
    EXPECT_FALSE(CollectChallengeLeadController::TryPopClameRankReward());
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 3 + 50);
}

TEST(TheCollectionRanking, WarnsOfLosingSmilesAndGivesNoneForALostLevel) {
    RankingGame game;
    game.StartAndSettle();
    LevelOnTour().LevelResult.CurrentSmileCount = 4;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    // Closing the offer for more guests brings up the warning with the 4 smiles at stake.
    // Continuing returns to the offer, so the second round can close it again, and exiting then
    // gives the level up.
    for (TextView answer : {"BottomGroup/ContinueButton", "BottomGroup/ExitButton"}) {
        game.Run(1, 0.1f);
        game.Use("Moreguest/Title/close");
        EXPECT_EQ(game.Reads("Smiles/NumberText"), "4");
        game.Use(answer);
        EXPECT_FALSE(OpenedWindow<CollectChallengeWarningController>());
    }
    EXPECT_TRUE(OpenedWindow<LevelFailedUIController>());
    EXPECT_EQ(Ranking().GetScore(), 0);
}

TEST(TheCollectionRanking, PaysALateTaskAfterItsEndAndStillExplainsItself) {
    RankingGame game;
    int64_t gems = game.Has(ResourceId::Gem);
    // The target is met but not claimed before the event ends, so the reward has to be offered at
    // the next start.
    Ranking().AddScore(Ranking().GetTaskCollectionNumber(1));
    game.End();
    game.Restart();
    game.Use("CollectChallengeReward(Clone)/Root/Button");
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 3);
    game.Use("Root/NoticeButton");
    game.Run(2, 0.1f);
    game.Use("CollectChallengeNotice(Clone)/Root/PlayButton");
    EXPECT_TRUE(OpenedWindow<CollectChallengeLeaderboardController>());
}

TEST(TheCollectionRanking, ShowsWhatItsRobotsHaveGainedSinceTheGameWasStarted) {
    RankingGame game;
    int leader = Ranking().GetRankList()[0].Score;
    // The list has been built once already, so a strictly higher leader shows that opening the
    // window credits the hours since then.
    game.PassTime(6 * HourMs);
    CollectChallengeLeaderboardController::PopRankListWindow();
    EXPECT_GT(Ranking().GetRankList()[0].Score, leader);
}

// The event has begun at nine, and lasts three days.
TEST(TheCollectionRanking, CreditsItsRobotsByTheHourUpToADaysCapHoweverOftenItIsAsked) {
    // Steps of an hour rebuild the list 96 times and a step of four days only once; both must give
    // the same score.
    for (int64_t step : {HourMs, 4 * DayMs}) {
        RankingGame game;
        // Pairs with equal ends, such as "7,7", leave nothing to chance, so the total can be
        // stated exactly. Time10 holds no numbers and adds nothing.
        RankingTables().CollectionRankRobotBehaviorConfigs = {{.Id = 1,
                                                               .Number = 1,
                                                               .Max = 25,
                                                               .Default = "7,7",
                                                               .Time8 = "100,100",
                                                               .Time9 = "10,10",
                                                               .Time10 = "x",
                                                               .Time22 = "3,3",
                                                               .Time23 = "9,9"}};
        // Drops the robots made when the game started, so that new ones come from the table above.
        GetStorage<StorageActivity>().ActivityCollectionRank.Clear();
        for (int64_t passed = 0; passed < 4 * DayMs; passed += step) {
            game.PassTime(step);
            Ranking().BuildRankList();
        }
        ASSERT_EQ(Ranking().GetRankList().size(), 2);
        // It starts with 7. The first day begins at nine, too late for the 100 of Time8, and gives
        // 13, which is 10 from Time9 and 3 from Time22. On the two further days the 100 is cut to
        // Max, 25 each, for 70 in all; the fourth day lies after the end.
        EXPECT_EQ(Ranking().GetRankList()[0].Score, 7 + 13 + 25 + 25);
        EXPECT_EQ(Ranking().GetMyRank(), 2);
    }
}

}  // namespace events::collection_rank::collection_rank_test

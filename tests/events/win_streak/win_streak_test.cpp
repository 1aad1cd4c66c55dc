/*
 * Plays the win streak event through its windows and levels: from three wins on, boosts are free,
 * and leaving or losing a level takes the streak back to 0. StreakGame starts with a given number
 * of wins, and the tests then tap through the windows and compare the win count, the boosts in the
 * level and the stock of resources.
 */
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/events/win_streak/win_streak_activity_model.h"
#include "game/events/win_streak/win_streak_windows.h"
#include "game/live/activity_type.h"
#include "tests/events/contest_game.h"

namespace events::win_streak::win_streak_test {

struct StreakGame : ContestGame {
    explicit StreakGame(uint32_t wins) : ContestGame(EActivityType::OPS_EVENT_TYPE_WIN_STREAK) {
        Streak().SetWinLevelContinuousAmount(wins);
        // Saved at once, so that a restart or kill starts from these wins.
        StorageManager::Instance().SaveToLocal();
    }
    static uint32_t Wins() { return Streak().GetWinLevelContinuousAmount(); }
};

TEST(TheWinStreak, GivesItsBoostsForNothingFromTheThirdWinOn) {
    StreakGame game(2);
    game.StartLevel();
    EXPECT_FALSE(LevelOnTour().LevelResult.UseInstantBoost());
    game.WinLevel();
    EXPECT_EQ(game.Reads("WinStreakStartUiSchedule(Clone)/Root/Bar/Text"), "3/3");
    EXPECT_TRUE(game.Seen("Root/EnabledState"));
    game.Use("WinStreakStartUiSchedule(Clone)/Root");
    EXPECT_FALSE(game.Seen("Button/UpgradeButton"));
    EXPECT_TRUE(game.Seen("RewardUltraCooker/ChiefFlagGroup"));
    game.Use("ConfirmButton");
    game.GoHomeFromWin();

    game.Restart();
    // The stock is noted before the level starts; the boost must work in the level without
    // lowering it.
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.StartAndSettle();
    EXPECT_TRUE(LevelOnTour().LevelResult.UseInstantBoost());
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets);
    EXPECT_TRUE(game.Seen("BUffImage/UnlimitedState"));

    // The end of the event clears the active boosts, and the next run starts from no wins.
    game.End();
    EXPECT_TRUE(Streak().GetActivedBuffs().empty());
    game.BeginAgain();
    EXPECT_EQ(game.Wins(), 0u);
}

TEST(TheWinStreak, TakesNoBoostFromTheStockWhenItEndsWhileTheLevelLoads) {
    StreakGame game(3);
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.Use("NextLevelButton/NextLevelButton");
    game.Run(1, 0.1f);
    game.Tap(game.Seen("State1/PlayButton")->Path());
    // The event ends between the tap on play and the loaded level. The boost promised at the tap
    // must still apply and still cost nothing.
    game.End();
    game.RunUntil([] { return MyMain::myGame().IsInTinyGame(); });
    EXPECT_TRUE(LevelOnTour().LevelResult.UseInstantBoost());
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets);
}

TEST(TheWinStreak, IsAnnouncedOnceInARun) {
    StreakGame game(0);
    for (int run = 0; run < 2; ++run) {
        EXPECT_TRUE(WinStreakNoticeController::CheckActivityNoticePop());
        game.Run(1);  // a tap at once would be meant for what lay there
        game.Use("WinStreakNotice(Clone)/Root/CloseButton");
        // The notice was already shown in this run of the game, so it is refused until the
        // restart.
        EXPECT_FALSE(WinStreakNoticeController::CheckActivityNoticePop());
        EXPECT_FALSE(home::IsUp<WinStreakNoticeController>());
        game.Restart();
    }
}

TEST(TheWinStreak, ShowsItsHatOnTheLevelWindow) {
    StreakGame game(1);
    game.Use("NextLevelButton/NextLevelButton");
    EXPECT_TRUE(game.Seen("WinStreakLevelHat(Clone)/__WinStreakLevelHatLv1"));
}

TEST(TheWinStreak, MarksItsBoostsAsFreeBeforeALevel) {
    // Two and three wins are the two sides of the threshold.
    for (auto [wins, isFree] : {std::pair{2u, false}, {3u, true}}) {
        StreakGame game(wins);
        game.Use("NextLevelButton/NextLevelButton");
        EXPECT_EQ(bool(game.Seen("PropsGroup/Prop3/BtnImage/UnlimitedState")), isFree) << wins;
    }
}

TEST(TheWinStreak, IsGivenUpOnlyAfterAWarning) {
    StreakGame game(1);
    game.StartAndSettle();
    game.PressExit();
    // One win is held and three are needed, hence two more.
    EXPECT_THAT(game.Reads("Root/DescriptionText").Chars(), testing::HasSubstr("Two more wins"));
    EXPECT_TRUE(game.Seen("Level_2/LevelCurrentState"));
    game.Use("BottomGroup/ContinueButton");
    // Continuing keeps the streak; only the confirmed exit below sets it to 0.
    EXPECT_EQ(game.Wins(), 1u);

    game.Use("Button/ExitButton");
    game.Use("BottomGroup/ExitButton");
    game.Use("Exit(Clone)/Exit/Button");
    game.WaitForHome();
    EXPECT_EQ(game.Wins(), 0u);
    EXPECT_THAT(Reported("QuitYes"), testing::ElementsAre(testing::HasSubstr("win_buff")));
}

TEST(TheWinStreak, LeadsBackToTheSecondChanceAndIsLostWithTheLevel) {
    StreakGame game(4);
    game.StartAndSettle();
    LevelResult& result = MyMain::myGame().GetTinyGame()->Level()->LevelResult;
    result.CurrentScore = result.NeedScore - 1;  // near enough for a second chance
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.Run(1, 0.1f);
    game.Use("Moreguest/Title/close");
    ASSERT_TRUE(OpenedWindow<WinStreakEnabledWarningController>());
    // Going back from the warning reopens the second chance, so its window can be closed once
    // more. The four wins stay until the exit is confirmed.
    game.PressBack();
    game.Run(1, 0.1f);
    game.Use("Moreguest/Title/close");
    EXPECT_EQ(game.Wins(), 4u);
    game.Use("BottomGroup/ExitButton");
    game.RunUntil([&] { return game.Wins() == 0; });
}

TEST(TheWinStreak, IsNotKeptByKillingTheGameInALevel) {
    StreakGame game(4);
    game.StartLevel();
    game.Kill();
    // The killed game can't record a loss any more, so the streak must not depend on the level
    // being finished.
    EXPECT_EQ(game.Wins(), 0u);
}

}  // namespace events::win_streak::win_streak_test

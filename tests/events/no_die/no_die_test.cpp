/*
 * Plays the challenge through its windows, found by node path, and checks the results in the
 * models for levels, lives and eggs. A game starts with a number of levels already won and its map
 * open; from there a case starts the next level, wins or loses it, moves the clock or ends the
 * event. Levels come in blocks with an egg at the end, and a loss falls back to the start of the
 * block. Many expected numbers follow from blocks of five levels, five lives and twenty minutes a
 * life.
 */
#include "game/cooking/robot/robot_settings.h"
#include "game/events/no_die/challenge_results.h"
#include "game/events/no_die/map/challenge_lives.h"
#include "game/events/no_die/map/challenge_notices.h"
#include "game/events/no_die/no_die_challenge_energy_model.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/ui/notice_controller.h"
#include "tests/events/contest_game.h"

namespace events::no_die::no_die_test {

struct ChallengeGame : ContestGame {
    explicit ChallengeGame(int wonLevels) : ContestGame(EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE) {
        // Progress is set before the map opens, so the start window that comes with the map offers
        // the level after it: with 4 won, level 5.
        Challenge().FinishLevel(wonLevels);
        EnterChallengeMap(true);
    }
    void Play() {
        Use("NoDieChallengeStartUI(Clone)/Root/PlayButton");
        // The loading screen is awaited first because a level just finished may still count as a
        // running game, and the second wait alone could then be met by the old level.
        RunUntil([] { return LoadingTransitionController::IsOpen(); });
        RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    }
    void WaitForMap() {
        RunUntil([this] { return Seen("NoDieChallengeMainUI(Clone)") && !LoadingTransitionController::IsOpen(); });
        Run(0.5f, 0.1f);
    }
};

TEST(TheNoDieChallenge, PaysABlocksEggOnceAndCostsNoLifeForAWin) {
    ChallengeGame game(4);
    int ownLives = EnergyModel::Instance().EnergyNumber(), mainLevel = ClientMgr::Instance().MainMaxLevel();
    int64_t gems = game.Has(ResourceId::Gem);
    game.Play();
    // Starting takes a life at once, 5 to 4, and the win gives it back, which is why the map later
    // reads 5/5.
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 4);
    EXPECT_EQ(LevelOnTour().LevelResult.NeedScore, ChallengeTables().GetLevelConfig(5)->LevelPassValue);
    WinAtOnce();
    game.Use("NoDieChallengeLevelCompletedUI(Clone)/Root/PlayButton");
    game.Use("NoDieChallengeReward(Clone)/Root/Button");
    game.WaitForMap();
    EXPECT_EQ(game.Reads("NoDieChallengeStartUI(Clone)/Root/Title/Text"), "Level 6");
    EXPECT_EQ(game.Reads("EnergyText"), "5/5");
    EXPECT_TRUE(game.Seen("Dot6/NoDieChallengeFlag(Clone)"));
    game.PressBack();
    game.Use("Dot6/NoDieChallengeDot(Clone)");
    EXPECT_TRUE(game.Seen("NoDieChallengeStartUI(Clone)"));
    game.PressBack();
    game.Use("NoDieChallengeMainUI(Clone)/Back");
    game.WaitForHome();

    game.Restart();
    // Egg 1 was already opened in its window and the block of egg 2 has not been won, so neither
    // call may add to the 10 gems, even after a restart.
    Challenge().GetReward(1);
    Challenge().GetReward(2);
    EXPECT_EQ(game.Has(ResourceId::Gem), gems + 10);
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), ownLives);
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), mainLevel);
}

TEST(TheNoDieChallenge, SendsBackToTheCheckPointHoweverALevelIsLost) {
    // A level is left by a kill, through the pause windows, or by losing and refusing to go on.
    // The cases differ only in the way out, since the checks after them are the same.
    const Function<void(ChallengeGame&)> ways[] = {
        [](ChallengeGame& game) { game.Kill(); },
        [](ChallengeGame& game) {
            game.Run(3, 0.1f);
            game.PressExit();
            game.Use("NoDieChallengeQuit(Clone)/Root/BottomGroup/ExitButton");
            // The first attempt is called off at the confirmation, and the level must still be
            // there to be left by the second.
            game.Use("NoDieChallengeExit(Clone)/Root/CloseButton");
            game.Use("Button/ExitButton");
            game.Use("NoDieChallengeQuit(Clone)/Root/BottomGroup/ExitButton");
            game.Use("NoDieChallengeExit(Clone)/Root/BottomGroup/ExitButton");
            game.WaitForMap();
        },
        [](ChallengeGame& game) {
            game.Run(3, 0.1f);
            GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
            // Continuing only brings the extra-guests offer back, so it has to be closed a second
            // time before the exit is taken.
            for (TextView answer : {"BottomGroup/ContinueButton", "BottomGroup/ExitButton"}) {
                game.Run(1, 0.1f);
                game.Use("Moreguest/Title/close");
                game.Use(answer);
            }
            game.Use("NoDieChallengeLevelFailedUI(Clone)/Root/ExitButton");
            game.WaitForMap();
            EXPECT_FALSE(game.Seen("NoDieChallengeStartUI(Clone)"));
        }};
    for (const auto& lose : ways) {
        ChallengeGame game(7);
        game.Play();
        lose(game);
        // Level 8 was being played after 7 wins, so the loss falls back to 6, the first level of
        // the second block. The life stays spent, and the egg of the finished first block stays
        // claimable.
        EXPECT_EQ(Challenge().GetRecommendLevelId(), 6);
        EXPECT_EQ(ChallengeLives().EnergyNumber(), 4);
        EXPECT_EQ(Challenge().StateOfEgg(1), ChallengeEggState::CanOpen);
    }
}

TEST(TheNoDieChallenge, GivesLivesBackByTheClockOrForGems) {
    ChallengeGame game(0);
    ChallengeLives().SetEnergy(0);
    // A life takes twenty minutes, so fifty give two and leave ten of the third still to wait. The
    // five hours after that would be worth fifteen lives, but the cap holds them at five.
    game.PassTime(50 * MinuteMs);
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 2);
    EXPECT_NEAR(ChallengeLives().LeftAutoAddEnergyTime(), 10 * MinuteMs, 1000);
    game.PassTime(5 * HourMs);
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 5);

    ChallengeLives().SetEnergy(0);
    int64_t gems = game.Has(ResourceId::Gem);
    game.Use("NoDieChallengeStartUI(Clone)/Root/PlayButton");
    game.Use("BuyButton");
    EXPECT_EQ(game.Reads("EnergyText"), "5/5");
    EXPECT_EQ(game.Has(ResourceId::Gem), gems - 12);
}

TEST(TheNoDieChallenge, RefillsLivesThatWereFullUnderALowerCapAndAfterAClockIsSetBack) {
    ChallengeGame game(0);
    ChallengeTables().ChallengeActivityConfigs.front().MaxUserEnergy = 6;
    // The player was full at five, so no refill was running. This tick lets the lives meet the cap
    // of six before the clock moves, and the twenty minutes then count in full towards the sixth.
    game.Tick();
    game.PassTime(20 * MinuteMs);
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 6);

    ChallengeLives().SetEnergy(3);
    // The clock ends ten minutes before where it began. The life still comes, so the wait has to
    // be counted again from the earlier time and not from the moment now in the future.
    game.PassTime(-HourMs / 2);
    game.PassTime(20 * MinuteMs);
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 4);
}

TEST(TheNoDieChallenge, TakesNoBoostThatWasFreeUntilItsTimeRanOut) {
    ChallengeGame game(0);
    game.WaitForMap();
    game.PressBack();
    UnlimitBuffModel::Instance().Add10MinBuff();
    game.Use("Dot1/NoDieChallengeDot(Clone)");
    // The free boost was on offer when the start window opened and runs out while it stays open.
    // The stock is read after that, so starting the level must not take a rocket the player was
    // shown as free.
    game.PassTime(11 * MinuteMs);
    game.Run(1.1f, 0.1f);
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.Play();
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets);
}

TEST(TheNoDieChallenge, SellsNoLivesAfterItsEnd) {
    ChallengeGame game(0);
    ChallengeLives().SetEnergy(0);
    int64_t gems = game.Has(ResourceId::Gem);
    game.Use("NoDieChallengeStartUI(Clone)/Root/PlayButton");
    game.End();
    // Emptied again after the end, so that the purchase cannot be turned down merely because the
    // lives are full.
    ChallengeLives().SetEnergy(0);
    game.Use("BuyButton");
    EXPECT_EQ(game.Has(ResourceId::Gem), gems);
    for (int popup = 0; popup < 3; ++popup) {
        game.PressBack();
        game.Run(0.5f, 0.1f);
    }
    game.Use("TopEnergyBT");
    EXPECT_TRUE(OpenedWindow<NoticeController>());
}

TEST(TheNoDieChallenge, GivesNoBlockUpForALevelThatDoesNotStart) {
    ChallengeGame game(8);
    game.WaitForMap();
    // Without timelines the level cannot start and the game goes home. That is no loss: level 9
    // stays next instead of falling back to 6, and the life is kept.
    ChallengeTables().TimelineConfigs.clear();
    game.Use("NoDieChallengeStartUI(Clone)/Root/PlayButton");
    game.WaitForHome();
    EXPECT_EQ(Challenge().GetRecommendLevelId(), 9);
    EXPECT_EQ(ChallengeLives().EnergyNumber(), 5);
    game.errors.clear();
}

TEST(TheNoDieChallenge, KeepsAnEggForItsDayToClaim) {
    ChallengeGame game(5);
    game.WaitForMap();
    game.PressBack();
    // Five wins complete the first block, but its egg was never opened. That alone keeps the event
    // in its reward phase, which is over as soon as the egg is claimed.
    game.End();
    EXPECT_TRUE(Challenge().IsActivityInReward());
    EXPECT_TRUE(game.Seen("Award1/Light"));
    game.Use("Award1");
    game.Use("NoDieChallengeReward(Clone)/Root/Button");
    EXPECT_FALSE(game.Seen("Award1/Light"));
    EXPECT_FALSE(Challenge().IsActivityInReward());
}

TEST(TheNoDieChallenge, CanBeCookedToItsLastEgg) {
    ChallengeGame game(0);
    RobotSettings::Instance().StandIn(RobotSettings::Best);
    for (int level = 1; level <= Challenge().GetActivityConfig().LevelAmount; ++level) {
        game.Play();
        EXPECT_TRUE(game.Seen("PauseButton")) << "level " << level;
        game.RunUntil([] { return MyMain::myGame().GetTinyGame()->HasEnded(); }, 300);
        // Stops the whole case, because a lost level falls back to its block's start and the later
        // rounds would wait for windows that do not come.
        ASSERT_EQ(Challenge().GetMaxLevelId(), level);
        game.Use("NoDieChallengeLevelCompletedUI(Clone)/Root/PlayButton");
        if (Challenge().EggOfLevel(level)) game.Use("NoDieChallengeReward(Clone)/Root/Button");
    }
    game.WaitForMap();
    EXPECT_TRUE(OpenedWindow<NoDieChallengeOverController>());
    EXPECT_EQ(Challenge().StateOfEgg(3), ChallengeEggState::Opened);
}

}  // namespace events::no_die::no_die_test

/*
 * Climbs a mountain of five stages through its windows: a stage is begun at its dot, played in the
 * kitchen, then won or lost, and the way leads back to the map. A loss offers another try for gems
 * and a life, and turning it down costs the progress made. The last stage pays once. Ends of the
 * event, restarts, a crash and a change of day are placed between these steps to check what is
 * paid, kept or lost.
 */
#include <gmock/gmock.h>

#include "game/events/continuous_pass/level_windows.h"
#include "game/events/login_mission/daily_login_mission_model.h"
#include "game/events/mystery_box/mystery_box_activity_model.h"
#include "game/events/shared/level_tour.h"
#include "game/events/win_streak/win_streak_activity_model.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/net/messages/level_info.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/energy_utils.h"
#include "game/store/store_ui_controller.h"
#include "tests/support/event_game.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"

namespace events::continuous_pass::continuous_pass_test {

using enum EActivityType;
using testing::IsEmpty;

// He stands before the mountain.
struct ClimbGame : EventGame {
    // The progress is set before the daily notice is awaited, so the map that opens behind it
    // already shows the wanted stage. With 3 stages won, the fourth is open.
    explicit ClimbGame(int stagesWon) : EventGame(OPS_EVENT_TYPE_CONTINUOUS_PASS) {
        Climb().GetStorageActivityData().LevelIndex = stagesWon;
        RunUntil([] { return bool(OpenedWindow<ContinuousPassDailyNoticeController>()); });
        Run(0.5f, 0.1f);
        Use("UIContinuousEmigrateAdNotice(Clone)/Root/PlayButton");
        Use("BottomBtn");
    }
    // The level exists before it can be played, so its pause must be over as well.
    void WaitForKitchen() {
        RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    }
    void Play(int stage) {
        // Dots are numbered from 1, so the stage open to play is always one above the number
        // already won.
        Use(Format("ClampGroup/Dot{0}", stage));
        Use("UIContinuousEmigratedStart(Clone)/Root/PlayButton");
        WaitForKitchen();
    }
    void Lose() {
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
        // Which windows come up depends on the other events running, so every frame closes
        // whatever stands in the way until the result with its slider is there.
        RunUntil([this] {
            if (Seen("Moreguest(Clone)")) UIManager::Instance().Back();
            if (Seen("BottomGroup/ExitButton")) Use("BottomGroup/ExitButton");  // the streak's warning
            return bool(Seen("Root/SliderGroup"));
        });
        Run(0.5f, 0.1f);
    }
    void GoHome() {
        RunUntil([this] { return bool(Seen("Root/SliderGroup")); });
        Run(1.6f, 0.1f);
        Use("Root/ContinueButton");
        RunUntil([] { return bool(OpenedWindow<ContinuousPassMainController>()); });
        Run(0.5f, 0.1f);
    }
};

TEST(TheContinuousPass, BeginsAStageByTheSignBelowIt) {
    ClimbGame game(1);
    game.Use("Dot2/UnlockState/Current/Play");
    EXPECT_TRUE(OpenedWindow<ContinuousPassStartController>());
}

TEST(TheContinuousPass, GoesOnAfterABoughtTryAndPaysOnceAtTheTopWithoutCountingForOtherEvents) {
    ClimbGame game(3);
    ListEvent(OPS_EVENT_TYPE_DAILY_LOGIN_MISSION);
    ListEvent(OPS_EVENT_TYPE_MYSTERY_BOX);
    ListEvent(OPS_EVENT_TYPE_HALLOWEEN_CANDY);
    int gems = Gems();
    // With three stages won, dot 4 is the current one and dot 5 is still locked, so tapping dot 5
    // must open nothing.
    EXPECT_TRUE(game.Seen("Dot4/UnlockState/Current") && !game.Seen("Dot4/LockState") && game.Seen("Dot5/LockState"));
    game.Use("ClampGroup/Dot5");
    EXPECT_FALSE(OpenedWindow<ContinuousPassStartController>());
    game.Play(4);
    EXPECT_EQ(LevelOnTour().LevelId, 903041);
    EXPECT_THAT(LevelOnTour().ShapeShiftingCustomers, IsEmpty()) << "what they bring would be lost";
    game.Lose();
    EXPECT_EQ(game.Reads("DiamondGroup/Text"), "20");
    game.Use("Root/ContinueButton");
    EXPECT_EQ(Gems(), gems - 20);
    game.WaitForKitchen();
    WinAtOnce();
    game.GoHome();
    // The other events are listed and running, so zeros here show that a win on the mountain is
    // kept from them.
    EXPECT_EQ(login_mission::Missions().CurrentCompleteCount(), 0);
    EXPECT_EQ(mystery_box::Box().GetWinLevelContinuousAmount(), 0);
    List<LevelInfo> plays = ReportedRecords<LevelInfo>();
    // The bought try is reported as a play of its own, after the failed one. The size is asserted
    // first because both records are indexed below.
    ASSERT_EQ(plays.size(), 2);
    EXPECT_EQ(
        Format("{0} {1}, {2} {3}", plays[0].enterMode, plays[0].levelResult, plays[1].enterMode, plays[1].levelResult),
        "entry fail, retry pass");

    game.Play(5);
    WinAtOnce();
    game.GoHome();
    UIManager::Instance().Back();  // the box is opening
    game.CloseRewards();
    game.Restart();
    EXPECT_FALSE(Climb().TryClaimReward());
    EXPECT_FALSE(Climb().IsActivityOpened());
    // Only the one try at 20 and the one reward of 50 have moved the balance, even after the
    // restart and another claim.
    EXPECT_EQ(Gems(), gems - 20 + 50);
    game.StartLevel();
    EXPECT_EQ(LevelOnTour().MapId, 3) << "the campaign goes on where it was";
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheContinuousPass, SellsNoTryWithoutALifeOrGemsAndFallsBackToItsFirstStage) {
    ClimbGame game(1);
    game.Play(2);
    game.Lose();
    int gems = Gems();
    // All lives are spent first, so the offer must ask for energy before it touches the gems. Then
    // lives are given back and 9 gems are left, less than the price of 20, which leads to the
    // store.
    EnergyUtils::CostEnergy(EnergyUtils::EnergyNumber(), {});
    game.Use("Root/ContinueButton");
    EXPECT_TRUE(UIManager::CloseWindow<EnergyNoticeController>());
    EXPECT_EQ(Gems(), gems);
    EnergyUtils::AddEnergy(2, {});
    UserDataMoudule::SetRes(ResourceId::Gem, 9);
    game.Use("Root/ContinueButton");
    EXPECT_TRUE(UIManager::CloseWindow<StoreUIController>());
    game.Use("UIContinuousEmigratedNotice(Clone)/Root/CloseButton");
    game.GoHome();

    // Stage 2 was reached before the offer was turned down; that stage 1 can be played again shows
    // the fall to the bottom.
    game.Play(1);
    game.Lose();
    // There is no progress to save in the first stage, so the loss shows the plain failure window
    // instead of an offer.
    EXPECT_TRUE(OpenedWindow<ContinuousPassFailedController>());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheContinuousPass, LeadsANewcomerFromItsRulesToItsFirstStage) {
    ClimbGame game(0);
    game.Use("HelpButton");
    // Guides are switched on only here, after the constructor's own taps, so that they start when
    // the rules are closed.
    Teaching::Instance().IsOff = false;
    game.Use("BottomBtn");
    EXPECT_EQ(FollowGuides(game, 1), 1);
    EXPECT_TRUE(OpenedWindow<ContinuousPassStartController>());
}

TEST(TheContinuousPass, SellsNothingAndLeadsNowhereAfterItsEnd) {
    // The event ends either before the loss, so that no offer may appear, or while the offer is
    // open, so that its button must sell nothing.
    for (bool endsInTheOffer : {false, true}) {
        ClimbGame game(2);
        int gems = Gems();
        game.Play(3);
        if (!endsInTheOffer) game.End();
        game.Lose();
        if (endsInTheOffer) {
            game.End();
            game.Use("Root/ContinueButton");
        }
        EXPECT_FALSE(OpenedWindow<ContinuousPassNoticeController>());
        EXPECT_EQ(Gems(), gems);
        game.Use("Root/ContinueButton");
        game.RunUntil(HomeScreen::IsCanCliciked);
        EXPECT_FALSE(OpenedWindow<ContinuousPassMainController>());
    }
}

TEST(TheContinuousPass, BeginsABoughtTryWithoutBoostsAndAnnouncesNone) {
    ClimbGame game(2);
    ListEvent(OPS_EVENT_TYPE_WIN_STREAK);
    win_streak::Streak().SetWinLevelContinuousAmount(3);
    game.Play(3);
    // Makes sure that the first try does announce its boosts; without this the check after the
    // bought try could pass for no reason.
    game.RunUntil([&] { return bool(game.Seen("WinStreakGameUI(Clone)")); });
    game.Lose();
    game.Use("Root/ContinueButton");
    // An announcement would hold the level.
    for (int frame = 0; frame < 60; ++frame) {
        game.Tick(0.05f);
        ASSERT_FALSE(game.Seen("WinStreakGameUI(Clone)"));
    }
    game.WaitForKitchen();
    EXPECT_FALSE(LevelOnTour().LevelResult.UseInstantBoost());
}

TEST(TheContinuousPass, PaysWhoLeavesTheGameAtTheTopAndComesBackAfterItsEnd) {
    ClimbGame game(4);
    int gems = Gems();
    game.Play(5);
    WinAtOnce();
    // The last stage is won but its reward not collected when the event ends and the game
    // restarts; the 50 gems must come by themselves, and only at the first start.
    game.End();
    game.Restart();
    game.CloseRewards();
    EXPECT_EQ(Gems(), gems + 50);
    game.Restart();
    game.Run(3, 0.1f);
    EXPECT_FALSE(OpenedWindow<ContinuousPassMainController>());
}

TEST(TheContinuousPass, StillPaysAfterItsEndWhoIsInTheLastStage) {
    ClimbGame game(4);
    int gems = Gems();
    game.Play(5);
    game.End();
    game.Lose();
    // Unlike in an earlier stage, a try can still be bought after the end, because the last stage
    // had already been entered.
    game.Use("Root/ContinueButton");
    game.WaitForKitchen();
    WinAtOnce();
    game.GoHome();
    game.CloseRewards();
    // The bought try lowers the balance first, so ending above the start shows that the reward
    // outweighs it.
    EXPECT_GT(Gems(), gems);
    EXPECT_TRUE(OpenedWindow<ContinuousPassMainController>());
}

TEST(TheContinuousPass, OpensOnceAfterAStageThatEndsOnAnotherDay) {
    ClimbGame game(0);
    game.Play(1);
    // Twenty hours carry the level into another day, so the daily notice is due again on the way
    // home. It may open that once, but not after the next ordinary level.
    game.PassTime(20 * HourMs);
    WinAtOnce();
    game.Use("Root/ContinueButton");
    game.Use("UIContinuousEmigrateAdNotice(Clone)/Root/PlayButton");
    game.Use("TopGroup/CloseButton");
    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    game.Run(3, 0.1f);
    EXPECT_FALSE(OpenedWindow<ContinuousPassMainController>());
}

TEST(TheContinuousPass, IsLostWithAStageThatIsNeverFinished) {
    ClimbGame game(2);
    game.Play(3);
    // The crash comes in the middle of the stage, so the game restarts with no result for it. The
    // two stages won earlier are lost too, and the daily notice does not open again.
    game.files.CrashNow();
    game.Restart();
    EXPECT_EQ(Climb().GetCurIndex(false), 0);
    EXPECT_FALSE(Climb().AutoOpenDailyNotice());
}

}  // namespace events::continuous_pass::continuous_pass_test

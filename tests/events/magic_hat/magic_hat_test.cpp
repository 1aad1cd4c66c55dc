/*
 * Tests the magic hat, which is charged by a streak of wins: at three the normal hat gives the
 * next level a buff, at six the better one does. LetHatsHold fixes what the hats contain, so that
 * the draws can be foretold. The tests check which buffs suit a level, how the streak is put at
 * stake when a level starts and lost when it is left or failed, and how the second hat differs.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/events/magic_hat/magic_hat_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::magic_hat::magic_hat_test {

using enum EActivityType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr int Patience = 1, Time = 2, Guests = 3, NoBurning = 5;

// Group 1 is the normal hat and group 2 the better one. Every buff gets the weight 1, and a list
// with a single buff leaves nothing to chance.
void LetHatsHold(List<int> normal, List<int> advanced) {
    MagicHatConfigManager::Instance().RandomConfigList = {{1, normal, List<int>(normal.size(), 1)},
                                                          {2, advanced, List<int>(advanced.size(), 1)}};
}

TEST(TheMagicHat, DrawsFromItsHatsGroupWhatSuitsTheLevel) {
    EventGame game(OPS_EVENT_TYPE_MAGIC_HAT);
    game.StartLevel();
    Hat().OnGameExit();
    LevelCollection& level = LevelOnTour();
    // Two wins charge no hat. With 60 seconds Time suits and adds 15, making 75; without a time
    // limit it does not, and Guests is drawn. Six wins use the better hat with NoBurning. If he
    // brought SupperCook himself, that is of no use, and the buff is Patience, which neither list
    // holds.
    struct {
        int wins, timeOut;
        List<int> normal;
        List<BoostTypeEnum> brought;
        int buff, addedSeconds;
    } cases[] = {{2, 60, {Time}, {}, 0, 0},
                 {3, 60, {Guests, Time}, {}, Time, 15},
                 {5, 0, {Guests, Time}, {}, Guests, 0},
                 {6, 60, {Time}, {}, NoBurning, 0},
                 {6, 60, {Time}, {BoostTypeEnum::SupperCook}, Patience, 0}};
    for (const auto& [wins, timeOut, normal, brought, buff, addedSeconds] : cases) {
        SCOPED_TRACE(wins);
        LetHatsHold(normal, {NoBurning});
        Hat().UpdateWinCount(wins, true);
        level.CopyConfig.TimeOut = timeOut;
        level.BoostIds = brought;
        MagicHatActivityBuffModel& model = MagicHatActivityBuffModel::Instance();
        model.ActivedBuff(level);
        EXPECT_EQ(model.ActivedBuffConfig ? model.ActivedBuffConfig->Id : 0, buff);
        EXPECT_EQ(level.AddTime, addedSeconds);
        EXPECT_EQ(level.CopyConfig.TimeOut, timeOut + addedSeconds);
        Hat().OnGameExit();
    }
}

TEST(TheMagicHat, IsChargedByTheThirdWinGivesTheNextLevelItsBuffAndIsLostWhenThatIsLeft) {
    EventGame game(OPS_EVENT_TYPE_MAGIC_HAT);
    Hat().UpdateWinCount(2, true);
    game.StartLevel();
    // The stored streak is 0 while the level runs, so a game killed there has lost it. The win
    // brings it back as 3.
    EXPECT_EQ(*Hat().GetStorageActivityData().WinCount, 0);
    game.WinLevel();
    EXPECT_EQ(game.Reads("MagicHatScheduleUI(Clone)/Root/Bar/Text"), "3/6");
    EXPECT_TRUE(Hat().GetStorageActivityData().IsConvertAnimation1Played);
    game.GoHomeFromWin();

    game.Restart();
    // Set after the restart and before the level draws, so that its buff is sure to be NoBurning.
    LetHatsHold({NoBurning}, {Time});
    game.Use("MagicHatButton(Clone)");
    EXPECT_THAT(game.Reads("DialogText").Chars(), HasSubstr("3 more"));
    game.Use("MagicHatMainUI(Clone)/Root/PlayButton");
    game.Run(1, 0.1f);
    game.Use("State1/PlayButton");
    game.RunUntil([] { return bool(OpenedWindow<MagicHatRandomBuffNoticeController>()); });
    game.Run(1, 0.1f);
    game.Use("BottomBtn");
    // NoBurning must act like the SupperCook boost in the level.
    EXPECT_TRUE(ActivityBuffModel::Instance().IsActivedSupperCookBuff(LevelOnTour()));
    game.Use("Buff5");
    EXPECT_EQ(game.Reads("Buff5/TipBox/Input/Image/Text2"), "Nothing burns in this level.");
    game.Use("PauseButton");
    game.Use("ExitButton");
    game.Use("MagicHatWarningUI(Clone)/Root/BottomGroup/ExitButton");
    game.Use("Exit/Button");
    game.RunUntil([] { return Hat().WinCount() == 0; });
    EXPECT_FALSE(Hat().GetStorageActivityData().IsConvertAnimation1Played);
    EXPECT_THAT(Reported("WinStreak "), ElementsAre(HasSubstr("ShowEntry"), HasSubstr("Progress"), HasSubstr("Play")));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheMagicHat, LosesItsStreakWithALevelBeforeThatIsTriedAgain) {
    EventGame game(OPS_EVENT_TYPE_MAGIC_HAT);
    Hat().UpdateWinCount(2, true);
    game.StartLevel();
    EXPECT_EQ(Hat().WinCount(), 2);
    // Uses up the second chances, so that the end of the game leads straight to the failure
    // window.
    GameStaticMemberManager::Instance().SecondChanceBoostTime = GameCommonConst::C_MaxSecondChanceBoostTime;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.RunUntil([&] { return bool(game.Seen("LevelFailedUI(Clone)")); });
    // The streak is gone by the time the window appears, before he can choose to try again.
    EXPECT_EQ(Hat().WinCount(), 0);
}

TEST(TheSecondMagicHat, HasNoBetterHatAndGivesWayToTheMysteryBox) {
    EventGame game(OPS_EVENT_TYPE_MAGIC_HAT_2);
    Hat().UpdateWinCount(8, true);
    EXPECT_TRUE(Hat().IsHatActived());
    // Eight wins would be enough for the better hat, which starts at six in the first event.
    EXPECT_FALSE(Hat().IsAdvanceHatActived());
    ListEvent(OPS_EVENT_TYPE_MYSTERY_BOX);
    // Lets the game take in the newly listed event before the level starts. From then on a win no
    // longer counts for the hat.
    game.Run(0.2f);
    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(Hat().WinCount(), 8);
}

}  // namespace events::magic_hat::magic_hat_test

// Contests that run at the same time.
#include "game/events/combo_master/combo_master_reward_controller.h"
#include "game/events/level_rush/level_rush_activity_model.h"
#include "game/events/no_die/map/challenge_map.h"
#include "game/events/win_streak/win_streak_activity_model.h"
#include "game/live/activity_type.h"
#include "tests/events/contest_game.h"

namespace events::contests_together_test {

using enum EActivityType;
using combo_master::Master;
using win_streak::Streak;

// Lists the other events beside the win streak on the server and restarts, so that the game loads
// them together. The streak is set to 3 only after that restart, on the model the test will use.
struct GameWithStreak : ContestGame {
    explicit GameWithStreak(const List<EActivityType>& others) : ContestGame(OPS_EVENT_TYPE_WIN_STREAK) {
        List<EventRun> runs{run};
        for (EActivityType kind : others)
            runs.push_back(server::RunInPhase(realServer.data, int(kind), server::EventPhase::Running, clock.UtcMs()));
        server::ListOnly(realServer.data, runs);
        Restart();
        Streak().SetWinLevelContinuousAmount(3);
    }
};

TEST(ContestsTogether, TakeTurnsOnTheWinWindow) {
    GameWithStreak game({OPS_EVENT_TYPE_COMBO_MASTER, OPS_EVENT_TYPE_LEVEL_RUSH});
    // Two spoons and two steps of progress leave both contests one win short, so this single win
    // brings a reward from each.
    Master().GetStorageActivityData().SpoonCount = 2;
    for (int win = 0; win < 2; ++win) level_rush::Rush().AddProgress();
    game.StartAndSettle();
    game.RunUntil([&] { return bool(game.Seen("ComboMaster/ComboMasterInGameSign(Clone)")); });
    LevelOnTour().ComboMgr->MaxComboRecord = Master().GetTargetComboCount(LevelOnTour().LevelId);
    WinAtOnce();

    game.RunUntil([&] { return bool(game.Seen("CommonGetReward(Clone)")); });
    // While the first reward is on screen the other contests hold back. The order is the rush
    // reward, then the chest, then the strip of the streak.
    EXPECT_FALSE(OpenedWindow<combo_master::ComboMasterRewardController>());
    EXPECT_FALSE(game.Seen("WinStreakStartUiSchedule(Clone)"));
    game.CloseRewards();
    game.Use("__ClaimButton");

    // The strip's spoon is still on its way.
    game.Use("WinStreakStartUiSchedule(Clone)/Root");
    game.Use("ConfirmButton");
    game.Run(2, 0.1f);
    EXPECT_EQ(game.Reads("ComboMasterStartUiSchedule(Clone)/Root/Bar/Text"), "3/3");
    game.GoHomeFromWin();
}

TEST(ContestsTogether, LeaveStreakAndStockAloneInANoDieLevel) {
    GameWithStreak game({OPS_EVENT_TYPE_NO_DIE_CHALLENGE});
    // Puts boosts in stock, so that an unchanged number proves the level took none. The streak of
    // 3 would otherwise bring boosts of its own.
    CommonUtils::AddReward(ResourceId::InstantCook, 2, {}, true);
    int64_t rockets = game.Has(ResourceId::InstantCook);
    no_die::EnterChallengeMap(true);
    game.Use("NoDieChallengeStartUI(Clone)/Root/PlayButton");
    game.RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    EXPECT_FALSE(LevelOnTour().LevelResult.UseInstantBoost());
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets);
    WinAtOnce();
    // The win neither raises the streak nor resets it.
    EXPECT_EQ(Streak().GetWinLevelContinuousAmount(), 3u);
}

TEST(ContestsTogether, CountNoRunOfWinsOnANoDieLevelsGoal) {
    // The ordinary level is the control: it shows that the box's display does appear with the
    // goal, so its absence in the other level means something.
    for (bool isNoDie : {false, true}) {
        GameWithStreak game({OPS_EVENT_TYPE_NO_DIE_CHALLENGE, OPS_EVENT_TYPE_MYSTERY_BOX});
        if (isNoDie) no_die::EnterChallengeMap(true);
        game.Use(isNoDie ? "NoDieChallengeStartUI(Clone)/Root/PlayButton" : "NextLevelButton/NextLevelButton");
        // Only the ordinary level passes through a start window; the challenge's own button leads
        // straight into play.
        if (!isNoDie) game.Use("State1/PlayButton");
        game.RunUntil([&] { return bool(game.Seen("LevelTarget(Clone)")); });
        EXPECT_EQ(bool(game.Seen("MysteryBoxScheduleUI(Clone)")), !isNoDie);
    }
}

}  // namespace events::contests_together_test

/*
 * Tests the daily login missions, where a day is met by three wins and then claimed. A table walks
 * the model through several days by moving the clock, and the other tests look at the windows at
 * midnight, after a win and after a crash. A met day leads on to the next day's mission, while a
 * short one begins the series again.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/events/login_mission/login_mission_windows.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/store/store_ui_model.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::login_mission::login_mission_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_DAILY_LOGIN_MISSION;

TEST(TheLoginMissions, GoOnOneADayBeginAgainWhenShortAndPayWhatWasLeftUnclaimed) {
    EventGame game(Kind);
    int rockets = StoreUIModel::Instance().BoostCount(3);
    // A state of 0 is short of three wins, 1 is met and 2 is claimed. Two wins on the first day
    // are too few, so the next day is day 1 again with a count of 1. More wins after the claim
    // raise the count to 7 but not the day. Five days later it is day 2, not 6. That day is left
    // at state 1, and the row after it is already on day 3.
    struct {
        int daysLater, wins;
        bool claims;
        int day, count, state;
    } steps[] = {{0, 2, false, 1, 2, 0}, {1, 1, false, 1, 1, 0}, {0, 2, true, 1, 3, 2}, {0, 4, true, 1, 7, 2},
                 {5, 4, false, 2, 4, 1}, {1, 1, false, 3, 1, 0}, {0, 4, true, 3, 5, 2}, {1, 9, true, 3, 9, 2}};
    for (auto [daysLater, wins, claims, day, count, state] : steps) {
        game.clock.utcMs += daysLater * DayMs;
        Missions().StartTime = 0;
        // The end moves along with the clock, so that the event does not run out during the days
        // skipped.
        Missions().EndTime += daysLater * DayMs;
        Missions().UpdateWinCount(wins, false);
        if (claims) Missions().GetReward();
        EXPECT_THAT(
            (std::array{Missions().CurrentDay(), Missions().CurrentCompleteCount(), int(Missions().GetDayState(day))}),
            ElementsAre(day, count, state));
    }
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(3), rockets + 3);
    EXPECT_THAT(Reported("DailyLoginMission Reward"), ElementsAre(HasSubstr("201,800"), HasSubstr("101,30")));
    EXPECT_EQ(Reported("DailyLoginMission Finish").size(), 1u);
}

TEST(TheLoginMissions, CountAWinOfASpringDayButNoneOfASummerDay) {
    EventGame game(Kind);
    LevelCollection level(1011);
    // The win of the spring day raises the count to 1, and the win of the summer day leaves it
    // there.
    for (EActivityType kind : {EActivityType::OPS_EVENT_TYPE_SPRING_DAY, EActivityType::OPS_EVENT_TYPE_SUMMER_DAY}) {
        level.ActivityType = kind;
        LevelHooks::Instance().WinCounted(level);
        EXPECT_EQ(Missions().CurrentCompleteCount(), 1);
    }
}

TEST(TheLoginMissions, BeginAnewBeforeHisEyesAtMidnight) {
    EventGame game(Kind);
    Missions().UpdateWinCount(2, false);
    game.Use("DailyLoginMissionButton(Clone)");
    game.PassTime(DayMs);
    game.Run(2, 0.1f);
    // With the two wins of yesterday it would say "1 more". The open window must show the new
    // count without being opened again.
    EXPECT_THAT(game.Reads("MissionStateText").Chars(), HasSubstr("3 more"));
}

TEST(TheLoginMissions, OpenAfterTheWinThatMeetsThemAndPayOnceThoughTheGameIsKilled) {
    EventGame game(Kind);
    Missions().UpdateWinCount(2, false);
    game.Use("DailyLoginMissionButton(Clone)");
    EXPECT_THAT(game.Reads("MissionStateText").Chars(), HasSubstr("1 more"));
    game.Use("Root/Close");
    game.StartLevel();
    game.WinLevel();
    game.RunUntil([&] { return game.Reads("DailyLoginMissionScheduleUI(Clone)/Root/Bar/Text") == "3/3"; });
    game.GoHomeFromWin();

    // Read after the level, so that coins earned by playing are not taken for the mission's
    // reward.
    int coins = UserDataMoudule::GetRes(ResourceId::Coin);
    game.Use("ClaimButton");
    game.CloseRewards();
    game.RunUntil([&] { return bool(game.Seen("DailyReceiveCel_Day1/Sate0")); });
    EXPECT_THAT(game.errors, IsEmpty());
    // The crash comes right after the claim. The reward and the claimed day must both have been
    // saved, so day 2 follows and the 800 coins are there exactly once.
    game.files.CrashNow();
    game.Restart();
    game.PassTime(DayMs);
    game.Use("DailyLoginMissionButton(Clone)");
    EXPECT_TRUE(game.Seen("DailyReceiveCel_Day2/Sate1/LockIcon"));
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Coin), coins + 800);
    game.BeginAgain();
    EXPECT_EQ(Missions().CurrentDay(), 1);
}

}  // namespace events::login_mission::login_mission_test

/*
 * Stops of a tour, each bringing the game to where one window of the streak shows. WithStreak
 * prepares a player with a given number of wins; the stop then goes home or into a level and does
 * what opens the window.
 */
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/events/win_streak/win_streak_activity_model.h"
#include "game/events/win_streak/win_streak_windows.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/live/activity_type.h"

namespace events::win_streak {

static TourPlayer WithStreak(uint32_t wins) {
    // The event is listed first, since the count is written into that event's record. The wins are
    // captured by value, as this runs after WithStreak has returned.
    return {.pastLevel = PastAllEventConditions, .before = [wins] {
                ListEvent(EActivityType::OPS_EVENT_TYPE_WIN_STREAK);
                Streak().SetWinLevelContinuousAmount(wins);
            }};
}

TOUR_STOP(Streak, WinStreakActivityDescriptionController) {
    tour.Home(WithStreak(2));
    WinStreakActivityDescriptionController::Open();
}

TOUR_STOP(StreakNotice, WinStreakNoticeController) {
    tour.Home(WithStreak(0));
    WinStreakNoticeController::CheckActivityNoticePop();
}

TOUR_STOP(StreakOnTheLevelWindow, LevelPropertyController) {
    tour.Home(WithStreak(3));
    OpenLevelWindow(tour);
}

TOUR_STOP(StreakWarning, WinStreakDisabledWarningController) {
    tour.Level(LevelWithEvents, WithStreak(1));
    TapExitInPause(tour);
}

TOUR_STOP(StreakWarningWithBoosts, WinStreakEnabledWarningController) {
    tour.Level(LevelWithEvents, WithStreak(3));
    TapExitInPause(tour);
}

TOUR_STOP(StreakOnWin, LevelWinUIController) {
    // Two wins beforehand, so the one made here is the third.
    tour.Level(LevelWithEvents, WithStreak(2));
    WinAtOnce();
    tour.settleSeconds = 3;
    tour.leftBy = {"Button/UpgradeButton"};
}

}  // namespace events::win_streak

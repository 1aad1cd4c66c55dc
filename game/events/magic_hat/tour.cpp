/*
 * Stops of the tour that bring up the hat's windows with a chosen streak. WithStreak() prepares
 * the player, and then a stop either taps the button at home or enters a level.
 */
#include "game/ui/tour.h"

#include "game/events/magic_hat/magic_hat_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::magic_hat {

using enum EActivityType;

static TourPlayer WithStreak(EActivityType kind, int wins) {
    // The lambda copies kind and wins, as it runs after this function has returned. The event is
    // listed first, then the streak is set on it.
    return {.pastLevel = PastAllEventConditions, .before = [=] {
                ListEvent(kind);
                Hat().UpdateWinCount(wins, true);
            }};
}

static void OpenHats(Tour& tour, EActivityType kind, int wins) {
    tour.Home(WithStreak(kind, wins));
    // The tap has to wait until the home screen takes input.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("MagicHatButton(Clone)");
}

TOUR_STOP(MagicHat, MagicHatMainController) { OpenHats(tour, OPS_EVENT_TYPE_MAGIC_HAT, 4); }

TOUR_STOP(MagicHatAlone, MagicHatMainController) { OpenHats(tour, OPS_EVENT_TYPE_MAGIC_HAT_2, 1); }

TOUR_STOP(MagicHatBuff, MagicHatRandomBuffNoticeController) {
    TourPlayer player = WithStreak(OPS_EVENT_TYPE_MAGIC_HAT, 6);
    player.meetsIt = true;
    tour.Level(LevelWithEvents, player);
}

TOUR_STOP(MagicHatWarning, MagicHatWarningUIController) {
    tour.Level(LevelWithEvents, WithStreak(OPS_EVENT_TYPE_MAGIC_HAT_2, 2));
    TapExitInPause(tour);
}

}  // namespace events::magic_hat

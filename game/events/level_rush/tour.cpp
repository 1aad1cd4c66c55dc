/*
 * Registers the tour's stops at the rush window, a box's tip and the win window. AfterRushWins
 * prepares the player for all three by crediting wins through the model itself, so boxes are paid
 * on the way as in play.
 */
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/level_rush/level_rush_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::level_rush {

static TourPlayer AfterRushWins(int wins) {
    return {.pastLevel = PastAllEventConditions, .before = [wins] {
                ListEvent(EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH);
                // Comes after the event is listed, since AddProgress does nothing while the rush
                // is closed.
                for (int win = 0; win < wins; ++win) Rush().AddProgress();
            }};
}

TOUR_STOP(Rush, LevelRushController) {
    tour.Home(AfterRushWins(8));
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("LevelRushButton(Clone)");
    tour.leftBy = {"Root/Close"};
}

TOUR_STOP(TipOfRush, LevelRushNoticeTipBoxController) {
    tour.Home(AfterRushWins(0));
    // Opened directly, without going through the home button as the stop above does.
    LevelRushController::Open();
    tour.Tap("Point4");
}

TOUR_STOP(RushOnWin, LevelWinUIController) {
    // Four wins are credited beforehand, so the win shown here is the fifth.
    tour.Level(LevelWithEvents, AfterRushWins(4));
    EventButtons::Instance().InGameActivityButtonList = {Rush().ActivityType};
    WinAtOnce();
    tour.settleSeconds = 2.2f;
    tour.leftBy = {"Button/UpgradeButton"};
}

}  // namespace events::level_rush

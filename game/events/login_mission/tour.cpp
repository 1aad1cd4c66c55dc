/*
 * Stages two tour stops on the calendar's second mission by writing the claim of the first day and
 * a win count into the model, then tapping the event's button.
 */
#include "game/ui/tour.h"

#include "game/events/login_mission/login_mission_windows.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::login_mission {

static void OpenSecondDay(Tour& tour, int wins) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [=] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_DAILY_LOGIN_MISSION);
                   Missions().GetStorageActivityData().DayStateDic.Set(1, DailyLoginMissionDayState::IsGotten);
                   // Comes after day 1 is marked: on a fresh record the day check inside picks the
                   // first day not gotten, so the wins land on day 2.
                   Missions().UpdateWinCount(wins, true);
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("DailyLoginMissionButton(Clone)");
}

TOUR_STOP(LoginMissions, DailyLoginMissionMainController) { OpenSecondDay(tour, 1); }

TOUR_STOP(LoginMissionReached, DailyLoginMissionMainController) {
    OpenSecondDay(tour, 9);
    tour.settleSeconds = 2;
}

}  // namespace events::login_mission

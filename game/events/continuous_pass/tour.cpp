/*
 * Drives the game to each window of the pass for the tour. OpenMountain prepares a save at the
 * third stage and taps the home button; PlayThirdStage goes on from there into the kitchen. The
 * stops build on these two, and the outcome windows are reached by an instant win or opened
 * directly through the in-level handler.
 */
#include "game/ui/tour.h"
#include "game/cooking/level/in_level_events.h"

#include "game/events/continuous_pass/level_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::continuous_pass {

static void OpenMountain(Tour& tour) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_CONTINUOUS_PASS);
                   StorageCookContinuousPassActivity& record = Climb().GetStorageActivityData();
                   // Today's stamp keeps the daily notice from opening first, and IsFirstOpen as
                   // true skips the rules. Index 2 makes Dot3 the playable one, which the later
                   // taps rely on.
                   record.AutoOpenNoticeDay = ActivityEntity::Today();
                   record.IsFirstOpen = true;
                   record.LevelIndex = 2;
               }});
    // The button is tapped once the home screen takes taps.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("UIContinuousEmigratedButton(Clone)");
}

// Needs the index 2 set by OpenMountain: no other dot opens the start window.
static void PlayThirdStage(Tour& tour) {
    OpenMountain(tour);
    tour.Tap("ClampGroup/Dot3");
    tour.Wait(0.5f);
    tour.Tap("UIContinuousEmigratedStart(Clone)/Root/PlayButton");
    WaitForKitchen(tour);
    tour.settleSeconds = 2;
}

TOUR_STOP(Climb, ContinuousPassMainController) {
    OpenMountain(tour);
    tour.leftBy = {"TopGroup/CloseButton"};
}

// Leaves the day's stamp alone, unlike OpenMountain, so the notice comes up by itself on arriving
// home.
TOUR_STOP(ClimbNotice, ContinuousPassDailyNoticeController) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_CONTINUOUS_PASS); },
               .meetsIt = true});
}

TOUR_STOP(ClimbHelp, ContinuousPassHelpController) {
    OpenMountain(tour);
    tour.Tap("HelpButton");
}

TOUR_STOP(ClimbStart, ContinuousPassStartController) {
    OpenMountain(tour);
    tour.Tap("ClampGroup/Dot3");
    tour.leftBy = {"UIContinuousEmigratedStart(Clone)/Root/CloseButton"};
}

TOUR_STOP(ClimbWon, ContinuousPassSuccessController) {
    PlayThirdStage(tour);
    WinAtOnce();
}

// Opens the offer without losing the level. The stage is the third, so the offer appears as long
// as the event is open; otherwise the handler would show the failed window.
TOUR_STOP(ClimbAnotherTry, ContinuousPassNoticeController) {
    PlayThirdStage(tour);
    InLevelEvents::Instance().ContinuousPass.OpenOrNot()->OpenNoticeWindow(LevelOnTour());
}

TOUR_STOP(ClimbLost, ContinuousPassFailedController) {
    PlayThirdStage(tour);
    InLevelEvents::Instance().ContinuousPass.OpenOrNot()->OpenFailedWindow(LevelOnTour());
}

}  // namespace events::continuous_pass

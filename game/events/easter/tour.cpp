/*
 * Leads the tour to each of the egg hunt's windows. OpenHunt prepares a record with some progress
 * and opens the main window from home, and the stops for the help, the building's tip and the
 * preview go on from there. The announcement's stop needs no tap, since that window comes up on
 * arriving home.
 */
#include "game/ui/tour.h"

#include "game/events/easter/easter_day_main_controller.h"
#include "game/events/easter/easter_notices.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::easter {

// The event has to be listed before the record is touched. Rewards 1 and 2 are marked claimed
// after the progress is added, so that the window shows claimed ones beside others.
static void OpenHunt(Tour& tour) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_EASTERDAY2022);
                   Easter().AddProgress(4);
                   Easter().Refresh();
                   StorageCookEasterDayActivity& record = Easter().GetStorageActivityData();
                   record.IsFirstOpenHelp = true;
                   record.NormalRewards[1].State = record.NormalRewards[2].State = int(TrackState::Claimed);
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("EasterDayButton(Clone)");
}

// Opens the tip directly instead of tapping a building. It points at a node of the main window, so
// that window must be up first, hence the wait.
static void OpenBuildingTip(Tour& tour) {
    OpenHunt(tour);
    tour.Wait(1);
    EasterDayBuildingRewardPreviewTipBoxController::Open(1010035, "Win levels to earn this!",
                                                         tour.Find("BottomGroup/Wins"));
}

TOUR_STOP(Easter, EasterDayMainController) {
    OpenHunt(tour);
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(EasterNotice, EasterDayNoticeController) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_EASTERDAY2022); },
               .meetsIt = true});
}

TOUR_STOP(EasterHelp, EasterDayHelpController) {
    OpenHunt(tour);
    tour.Tap("HelpButton");
}

TOUR_STOP(TipOfEasterBuilding, EasterDayBuildingRewardPreviewTipBoxController) { OpenBuildingTip(tour); }

// The preview is reached through the tip's own button, so this stop also depends on the tip
// opening.
TOUR_STOP(EasterPreview, EasterDayPreviewBuildingController) {
    OpenBuildingTip(tour);
    tour.Tap("Image/PreviewButton");
}

}  // namespace events::easter

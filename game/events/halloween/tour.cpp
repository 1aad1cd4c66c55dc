/*
 * Registers the tour's stops at the Halloween windows. MeetHalloween prepares a player and lists
 * the event, and OpenHalloween goes on from there through the home button to the main window. The
 * help, preview and bundle stops each add one tap to that path.
 */
#include "game/ui/tour.h"

#include "game/events/halloween/halloween_bundle_controller.h"
#include "game/events/halloween/halloween_main_controller.h"
#include "game/events/halloween/halloween_notices.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::halloween {

// Only the announcement's stop passes true for meetsIt; the others come through OpenHalloween,
// which leaves it false.
static void MeetHalloween(Tour& tour, bool meetsIt = false) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .has = "5001,34",
               .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021); },
               .meetsIt = meetsIt});
}

static void OpenHalloween(Tour& tour) {
    MeetHalloween(tour);
    // Index 1 is the second building, so the config needs at least two. It is unlocked before the
    // main window opens.
    TownPrizes::UnlockDecoBuilding(HalloweenModel::BuildingList()[1]);
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("HalloweenButton(Clone)");
}

TOUR_STOP(HalloweenNotice, HalloweenNoticeController) { MeetHalloween(tour, true); }

TOUR_STOP(Halloween, HalloweenMainController) {
    OpenHalloween(tour);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(HalloweenHelp, HalloweenHelpController) {
    OpenHalloween(tour);
    tour.Tap("ExplainButton");
}

TOUR_STOP(HalloweenPreview, HalloweenPreviewBuildingController) {
    OpenHalloween(tour);
    tour.Tap("BuildingGroup/PreviewButton");
}

TOUR_STOP(HalloweenBundle, HalloweenBundleController) {
    OpenHalloween(tour);
    tour.Tap("Building1");
    tour.leftBy = {"HalloweenBundle(Clone)/Root/CloseButton"};
}

}  // namespace events::halloween

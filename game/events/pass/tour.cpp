/*
 * Two tour stops that go home and open each tip box of the pass at the coin counter, with a sample
 * sentence and no offset.
 */
#include "game/ui/tour.h"

#include "game/events/pass/pass_tips.h"

namespace events {

TOUR_STOP(TipOfPass, ContentNoticeTipBoxController) {
    tour.Home();
    ContentNoticeTipBoxController::Open("Win levels to earn this!", tour.Find("HomeCoinNum"), 0, 0);
}

TOUR_STOP(TipOfPassBuilding, BuildingRewardPreviewTipBoxController) {
    tour.Home();
    BuildingRewardPreviewTipBoxController::Open(0, "Win levels to earn this!", tour.Find("HomeCoinNum"), 0, 0);
}

}  // namespace events

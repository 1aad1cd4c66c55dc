/*
 * Brings up five windows about towns, worlds and keys, each from the home screen: the list of
 * towns by a tap on its button, the others through their own Open.
 */
#include "game/ui/tour.h"

#include "game/home/worlds/fragment1_controller.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/home/worlds/ui_new_world_controller.h"
#include "game/net/messages/item_changes.h"

namespace home {

TOUR_STOP(Towns, MapListController) {
    tour.Home({.pastLevel = 3152});
    tour.Wait(1);
    tour.Tap("MapButton/ButtonBg");
    tour.leftBy = {"bt/CloseButton"};
}

TOUR_STOP(NewTownNotice, UINewWorldNoticeController) {
    tour.Home();
    UINewWorldNoticeController::Open();
}

TOUR_STOP(NewWorld, UINewWorldController) {
    tour.Home({.pastLevel = 1153, .has = "501,15"});
    UINewWorldController::Open(1, true);
    tour.leftBy = {"UnlockButton", "DownloadButton", "GoButton"};
}

TOUR_STOP(NewWorldLives, RewardNWInfinityEnergyController) {
    tour.Home();
    RewardNWInfinityEnergyController::Open({ItemChangeReason::Debug});
}

// One key of two makes the button offer the search; without a level, the report for its round is
// left out.
TOUR_STOP(KeysLacking, Fragment1Controller) {
    tour.Home({.pastLevel = 1011});
    Fragment1Controller::Open(1, 2, nullptr);
}

}  // namespace home

/*
 * Visits the level menu straight from home, without taps.
 */
#include "game/ui/tour.h"

#include "game/home/level_menu_controller.h"

namespace home {

TOUR_STOP(LevelMenu, LevelMenuController) {
    tour.Home({.pastLevel = 1052});
    tour.stays = true;
}

}  // namespace home

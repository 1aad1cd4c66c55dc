/*
 * Opens the level window at home with pastLevel 4021 and switches its strip to tab 1.
 */
#include "game/ui/tour.h"

#include "game/home/level_window/level_property_controller.h"
#include "game/progress/cooking_data_utils.h"

namespace home {

TOUR_STOP(StripOfTwoTowns, LevelPropertyController) {
    tour.Home({.pastLevel = 4021});
    CookingDataUtils::OpenCookingStart(-1);
    tour.Tap("NewWorldShiftToggle1");
    tour.leftBy = {"Root/close"};
}

}  // namespace home

/*
 * Tells the tour how to reach each developer window and which button leaves it. The level's menu
 * is opened by a tap inside a level, the others by a console option from the home screen.
 */
#include "game/ui/tour.h"

#include "game/debug/console/debug_options.h"
#include "game/debug/menus/debug_menus.h"
#include "game/debug/menus/debug_panels.h"

namespace debug {

static void OpenFromConsole(Tour& tour, TextView option) {
    tour.Home();
    DebugOptions::Instance().Run(option);
}

TOUR_STOP(LevelDebugMenu, GameDebugUIController) {
    tour.Level(1011);
    tour.Tap("DebugButton");
    tour.leftBy = {"Title/close"};
}

TOUR_STOP(DebugMenu, DebugUiController) {
    OpenFromConsole(tour, "OpenDebugUI");
    tour.leftBy = {"Title/close"};
}

TOUR_STOP(DebugPanel, UIDebugPanelController) {
    OpenFromConsole(tour, "OpenDebugPanel");
    // The order counts: the row "Set coins" has no button until its group "Resources" is tapped.
    tour.Tap("Content/Resources");
    tour.Tap("Content/Set coins");
    tour.leftBy = {"ButtonClose"};
}

TOUR_STOP(DebugCamera, UICameraDebugController) {
    OpenFromConsole(tour, "OpenCameraDebug");
    tour.leftBy = {"ButtonExit"};
}

}  // namespace debug

#include "game/ui/tour.h"

#include "game/debug/game_debug_ui_controller.h"

namespace debug {

TOUR_STOP(LevelDebugMenu, GameDebugUIController) {
    tour.Level(1011);
    tour.Tap("DebugButton");
}

}  // namespace debug

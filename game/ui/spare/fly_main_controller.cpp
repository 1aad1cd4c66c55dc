/*
 * Puts the canvases found below the window on one common order when it awakes.
 */
#include "game/ui/spare/fly_main_controller.h"

#include "engine/ui/canvas.h"

namespace ui {

constexpr int FlightCanvasOrder = 7;

void FlyMainController::PrivateAwake() {
    for (Ref<Canvas> canvas : node->AllBelow<Canvas>(true)) canvas->order = FlightCanvasOrder;
}

}  // namespace ui

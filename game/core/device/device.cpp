/*
 * Whenever Frame finds the back key pressed, the registered callbacks run.
 */
#include "game/core/device/device.h"

#include "engine/ui/input.h"

namespace core {

void Device::Frame() {
    if (Input::Current().BackPressed()) BackButtonCallbacks();
}

}  // namespace core

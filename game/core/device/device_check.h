// Faults that certain models are known for.
#pragma once

#include "game/rooms.h"

namespace core::DeviceCheck {

// Such a device gets smaller atlases.
bool GraphicMemeryLeak();

}  // namespace core::DeviceCheck

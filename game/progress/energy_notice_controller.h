// The window that offers lives when they have run out. It is only a plain question yet: a refill for gems.
#pragma once

#include "game/rooms.h"

namespace progress {

class EnergyNoticeController {
public:
    // Nothing while the lives are full.
    static void Open();
};

}  // namespace progress

// The window that offers lives when they have run out. It doesn't open yet.
#pragma once

#include "game/rooms.h"

namespace home {

class EnergyNoticeController {
public:
    static void Open() {}
};

}  // namespace home

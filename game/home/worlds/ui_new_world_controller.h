// Offers the next world. It never opens yet.
#pragma once

#include "game/rooms.h"

namespace home {

class UINewWorldController {
public:
    static void Open(int /*nextWorldId*/, int /*from*/) {}
};

}  // namespace home

// Asks the player which of two saved games to go on with. It never opens yet.
#pragma once

#include "game/rooms.h"

namespace ui {

class ChooseProgressController {
public:
    static bool IsOpenWindow() { return false; }
};

}  // namespace ui

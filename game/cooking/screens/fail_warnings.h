// Before a level is given up, the live event that has most to lose warns the player. Only one does.
#pragma once

#include "game/cooking/level/in_level_events.h"

namespace cooking {

// False when none has anything to say.
bool TryOpenFailWarning(const FailWarning& warning);

}  // namespace cooking

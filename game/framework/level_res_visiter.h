// Tells whether the files of a map or a room are on the device. It can't be asked yet.
#pragma once

#include "game/core/sub_system.h"

namespace framework {

class LevelResVisiter : public GlobalSystem<LevelResVisiter> {};

}  // namespace framework

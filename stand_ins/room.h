// The desktop's stand-ins for what a phone has. Only development builds link this folder, and nothing in game/ but the
// program's main knows it.
#pragma once

#include "game/rooms.h"

namespace stand_ins {
using namespace ui;
}

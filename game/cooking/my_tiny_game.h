// Builds and runs the cooking level that is played. It plays none yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class MyTinyGame : public Object {};

}  // namespace cooking

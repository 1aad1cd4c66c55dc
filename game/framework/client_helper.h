// Grants rewards and says how items are shown. It has no operations yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace framework {

class ClientHelper : public Object {};

}  // namespace framework

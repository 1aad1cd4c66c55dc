// Reports the steps of the home town's tutorial. It reports none yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace home {

class WorldGuideBIManager : public Object {};

}  // namespace home

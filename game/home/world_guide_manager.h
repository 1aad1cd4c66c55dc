// The home town's tutorial. It never begins yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace home {

class WorldGuideManager : public Object {
public:
    void Update() {}
};

}  // namespace home

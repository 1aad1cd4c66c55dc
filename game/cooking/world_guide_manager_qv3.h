// The world map's tutorial. It never begins yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class WorldGuideManagerQV3 : public Object {
public:
    bool IsRunning = false;

    void Update() {}
};

}  // namespace cooking

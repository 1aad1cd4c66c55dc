// The tutorial within a level. It never begins yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class GameGuideManager : public Object {
public:
    void Update() {}
};

}  // namespace cooking

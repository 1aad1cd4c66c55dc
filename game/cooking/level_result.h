// What the player has achieved in a level so far. It holds only what live events collect yet.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class LevelResult : public Object {
public:
    int LevelId = 0;
    int CurrentSmileCount = 0;            // for the collection challenge
    Map<Text, int> CurrentActivityCount;  // by the name of a collecting event's type
};

}  // namespace cooking

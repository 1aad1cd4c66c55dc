// One world of the home town. It has nothing but its number yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace deco {

class DecoWorld : public Object {
public:
    int Id = 0;
};

}  // namespace deco

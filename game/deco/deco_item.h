// One building that can stand in a town. The player owns none yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace deco {

class DecoItem : public Object {
public:
    bool IsOwned() const { return false; }
};

}  // namespace deco

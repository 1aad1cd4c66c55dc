// One world of the home town. Nothing is built in it yet.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace deco {

class DecoWorld : public Object {
public:
    int Id = 0;
    Ref<Node> SceneObject;  // its root; none until it is loaded
};

}  // namespace deco

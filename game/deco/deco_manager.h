// The way into the home town and its worlds. It loads no world yet.
#pragma once

#include "game/deco/deco_world.h"

namespace deco {

class DecoManager : public Object {
public:
    Ref<DecoWorld> CurrentWorld;  // none while none is shown

    void LoadWorlds() {}
    void CleanCurrentWorld() {}
    void Update(float /*deltaTime*/) {}
};

}  // namespace deco

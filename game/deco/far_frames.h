// What lies far out of sight is looked after only now and then.
#pragma once

#include "engine/scene/engine.h"
#include "game/rooms.h"

namespace deco {

inline bool IsFrameToLookFar() { return Engine::Current().clock.frame % 16 == 0; }

}  // namespace deco

// The robot that plays a level by itself. It never plays yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class LevelCollection;

class RobotController : public Object {
public:
    void Init(Ref<LevelCollection>) {}
    void Tick(float /*dt*/) {}
    void Exit() {}
};

}  // namespace cooking

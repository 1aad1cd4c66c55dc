// What lies far out of sight is looked after only now and then.
#pragma once

#include "engine/draw/camera.h"
#include "engine/scene/engine.h"
#include "game/deco/scene_root.h"

namespace deco {

inline bool IsFrameToLookFar() { return Engine::Current().clock.frame % 8 == 0; }

// The distance is in units of the town, of which the camera shows some 30 at most, side by side.
inline bool IsFarFromCamera(Ref<Node> place, float distance) {
    return place &&
           (place->Position().XY() - SceneRoot::Instance().mSceneCamera->node->Position().XY()).SquaredLength() >
               distance * distance;
}

}  // namespace deco

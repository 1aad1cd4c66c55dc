// Lets the cooking room load the effects of a restaurant's levels ahead of time.
#pragma once

#include "engine/scene/task.h"
#include "game/core/hook.h"

namespace progress {

inline Hook<Task<>(int mapId)> PreloadLevelEffects;

}  // namespace progress

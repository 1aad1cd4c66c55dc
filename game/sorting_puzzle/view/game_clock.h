// The clock that all of a board's motion runs on.
#pragma once

#include "engine/scene/engine.h"
#include "game/rooms.h"

namespace sorting_puzzle {

inline double GameTime() { return Engine::Current().clock.gameTime; }
inline float FrameTime() { return Engine::Current().clock.frameTime; }

}  // namespace sorting_puzzle

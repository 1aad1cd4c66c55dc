#include "engine/scene/wait.h"

#include "engine/scene/engine.h"

namespace engine {

// Frame times are rounded: fifty frames of 0.02 s add up to a hair less than a second, and must end a wait of one.
constexpr double WaitedEnough = 1 - 2e-7;

Seconds::Seconds(float seconds) : end(Engine::Current().clock.gameTime + seconds * WaitedEnough) {}
bool Seconds::IsOver() const { return Engine::Current().clock.gameTime >= end; }

RealSeconds::RealSeconds(double seconds) : end(Engine::Current().clock.realTime + seconds * WaitedEnough) {}
bool RealSeconds::IsOver() const { return Engine::Current().clock.realTime >= end; }

}  // namespace engine

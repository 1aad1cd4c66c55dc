#include "engine/scene/wait.h"

#include "engine/scene/engine.h"

namespace engine {

Seconds::Seconds(float seconds) : end(Engine::Current().clock.gameTime + seconds) {}
bool Seconds::IsOver() const { return Engine::Current().clock.gameTime >= end; }

RealSeconds::RealSeconds(double seconds) : end(Engine::Current().clock.realTime + seconds) {}
bool RealSeconds::IsOver() const { return Engine::Current().clock.realTime >= end; }

}  // namespace engine

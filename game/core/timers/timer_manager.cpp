/*
 * Passes the clock's frame time on to the delegates once a frame.
 */
#include "game/core/timers/timer_manager.h"

#include "engine/scene/engine.h"

namespace core {

void TimerManager::Frame() { delegates(Engine::Current().clock.frameTime); }

}  // namespace core

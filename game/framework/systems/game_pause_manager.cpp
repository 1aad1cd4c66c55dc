/*
 * Measures the player's absence on the real-time clock, and on the return runs the waiting
 * callbacks before it forgets the reasons for leaving.
 */
#include "game/framework/systems/game_pause_manager.h"

#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace framework {

void GamePauseManager::OnPauseChanged(bool pause) {
    DebugUtil::Log("GamePauseManager pause : {0}", pause);
    double now = Engine::Current().clock.realTime;
    if (pause) {
        pauseTime = now;
        return;
    }
    DebugUtil::Log("pause time : {0},  pause reason = {1}", static_cast<float>(now - pauseTime), pauseReason);
    // What a callback adds waits for the return after this one.
    for (const Function<void()>& callback : std::exchange(callbacks, {}))
        Guarded("a callback for the player's return failed", callback);
    OnResumeFromBackground();
    // Reasons add up as bits until this point: Pay and Share together are logged as 24.
    pauseReason = 0;
}

}  // namespace framework

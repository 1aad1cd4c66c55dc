/*
 * Holds entries by key until their real time has come. TimerManager calls Update, which lets a
 * tenth of a second of frame time gather before RunWhatIsDue takes out and runs what is due.
 * DelayActionManager puts an action off by setting its key anew; SingleActionManager runs its
 * action at once and stores an entry without one, whose presence alone refuses further calls.
 */
#include "game/core/timers/keyed_actions.h"

#include "engine/base/error.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/timers/timer_manager.h"

namespace core {

constexpr float DueCheckSeconds = 0.1f;

DueActions::DueActions() { TimerManager::Instance().AddDelegate(this, &DueActions::Update); }

void DueActions::Set(TextView key, int inMs, Function<void()> action) {
    due.Set(key, {Engine::Current().wallClock.RealSeconds() + inMs / 1000.0, std::move(action)});
}

void DueActions::Update(float deltaTime) {
    if (sinceCheck < DueCheckSeconds) {
        sinceCheck += deltaTime;
        return;
    }
    sinceCheck = 0;
    RunWhatIsDue();
}

// One at a time and outside of the lock: an action may set its own key anew, or put off another.
void DueActions::RunWhatIsDue() {
    // Read once for the whole pass: an action that sets its own key anew, with time ahead, falls
    // due after this moment, so the loop ends instead of chasing it.
    double now = Engine::Current().wallClock.RealSeconds();
    auto takeOne = [&](Map<Text, Due>& all) -> std::optional<Due> {
        auto first = std::ranges::find_if(all, [&](const auto& entry) { return entry.value.realTime <= now; });
        return first == all.end() ? std::nullopt : due.Take(Text(first->key));
    };
    while (std::optional<Due> taken = due.With(takeOne)) Guarded("a debounced action", taken->action);
}

void DelayActionManager::DebounceInMainThread(TextView key, int timeMs, Function<void()> action) {
    if (!action || key.empty()) return;
    // An action that already waits under this key is left there and still runs later.
    if (timeMs < 1) return action();
    waiting.Set(key, timeMs, std::move(action));
}

void SingleActionManager::ExecuteOnceInFreezeTime(TextView key, int freezeTime, Function<void()> action) {
    if (!action || key.empty()) return;
    if (frozen.Has(key)) return DebugUtil::Log("SingleActionManager: Task is frozen: key {0}", key);
    action();
    // Frozen only once the action has returned, so the time counts from its end, and a key whose
    // action throws stays free.
    if (freezeTime >= 1) frozen.Set(key, freezeTime, nullptr);
}

}  // namespace core

/*
 * Keeps an entry for each key whose burst is running, in one map for each mode. Debounce winds the
 * entry's timer up again with each call, and EndDebounce finally takes the entry out and runs its
 * action. Throttle runs at once and leaves it to a timer to free the key.
 */
#include "game/core/timers/delay_action.h"

#include "engine/base/locks.h"
#include "engine/base/threads.h"
#include "game/core/singletons.h"

namespace core {

namespace {

struct Burst {
    int timeMs = 0;
    Function<void()> action;
    OneShot timer;
};

struct Bursts : Singleton<Bursts> {
    SharedMap<Text, Burst> debounced, throttled;
};

void EndDebounce(const Text& key) {
    // Taken out before the action runs, so an action that debounces its own key begins a new
    // burst.
    std::optional<Burst> burst = Bursts::Instance().debounced.Take(key);
    if (!burst) return;
    burst->timer.Stop();  // another thread may have wound it up again just now
    burst->action();
}

}  // namespace

void DelayAction::Debounce(TextView key, int timeMs, Function<void()> action) {
    Bursts::Instance().debounced.With([&](Map<Text, Burst>& bursts) {
        // Changes nothing when the key is there already, which is why the first call's action and
        // time hold.
        bursts.Add(key, {.timeMs = timeMs, .action = std::move(action)});
        Burst& burst = bursts.at(key);
        burst.timer.Stop();
        burst.timer = OneShot(burst.timeMs, [key = Text(key)] { EndDebounce(key); });
    });
}

void DelayAction::Throttle(TextView key, int timeMs, Function<void()> action) {
    if (!Bursts::Instance().throttled.Add(key, {})) return;
    OneShot end(timeMs, [key = Text(key)] { Bursts::Instance().throttled.Take(key); });
    action();
}

}  // namespace core

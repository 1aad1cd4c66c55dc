// Tells the daily features that a new day of UTC has begun: once, however many have passed since the last time.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/core/singletons.h"

namespace second_game {

class CrossDaysSystem : public Singleton<CrossDaysSystem> {
public:
    void Register(auto* owner, auto method) { callbacks.Add(owner, method); }
    void Remove(auto* owner, auto method) { callbacks.Remove(owner, method); }

    // Looks at once, and from then on at every fixed step.
    void StartUp();
    void Shutdown();
    void CheckCrossDays();
    // Milliseconds.
    static int64_t GetTodayLeftTime();

private:
    Callbacks<> callbacks;
};

}  // namespace second_game

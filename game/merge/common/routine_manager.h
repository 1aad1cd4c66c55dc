// Runs the routines of the merge game's plain objects, and knows some of them by number.
#pragma once

#include "engine/base/http.h"
#include "game/core/singletons.h"

namespace merge::KD4 {

class RoutineManager : public Manager<RoutineManager> {
    COMPONENT_NAMED(RoutineManager, "MergeRoutineManager")
public:
    static RunningRoutine Execute(Routine routine) { return Instance().Start(std::move(routine)); }
    // In game time; never within the call.
    static RunningRoutine WaitForSecends(float delay, Function<void()> callback);
    static RunningRoutine WaitForUntil(Function<bool()> predicate, Function<void()> callback);
    // With the answer to a GET, whatever that is.
    static void WaitForWeb(const Text& url, Function<void(const HttpAnswer&)> callback);

    // Its number, from 0; -1 while the manager's node is off.
    int64_t BeginRoutine(Routine routine);
    // An unknown number is harmless.
    void EndRoutine(int64_t id);

private:
    Map<int64_t, RunningRoutine> routines;
    int64_t nextId = 0;
};

}  // namespace merge::KD4

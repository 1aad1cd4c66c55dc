/*
 * Gives code without a component of its own a place to run routines, since they are started on
 * this manager. Waits return a handle to the running routine, while BeginRoutine files it under a
 * number by which EndRoutine can stop it.
 */
#include "game/merge/common/routine_manager.h"

#include "engine/scene/engine.h"
#include "game/ui/animation_utils.h"

namespace merge::KD4 {

// Both functions are taken by value, so the coroutine keeps them while it waits; references could
// outlive what the caller passed.
static Routine CallOnceItIsSo(Function<bool()> predicate, Function<void()> callback) {
    co_await Until([&] { return predicate(); });
    callback();
}

RunningRoutine RoutineManager::WaitForSecends(float delay, Function<void()> callback) {
    return Execute(::CommonUtils::DelayWork(delay, std::move(callback)));
}

RunningRoutine RoutineManager::WaitForUntil(Function<bool()> predicate, Function<void()> callback) {
    return Execute(CallOnceItIsSo(std::move(predicate), std::move(callback)));
}

void RoutineManager::WaitForWeb(const Text& url, Function<void(const HttpAnswer&)> callback) {
    Engine::Current().http.Send({.address = url}, std::move(callback));
}

int64_t RoutineManager::BeginRoutine(Routine routine) {
    if (!node->IsActive()) return -1;
    // Finished routines are dropped here, at the next start, so that the map does not grow without
    // end.
    routines.RemoveIf([](const auto& entry) { return !entry.value.IsRunning(); });
    int64_t id = nextId++;
    RunningRoutine running = Start(std::move(routine));
    routines[id] = running;
    return id;
}

void RoutineManager::EndRoutine(int64_t id) {
    routines.Get(id).Stop();
    routines.erase(id);
}

}  // namespace merge::KD4

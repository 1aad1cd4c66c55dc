/*
 * Runs a task after a delay, in a routine that RoutineManager starts; the routine takes the task
 * by value because it outlives the call.
 */
#include "game/core/timers/time_sheduler.h"

#include "game/core/routine_manager.h"

namespace core {

namespace {

Routine RunTaskAfter(float delay, Function<void()> task) {
    co_await Seconds(delay);
    task();
}

}  // namespace

void TimeSheduler::Schedule(float delay, Function<void()> task) {
    RoutineManager::Instance().StartRoutine(RunTaskAfter(delay, std::move(task)));
}

}  // namespace core

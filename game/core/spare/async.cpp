/*
 * Runs each task's cycles in its own thread and, once a frame, lets the dispatcher hand their
 * results to continuations in the main thread. Stopping sets a flag, wakes the sleeper and joins.
 */
#include "game/core/spare/async.h"

namespace core {

void ThreadedTask::Begin(std::optional<int> period, Function<void()> cycle) {
    periodMs = period;
    thread = std::thread([this, cycle] {
        // Without a period the condition turns false after one cycle; with one, a failed cycle or
        // a stop ends the loop.
        bool goesOn = true;
        while (goesOn) goesOn = Guarded("a threaded task", cycle) && periodMs && SleepUnlessStopped();
        isFinished = true;
    });
}

bool ThreadedTask::SleepUnlessStopped() {
    std::unique_lock guard(lock);
    // wait_for answers true once stopped, hence the negation. The predicate also catches a Stop
    // that came before the sleep.
    return !stopped.wait_for(guard, std::chrono::milliseconds(*periodMs), [this] { return isStopped; });
}

void ThreadedTask::Stop() {
    {
        // Set under the lock, or the notification could fall between the sleeper's check and its
        // wait and be lost.
        std::lock_guard guard(lock);
        isStopped = true;
    }
    stopped.notify_one();
    if (thread.joinable()) thread.join();
}

void ThreadDispatcher::RegisterBackgroundTask(TextView name, std::shared_ptr<ThreadedTask> task) {
    if (!backgroundTasks.Add(name, std::move(task))) throw Error(Text("there is a background task named ") + name);
}

void ThreadDispatcher::Reset() {
    for (auto& task : singleRuns) task->Stop();
    for (auto& [name, task] : backgroundTasks) task->Stop();
    singleRuns.clear();
    backgroundTasks.clear();
}

void ThreadDispatcher::Frame() {
    std::vector<std::shared_ptr<ThreadedTask>> ready;  // apart, since continuations may start tasks
    // Single runs leave the list before their continuation, so it runs once; background tasks stay
    // and are asked every frame.
    std::erase_if(singleRuns, [&](const std::shared_ptr<ThreadedTask>& task) {
        if (!task->IsFinished()) return false;
        ready.push_back(task);
        return true;
    });
    for (auto& [name, task] : backgroundTasks) ready.push_back(task);
    for (auto& task : ready) Guarded("a task's continuation", [&] { task->OnTaskFinished(); });
}

}  // namespace core

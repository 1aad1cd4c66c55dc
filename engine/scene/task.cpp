/*
 * Keeps suspended task coroutines and resumes them in Tasks::Step. One that awaits a Wait goes to
 * `polledTasks` and is asked there; one that awaits a task is kept in that task's state until
 * Finish, from whatever thread, moves it to `dueTasks`. `taskLock` guards only this second way.
 */
#include "engine/scene/task.h"

#include "engine/base/error.h"
#include "engine/scene/engine.h"

namespace engine {

namespace {

struct PolledWait {
    const Wait* wait;
    std::coroutine_handle<> handle;
    int64_t began;
};

std::mutex taskLock;  // guards who waits for a task, and the list of what is due
std::vector<std::coroutine_handle<>> dueTasks;
std::vector<PolledWait> polledTasks;
TaskFrame* taskFrames = nullptr;
bool tasksOpen = false;

}  // namespace

TaskState::~TaskState() {
    if (error && !isErrorTold) Guarded("a task failed and nobody awaited it", [&] { std::rethrow_exception(error); });
}

void TaskState::Finish(std::exception_ptr withError) {
    std::lock_guard lock(taskLock);
    if (done.load()) return;
    error = withError;
    done.store(true, std::memory_order_release);
    if (tasksOpen) dueTasks.insert(dueTasks.end(), waiting.begin(), waiting.end());
    waiting.clear();
}

// Test and entry share one lock with Finish. Otherwise a task could finish between them, and the
// handle would be entered after the waiters were moved and never resumed.
bool TaskState::ResumeWhenDone(std::coroutine_handle<> handle) {
    std::lock_guard lock(taskLock);
    if (done.load()) return false;
    waiting.push_back(handle);
    return true;
}

void TaskState::ThrowError() {
    if (!error) return;
    isErrorTold = true;
    std::rethrow_exception(error);
}

TaskFrame::TaskFrame() : next(taskFrames) {
    if (next) next->previous = this;
    taskFrames = this;
}

// EndAll destroys the first frame until none is left, which works because each unlinks itself
// here.
TaskFrame::~TaskFrame() {
    (previous ? previous->next : taskFrames) = next;
    if (next) next->previous = previous;
}

void TaskPromiseBase::Waiting::await_suspend(std::coroutine_handle<> handle) {
    polledTasks.push_back({wait, handle, Engine::Current().clock.frame});
}

Tasks::Tasks() {
    std::lock_guard lock(taskLock);
    tasksOpen = true;
}

Tasks::~Tasks() { EndAll(); }

void Tasks::EndAll() {
    {
        std::lock_guard lock(taskLock);  // a worker may be finishing a task at this moment
        tasksOpen = false;
        dueTasks.clear();
    }
    while (taskFrames) taskFrames->Destroy();
    polledTasks.clear();
}

void Tasks::Step() {
    int64_t frame = Engine::Current().clock.frame;
    size_t present = polledTasks.size();
    std::vector<std::coroutine_handle<>> now;
    for (size_t i = 0; i < present; ++i) {
        PolledWait polled = polledTasks[i];  // a condition may start tasks
        bool isOver = true;                  // a condition that fails ends its wait: the task finds out for itself
        // A wait begun in frame 7 is first asked in frame 8.
        if (polled.began < frame) Guarded("a task's condition failed", [&] { isOver = polled.wait->IsOver(); });
        if (polled.began == frame || !isOver) continue;
        now.push_back(polled.handle);
        polledTasks[i].handle = nullptr;
    }
    std::erase_if(polledTasks, [](const PolledWait& polled) { return !polled.handle; });

    // Repeats until nothing is due, so a chain of tasks that await each other can finish in one
    // step. Resuming happens outside the lock, because a resumed task may call Finish, which takes
    // it.
    while (true) {
        {
            std::lock_guard lock(taskLock);
            now.insert(now.end(), dueTasks.begin(), dueTasks.end());
            dueTasks.clear();
        }
        if (now.empty()) return;
        for (std::coroutine_handle<> handle : now) handle.resume();
        now.clear();
    }
}

}  // namespace engine

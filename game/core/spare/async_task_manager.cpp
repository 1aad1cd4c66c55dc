/*
 * Keeps a queue whose front is the running task; finishing it starts the next.
 */
#include "game/core/spare/async_task_manager.h"

#include "engine/base/threads.h"

namespace core {

void AsyncTaskManager::AddTask(std::shared_ptr<Task> task) {
    tasks.push_back(std::move(task));
    // A size of 1 means nothing was running; otherwise FinishFirst gets to this task.
    if (tasks.size() == 1) ExecuteFirst();
}

void AsyncTaskManager::ExecuteFirst() {
    auto execute = [task = tasks.front()] {
        try {
            task->Execute();
        } catch (...) {
            task->exception = std::current_exception();
        }
    };
    WorkAside(execute, [this] { FinishFirst(); });
}

void AsyncTaskManager::FinishFirst() {
    std::shared_ptr<Task> finished = tasks.front();
    tasks.erase(tasks.begin());
    // Comes before OnFinish: a task added there to an empty queue would otherwise be started
    // twice.
    if (!tasks.empty()) ExecuteFirst();
    finished->OnFinish();
}

}  // namespace core

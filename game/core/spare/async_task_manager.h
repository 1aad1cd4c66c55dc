// Runs tasks aside, one after the other in the order of their adding, and finishes each in the main thread, at most one
// a frame.
#pragma once

#include <exception>

#include "game/core/singletons.h"

namespace core {

class AsyncTaskManager : public Singleton<AsyncTaskManager> {
public:
    enum class Priority { Low, Normal, High };

    class Task {
    public:
        virtual ~Task() = default;
        // What a task says of itself. The order of running heeds neither.
        virtual AsyncTaskManager::Priority Priority() const { return Priority::Normal; }
        virtual bool ThreadSafe() const { return true; }

        virtual void Execute() = 0;    // in a worker thread
        virtual void OnFinish() = 0;   // in the main thread, also when Execute failed
        std::exception_ptr exception;  // what Execute failed with
    };

    // From the main thread.
    void AddTask(std::shared_ptr<Task> task);

private:
    void ExecuteFirst();
    void FinishFirst();
    std::vector<std::shared_ptr<Task>> tasks;  // the first is running
};

}  // namespace core

// Work in a thread of its own, once or again and again, whose results come back to the main thread:
//
//     Async::Run([] { return CountFiles(); })->ContinueInMainThread([](int files) { ... });
//     Async::RunInBackground("ping", 100, Ping)->ContinueInMainThread([] { ... });
//
// All of it is called from the main thread. For short work without a result, WorkAside (engine/base/threads.h) is
// cheaper.
#pragma once

#include <condition_variable>
#include <thread>
#include <variant>

#include "engine/base/error.h"
#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace core {

// A task, whatever its work answers.
class ThreadedTask {
public:
    virtual ~ThreadedTask() = default;
    // Its thread has ended: the work is done, has failed, or was stopped.
    bool IsFinished() const { return isFinished; }
    bool IsBackgroundTask() const { return periodMs.has_value(); }
    // Waits for the cycle that runs, and lets no other begin.
    void Stop();
    // Hands what there is to the continuation.
    virtual void OnTaskFinished() = 0;

protected:
    void Begin(std::optional<int> periodMs, Function<void()> cycle);
    std::mutex lock;

private:
    bool SleepUnlessStopped();
    std::optional<int> periodMs;
    std::atomic<bool> isFinished = false;
    bool isStopped = false;
    std::condition_variable stopped;
    std::thread thread;
};

template <class T = void>
class AsyncTask final : public ThreadedTask {
public:
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    // With a period, the work is repeated, with so long a sleep in between, until it fails.
    explicit AsyncTask(Function<T()> work, std::optional<int> periodMs = {}) {
        Begin(periodMs, [this, work] {
            Value value = ValueOf(work);
            std::lock_guard guard(lock);
            values.push_back(std::move(value));
        });
    }
    ~AsyncTask() override { Stop(); }

    // What a single run answered; a default value before its end and after a failure.
    Value Result() {
        std::lock_guard guard(lock);
        return values.empty() ? Value() : values.front();
    }

    // Runs once a cycle; a later call replaces it. Cycles of a background task wait for a continuation, those with a
    // value for one that takes it.
    void ContinueInMainThread(Function<void()> action) {
        if constexpr (std::is_void_v<T>)
            withValue = [action](Value) { action(); };
        else
            withoutValue = std::move(action);
    }
    void ContinueInMainThread(Function<void(Value)> action) { withValue = std::move(action); }

    void OnTaskFinished() override {
        if (!IsBackgroundTask()) return withValue ? withValue(Result()) : withoutValue();
        if (!withValue) return;
        for (Value value : TakeValues()) Guarded("a task's continuation", [&] { withValue(std::move(value)); });
    }

private:
    static Value ValueOf(const Function<T()>& work) {
        if constexpr (std::is_void_v<T>) {
            work();
            return {};
        } else {
            return work();
        }
    }
    std::vector<Value> TakeValues() {
        std::lock_guard guard(lock);
        return std::exchange(values, {});
    }

    std::vector<Value> values;
    Function<void(Value)> withValue;
    Function<void()> withoutValue;
};

// Keeps the tasks, and runs their continuations once a frame.
class ThreadDispatcher : public Manager<ThreadDispatcher> {
    COMPONENT(ThreadDispatcher)
public:
    ~ThreadDispatcher() override { Reset(); }

    void RegisterTask(std::shared_ptr<ThreadedTask> task) { singleRuns.push_back(std::move(task)); }
    // A name that is taken is an error.
    void RegisterBackgroundTask(TextView name, std::shared_ptr<ThreadedTask> task);
    bool HasBackgroundTask(TextView name) const { return backgroundTasks.contains(name); }
    std::shared_ptr<ThreadedTask> GetBackgroundTask(TextView name) const { return backgroundTasks.Get(name); }
    // Stops all tasks and forgets them.
    void Reset();

    void Frame() override;

private:
    friend class Async;
    std::vector<std::shared_ptr<ThreadedTask>> singleRuns;
    Map<Text, std::shared_ptr<ThreadedTask>> backgroundTasks;
    Map<Text, std::recursive_mutex> locks;
};

class Async {
public:
    static ThreadDispatcher& Dispatcher() { return ThreadDispatcher::Instance(); }

    template <class Work, class T = std::invoke_result_t<Work>>
    static std::shared_ptr<AsyncTask<T>> Run(Work work) {
        auto task = std::make_shared<AsyncTask<T>>(std::move(work));
        Dispatcher().RegisterTask(task);
        return task;
    }

    // Where there is a task of this name already, answers that one, unchanged.
    template <class Work, class T = std::invoke_result_t<Work>>
    static std::shared_ptr<AsyncTask<T>> RunInBackground(TextView taskName, int runFrequencyMs, Work work) {
        ThreadDispatcher& dispatcher = Dispatcher();
        if (!dispatcher.HasBackgroundTask(taskName))
            dispatcher.RegisterBackgroundTask(taskName,
                                              std::make_shared<AsyncTask<T>>(std::move(work), runFrequencyMs));
        auto task = std::dynamic_pointer_cast<AsyncTask<T>>(dispatcher.GetBackgroundTask(taskName));
        if (!task) throw Error(Text("Cannot find requested generic AsyncTask with name ") + taskName);
        return task;
    }

    // One lock a key, by which the work of several tasks keeps out of each other's way.
    static std::recursive_mutex& GetLock(TextView key) { return Dispatcher().locks[key]; }
};

}  // namespace core

// Tasks are awaited for their result and outlive windows:
//
//     Task<int> AskPrice(Text product) {
//         Answer answer = co_await shop.Ask(product);
//         co_return answer.price;
//     }
//
// A task runs at once up to its first wait and goes on in the main thread, early in a frame, never inside the call that
// ended its wait. There is no cancelling: what follows an await asks whether its window is still there. An error goes
// to whoever awaits the task; when nobody does, it is logged.
#pragma once

#include <atomic>
#include <exception>
#include <optional>
#include <vector>

#include "engine/scene/coroutine.h"
#include "engine/scene/wait.h"

namespace engine {

// What a task and those who wait for it have in common.
class TaskState {
public:
    virtual ~TaskState();
    void Keep() { owners.fetch_add(1, std::memory_order_relaxed); }
    void Drop() {
        if (owners.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    bool IsDone() const { return done.load(std::memory_order_acquire); }
    void Finish(std::exception_ptr withError = nullptr);   // from any thread
    bool ResumeWhenDone(std::coroutine_handle<> waiting);  // false when it is done already
    void ThrowError();

private:
    std::atomic<int> owners{1};
    std::atomic<bool> done{false};
    std::exception_ptr error;
    bool isErrorTold = false;
    std::vector<std::coroutine_handle<>> waiting;
};

template <class T>
class TaskResult final : public TaskState {
public:
    std::optional<T> value;
    const T& Get() const { return *value; }
};
template <>
class TaskResult<void> final : public TaskState {
public:
    void Get() const {}
};

// A coroutine of a task, known to the queue while it waits.
class TaskFrame {
public:
    TaskFrame();
    ~TaskFrame();
    virtual void Destroy() = 0;
    TaskFrame *next = nullptr, *previous = nullptr;
};

template <class T = void>
class Task {
public:
    struct promise_type;

    Task() = default;  // none: never done
    explicit Task(TaskResult<T>* state) : state(state) {}
    Task(const Task& other) : state(other.state) {
        if (state) state->Keep();
    }
    Task(Task&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~Task() {
        if (state) state->Drop();
    }

    bool IsDone() const { return state && state->IsDone(); }
    // The result of a task that is done; its error is raised here.
    T Result() const {
        state->ThrowError();
        return state->Get();
    }
    TaskResult<T>* State() const { return state; }

private:
    TaskResult<T>* state = nullptr;
};

// A task that is done when somebody says so, from any thread. The first word counts.
template <class T = void>
class TaskSource {
public:
    TaskSource() : task(new TaskResult<T>) {}
    const Task<T>& GetTask() const { return task; }
    template <class... Value>
    void Finish(Value&&... value) const {
        if (task.IsDone()) return;
        if constexpr (!std::is_void_v<T>) task.State()->value.emplace(std::forward<Value>(value)...);
        task.State()->Finish();
    }
    void Fail(std::exception_ptr error) const { task.State()->Finish(error); }

private:
    Task<T> task;
};

// True when the task was done before the time was over. The task itself goes on.
template <class T>
Task<bool> DoneWithin(Task<T> task, int milliseconds);

// ---------------------------------------------------------------------------------------------------------------------

struct TaskPromiseBase : TaskFrame {
    struct Waiting {
        bool await_ready() const { return false; }
        void await_suspend(std::coroutine_handle<> handle);
        void await_resume() const {}
        const Wait* wait;
    };
    Waiting await_transform(const Wait& wait) { return {&wait}; }

    template <class U>
    struct Awaited {
        bool await_ready() const { return task.IsDone(); }
        bool await_suspend(std::coroutine_handle<> handle) { return task.State()->ResumeWhenDone(handle); }
        U await_resume() const { return task.Result(); }
        Task<U> task;
    };
    template <class U>
    Awaited<U> await_transform(Task<U> task) {
        return {std::move(task)};
    }

    std::suspend_never initial_suspend() { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
};

template <class T>
struct TaskPromise : TaskPromiseBase {
    void return_value(T value) {
        result->value.emplace(std::move(value));
        result->Finish();
    }
    TaskResult<T>* result = nullptr;
};
template <>
struct TaskPromise<void> : TaskPromiseBase {
    void return_void() { result->Finish(); }
    TaskResult<void>* result = nullptr;
};

template <class T>
struct Task<T>::promise_type : TaskPromise<T> {
    promise_type() { this->result = new TaskResult<T>; }
    template <class First, class... Rest>
    explicit promise_type(First& first, Rest&...) : pin(ComponentToPin(first)) {
        this->result = new TaskResult<T>;
    }
    ~promise_type() { this->result->Drop(); }
    Task get_return_object() {
        this->result->Keep();
        return Task(this->result);
    }
    void unhandled_exception() { this->result->Finish(std::current_exception()); }
    void Destroy() override { std::coroutine_handle<promise_type>::from_promise(*this).destroy(); }
    HostPin pin;
};

// What is due in the next frame; the engine steps it.
class Tasks {
public:
    Tasks();
    ~Tasks();
    void Step();
    void EndAll();  // tasks that still wait end here, and their local objects with them
};

template <class T>
Task<bool> DoneWithin(Task<T> task, int milliseconds) {
    RealSeconds limit = Milliseconds(milliseconds);
    co_await Until([&] { return task.IsDone() || limit.IsOver(); });
    co_return task.IsDone();
}

}  // namespace engine

template <class T, class... Parameters>
struct std::coroutine_traits<engine::Task<T>, Parameters...> {
    static_assert(engine::CheckCoroutineParameters<Parameters...>());
    using promise_type = typename engine::Task<T>::promise_type;
};

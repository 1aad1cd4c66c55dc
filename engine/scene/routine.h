// Routines run frame by frame and belong to a component:
//
//     Routine FlyCoins(int coins) {
//         for (int i = 0; i < coins; ++i) {
//             ThrowCoin();
//             co_await Seconds(0.04f);
//         }
//     }
//     ...
//     Start(FlyCoins(5));
//
// Starting runs it up to its first wait. It ends with its last line, with Stop, or when its node hides or goes; its
// local objects are destroyed in every case, so what it took goes back.
#pragma once

#include <exception>
#include <vector>

#include "engine/scene/coroutine.h"
#include "engine/scene/object.h"
#include "engine/scene/wait.h"

namespace engine {

struct RoutineRun;
template <class T>
class Task;

class [[nodiscard("give it to Start, or await it")]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

private:
    friend class Routines;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

// A started routine: to ask, to stop, or to wait for. None when nothing was started.
class RunningRoutine final : public Wait {
public:
    RunningRoutine() = default;
    explicit RunningRoutine(uint64_t id) : id(id) {}
    bool IsRunning() const;
    bool IsOver() const override { return !IsRunning(); }
    void Stop();

private:
    uint64_t id = 0;
};

struct Routine::promise_type {
    promise_type() = default;
    template <class First, class... Rest>
    explicit promise_type(First& first, Rest&...) : pin(ComponentToPin(first)) {}

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Waiting {
        bool await_ready() const { return false; }
        void await_suspend(Handle handle) { handle.promise().SetWait(wait); }
        void await_resume() const {}
        const Wait* wait;  // null: the end of the frame
    };
    Waiting await_transform(const Wait& wait) { return {&wait}; }
    Waiting await_transform(EndOfFrame) { return {nullptr}; }

    // Another routine starts here, and this one goes on in the step in which that one ends.
    struct Nested {
        bool await_ready() const { return !routine.handle; }
        void await_suspend(Handle handle) { handle.promise().Enter(routine.handle); }
        void await_resume() const {
            if (routine.handle && routine.handle.promise().error)
                std::rethrow_exception(routine.handle.promise().error);
        }
        Routine routine;
    };
    Nested await_transform(Routine routine) { return {std::move(routine)}; }

    template <class T>
    struct Awaited {
        struct Done final : Wait {
            explicit Done(Task<T> task) : task(std::move(task)) {}
            bool IsOver() const override { return task.IsDone(); }
            Task<T> task;
        };
        bool await_ready() const { return done.task.IsDone(); }
        void await_suspend(Handle handle) { handle.promise().SetWait(&done); }
        T await_resume() { return done.task.Result(); }
        Done done;
    };
    template <class T>
    Awaited<T> await_transform(Task<T> task) {
        return {typename Awaited<T>::Done(std::move(task))};
    }

    void SetWait(const Wait* wait);
    void Enter(Handle nested);

    HostPin pin;
    RoutineRun* run = nullptr;
    Handle outer;
    std::exception_ptr error;
};

// Starts a routine that outlives windows: it belongs to the game as a whole.
RunningRoutine StartGlobally(Routine routine);

// All running routines; the engine steps them.
class Routines {
public:
    Routines();
    ~Routines();
    static Routines& Current();

    RunningRoutine Start(Component* host, Routine routine);
    bool IsRunning(uint64_t id) const;
    void Stop(uint64_t id);
    void StopAll(Component* host);
    void Step();            // those whose wait is over
    void StepEndOfFrame();  // those that wait for the end of the frame

private:
    void Resume(RoutineRun* run);
    void End(RoutineRun* run);
    void Sweep();
    std::vector<RoutineRun*> runs;
    uint64_t started = 0;
};

}  // namespace engine

template <class... Parameters>
struct std::coroutine_traits<engine::Routine, Parameters...> {
    static_assert(engine::CheckCoroutineParameters<Parameters...>());
    using promise_type = engine::Routine::promise_type;
};

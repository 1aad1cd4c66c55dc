// The game lives in one thread, the main one. What must take place elsewhere is handed over and comes back here.
#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/function.h"

namespace engine {

// Run this in the main thread, early in the next frame. From any thread; in the order of the calls, and never inside
// the call.
void Post(Function<void()> action);

// Do some work aside, in one of a few worker threads; then run `done` in the main thread, also when the work failed.
void WorkAside(Function<void()> work, Function<void()> done = {});

// Do `work` for each number below `count`, here and in the workers that are free; comes back when all is done.
void WorkTogether(size_t count, const Function<void(size_t)>& work);

// Work that may wait until somebody needs it: the workers do it when they are free, unless it is finished before.
class Errand {
public:
    explicit Errand(Function<void()> work);
    void Begin() const;   // aside
    void Finish() const;  // comes back when it is done, by whomever
    bool IsDone() const;

private:
    struct State;
    std::shared_ptr<State> state;
};

// Runs once, in the main thread, when this much real time has passed. Start and stop it from any thread.
class OneShot {
public:
    OneShot() = default;  // none
    OneShot(int milliseconds, Function<void()> action);
    void Stop();  // after which the action does not run, if it has not yet

private:
    uint64_t id = 0;
};

// What was handed over, and the workers. The engine has the only one; without it nothing is taken and nothing runs.
class Threads {
public:
    Threads();
    ~Threads();  // waits for work that has begun and drops the rest
    Threads(const Threads&) = delete;
    // As a frame begins: timers count from this real time, in seconds.
    void SetTime(double realTime);
    // Once a frame: run what was posted, then the timers that are due at this time.
    void RunPosted(double realTime);
};

}  // namespace engine

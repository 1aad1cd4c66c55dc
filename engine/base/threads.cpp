/*
 * Carries actions between the main thread and up to three workers through one shared Crossing
 * under one lock. Workers empty a queue and post what is to follow; RunPosted then runs it in the
 * main thread, before the timers that are due. Callers' functions run with the lock released,
 * since they may post, start or stop something themselves.
 */
#include "engine/base/threads.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <thread>

#include "engine/base/error.h"

namespace engine {

namespace {

constexpr size_t MostWorkers = 3;

struct PendingShot {
    uint64_t id;
    double due;
    Function<void()> action;
};

struct WorkItem {
    Function<void()> work, done;
};

struct Crossing {
    std::vector<Function<void()>> posted;
    std::vector<PendingShot> shots;
    double now = 0;  // real time of the present frame

    std::deque<WorkItem> work;
    std::condition_variable workCame;
    std::vector<std::thread> workers;
    size_t idleWorkers = 0;
    bool isEnding = false;
};

std::mutex crossingLock;  // for all of it
Crossing* crossing = nullptr;
// Counts up from 1 and outlives the Crossing, so 0 stays the id of no timer.
uint64_t lastShot = 0;

void WorkUntilTheEnd(Crossing& mine) {
    std::unique_lock lock(crossingLock);
    while (true) {
        ++mine.idleWorkers;
        mine.workCame.wait(lock, [&] { return mine.isEnding || !mine.work.empty(); });
        --mine.idleWorkers;
        if (mine.isEnding) return;
        WorkItem item = std::move(mine.work.front());
        mine.work.pop_front();
        lock.unlock();
        Guarded("work aside", item.work);
        // What the work captured is released before `done` can run in the main thread.
        item.work = nullptr;
        if (item.done) Post(std::move(item.done));
        item.done = nullptr;
        lock.lock();
    }
}

}  // namespace

void Post(Function<void()> action) {
    std::lock_guard lock(crossingLock);
    if (crossing) crossing->posted.push_back(std::move(action));
}

void WorkAside(Function<void()> work, Function<void()> done) {
    std::lock_guard lock(crossingLock);
    if (!crossing) return;
    crossing->work.push_back({std::move(work), std::move(done)});
    // With one idle worker and one item queued, a second item makes 2 > 1 and starts another
    // worker.
    if (crossing->work.size() > crossing->idleWorkers && crossing->workers.size() < MostWorkers)
        crossing->workers.emplace_back(WorkUntilTheEnd, std::ref(*crossing));
    crossing->workCame.notify_one();
}

void WorkTogether(size_t count, const Function<void(size_t)>& work) {
    struct Heap {
        size_t count;
        const Function<void(size_t)>& work;  // outlives each number that is taken
        std::atomic<size_t> next = 0, done = 0;
        void TakeAll() {
            for (size_t number; (number = next++) < count;) {
                Guarded("work together", [&] { work(number); });
                ++done;
                done.notify_one();
            }
        }
    };
    auto heap = std::make_shared<Heap>(count, work);
    // Ten numbers get three helpers, two get one. A helper that starts after the caller has
    // returned finds `next` past the end and leaves `work` alone; the shared pointer keeps the
    // Heap alive for it.
    for (size_t helper = 1; helper < std::min(MostWorkers + 1, count); ++helper) WorkAside([heap] { heap->TakeAll(); });
    heap->TakeAll();
    // Helpers may still be at their last numbers. The wait ends once `done` differs from the value
    // just read, so no change in between is missed.
    for (size_t done; (done = heap->done) < count;) heap->done.wait(done);
}

struct Errand::State {
    Function<void()> work;
    std::atomic<bool> isTaken = false, isDone = false;

    void Take() {
        // The exchange lets exactly one caller through, be it a worker or Finish.
        if (isTaken.exchange(true)) return;
        Guarded("an errand", work);
        isDone = true;
        isDone.notify_all();
    }
};

Errand::Errand(Function<void()> work) : state(std::make_shared<State>(std::move(work))) {}

// One that nobody awaits any more is dropped.
void Errand::Begin() const {
    WorkAside([known = std::weak_ptr(state)] {
        if (auto state = known.lock()) state->Take();
    });
}

void Errand::Finish() const {
    // Does the work here if nobody has begun it, else waits for whoever has. The work must not
    // finish its own errand: it would wait for itself.
    state->Take();
    state->isDone.wait(false);
}

bool Errand::IsDone() const { return state->isDone; }

OneShot::OneShot(int milliseconds, Function<void()> action) {
    std::lock_guard lock(crossingLock);
    if (!crossing) return;
    id = ++lastShot;
    // Counted from the frame's time: at 12.0, 500 milliseconds are due at 12.5.
    crossing->shots.push_back({id, crossing->now + milliseconds / 1000.0, std::move(action)});
}

void OneShot::Stop() {
    Function<void()> stopped;  // destroyed outside the lock, like everything that may hold the caller's objects
    std::lock_guard lock(crossingLock);
    if (!crossing) return;
    auto shot = std::find_if(crossing->shots.begin(), crossing->shots.end(), [&](auto& each) { return each.id == id; });
    if (shot == crossing->shots.end()) return;
    stopped = std::move(shot->action);
    crossing->shots.erase(shot);
}

Threads::Threads() {
    std::lock_guard lock(crossingLock);
    if (crossing) throw Error("threads are there already");
    crossing = new Crossing;
}

Threads::~Threads() {
    std::unique_ptr<Crossing> ending;
    {
        std::lock_guard lock(crossingLock);
        // New calls find null from here on, while the workers keep their own reference. The
        // Crossing goes only after the joins, which happen outside the lock because workers need
        // it to leave.
        ending.reset(std::exchange(crossing, nullptr));
        ending->isEnding = true;
    }
    ending->workCame.notify_all();
    for (std::thread& worker : ending->workers) worker.join();
}

void Threads::SetTime(double realTime) {
    std::lock_guard lock(crossingLock);
    crossing->now = realTime;
}

// An action that one of these starts or posts waits for the next frame. Timers come last: what has arrived while the
// game stood still is heard before its time-out.
void Threads::RunPosted(double realTime) {
    std::unique_lock lock(crossingLock);
    std::vector<Function<void()>> posted = std::exchange(crossing->posted, {});
    crossing->now = realTime;
    // If this is 7, a timer started by an action below gets 8 and waits for the next frame, even
    // with a delay of 0.
    uint64_t latest = lastShot;
    lock.unlock();
    for (Function<void()>& action : posted) {
        Guarded("a posted action", action);
        action = nullptr;
    }

    lock.lock();
    auto isDue = [&](const PendingShot& shot) { return shot.due <= realTime && shot.id <= latest; };
    while (true) {
        // One at a time: each may stop the others.
        auto first = crossing->shots.end();
        // The list may change while an action runs, so each search starts anew. Equal due times
        // keep the order in which they were started.
        for (auto shot = crossing->shots.begin(); shot != crossing->shots.end(); ++shot)
            if (isDue(*shot) && (first == crossing->shots.end() || shot->due < first->due)) first = shot;
        if (first == crossing->shots.end()) break;
        Function<void()> action = std::move(first->action);
        crossing->shots.erase(first);
        lock.unlock();
        Guarded("a one-shot timer", action);
        action = nullptr;
        lock.lock();
    }
}

}  // namespace engine

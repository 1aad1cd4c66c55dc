/*
 * Lets many threads read or one thread write by counting holds under a mutex, which is itself
 * taken only to enter, leave or ask, not for the whole hold. Threads that must wait sleep on one
 * condition variable and test their own condition again once the last reader or the writer's
 * outermost hold has gone.
 */
#include "engine/base/locks.h"

#include <chrono>

namespace engine {

// Every thread has its own copy of this, and so its own address.
static uintptr_t ThisThread() {
    static thread_local char mark;
    return reinterpret_cast<uintptr_t>(&mark);
}

template <class Condition>
bool ReadWriteLock::WaitUntil(std::unique_lock<std::mutex>& inside, int milliseconds, Condition condition) {
    if (milliseconds != Forever) return left.wait_for(inside, std::chrono::milliseconds(milliseconds), condition);
    left.wait(inside, condition);
    return true;
}

bool ReadWriteLock::EnterRead(int milliseconds) {
    std::unique_lock inside(mutex);
    if (!WaitUntil(inside, milliseconds, [&] { return writes == 0 || writer == ThisThread(); })) return false;
    ++readers;
    return true;
}

bool ReadWriteLock::EnterWrite(int milliseconds) {
    std::unique_lock inside(mutex);
    // The caller's own reads count in readers too, so a thread must leave them before it asks to
    // write. A thread that writes already passes at once: writes goes from 1 to 2.
    bool isFree = WaitUntil(inside, milliseconds, [&] { return writes > 0 ? writer == ThisThread() : readers == 0; });
    if (!isFree) return false;
    writer = ThisThread();
    ++writes;
    return true;
}

void ReadWriteLock::LeaveRead() {
    std::lock_guard inside(mutex);
    if (--readers == 0) left.notify_all();
}

void ReadWriteLock::LeaveWrite() {
    std::lock_guard inside(mutex);
    // writer keeps its old value here, so it means something only while writes is above 0.
    if (--writes == 0) left.notify_all();
}

bool ReadWriteLock::IsWrittenByThisThread() const {
    std::lock_guard inside(mutex);
    return writes > 0 && writer == ThisThread();
}

}  // namespace engine

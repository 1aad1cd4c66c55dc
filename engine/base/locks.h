// For the few places where threads share data. What only the main thread touches needs none of these; what comes from
// another thread is best posted (threads.h).
#pragma once

#include <condition_variable>
#include <mutex>
#include <optional>

#include "engine/base/map.h"

namespace engine {

// Its owner may take it again: std::lock_guard lock(mine);
using ReentrantLock = std::recursive_mutex;

// Many readers or one writer. A thread that writes may read and write again inside; one that only reads can't become
// the writer meanwhile.
class ReadWriteLock {
public:
    static constexpr int Forever = -1;
    // False when the time is over. Every success needs its Leave.
    bool EnterRead(int milliseconds = Forever);
    bool EnterWrite(int milliseconds = Forever);
    void LeaveRead();
    void LeaveWrite();
    // Does this very thread write at the moment?
    bool IsWrittenByThisThread() const;

private:
    template <class Condition>
    bool WaitUntil(std::unique_lock<std::mutex>& inside, int milliseconds, Condition condition);

    mutable std::mutex mutex;
    std::condition_variable left;
    int readers = 0, writes = 0;  // writes: how often the writer holds it
    uintptr_t writer = 0;
};

// Holds the lock until the end of the block: `if (Writing hold{lock, 200}) queue.push_back(item);`
class Reading {
public:
    explicit Reading(ReadWriteLock& lock, int milliseconds = ReadWriteLock::Forever)
        : lock(lock), isHeld(lock.EnterRead(milliseconds)) {}
    ~Reading() {
        if (isHeld) lock.LeaveRead();
    }
    Reading(const Reading&) = delete;
    explicit operator bool() const { return isHeld; }

private:
    ReadWriteLock& lock;
    bool isHeld;
};

class Writing {
public:
    explicit Writing(ReadWriteLock& lock, int milliseconds = ReadWriteLock::Forever)
        : lock(lock), isHeld(lock.EnterWrite(milliseconds)) {}
    ~Writing() {
        if (isHeld) lock.LeaveWrite();
    }
    Writing(const Writing&) = delete;
    explicit operator bool() const { return isHeld; }

private:
    ReadWriteLock& lock;
    bool isHeld;
};

// A map that threads share: each operation is whole for the others. Values are copied out.
template <class K, class V>
class SharedMap {
    using Key = typename MapKey<K>::View;

public:
    std::optional<V> Find(Key key) {
        return With([&](Map<K, V>& map) { return ValueIn(map, key); });
    }
    void Set(Key key, V value) {
        With([&](Map<K, V>& map) { map[key] = std::move(value); });
    }
    // False, and nothing changes, if the key is there already.
    bool Add(Key key, V value) {
        return With([&](Map<K, V>& map) { return map.Add(key, std::move(value)); });
    }
    // The value, which then is no longer in the map.
    std::optional<V> Take(Key key) {
        return With([&](Map<K, V>& map) {
            std::optional<V> value = ValueIn(map, key);
            map.erase(key);
            return value;
        });
    }
    // Several steps as one: no other thread sees the map in between.
    template <class Code>
    auto With(Code code) {
        std::lock_guard guard(lock);
        return code(map);
    }

private:
    static std::optional<V> ValueIn(Map<K, V>& map, Key key) {
        V* value = map.Find(key);
        return value ? std::optional<V>(*value) : std::nullopt;
    }
    ReentrantLock lock;
    Map<K, V> map;
};

}  // namespace engine

// A time that one process sets and another reads, without a message between them: so a server keeps up with a game
// that runs far ahead of real time.
#pragma once

#include <atomic>
#include <cstdint>

namespace engine {

class SharedClock {
public:
    // A new one, which stands at 0; or the one whose file this process was started with. Both throw an Error on
    // failure.
    SharedClock();
    explicit SharedClock(int inheritedFile);
    ~SharedClock();
    SharedClock(const SharedClock&) = delete;

    int File() const { return file; }
    int64_t UtcMs() const { return *utcMs; }
    void Set(int64_t now) { *utcMs = now; }

private:
    int file;
    std::atomic<int64_t>* utcMs;
};

}  // namespace engine

/*
 * Keeps one atomic 64-bit time in a memory file mapped as shared, so a value set in one process is
 * read in another.
 */
#include "engine/platform/shared_clock.h"

#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/error.h"

namespace engine {

SharedClock::SharedClock() : SharedClock(memfd_create("clock", MFD_CLOEXEC)) {}

SharedClock::SharedClock(int inheritedFile) : file(inheritedFile) {
    // A new file is filled with zeros; one that already has this size keeps its time.
    bool hasRoom = ftruncate(file, sizeof *utcMs) == 0;
    void* memory = hasRoom ? mmap(nullptr, sizeof *utcMs, PROT_READ | PROT_WRITE, MAP_SHARED, file, 0) : MAP_FAILED;
    if (memory == MAP_FAILED) {
        close(file);
        throw Error("The clock can't be shared with another process");
    }
    utcMs = static_cast<std::atomic<int64_t>*>(memory);
}

SharedClock::~SharedClock() {
    munmap(utcMs, sizeof *utcMs);
    close(file);
}

}  // namespace engine

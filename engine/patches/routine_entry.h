// Where a routine of the program begins. The compiler leaves room there (see cmake/flags.cmake), on x86-64:
//
//     14 bytes before the entry    no-operations, never run      become a jump to any address
//     2 bytes at the entry         one no-operation              becomes a short jump back to those
//
// Only the two bytes decide, and they change in one store: another thread runs the old routine or the new one.
#pragma once

#include <cstdint>

#include "engine/base/text.h"

namespace engine {

class RoutineEntry {
public:
    // Raises an Error when the program has no routine of this symbol, or none that can be replaced.
    explicit RoutineEntry(const Text& symbol);

    void Redirect(void* replacement) const;
    void Restore() const;

    friend bool operator==(const RoutineEntry&, const RoutineEntry&) = default;

private:
    void SetWritable(bool writable) const;
    char* entry;
    char* room;
};

}  // namespace engine

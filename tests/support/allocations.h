// For tests of what must run without asking for memory.
#pragma once

#include <cstdint>

namespace engine {

// How often this thread has asked for memory so far.
int64_t Allocations();

}  // namespace engine

/*
 * Counts each thread's requests by replacing the global `new`, or through the sanitizer's hook;
 * freeing never lowers the count.
 */
#include "tests/support/allocations.h"

#include <cstdlib>

static thread_local int64_t allocationsOfThread = 0;

int64_t engine::Allocations() { return allocationsOfThread; }

#if __has_feature(address_sanitizer)

// The sanitizer keeps its own `new`, and tells this routine.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) { ++allocationsOfThread; }

#else

void* operator new(size_t size) {
    ++allocationsOfThread;
    // `malloc(0)` may return null, which would throw here, so a size of zero asks for one byte.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

#endif

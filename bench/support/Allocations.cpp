/*
 * Replaces the global new and delete of the whole program, so that each allocation through them is
 * counted. Direct calls of malloc are not.
 */
#include "support/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

// Atomic, because other threads allocate too.
static std::atomic<size_t> count_;

size_t Allocations() { return count_; }

void* operator new(size_t size) {
	count_++;
	// malloc(0) may return null, which would look like a failure here, so at least one byte is
	// requested.
	if (void* memory = std::malloc(size ? size : 1)) return memory;
	throw std::bad_alloc();
}
void* operator new[](size_t size) { return operator new(size); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete[](void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
void operator delete[](void* memory, size_t) noexcept { std::free(memory); }

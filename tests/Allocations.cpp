/*
 * Replaces the program's operators new and delete to count allocations and the bytes that are
 * still held. The forms of new end in Counted and those of delete in Release, which must measure a
 * piece alike or the sum drifts. The number of allocations never goes down, so a test compares two
 * readings. What calls malloc directly isn't seen.
 */
#include "Allocations.h"

#include <atomic>
#include <cstdlib>
#include <malloc.h>
#include <new>

namespace {
// Atomic, because any thread may allocate.
std::atomic<size_t> allocations = 0, heldBytes = 0;

void* Counted(void* memory) {
    ++allocations;
    // The usable size can be more than was asked for. Release can ask for the same number again,
    // so no size has to be stored. For null it is 0.
    heldBytes += malloc_usable_size(memory);
    return memory;
}

void Release(void* memory) {
    // Has to be read before the memory is freed.
    heldBytes -= malloc_usable_size(memory);
    std::free(memory);
}

void* Allocate(size_t size, size_t alignment) {
    // aligned_alloc wants a multiple of the alignment: 100 bytes at 64 become 163 / 64 * 64 = 128.
    // Memory of both kinds goes back through free.
    void* const memory = alignment <= alignof(std::max_align_t)
                             ? std::malloc(size)
                             : std::aligned_alloc(alignment, (size + alignment - 1) / alignment * alignment);
    if (!memory) throw std::bad_alloc();
    return Counted(memory);
}
}

size_t CountAllocations() { return allocations; }
size_t CountHeldBytes() { return heldBytes; }

void* operator new(size_t size) { return Allocate(size, 1); }
void* operator new[](size_t size) { return Allocate(size, 1); }
void* operator new(size_t size, std::align_val_t alignment) { return Allocate(size, static_cast<size_t>(alignment)); }
void* operator new[](size_t size, std::align_val_t alignment) { return Allocate(size, static_cast<size_t>(alignment)); }
void* operator new(size_t size, const std::nothrow_t&) noexcept { return Counted(std::malloc(size)); }
void* operator new[](size_t size, const std::nothrow_t&) noexcept { return Counted(std::malloc(size)); }
void operator delete(void* memory) noexcept { Release(memory); }
void operator delete[](void* memory) noexcept { Release(memory); }
void operator delete(void* memory, size_t) noexcept { Release(memory); }
void operator delete[](void* memory, size_t) noexcept { Release(memory); }
void operator delete(void* memory, std::align_val_t) noexcept { Release(memory); }
void operator delete[](void* memory, std::align_val_t) noexcept { Release(memory); }
void operator delete(void* memory, size_t, std::align_val_t) noexcept { Release(memory); }
void operator delete[](void* memory, size_t, std::align_val_t) noexcept { Release(memory); }

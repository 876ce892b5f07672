#include "platform/system/Heap.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

namespace platform {

void BeginHeapWithLargePages() {
#ifdef __GLIBC__
    constexpr int begin = 32 << 20, step = 128 << 10, largestInHeap = 4 << 20;
    constexpr uintptr_t largePage = 2 << 20;
    const auto end = reinterpret_cast<uintptr_t>(sbrk(0));
    mallopt(M_TOP_PAD, begin);
    void* volatile blocks[3]; // more than there is now, so the heap has to grow; volatile, or they would be left out
    for (void* volatile& block : blocks) block = std::malloc(step / 2);
    for (void* const block : blocks) std::free(block);
    mallopt(M_TOP_PAD, step);
    mallopt(M_MMAP_THRESHOLD, largestInHeap); // as it would find out by itself without these calls
    mallopt(M_TRIM_THRESHOLD, 2 * begin);     // what is given back comes again in small ones
    const uintptr_t first = (end + largePage - 1) / largePage * largePage;
    const auto now = reinterpret_cast<uintptr_t>(sbrk(0));
    if (now > first) madvise(reinterpret_cast<void*>(first), now - first, MADV_HUGEPAGE);
#endif
}

}

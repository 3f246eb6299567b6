#include "engine/core/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>
#include <utility>

namespace engine {

namespace {

constexpr int kLaunch = 192 << 20;
constexpr int kHeap = 128 << 20;
constexpr int kLarge = 1 << 20;
bool isLaunching = false;

}  // namespace

void Heap::BeginLaunch() {
  isLaunching = true;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, kLaunch);
  mallopt(M_TRIM_THRESHOLD, 2 * kLaunch);
  // The heap grows at once by all that the launch needs, and asks for large pages there.
  void* const top = sbrk(0);
  void* volatile block = std::malloc(kHeap);  // volatile, or the compiler would leave both calls out
  std::free(block);
  madvise(top, kHeap, MADV_HUGEPAGE);
}

void Heap::EndLaunch() {
  if (!std::exchange(isLaunching, false)) return;
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 2 * kLarge);
  malloc_trim(0);
}

}  // namespace engine

#include "engine/core/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>
#include <utility>

namespace engine {

namespace {

constexpr int kLaunch = 192 << 20;  // nothing is taken of it before it is written
constexpr int kLarge = 1 << 20;
bool isLaunching = false;

}  // namespace

void Heap::BeginLaunch() {
  isLaunching = true;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, kLaunch);
  mallopt(M_TRIM_THRESHOLD, 2 * kLaunch);
  void* const room = std::malloc(kLaunch - kLarge);
  if (!room) return;
  const auto page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
  const uintptr_t start = (reinterpret_cast<uintptr_t>(room) + page - 1) / page * page;
  madvise(reinterpret_cast<void*>(start), kLaunch - 2 * kLarge, MADV_HUGEPAGE);
  std::free(room);
}

void Heap::EndLaunch() {
  if (!std::exchange(isLaunching, false)) return;
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 2 * kLarge);
  malloc_trim(0);
}

}  // namespace engine

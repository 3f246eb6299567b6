#include "engine/core/Heap.h"

#include <malloc.h>

#include <utility>

namespace engine {

namespace {

constexpr int kLaunch = 192 << 20;
constexpr int kLarge = 1 << 20;
bool isLaunching = false;

}  // namespace

void Heap::BeginLaunch() {
  isLaunching = true;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, kLaunch);
  mallopt(M_TRIM_THRESHOLD, 2 * kLaunch);
}

void Heap::EndLaunch() {
  if (!std::exchange(isLaunching, false)) return;
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 2 * kLarge);
  malloc_trim(0);
}

}  // namespace engine

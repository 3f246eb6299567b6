#pragma once

#include <malloc.h>

#include <cstddef>

#include "engine/assets/Assets.h"

// These functions only exist in builds with the address sanitizer.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*)) __attribute__((weak));

// Returns how many bytes the program has allocated and not yet freed.
inline size_t BytesInUse() {
  if (__sanitizer_get_current_allocated_bytes) return __sanitizer_get_current_allocated_bytes();
  const auto memory = mallinfo2();
  return memory.uordblks + memory.hblkhd;  // the second number counts the large blocks that the first leaves out
}

// Returns the bytes in use after unloading all unused assets. Otherwise pictures that other threads load in advance
// would make the number vary.
template <class Game>
size_t BytesKept(Game& game) {
  game.Run(6.0);
  engine::Assets::UnloadUnused();
  return BytesInUse();
}

// Allocations can only be counted in builds with the address sanitizer. Tests that need their number skip themselves in
// other builds.
inline bool CanCountAllocations() {
  return __sanitizer_install_malloc_and_free_hooks;
}
inline thread_local size_t numAllocations = 0;
inline void CountAllocations() {
  // The hook is installed once for all tests, because the sanitizer accepts only a few hooks.
  [[maybe_unused]] static const int hook = __sanitizer_install_malloc_and_free_hooks(
      [](const volatile void*, size_t) { ++numAllocations; }, [](const volatile void*) {});
}
template <class Work>
size_t AllocationsOf(Work work) {
  CountAllocations();
  numAllocations = 0;
  work();
  return numAllocations;
}

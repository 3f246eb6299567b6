#pragma once

#include <malloc.h>

#include <cstddef>

#include "engine/assets/Assets.h"

// Only where the sanitizer watches memory.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*)) __attribute__((weak));

// What the program has allocated and not freed.
inline size_t BytesInUse() {
  if (__sanitizer_get_current_allocated_bytes) return __sanitizer_get_current_allocated_bytes();
  const auto memory = mallinfo2();
  return memory.uordblks + memory.hblkhd;  // large pieces may lie in either
}

// The same without pictures that other threads read ahead: how much they take depends on how far they are.
template <class Game>
size_t BytesKept(Game& game) {
  game.Run(6.0);
  engine::Assets::UnloadUnused();
  return BytesInUse();
}

// How often some work allocates on its own thread. Only with the sanitizer: other builds skip what asks for it.
inline bool CanCountAllocations() {
  return __sanitizer_install_malloc_and_free_hooks;
}
inline thread_local size_t numAllocations = 0;
inline void CountAllocations() {
  // Once for all tests: the sanitizer takes only a few of these.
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

#pragma once

#include <malloc.h>

#include <cstddef>

// Only where the sanitizer watches memory.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));

// What the program has allocated and not freed.
inline size_t BytesInUse() {
  return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
}

// How often work allocates.
template <class Work>
size_t CountAllocations(const Work& work) {
  static size_t count = 0;
  static const int isWatching = __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++count; },
                                                                          [](const volatile void*) {});
  const size_t before = isWatching ? count : 0;
  work();
  return count - before;
}

#include "harness/Allocations.h"

#include <atomic>

extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));

size_t AllocationsIn(const std::function<void()>& work) {
  static std::atomic<size_t> count = 0;
  static const int installed = __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++count; },
                                                                         [](const volatile void*) {});
  const size_t before = installed ? count.load() : 0;
  work();
  return count - before;
}

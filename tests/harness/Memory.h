#pragma once

#include <malloc.h>

#include <cstddef>

// Only where the sanitizer watches memory.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));

// What the program has allocated and not freed.
inline size_t BytesInUse() {
  return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
}

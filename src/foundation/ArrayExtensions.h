#pragma once

#include <algorithm>
#include <cstddef>
#include <iterator>

#include "foundation/ListExtensions.h"

namespace ZOR::ArrayExtensions {

template <class Array, class T>
Array& FillWith(Array& argArray, const T& argValue) {
  std::fill(std::begin(argArray), std::end(argArray), argValue);
  return argArray;
}

enum class OnRestart { Reshuffle, RepeatOrder };

// The index that GetNextRandomElement takes next from the array at this address.
size_t NextRandomIndex(const void* array, size_t size, OnRestart onRestart, bool argResetData);

// Hands out the elements of an array in random order: each element once before any comes again, and never the same one
// twice in a row. The order is remembered under the array's address, so pass the array itself and not a copy.
template <class Array>
ListExtensions::Element<Array> GetNextRandomElement(const Array& argArray, OnRestart onRestart = OnRestart::Reshuffle,
                                                    bool argResetData = false) {
  const size_t size = std::size(argArray);
  if (size < 2) return ListExtensions::GetFirstOrDefault(argArray);
  return argArray[NextRandomIndex(&argArray, size, onRestart, argResetData)];
}

}  // namespace ZOR::ArrayExtensions

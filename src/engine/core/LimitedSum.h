#pragma once

#include <concepts>
#include <limits>
#include <type_traits>

namespace engine {

// Adds two numbers that a damaged save or a server may have made huge. A sum that doesn't fit the type becomes the
// nearest limit of the type.
template <std::integral T>
constexpr T LimitedSum(T a, std::type_identity_t<T> b) {
  T sum{};
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}
template <std::integral T>
constexpr T LimitedDifference(T a, std::type_identity_t<T> b) {
  T difference{};
  if (!__builtin_sub_overflow(a, b, &difference)) return difference;
  return b < 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

}  // namespace engine

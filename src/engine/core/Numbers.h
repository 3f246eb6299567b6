#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>

namespace engine {

// To the nearest whole number; halves go to the even one.
inline double RoundHalfEven(double number) {
  return std::nearbyint(number);
}
// To so many decimals.
double RoundHalfEven(double number, int decimals);

// The whole part. What doesn't fit stays at the limit, and no number gives 0; a plain conversion would be undefined.
constexpr int32_t TruncateToInt(double number) {
  if (number != number) return 0;
  if (number >= 2147483647.0) return std::numeric_limits<int32_t>::max();
  if (number <= -2147483648.0) return std::numeric_limits<int32_t>::min();
  return static_cast<int32_t>(number);
}
inline int32_t RoundToInt(double number) {
  return TruncateToInt(RoundHalfEven(number));
}
inline int32_t FloorToInt(double number) {
  return TruncateToInt(std::floor(number));
}

// One more, but for a counter at its limit: a damaged save may have left it there.
template <std::integral T>
constexpr void CountUp(T& counter) {
  if (counter < std::numeric_limits<T>::max()) ++counter;
}

// One frame of a value that goes to a target like a damped spring, without overshooting: in about so many seconds, and
// no faster than a largest speed. The velocity is kept by the caller.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime);

// 32-bit arithmetic that wraps around, as hashes and old sequences need it.
constexpr int32_t WrapToInt(int64_t number) {
  return static_cast<int32_t>(static_cast<uint32_t>(number));
}
constexpr int32_t WrapAdd(int32_t a, int32_t b) {
  return WrapToInt(int64_t{a} + b);
}

}  // namespace engine

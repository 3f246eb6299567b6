#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>

namespace engine {

// Rounds to the nearest whole number, and halves to the even one.
inline double RoundHalfEven(double number) {
  return std::nearbyint(number);
}
// Rounds to a number of decimals, and halves to the even digit.
double RoundHalfEven(double number, int decimals);

// Cuts off the decimals. A number that doesn't fit becomes the nearest limit, and NaN becomes 0; a plain conversion
// would be undefined for both.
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

// Adds 1, unless the counter is at its limit, where a damaged save may have left it.
template <std::integral T>
constexpr void CountUp(T& counter) {
  if (counter < std::numeric_limits<T>::max()) ++counter;
}

// Moves a value towards a target for one frame, like a damped spring that never overshoots. The whole way takes about
// `smoothTime` seconds. The caller keeps `velocity` between the frames.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime);

// 32-bit arithmetic in which a result that doesn't fit wraps around instead of being undefined.
constexpr int32_t WrapToInt(int64_t number) {
  return static_cast<int32_t>(static_cast<uint32_t>(number));
}
constexpr int32_t WrapAdd(int32_t a, int32_t b) {
  return WrapToInt(int64_t{a} + b);
}

}  // namespace engine

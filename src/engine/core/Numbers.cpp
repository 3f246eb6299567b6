#include "engine/core/Numbers.h"

namespace engine {

double RoundHalfEven(double number, int decimals) {
  const double factor = std::pow(10.0, decimals);
  const double scaled = number * factor;
  // What has no fraction left, or no room for it, is rounded already.
  return std::abs(scaled) < 1e15 ? RoundHalfEven(scaled) / factor : number;
}

}  // namespace engine

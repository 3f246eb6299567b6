#include "engine/core/Random.h"

#include <random>

namespace engine {

Random& Random::General() {
  static Random general(static_cast<int32_t>(std::random_device{}()));
  return general;
}

// SplitMix64: neighbouring seeds give unrelated sequences.
uint32_t Random::Draw() {
  _state += 0x9E3779B97F4A7C15u;
  uint64_t mixed = _state;
  mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9u;
  mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBu;
  return static_cast<uint32_t>((mixed ^ (mixed >> 31)) >> 32);
}

int32_t Random::Next() {
  return Next(0, INT32_MAX);
}

int32_t Random::Next(int32_t min, int32_t max) {
  if (max <= min) return min;
  const uint64_t count = static_cast<uint64_t>(int64_t{max} - min);
  return static_cast<int32_t>(min + static_cast<int64_t>((Draw() * count) >> 32));
}

float Random::NextFloat() {
  constexpr uint32_t kLargest = (1u << 24) - 1;  // as many steps as a float can tell apart
  return static_cast<float>(Draw() >> 8) / static_cast<float>(kLargest);
}

}  // namespace engine

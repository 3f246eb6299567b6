#pragma once

#include <cstdint>

namespace engine {

// Random numbers that follow from a seed, the same on every machine. General() serves everything that needs no sequence
// of its own; tests seed it. Card shuffles have a generator of their own, because a deal's number must always give the
// same cards.
class Random {
 public:
  explicit Random(int32_t seed) { Seed(seed); }

  static Random& General();

  void Seed(int32_t seed) { _state = static_cast<uint32_t>(seed); }

  // From 0 to 2147483646.
  int32_t Next();
  // From `min` to `max` - 1; `min` when `max` isn't larger.
  int32_t Next(int32_t min, int32_t max);
  // From 0 to 1, both included.
  float NextFloat();
  float NextFloat(float min, float max) { return min + (max - min) * NextFloat(); }

 private:
  uint32_t Draw();

  uint64_t _state;
};

}  // namespace engine

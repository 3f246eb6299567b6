#pragma once

#include <cstdint>

namespace engine {

// A random source whose sequence follows from its seed, the same on every machine. General() is the one for everything
// that needs no sequence of its own; tests seed it. What a card shuffle draws is part of the game and comes from a
// generator of its own, not from here.
class Random {
 public:
  explicit Random(int32_t seed) { Seed(seed); }

  static Random& General();

  void Seed(int32_t seed) { _state = static_cast<uint32_t>(seed); }

  // From 0 to 2147483646.
  int32_t Next();
  // From min up to but not including max; min when there is nothing between them.
  int32_t Next(int32_t min, int32_t max);
  // From 0 to 1, both included.
  float NextFloat();
  float NextFloat(float min, float max) { return min + (max - min) * NextFloat(); }

 private:
  uint32_t Draw();

  uint64_t _state;
};

}  // namespace engine

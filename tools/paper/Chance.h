#pragma once

#include <cstdint>

// Random numbers that are the same on every machine, so that each build draws the same pictures.
class Chance {
 public:
  explicit Chance(uint64_t seed) : _state(seed * 0x9E3779B97F4A7C15 + 0x1234567) {}

  uint64_t Next() {
    uint64_t mixed = _state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
  }
  double Between(double from, double to) { return from + (to - from) * double(Next() >> 11) / double(1ull << 53); }
  int Below(int count) { return int(Next() % uint64_t(count)); }

 private:
  uint64_t _state;
};

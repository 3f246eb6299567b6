#pragma once

#include <cstdint>

namespace ZOR {

// Makes the random numbers for all shuffles that have a seed. The same seed must always give the same deal on every
// device, so never change the formula, nor how many numbers a shuffle takes.
class ZORCardShuffleRandomGenerator {
 public:
  constexpr explicit ZORCardShuffleRandomGenerator(int32_t argRandomSeed)
      : randomSeed(static_cast<uint32_t>(argRandomSeed)) {}

  // From 0 to 32767.
  constexpr int32_t GetNext() {
    randomSeed = randomSeed * 214013u + 2531011u;
    return static_cast<int32_t>((randomSeed >> 16) & 0x7FFFu);
  }

 private:
  uint32_t randomSeed;
};

}  // namespace ZOR

#pragma once

#include <cstdint>

namespace ZOR {

// Draws the numbers behind every seeded shuffle. Its sequence is part of the game: the same seed has to give the same
// deal on every device, so neither the recurrence nor the number of draws may ever change.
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

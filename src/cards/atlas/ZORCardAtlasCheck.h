#pragma once

#include <cstdint>

namespace ZOR {

class ZORAtlas;

// Some devices draw nothing into a texture at times, and cards would be blank for ever. A game that opts in has each
// new atlas looked at, and put together again a few times, with pauses, when it is empty.
class ZORCardAtlasCheck {
 public:
  static constexpr int32_t MAX_RETRIES = 3;
  static constexpr double SECONDS_BETWEEN_RETRIES = 1.0;
  static constexpr double SECONDS_BEFORE_LAST_RETRY = 3.0;
  static constexpr int32_t SMALLEST_SIDE = 64;  // pixels

  static void OptIn(bool optIn);
  // False: the atlas must not be kept on disk. Always true for games that didn't opt in.
  static bool Passes(const ZORAtlas& atlas);
  // Whether it is time to put the atlas together again. Each time that it answers true counts as a try.
  static bool ShouldRetry();

 private:
  static bool IsAtlasValid(const ZORAtlas& atlas);
};

}  // namespace ZOR

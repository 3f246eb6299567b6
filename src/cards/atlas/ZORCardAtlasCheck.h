#pragma once

#include <cstdint>

namespace ZOR {

class ZORAtlas;

// Some devices fail at times to draw the cards' pictures into the atlas, and all cards would be blank. In games that
// opt in, this class finds an empty atlas and says when to make the atlas again.
class ZORCardAtlasCheck {
 public:
  static constexpr int32_t MAX_RETRIES = 3;
  static constexpr double SECONDS_BETWEEN_RETRIES = 1.0;
  static constexpr double SECONDS_BEFORE_LAST_RETRY = 3.0;
  static constexpr int32_t SMALLEST_SIDE = 64;  // in pixels

  static void OptIn(bool optIn);
  // Returns false when the atlas is empty and must not be saved. Always true in games that haven't called OptIn.
  static bool Passes(const ZORAtlas& atlas);
  // Whether it is time to make the atlas again. Each call that returns true counts as a retry.
  static bool ShouldRetry();

 private:
  static bool IsAtlasValid(const ZORAtlas& atlas);
};

}  // namespace ZOR

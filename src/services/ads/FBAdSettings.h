#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace ZOR {

// Tells an ad network how it may use the player's data, for games whose ad library doesn't do so.
// This game doesn't use the class.
class FBAdSettings {
 public:
  static void SetDataProcessingOptions(const std::vector<std::string>& options);
  // `country` and `state` are the numbers by which the ad network knows the player's region.
  static void SetDataProcessingOptions(const std::vector<std::string>& options, int32_t country, int32_t state);
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace ZOR {

// Tells one ad network how it may use what it learns of players. For games whose mediation doesn't do so itself.
class FBAdSettings {
 public:
  static void SetDataProcessingOptions(const std::vector<std::string>& options);
  // With the network's numbers for where the player lives.
  static void SetDataProcessingOptions(const std::vector<std::string>& options, int32_t country, int32_t state);
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

// What has to be reached for an achievement of the phone's games service.
struct ZORSocialAchievementDefinition {
  std::string achievementID;
  int32_t achievementTarget = 0;
  bool smallIsBetter = false;
};

}  // namespace ZOR

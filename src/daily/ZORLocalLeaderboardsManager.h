#pragma once

#include <cstdint>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The player's own best deals, of a week, a month and all time.
class ZORLocalLeaderboardsManager : public ZORSingletonManagerBehaviour<ZORLocalLeaderboardsManager> {
 public:
  virtual void RegisterLeaderboard(int32_t argLeaderboardType) = 0;
};

}  // namespace ZOR

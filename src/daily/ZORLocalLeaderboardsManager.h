#pragma once

#include <cstdint>

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The player's own best deals, of a week, a month and all time.
class ZORLocalLeaderboardsManager : public ZORSingletonManagerBehaviour<ZORLocalLeaderboardsManager>,
                                    public virtual ZAVICloudSaveable {
 public:
  virtual void RegisterLeaderboard(int32_t argLeaderboardType) = 0;
  virtual void ClearAllEntries() = 0;
};

}  // namespace ZOR

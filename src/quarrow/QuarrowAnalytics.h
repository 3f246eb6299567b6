#pragma once

#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

// Says of the player how this game is set, and which of its counts are milestones.
class QuarrowAnalytics final : public ZORAnalyticsManager {
 protected:
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) override;
  std::unique_ptr<ZORConversionValueAnalytics> CreateConversionAnalytics() const override;
};

}  // namespace ZOR

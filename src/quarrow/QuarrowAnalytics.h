#pragma once

#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

// Adds this game's settings to what is reported of the player, and says which counts are milestones.
class QuarrowAnalytics final : public ZORAnalyticsManager {
 protected:
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) override;
  std::unique_ptr<ZORConversionValueAnalytics> CreateConversionAnalytics() const override;
};

}  // namespace ZOR

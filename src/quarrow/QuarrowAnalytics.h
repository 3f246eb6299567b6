#pragma once

#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

// Adds this game's settings to the reported data about the player, and defines which counts are reported as milestones.
class QuarrowAnalytics final : public ZORAnalyticsManager {
 protected:
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) override;
  std::unique_ptr<ZORConversionValueAnalytics> CreateConversionAnalytics() const override;
};

}  // namespace ZOR

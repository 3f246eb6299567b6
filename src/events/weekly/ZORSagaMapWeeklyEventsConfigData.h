#pragma once

#include <string>

#include "events/sagamap/ZORSagaMapLook.h"
#include "services/network/ZORAnalyticsKeys.h"

namespace ZOR {

// The map of a weekly event: the same map as that of all events, which looks as its week says.
class ZORSagaMapWeeklyEventsConfigData final : public ZORSagaMapLookConfigData {
 public:
  using ZORSagaMapLookConfigData::ZORSagaMapLookConfigData;

  std::string GetSettingsEntryPoint() const override { return "objective_saga_map"; }
  std::string GetShownEvent() const override { return ZORAnalyticsKeys::WEEKLY_EVENT_MAP_SHOWN; }

 protected:
  // Also where a picture was to be.
  void MarkBadgeLevels() override {
    for (const int32_t level : badgeLevels) specialNodeLocations[level] = ZORSagaMapNodeType::Badge;
  }
};

}  // namespace ZOR

#pragma once

#include <string>

#include "events/sagamap/ZORSagaMapLook.h"
#include "services/network/ZORAnalyticsKeys.h"

namespace ZOR {

// The map of a weekly event. Its look comes from the definition of the week.
class ZORSagaMapWeeklyEventsConfigData final : public ZORSagaMapLookConfigData {
 public:
  using ZORSagaMapLookConfigData::ZORSagaMapLookConfigData;

  std::string GetSettingsEntryPoint() const override { return "objective_saga_map"; }
  std::string GetShownEvent() const override { return ZORAnalyticsKeys::WEEKLY_EVENT_MAP_SHOWN; }

 protected:
  // A badge takes the place of a picture on the same level.
  void MarkBadgeLevels() override {
    for (const int32_t level : badgeLevels) specialNodeLocations[level] = ZORSagaMapNodeType::Badge;
  }
};

}  // namespace ZOR

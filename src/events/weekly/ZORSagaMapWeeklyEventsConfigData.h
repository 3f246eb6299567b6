#pragma once

#include <string>

#include "events/sagamap/ZORSagaMapLook.h"
#include "services/network/ZORAnalyticsKeys.h"

namespace ZOR {

class ZORSagaMapWeeklyEventsConfigData final : public ZORSagaMapLookConfigData {
 public:
  using ZORSagaMapLookConfigData::ZORSagaMapLookConfigData;

  std::string GetSettingsEntryPoint() const override { return "objective_saga_map"; }
  std::string GetShownEvent() const override { return ZORAnalyticsKeys::WEEKLY_EVENT_MAP_SHOWN; }

 protected:
  // A level with both a badge and a picture shows the badge.
  void MarkBadgeLevels() override {
    for (const int32_t level : badgeLevels) specialNodeLocations[level] = ZORSagaMapNodeType::Badge;
  }
};

}  // namespace ZOR

#pragma once

#include <memory>
#include <vector>

#include "events/sagamap/ZORSagaMapLook.h"

namespace ZOR {

struct WeeklyEventsSagaMapBadgeConfig;
struct ZORWeeklyEventDefinition;

// The map of a weekly event: the same map as that of all events, in the colours and with the art of its week.
class ZORSagaMapWeeklyEventsConfigData final : public ZORSagaMapLookConfigData {
 public:
  using ZORSagaMapLookConfigData::ZORSagaMapLookConfigData;

  // Badge looks go from the first badge on.
  void SetWeek(const ZORWeeklyEventDefinition& week, const std::vector<WeeklyEventsSagaMapBadgeConfig>& badges);

  std::string GetSettingsEntryPoint() const override { return "objective_saga_map"; }

 private:
  std::shared_ptr<ZORSagaMapLook> ownLook;
};

}  // namespace ZOR

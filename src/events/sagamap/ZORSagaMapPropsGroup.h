#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "events/sagamap/ZORSagaMapPropsDefinitions.h"

namespace ZOR {

class ZOREventsHubSagaMapConfigData;
class ZORSagaMapPropsPool;

// The scenery of a tile. The scenery changes when the tile becomes another part of the map.
class ZORSagaMapPropsGroup final : public engine::Component {
 public:
  void OnSegmentIndexChanged(const ZOREventsHubSagaMapConfigData& config, ZORSagaMapPropsPool& pool, int32_t element,
                             int32_t firstNode);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORSagaMapSegmentType segmentType = ZORSagaMapSegmentType::NONE;
  std::vector<ZORSagaMapPropsZoneType> zoneTypes{ZORSagaMapPropsZoneType::ZoneA, ZORSagaMapPropsZoneType::ZoneB};
  std::vector<engine::Ref<ZORSagaMapPropsZone>> zoneObjects;
};

}  // namespace ZOR

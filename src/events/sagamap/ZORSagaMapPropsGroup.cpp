#include "events/sagamap/ZORSagaMapPropsGroup.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZORSagaMapPropsZone.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapPropsGroup)

void ZORSagaMapPropsGroup::OnSegmentIndexChanged(const ZOREventsHubSagaMapConfigData& config, ZORSagaMapPropsPool& pool,
                                                 int32_t element, int32_t firstNode) {
  for (const auto& zone : std::exchange(zoneObjects, {})) pool.Return(zone);
  const auto definitions = config.GetPropsDefinitionsIfAny();
  if (!definitions) return;
  for (const ZORSagaMapPropsZoneType type : zoneTypes) {
    const auto original = definitions->GetZoneObjectForZoneType(segmentType, type, config.GetPropsPlacementSeed(),
                                                                element, firstNode, config.totalNumLevels);
    if (original) zoneObjects.push_back(pool.Fetch(original, transform()));
  }
}

void ZORSagaMapPropsGroup::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("segmentType", segmentType);
  fields("zoneTypes", zoneTypes);
}

}  // namespace ZOR

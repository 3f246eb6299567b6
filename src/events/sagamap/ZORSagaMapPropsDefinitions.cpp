#include "events/sagamap/ZORSagaMapPropsDefinitions.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZORSagaMapPropsZone.h"

namespace ZOR {

ENGINE_DEFINITION(ZORSagaMapPropsSet)
ENGINE_DEFINITION(ZORSagaMapPropsDefinitions)

engine::Ref<ZORSagaMapPropsZone> ZORSagaMapPropsSet::GetZoneObjectForZoneType(ZORSagaMapPropsZoneType zone,
                                                                              int32_t seed, int32_t element) const {
  const auto found = std::find_if(zoneDefinitions.begin(), zoneDefinitions.end(),
                                  [zone](const auto& definition) { return definition.zoneType == zone; });
  if (found == zoneDefinitions.end()) return nullptr;
  const ZORWeightedList<ZORWeightedSagaMapPropsZone> candidates(found->zoneTemplates);
  return candidates.GetRandomItem(engine::WrapAdd(seed, element / 2 + element % 2)).zone;
}

engine::Ref<ZORSagaMapPropsSet> ZORSagaMapPropsSetLevelRange::GetPropsSetForSegmentType(
    ZORSagaMapSegmentType side) const {
  if (side == ZORSagaMapSegmentType::Left) return leftPropsSet;
  return side == ZORSagaMapSegmentType::Right ? rightPropsSet : nullptr;
}

engine::Ref<ZORSagaMapPropsZone> ZORSagaMapPropsDefinitions::GetZoneObjectForZoneType(ZORSagaMapSegmentType side,
                                                                                      ZORSagaMapPropsZoneType zone,
                                                                                      int32_t seed, int32_t element,
                                                                                      int32_t firstNode,
                                                                                      int32_t numLevels) const {
  const auto set = GetPropsSetForLevelIndex(firstNode, numLevels).GetPropsSetForSegmentType(side);
  return set ? set->GetZoneObjectForZoneType(zone, seed, element) : nullptr;
}

const ZORSagaMapPropsSetLevelRange& ZORSagaMapPropsDefinitions::GetPropsSetForLevelIndex(int32_t firstNode,
                                                                                         int32_t numLevels) const {
  if (firstNode == 1 && (firstLevelPropSet.leftPropsSet || firstLevelPropSet.rightPropsSet)) return firstLevelPropSet;
  if (numLevels > 0 && firstNode == numLevels - (numLevels - 1) % nodesPerElement) return lastLevelPropSet;
  const int32_t node = firstNode % loopLevelIndex;
  const auto after = std::find_if(levelRangePropsSets.begin() + 1, levelRangePropsSets.end(),
                                  [node](const auto& range) { return node < range.startLevelIndex; });
  return *(after - 1);
}

void ZORWeightedSagaMapPropsZone::Fields(engine::FieldVisitor& fields) {
  fields.Needs("zone", zone);
  fields("weight", _weight);
}

void ZORSagaMapPropsZoneTypeDefinition::Fields(engine::FieldVisitor& fields) {
  fields("zoneType", zoneType);
  fields("zoneTemplates", zoneTemplates);
}

void ZORSagaMapPropsSet::Fields(engine::FieldVisitor& fields) {
  fields("zoneDefinitions", zoneDefinitions);
}

void ZORSagaMapPropsSetLevelRange::Fields(engine::FieldVisitor& fields) {
  fields("leftPropsSet", leftPropsSet);
  fields("rightPropsSet", rightPropsSet);
  fields("startLevelIndex", startLevelIndex);
}

void ZORSagaMapPropsDefinitions::Fields(engine::FieldVisitor& fields) {
  fields("firstLevelPropSet", firstLevelPropSet);
  fields.Needs("levelRangePropsSets", levelRangePropsSets);
  fields("lastLevelPropSet", lastLevelPropSet);
  fields("loopLevelIndex", loopLevelIndex);
  fields("nodesPerElement", nodesPerElement);
}

}  // namespace ZOR

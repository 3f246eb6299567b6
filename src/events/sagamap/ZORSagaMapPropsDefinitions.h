#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "foundation/ZORWeightedList.h"

namespace ZOR {

class ZORSagaMapPropsZone;

// On which side of the road a tile has room.
enum class ZORSagaMapSegmentType : int32_t { NONE = -1, Left = 0, Right = 1 };
constexpr auto NamesOf(ZORSagaMapSegmentType) {
  using T = ZORSagaMapSegmentType;
  return engine::Names<T>({{"NONE", T::NONE}, {"Left", T::Left}, {"Right", T::Right}});
}
enum class ZORSagaMapPropsZoneType : int32_t { ZoneA, ZoneB, ZoneC, ZoneD, ZoneE, ZoneF, ZoneG, ZoneH };
constexpr auto NamesOf(ZORSagaMapPropsZoneType) {
  using T = ZORSagaMapPropsZoneType;
  return engine::Names<T>({{"ZoneA", T::ZoneA},
                           {"ZoneB", T::ZoneB},
                           {"ZoneC", T::ZoneC},
                           {"ZoneD", T::ZoneD},
                           {"ZoneE", T::ZoneE},
                           {"ZoneF", T::ZoneF},
                           {"ZoneG", T::ZoneG},
                           {"ZoneH", T::ZoneH}});
}

// Something that may stand in a zone, with its chance.
class ZORWeightedSagaMapPropsZone {
 public:
  engine::Ref<ZORSagaMapPropsZone> zone;

  int32_t weight() const { return _weight; }
  bool operator==(const ZORWeightedSagaMapPropsZone&) const = default;
  void Fields(engine::FieldVisitor& fields);

 private:
  int32_t _weight = 1;
};

struct ZORSagaMapPropsZoneTypeDefinition {
  ZORSagaMapPropsZoneType zoneType = ZORSagaMapPropsZoneType::ZoneA;
  std::vector<ZORWeightedSagaMapPropsZone> zoneTemplates;
  void Fields(engine::FieldVisitor& fields);
};

// What may stand in the zones of a tile.
class ZORSagaMapPropsSet final : public engine::Definition {
 public:
  std::vector<ZORSagaMapPropsZoneTypeDefinition> zoneDefinitions;

  // Missing when it has nothing for that zone. Two tiles in a row draw alike.
  engine::Ref<ZORSagaMapPropsZone> GetZoneObjectForZoneType(ZORSagaMapPropsZoneType zone, int32_t seed,
                                                            int32_t element) const;
  void Fields(engine::FieldVisitor& fields) override;
};

struct ZORSagaMapPropsSetLevelRange {
  engine::Ref<ZORSagaMapPropsSet> leftPropsSet;
  engine::Ref<ZORSagaMapPropsSet> rightPropsSet;
  int32_t startLevelIndex = 0;

  engine::Ref<ZORSagaMapPropsSet> GetPropsSetForSegmentType(ZORSagaMapSegmentType side) const;
  void Fields(engine::FieldVisitor& fields);
};

// The land round the road of a map, from its start to its end: which sets of things belong to which levels. Long maps
// go through it again and again.
class ZORSagaMapPropsDefinitions final : public engine::Definition {
 public:
  // What stands in a zone of a tile, by the index of its lowest level. Missing when nothing does.
  engine::Ref<ZORSagaMapPropsZone> GetZoneObjectForZoneType(ZORSagaMapSegmentType side, ZORSagaMapPropsZoneType zone,
                                                            int32_t seed, int32_t element, int32_t firstNode,
                                                            int32_t numLevels) const;
  const ZORSagaMapPropsSetLevelRange& GetPropsSetForLevelIndex(int32_t firstNode, int32_t numLevels) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORSagaMapPropsSetLevelRange firstLevelPropSet;  // of the first full tile; without sets it has none of its own
  std::vector<ZORSagaMapPropsSetLevelRange> levelRangePropsSets;  // by their starts
  ZORSagaMapPropsSetLevelRange lastLevelPropSet;                  // of the tile with the last level
  int32_t loopLevelIndex = 30;
  int32_t nodesPerElement = 3;
};

}  // namespace ZOR

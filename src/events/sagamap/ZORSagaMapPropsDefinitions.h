#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "foundation/ZORWeightedList.h"

namespace ZOR {

class ZORSagaMapPropsZone;

// The side of the road on which a tile has room for scenery.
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

// A piece of scenery that may stand in a zone. A higher weight makes it more likely.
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

// The scenery for one side of the road. Each tile of the map has several zones, and each zone has a list of pieces that
// may stand there.
class ZORSagaMapPropsSet final : public engine::Definition {
 public:
  std::vector<ZORSagaMapPropsZoneTypeDefinition> zoneDefinitions;

  // Chooses a piece of scenery for a zone. Tiles 1 and 2 get the same piece, then tiles 3 and 4, and so on. Null when
  // there is nothing for the zone.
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

// The scenery along the road of a map: which set of pieces belongs to which levels. On long maps the scenery repeats.
class ZORSagaMapPropsDefinitions final : public engine::Definition {
 public:
  // The scenery in a zone of a tile, or null. firstNode is the index of the tile's lowest level.
  engine::Ref<ZORSagaMapPropsZone> GetZoneObjectForZoneType(ZORSagaMapSegmentType side, ZORSagaMapPropsZoneType zone,
                                                            int32_t seed, int32_t element, int32_t firstNode,
                                                            int32_t numLevels) const;
  const ZORSagaMapPropsSetLevelRange& GetPropsSetForLevelIndex(int32_t firstNode, int32_t numLevels) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORSagaMapPropsSetLevelRange firstLevelPropSet;                 // for the first full tile; may be empty
  std::vector<ZORSagaMapPropsSetLevelRange> levelRangePropsSets;  // ordered by startLevelIndex
  ZORSagaMapPropsSetLevelRange lastLevelPropSet;                  // for the tile with the last level
  int32_t loopLevelIndex = 30;
  int32_t nodesPerElement = 3;
};

}  // namespace ZOR

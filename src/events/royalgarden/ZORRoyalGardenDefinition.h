#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameLogic.h"
#include "foundation/ZORStringBackedAsset.h"

namespace engine {
class Sprite;
}

namespace ZOR {

struct ZORRoyalGardenDecorationConfig {
  ZORStringBackedAsset boardDecorationCellViewPrefab;
  ZORRoyalGardenCell size{1, 1};
  int32_t groupID = 0;

  void Fields(engine::FieldVisitor& fields);
};

// The ready-made gardens for one level of the event. The game chooses one of them at random.
class ZORRoyalGardenTierDefinition final : public engine::Definition {
 public:
  std::vector<ZORRoyalGardenLevelData> levelDatas;

  void Fields(engine::FieldVisitor& fields) override;
};

// The parts from which gardens are made. This definition is read at each launch. Things that only players of the garden
// need are therefore just named here, and loaded later.
class ZORRoyalGardenDefinition final : public engine::Definition {
 public:
  static constexpr int32_t PATH_DECORATION_GROUP_ID = 3;

  // Saved gardens refer to shapes and decorations by index, so add new ones at the end.
  const std::vector<ZORRoyalGardenShape>& shapes() const { return _shapes; }
  const std::vector<ZORRoyalGardenDecorationConfig>& decorations() const { return _decorations; }
  const std::vector<ZORRoyalGardenGridSizeConfig>& gridSizeConfigs() const { return _gridSizeConfigs; }
  const std::vector<ZORStringBackedAsset>& tierDatas() const { return _tierDatas; }
  const ZORStringBackedAsset& royalGardenScreenPrefab() const { return _royalGardenScreenPrefab; }
  const ZORStringBackedAsset& tooltipPrefab() const { return _tooltipPrefab; }

  std::shared_ptr<engine::Sprite> GetBlossomForShapeIndex(int32_t argShapeIndex) const;
  bool IsPath(const ZORRoyalGardenMiniGameDecoration& argDecoration) const;
  // False for a damaged garden, and for one with shapes or decorations that only another version has.
  bool CanShow(const ZORRoyalGardenMiniGameData& argGameData) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<ZORRoyalGardenShape> _shapes;
  std::vector<ZORRoyalGardenDecorationConfig> _decorations;
  std::vector<ZORRoyalGardenGridSizeConfig> _gridSizeConfigs;
  std::vector<ZORStringBackedAsset> _tierDatas;
  ZORStringBackedAsset _royalGardenScreenPrefab;
  ZORStringBackedAsset _tooltipPrefab;
};

}  // namespace ZOR

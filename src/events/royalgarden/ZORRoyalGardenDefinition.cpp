#include "events/royalgarden/ZORRoyalGardenDefinition.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/render/Sprite.h"
#include "foundation/ZORLogger.h"

// Files write such an array as one word for each row, as in "11 10".
template <>
struct engine::FieldText<ZOR::ZOR2DBoolArray> {
  static bool Parse(std::string_view text, ZOR::ZOR2DBoolArray& value) {
    const std::vector<std::string> rows = engine::Split(text, " ", engine::EmptyParts::Drop);
    if (rows.empty()) return false;
    value = ZOR::ZOR2DBoolArray(static_cast<int32_t>(rows.front().size()), static_cast<int32_t>(rows.size()));
    for (int32_t y = 0; y < value.height(); y++) {
      if (std::ssize(rows[y]) != value.width()) return false;
      for (int32_t x = 0; x < value.width(); x++) value.Set(x, y, rows[y][x] == '1');
    }
    return true;
  }
  static std::string Print(const ZOR::ZOR2DBoolArray& value) {
    std::string text;
    for (int32_t y = 0; y < value.height(); y++) {
      if (y > 0) text += ' ';
      for (int32_t x = 0; x < value.width(); x++) text += value.Get(x, y) ? '1' : '0';
    }
    return text;
  }
};

namespace ZOR {

std::shared_ptr<engine::Sprite> ZORRoyalGardenDefinition::GetBlossomForShapeIndex(int32_t argShapeIndex) const {
  if (argShapeIndex < 0 || argShapeIndex >= std::ssize(_shapes)) return nullptr;
  return engine::Assets::Load<engine::Sprite>("AssetBundles/Android/Events/garden.bundle/" +
                                              _shapes[argShapeIndex].flower + "_large");
}

bool ZORRoyalGardenDefinition::IsPath(const ZORRoyalGardenMiniGameDecoration& argDecoration) const {
  return _decorations[argDecoration.decorationIndex].groupID == PATH_DECORATION_GROUP_ID;
}

bool ZORRoyalGardenDefinition::CanShow(const ZORRoyalGardenMiniGameData& argGameData) const {
  const auto isKnown = [](int32_t index, const auto& list) { return index >= 0 && index < std::ssize(list); };
  return std::all_of(argGameData.boardPieces.begin(), argGameData.boardPieces.end(),
                     [&](const auto& piece) { return isKnown(piece.shapeIndex, _shapes); }) &&
         std::all_of(argGameData.boardDecorations.begin(), argGameData.boardDecorations.end(),
                     [&](const auto& one) { return isKnown(one.decorationIndex, _decorations); });
}

// --- A new garden ---

void ZORRoyalGardenMiniGameLogic::CreateNewGame(const ZORRoyalGardenDefinition& argDefinition, Data& argGameData,
                                                int32_t argCurrTierIndex) {
  engine::Random& random = engine::Random::General();
  argGameData.Clear();
  const auto& tiers = argDefinition.tierDatas();
  if (argCurrTierIndex < std::ssize(tiers)) {
    const auto tier = tiers[argCurrTierIndex].LoadFromResources<ZORRoyalGardenTierDefinition>();
    if (tier && !tier->levelDatas.empty()) {
      const auto& level = tier->levelDatas[random.Next(0, static_cast<int32_t>(tier->levelDatas.size()))];
      argGameData.SetSize(static_cast<int32_t>(level.rows.front().size()), static_cast<int32_t>(level.rows.size()));
      return LoadGardenFromData(level, argGameData);
    }
  }
  std::vector<const ZORRoyalGardenGridSizeConfig*> configs;
  for (const ZORRoyalGardenGridSizeConfig& config : argDefinition.gridSizeConfigs()) {
    const auto& allowed = config.tiersAllowed;
    if (std::find(allowed.begin(), allowed.end(), argCurrTierIndex + 1) != allowed.end()) configs.push_back(&config);
  }
  if (configs.empty()) return ZORLogger::LogErrorFormat("No garden size is allowed for tier {0}", argCurrTierIndex);
  const auto& config = *configs[random.Next(0, static_cast<int32_t>(configs.size()))];
  argGameData.SetSize(config.width, config.height);
  CreateNewGeneratedGarden(argDefinition.shapes(), argGameData, config);
}

// --- Fields ---

void ZORRoyalGardenShape::Fields(engine::FieldVisitor& fields) {
  fields("cells", cells);
  fields("mirrorDirections", mirrorDirections);
  fields.Needs("flower", flower);
}

void ZORRoyalGardenGridSizeConfig::Fields(engine::FieldVisitor& fields) {
  fields("width", width);
  fields("height", height);
  fields.Needs("shapeIndicesAllowed", shapeIndicesAllowed);
  fields("tiersAllowed", tiersAllowed);
  fields("maxNumPieces", maxNumPieces);
  fields("maxUniquePieces", maxUniquePieces);
  fields("totalNumFlowerSpots", totalNumFlowerSpots);
}

void ZORRoyalGardenLevelData::Fields(engine::FieldVisitor& fields) {
  fields.Needs("rows", rows);
  fields.Needs("shapes", shapes);
}

void ZORRoyalGardenDecorationConfig::Fields(engine::FieldVisitor& fields) {
  fields("boardDecorationCellViewPrefab", boardDecorationCellViewPrefab);
  fields("size", size);
  fields("groupID", groupID);
}

void ZORRoyalGardenTierDefinition::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("levelDatas", levelDatas);
}

void ZORRoyalGardenDefinition::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields.Needs("shapes", _shapes);
  fields("decorations", _decorations);
  fields.Needs("gridSizeConfigs", _gridSizeConfigs);
  fields.Needs("tierDatas", _tierDatas);
  fields("royalGardenScreenPrefab", _royalGardenScreenPrefab);
  fields("tooltipPrefab", _tooltipPrefab);
}

ENGINE_DEFINITION(ZORRoyalGardenTierDefinition)
ENGINE_DEFINITION(ZORRoyalGardenDefinition)

}  // namespace ZOR

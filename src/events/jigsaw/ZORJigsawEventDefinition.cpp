#include "events/jigsaw/ZORJigsawEventDefinition.h"

#include "engine/assets/DefinitionType.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

const ZORJigsawPuzzleAssets* ZORJigsawEventDefinition::GetPuzzleAssetsForIndex(int32_t argPuzzle) const {
  if (argPuzzle >= 0 && argPuzzle < std::ssize(_jigsawPuzzleAssets)) return &_jigsawPuzzleAssets[argPuzzle];
  ZORLogger::LogErrorFormat("Invalid Puzzle Index ({0}) for Jigsaw Assets ({1})", argPuzzle, name());
  return nullptr;
}

std::shared_ptr<engine::Texture> ZORJigsawEventDefinition::GetPuzzleImageAtIndex(int32_t argPuzzle) const {
  const auto* puzzle = GetPuzzleAssetsForIndex(argPuzzle);
  return puzzle ? puzzle->puzzleImage() : nullptr;
}

std::shared_ptr<engine::Sprite> ZORJigsawEventDefinition::GetPuzzleThumbnailAtIndex(int32_t argPuzzle) const {
  const auto* puzzle = GetPuzzleAssetsForIndex(argPuzzle);
  return puzzle ? puzzle->puzzleThumbnail() : nullptr;
}

std::shared_ptr<engine::Sprite> ZORJigsawEventDefinition::GetPicture(std::string_view use) const {
  if (_jigsawPuzzleAssets.empty()) return nullptr;
  return use == "badge" ? _jigsawPuzzleAssets.front().puzzleThumbnail() : _jigsawPuzzleAssets.front().eventIcon();
}

ZOREventHubWidgetThemeDefinition ZORJigsawEventDefinition::GetEventHubTheme() const {
  return {.backgroundColor = {0.647f, 0.804f, 0.973f},
          .headerColor = {0.435f, 0.663f, 0.937f},
          .footerColor = {0.247f, 0.510f, 0.855f}};
}

void ZORJigsawEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionSO::Fields(fields);
  fields.Needs("jigsawPuzzleAssets", _jigsawPuzzleAssets);
}

ENGINE_DEFINITION(ZORJigsawEventDefinition)

}  // namespace ZOR

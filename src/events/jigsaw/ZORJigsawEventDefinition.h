#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZOREventDefinition.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"

namespace ZOR {

// The puzzles of one week: three views of the same place.
class ZORJigsawEventDefinition final : public ZOREventDefinitionSO {
 public:
  const std::vector<ZORJigsawPuzzleAssets>& jigsawPuzzleAssets() const { return _jigsawPuzzleAssets; }
  // Logs an error and returns null if there is no such puzzle.
  const ZORJigsawPuzzleAssets* GetPuzzleAssetsForIndex(int32_t argPuzzle) const;
  std::shared_ptr<engine::Texture> GetPuzzleImageAtIndex(int32_t argPuzzle) const;
  std::shared_ptr<engine::Sprite> GetPuzzleThumbnailAtIndex(int32_t argPuzzle) const;

  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;
  // Most pictures show a puzzle piece with a detail of the puzzle. Only the picture for "badge" is the whole puzzle.
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "Jigsaw"; }

 private:
  std::vector<ZORJigsawPuzzleAssets> _jigsawPuzzleAssets;
};

}  // namespace ZOR

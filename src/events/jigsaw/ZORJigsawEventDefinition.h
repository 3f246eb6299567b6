#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZOREventDefinition.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"

namespace ZOR {

// A week's puzzles: a place in its season, looked at three times.
class ZORJigsawEventDefinition final : public ZOREventDefinitionSO {
 public:
  const std::vector<ZORJigsawPuzzleAssets>& jigsawPuzzleAssets() const { return _jigsawPuzzleAssets; }
  // None, and an error, for a puzzle that isn't there.
  const ZORJigsawPuzzleAssets* GetPuzzleAssetsForIndex(int32_t argPuzzle) const;
  std::shared_ptr<engine::Texture> GetPuzzleImageAtIndex(int32_t argPuzzle) const;
  std::shared_ptr<engine::Sprite> GetPuzzleThumbnailAtIndex(int32_t argPuzzle) const;

  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;
  // The piece with the hero's face stands for the event wherever the others have a motif.
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "Jigsaw"; }

 private:
  std::vector<ZORJigsawPuzzleAssets> _jigsawPuzzleAssets;
};

}  // namespace ZOR

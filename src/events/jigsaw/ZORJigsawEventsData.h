#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORPuzzleShape;

// The shapes into which jigsaw puzzles can be cut, and the timing with which a finished puzzle becomes a badge.
class ZORJigsawEventsData final : public engine::Definition {
 public:
  std::vector<engine::Ref<ZORPuzzleShape>> puzzleShapes;
  // Durations are in seconds.
  float dimmerFadeInDuration = 0.15f;
  float fadeInDuration = 0.3f;
  float appearDuration = 0.6f;
  float holdDuration = 1.35f;
  float moveToTabDuration = 0.6f;
  float fadeOutDuration = 0.3f;
  float dimmerAlpha = 0.7f;
  float appearTweenElasticity = 2.0f;
  float minimumBadgeScale = 0.05f;

  // Picks one of the shapes of this size by chance. Null if there is none.
  engine::Ref<ZORPuzzleShape> GetPuzzleShapeForSize(int32_t argRows, int32_t argCols) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

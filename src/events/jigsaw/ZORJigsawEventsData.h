#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORPuzzleShape;

// How the puzzles of jigsaw events can be cut, and the times in which a finished one becomes a badge.
class ZORJigsawEventsData final : public engine::Definition {
 public:
  std::vector<engine::Ref<ZORPuzzleShape>> puzzleShapes;
  // In seconds.
  float dimmerFadeInDuration = 0.15f;
  float fadeInDuration = 0.3f;
  float appearDuration = 0.6f;
  float holdDuration = 1.35f;
  float moveToTabDuration = 0.6f;
  float fadeOutDuration = 0.3f;
  float dimmerAlpha = 0.7f;
  float appearTweenElasticity = 2.0f;
  float minimumBadgeScale = 0.05f;

  // One of those that fit; missing without any.
  engine::Ref<ZORPuzzleShape> GetPuzzleShapeForSize(int32_t argRows, int32_t argCols) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

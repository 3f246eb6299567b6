#pragma once

#include "engine/assets/Asset.h"
#include "events/core/ZOREventAnimationParams.h"

namespace ZOR {

using ZORJigsawEventAnimationParams = ZOREventAnimationParams;

// The timing of two animations: won pieces fly to the events' button, and the board goes on to the next puzzle.
class ZORJigsawAnimationParameters final : public engine::Definition {
 public:
  using JigsawEventAnimationParams = ZORJigsawEventAnimationParams;

  JigsawEventAnimationParams transitionViewScaleUp;
  JigsawEventAnimationParams transitionPuzzleScaleUp;
  float playfieldButtonScaleUpScale = 1.2f;
  JigsawEventAnimationParams playfieldButtonPulse;
  JigsawEventAnimationParams collectPuzzlePosition;
  JigsawEventAnimationParams collectPuzzleScale;
  JigsawEventAnimationParams collectPuzzleFadeOut;
  float puzzleCollectModifier = 0.5f;  // the share of a piece's flight after which the next piece starts
  float collect2XTextYPosition = 200.0f;
  JigsawEventAnimationParams showCollect2XText;

  float toggleAnimationDelay = 0.0f;
  JigsawEventAnimationParams toggleSlideLeft;
  JigsawEventAnimationParams newToggleScaleUp;
  float nextPuzzleUpdateDelay = 0.5f;

  float GetCollectPuzzleTimer() const {
    return collectPuzzlePosition.delay + collectPuzzlePosition.duration * puzzleCollectModifier;
  }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

#pragma once

#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// The timing of the garden's animations. All times are in seconds.
class ZORRoyalGardenScreenAnimationParameters final : public engine::Definition {
 public:
  using Easing = ZORTweenerBaseTweenEasing;

  float newBoardTransitionSlideOutDuration = 0.4f;
  Easing newBoardTransitionSlideOutEaseType = Easing::QuadOut;
  float newBoardTransitionSlideInDuration = 0.4f;
  Easing newBoardTransitionSlideInEaseType = Easing::QuadIn;
  // When a garden is finished, cells, decorations and paths appear one after the other with these delays.
  float gameWonClearWeedsInterval = 0.1f;
  float gameWonClearWeedsPhaseEndDelay = 0.2f;
  float gameWonGrassRevealInterval = 0.1f;
  float gameWonDecorationRevealInterval = 0.1f;
  float gameWonPathRevealInterval = 0.1f;
  float flowerPotGrowthDelay = 0.5f;
  float flowerPotGrowthDuration = 0.5f;
  float gameWonFinalCelebrationEffectStartDelay = 0.2f;
  // A sparkle flies from the pot of a finished garden to the rewards' button.
  float sparkleMovementIntroDelay = 0.5f;
  float sparkleMovementDuration = 0.75f;
  float sparkleMovementFinishedDelay = 0.5f;
  float eventCompleteMessageFadeInDuration = 0.3f;
  float eventCompleteMessageTextScaleInDuration = 0.6f;
  float eventCompleteMessageTextScaleInAmount = 2.0f;
  Easing eventCompleteMessageTextScaleInTweenEasing = Easing::BackOut;
  float progressViewCheckmarkScaleInDuration = 0.5f;
  float progressViewCheckmarkScaleInAmount = 3.0f;
  Easing progressViewCheckmarkScaleInTweenEasing = Easing::BackOut;
  float progressViewCheckmarkFadeInDuration = 0.1f;
  // The flower pot that appears when the whole event is finished. Its animation clip has to last as long as these times
  // together.
  float finalBadgeDimmerFadeInDuration = 0.15f;
  float finalBadgeAppearDuration = 0.6f;
  float finalBadgeHoldDuration = 1.35f;
  float finalBadgeMoveToTabDuration = 0.6f;
  float finalBadgeFadeOutDuration = 0.3f;
  // Won cans that fly to the events' button.
  float delayToMoveAwardedCan = 0.25f;
  float awardedCanToBadgeDuration = 0.5f;
  Easing awardedCanToBadgeTweening = Easing::CubeIn;
  float delayBetweenCansToMove = 0.5f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

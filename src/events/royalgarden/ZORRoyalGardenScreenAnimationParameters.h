#pragma once

#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// How long things take in the garden, in seconds.
class ZORRoyalGardenScreenAnimationParameters final : public engine::Definition {
 public:
  using Easing = ZORTweenerBaseTweenEasing;

  float newBoardTransitionSlideOutDuration = 0.4f;
  Easing newBoardTransitionSlideOutEaseType = Easing::QuadOut;
  float newBoardTransitionSlideInDuration = 0.4f;
  Easing newBoardTransitionSlideInEaseType = Easing::QuadIn;
  // A finished garden: the time between cells, between kinds of decorations, and between pieces of a path.
  float gameWonClearWeedsInterval = 0.1f;
  float gameWonClearWeedsPhaseEndDelay = 0.2f;
  float gameWonGrassRevealInterval = 0.1f;
  float gameWonDecorationRevealInterval = 0.1f;
  float gameWonPathRevealInterval = 0.1f;
  float flowerPotGrowthDelay = 0.5f;
  float flowerPotGrowthDuration = 0.5f;
  float gameWonFinalCelebrationEffectStartDelay = 0.2f;
  // A sparkle that leads to the rewards.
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
  // The pot that celebrates the whole event. Its clip has to last as long as these together.
  float finalBadgeDimmerFadeInDuration = 0.15f;
  float finalBadgeAppearDuration = 0.6f;
  float finalBadgeHoldDuration = 1.35f;
  float finalBadgeMoveToTabDuration = 0.6f;
  float finalBadgeFadeOutDuration = 0.3f;
  // Cans that a win has brought.
  float delayToMoveAwardedCan = 0.25f;
  float awardedCanToBadgeDuration = 0.5f;
  Easing awardedCanToBadgeTweening = Easing::CubeIn;
  float delayBetweenCansToMove = 0.5f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

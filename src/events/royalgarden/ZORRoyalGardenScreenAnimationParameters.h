#pragma once

#include "engine/assets/Asset.h"

namespace ZOR {

// How long things take in the garden, in seconds.
class ZORRoyalGardenScreenAnimationParameters final : public engine::Definition {
 public:
  float newBoardTransitionSlideOutDuration = 0.4f;
  float newBoardTransitionSlideInDuration = 0.4f;
  // A finished garden: from one cell, kind of thing or piece of path to the next.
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
  float progressViewCheckmarkScaleInDuration = 0.5f;
  float progressViewCheckmarkScaleInAmount = 3.0f;
  float progressViewCheckmarkFadeInDuration = 0.1f;
  // The pot of all gardens. Its clip lasts as long.
  float finalBadgeDimmerFadeInDuration = 0.15f;
  float finalBadgeAppearDuration = 0.6f;
  float finalBadgeHoldDuration = 1.35f;
  float finalBadgeMoveToTabDuration = 0.6f;
  float finalBadgeFadeOutDuration = 0.3f;
  // Cans that a win has brought.
  float delayToMoveAwardedCan = 0.25f;
  float awardedCanToBadgeDuration = 0.5f;
  float delayBetweenCansToMove = 0.5f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

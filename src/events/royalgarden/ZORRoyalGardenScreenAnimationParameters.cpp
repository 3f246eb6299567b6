#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

void ZORRoyalGardenScreenAnimationParameters::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("newBoardTransitionSlideOutDuration", newBoardTransitionSlideOutDuration);
  fields("newBoardTransitionSlideOutEaseType", newBoardTransitionSlideOutEaseType);
  fields("newBoardTransitionSlideInDuration", newBoardTransitionSlideInDuration);
  fields("newBoardTransitionSlideInEaseType", newBoardTransitionSlideInEaseType);
  fields("gameWonClearWeedsInterval", gameWonClearWeedsInterval);
  fields("gameWonClearWeedsPhaseEndDelay", gameWonClearWeedsPhaseEndDelay);
  fields("gameWonGrassRevealInterval", gameWonGrassRevealInterval);
  fields("gameWonDecorationRevealInterval", gameWonDecorationRevealInterval);
  fields("gameWonPathRevealInterval", gameWonPathRevealInterval);
  fields("flowerPotGrowthDelay", flowerPotGrowthDelay);
  fields("flowerPotGrowthDuration", flowerPotGrowthDuration);
  fields("gameWonFinalCelebrationEffectStartDelay", gameWonFinalCelebrationEffectStartDelay);
  fields("sparkleMovementIntroDelay", sparkleMovementIntroDelay);
  fields("sparkleMovementDuration", sparkleMovementDuration);
  fields("sparkleMovementFinishedDelay", sparkleMovementFinishedDelay);
  fields("eventCompleteMessageFadeInDuration", eventCompleteMessageFadeInDuration);
  fields("eventCompleteMessageTextScaleInDuration", eventCompleteMessageTextScaleInDuration);
  fields("eventCompleteMessageTextScaleInAmount", eventCompleteMessageTextScaleInAmount);
  fields("eventCompleteMessageTextScaleInTweenEasing", eventCompleteMessageTextScaleInTweenEasing);
  fields("progressViewCheckmarkScaleInDuration", progressViewCheckmarkScaleInDuration);
  fields("progressViewCheckmarkScaleInAmount", progressViewCheckmarkScaleInAmount);
  fields("progressViewCheckmarkScaleInTweenEasing", progressViewCheckmarkScaleInTweenEasing);
  fields("progressViewCheckmarkFadeInDuration", progressViewCheckmarkFadeInDuration);
  fields("finalBadgeDimmerFadeInDuration", finalBadgeDimmerFadeInDuration);
  fields("finalBadgeAppearDuration", finalBadgeAppearDuration);
  fields("finalBadgeHoldDuration", finalBadgeHoldDuration);
  fields("finalBadgeMoveToTabDuration", finalBadgeMoveToTabDuration);
  fields("finalBadgeFadeOutDuration", finalBadgeFadeOutDuration);
  fields("delayToMoveAwardedCan", delayToMoveAwardedCan);
  fields("awardedCanToBadgeDuration", awardedCanToBadgeDuration);
  fields("awardedCanToBadgeTweening", awardedCanToBadgeTweening);
  fields("delayBetweenCansToMove", delayBetweenCansToMove);
}

ENGINE_DEFINITION(ZORRoyalGardenScreenAnimationParameters)

}  // namespace ZOR

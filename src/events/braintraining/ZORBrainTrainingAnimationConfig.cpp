#include "events/braintraining/ZORBrainTrainingAnimationConfig.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

void ZORBrainTrainingAnimationConfig::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("defaultScale", defaultScale);
  fields("scaleUpScale", scaleUpScale);
  fields("spawnScaleUp", spawnScaleUp);
  fields("spawnScaleDown", spawnScaleDown);
  fields("iconToPlayfieldButtonPosition", iconToPlayfieldButtonPosition);
  fields("outroScaleDown", outroScaleDown);
  fields("outroFadeOut", outroFadeOut);
  fields("playfieldButtonScaleUpScale", playfieldButtonScaleUpScale);
  fields("playfieldButtonPulse", playfieldButtonPulse);
  fields("playfieldButtonShakeNumTimes", playfieldButtonShakeNumTimes);
  fields("playfieldButtonShakeDistance", playfieldButtonShakeDistance);
  fields("playfieldButtonShake", playfieldButtonShake);
  fields("playfieldButtonResetDelay", playfieldButtonResetDelay);
  fields("awardAnimationDelayBeforeAnimatingPoints", awardAnimationDelayBeforeAnimatingPoints);
  fields("awardAnimationBrainMovementParams", awardAnimationBrainMovementParams);
  fields("awardAnimationBrainMovementSpreadRatio", awardAnimationBrainMovementSpreadRatio);
  fields("awardAnimationAllBrainsMovementMinDuration", awardAnimationAllBrainsMovementMinDuration);
  fields("awardAnimationAllBrainsMovementMaxDuration", awardAnimationAllBrainsMovementMaxDuration);
  fields("awardAnimationAllBrainsMovementCountMax", awardAnimationAllBrainsMovementCountMax);
  fields("awardAnimationBrainFadeInOutDurationRatio", awardAnimationBrainFadeInOutDurationRatio);
  fields("pointsBrainImageSlider", pointsBrainImageSlider);
  fields("pointsTextShakeNumTimes", pointsTextShakeNumTimes);
  fields("pointsTextShakeDistance", pointsTextShakeDistance);
  fields("pointsTextShake", pointsTextShake);
  fields("defaultColor", defaultColor);
  fields("glowColor", glowColor);
  fields("brainBulbImageGlowUp", brainBulbImageGlowUp);
  fields("brainBulbImageGlowDown", brainBulbImageGlowDown);
  fields("brainBulbLightRaysFadeOut", brainBulbLightRaysFadeOut);
  fields("badgeDefaultScale", badgeDefaultScale);
  fields("badgeScaleUpScale", badgeScaleUpScale);
  fields("introFadeIn", introFadeIn);
  fields("badgeSpawnScaleUp", badgeSpawnScaleUp);
  fields("badgeMoveUp", badgeMoveUp);
  fields("nextBadgeFadeIn", nextBadgeFadeIn);
  fields("pointsBrainImageSliderDrain", pointsBrainImageSliderDrain);
}

ENGINE_DEFINITION(ZORBrainTrainingAnimationConfig)

}  // namespace ZOR

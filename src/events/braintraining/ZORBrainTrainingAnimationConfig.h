#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "events/core/ZOREventAnimationParams.h"

namespace ZOR {

// How points fly, and how the page fills its bars and presents a badge. Each part of the page's presentation begins
// when the one before it has ended.
class ZORBrainTrainingAnimationConfig final : public engine::Definition {
 public:
  using Params = ZOREventAnimationParams;

  // --- One point, from where it was earned to where it counts ---
  float defaultScale = 1.0f;
  float scaleUpScale = 1.5f;
  Params spawnScaleUp;
  Params spawnScaleDown;
  Params iconToPlayfieldButtonPosition;
  Params outroScaleDown;
  Params outroFadeOut;
  // What a point flies to pulses when the point counts, and shakes when its side was full already.
  float playfieldButtonScaleUpScale = 1.3f;
  Params playfieldButtonPulse;
  int32_t playfieldButtonShakeNumTimes = 2;
  float playfieldButtonShakeDistance = 60.0f;
  Params playfieldButtonShake;
  float playfieldButtonResetDelay = 1.0f;

  // --- The page: points fly into a bar, and it fills ---
  float awardAnimationDelayBeforeAnimatingPoints = 0.5f;
  Params awardAnimationBrainMovementParams;
  float awardAnimationBrainMovementSpreadRatio = 0.25f;  // to the side, as a share of the way
  // How long all points together take, from a single one up to CountMax of them.
  float awardAnimationAllBrainsMovementMinDuration = 0.75f;
  float awardAnimationAllBrainsMovementMaxDuration = 1.8f;
  float awardAnimationAllBrainsMovementCountMax = 60.0f;
  float awardAnimationBrainFadeInOutDurationRatio = 0.2f;
  Params pointsBrainImageSlider;
  int32_t pointsTextShakeNumTimes = 2;
  float pointsTextShakeDistance = 10.0f;
  Params pointsTextShake;

  // --- A badge is won ---
  engine::Color defaultColor{1.0f, 1.0f, 1.0f, 0.0f};  // of the light in the bulb: off, and on
  engine::Color glowColor{1.0f, 1.0f, 1.0f, 1.0f};
  Params brainBulbImageGlowUp;
  Params brainBulbImageGlowDown;
  Params brainBulbLightRaysFadeOut;
  float badgeDefaultScale = 1.0f;
  float badgeScaleUpScale = 2.0f;
  Params introFadeIn;
  Params badgeSpawnScaleUp;
  Params badgeMoveUp;
  Params nextBadgeFadeIn;
  Params pointsBrainImageSliderDrain;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "events/core/ZOREventAnimationParams.h"

namespace ZOR {

// How long the animations of a brain training event take, and how far things move in them.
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
  // The button to which a point flies pulses when the point counts. It shakes if the player has enough points already.
  float playfieldButtonScaleUpScale = 1.3f;
  Params playfieldButtonPulse;
  int32_t playfieldButtonShakeNumTimes = 2;
  float playfieldButtonShakeDistance = 60.0f;
  Params playfieldButtonShake;
  float playfieldButtonResetDelay = 1.0f;

  // --- The page: points fly into a bar, and it fills ---
  float awardAnimationDelayBeforeAnimatingPoints = 0.5f;
  Params awardAnimationBrainMovementParams;
  float awardAnimationBrainMovementSpreadRatio = 0.25f;  // how far points stray to the side, as a share of their way
  // How long all points together take. A single point takes the shortest time, and CountMax points or more take the
  // longest.
  float awardAnimationAllBrainsMovementMinDuration = 0.75f;
  float awardAnimationAllBrainsMovementMaxDuration = 1.8f;
  float awardAnimationAllBrainsMovementCountMax = 60.0f;
  float awardAnimationBrainFadeInOutDurationRatio = 0.2f;
  Params pointsBrainImageSlider;
  int32_t pointsTextShakeNumTimes = 2;
  float pointsTextShakeDistance = 10.0f;
  Params pointsTextShake;

  // --- A badge is won ---
  engine::Color defaultColor{1.0f, 1.0f, 1.0f, 0.0f};  // the colour of the light bulb when it is off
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

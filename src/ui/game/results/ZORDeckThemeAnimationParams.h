#pragma once

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// The times of the animation that shows the progress towards a deck theme, in seconds. Delays count from the start of
// the animation.
class ZORDeckThemeAnimationParams final : public engine::Definition {
 public:
  float progressFillDelay = 0.0f;
  float progressFillDuration = 1.0f;
  engine::Curve progressFillCurve;
  float progressTextDelay = 0.0f;  // when the text below the bar changes
  float maskFadeDuration = 0.5f;   // the text's fade out and in, together
  engine::Curve maskFadeCurve;
  float earnedDelay = 0.0f;  // when the animation of an earned theme begins

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

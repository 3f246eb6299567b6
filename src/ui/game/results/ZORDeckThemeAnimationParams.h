#pragma once

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// When each part of a deck theme's progress moves, in seconds from its beginning.
class ZORDeckThemeAnimationParams final : public engine::Definition {
 public:
  float progressFillDelay = 0.0f;  // the bar
  float progressFillDuration = 1.0f;
  engine::Curve progressFillCurve;
  float progressTextDelay = 0.0f;  // the words below it fade out and in again
  float maskFadeDuration = 0.5f;   // both together
  engine::Curve maskFadeCurve;
  float earnedDelay = 0.0f;  // the cards, when they are the player's now

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

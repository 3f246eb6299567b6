#pragma once

#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// The timing of a tween, as a designer sets it in a file. A screen that animates in several steps has a file for each
// step.
// This game doesn't use the class.
class ZORTweenerParams final : public engine::Definition {
 public:
  float duration = 1.0f;
  float delay = 0.0f;
  ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::Linear;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

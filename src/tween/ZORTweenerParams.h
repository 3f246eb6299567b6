#pragma once

#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// The timing of one tween as a designer sets it. Screens that animate in steps have one for each.
class ZORTweenerParams final : public engine::Definition {
 public:
  float duration = 1.0f;
  float delay = 0.0f;
  ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::Linear;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

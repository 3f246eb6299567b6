#pragma once

#include "engine/animation/Curve.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// The timing of one animation on a screen of an event.
struct ZOREventAnimationParams {
  float duration = 1.0f;
  float delay = 0.0f;
  engine::Curve animationCurve;  // a curve without keys is a straight line

  float GetDurationDelaySum() const { return duration + delay; }
  ZORTweenTiming Timing(engine::Callback<> onComplete = nullptr) const {
    return {.duration = duration, .delay = delay, .onComplete = std::move(onComplete), .animCurve = animationCurve};
  }
  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR

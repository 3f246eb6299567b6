#pragma once

#include "engine/animation/Curve.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// One movement on a screen of an event: how long it takes, when it begins, and its course.
struct ZOREventAnimationParams {
  float duration = 1.0f;
  float delay = 0.0f;
  engine::Curve animationCurve;  // straight without keys

  float GetDurationDelaySum() const { return duration + delay; }
  ZORTweenTiming Timing(engine::Callback<> onComplete = nullptr) const {
    return {.duration = duration, .delay = delay, .onComplete = std::move(onComplete), .animCurve = animationCurve};
  }
  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR

#pragma once

#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Hands its eased factor to a function in every update. The factor leaves 0..1 with easings that overshoot. Also a
// plain timer: a delay and a completion.
class ZORGenericTweener final : public ZORTweenerBase {
 public:
  // Gets the eased factor and whether it is the last call. A lambda may take the factor alone.
  using PerformTweenFunction = engine::Callback<float, bool>;

  ZORGenericTweener() = default;
  explicit ZORGenericTweener(PerformTweenFunction argTweenUpdateFunction, const ZORTweenTiming& timing = {}) {
    Init(std::move(argTweenUpdateFunction), timing);
  }
  explicit ZORGenericTweener(float argDelay, OnTweenCompletedCallback onCompleted = nullptr) {
    ZORTweenerBase::Init({.duration = 0.0f, .delay = argDelay, .onComplete = std::move(onCompleted)});
  }
  void Init(PerformTweenFunction argTweenUpdateFunction, const ZORTweenTiming& timing = {});

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  PerformTweenFunction _tweenUpdateFunction;
};

}  // namespace ZOR

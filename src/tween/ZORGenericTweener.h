#pragma once

#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Calls a function with the eased progress in every update. With some easings, the progress goes below 0 or above 1.
// This tween can also serve as a timer, with a delay and a completion.
class ZORGenericTweener final : public ZORTweenerBase {
 public:
  // Gets the eased progress, and whether this is the last call. A lambda may leave out the second argument.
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

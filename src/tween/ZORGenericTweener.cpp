#include "tween/ZORGenericTweener.h"

namespace ZOR {

void ZORGenericTweener::Init(PerformTweenFunction argTweenUpdateFunction, const ZORTweenTiming& timing) {
  _tweenUpdateFunction = std::move(argTweenUpdateFunction);
  ZORTweenerBase::Init(timing);
}

void ZORGenericTweener::PerformTween(float argTweenFactor, bool isFinished) {
  _tweenUpdateFunction(argTweenFactor, isFinished);
}

}  // namespace ZOR

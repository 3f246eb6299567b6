#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

void ZORTransformTweenerBase::Init(glm::vec3 argFrom, glm::vec3 argTo, engine::Ref<engine::Transform> argTarget,
                                   bool argTweenInWorldSpace, const ZORTweenTiming& timing) {
  ZORVector3Tweener::Init(argFrom, argTo, timing);
  _target = argTarget;
  _tweenInWorldSpace = argTweenInWorldSpace;
}

void ZORTransformTweenerBase::CleanupTweenForReuse() {
  ZORVector3Tweener::CleanupTweenForReuse();
  _target = nullptr;
}

void ZORTransformTweenerBase::PerformTween(float argTweenFactor, bool isFinished) {
  if (!_target) return;
  ZORVector3Tweener::PerformTween(argTweenFactor, isFinished);
  Write(*_target, value());
}

}  // namespace ZOR

#include "tween/ZORSpinTween.h"

#include <cmath>

namespace ZOR {

void ZORSpinTween::Init(float argRevolutions, engine::Ref<engine::Transform> argTarget, bool argRotateX,
                        bool argRotateY, bool argRotateZ, bool argTweenInWorldSpace, const ZORTweenTiming& timing) {
  ZORTweenerBase::Init(timing);
  _target = argTarget;
  revolutions = argRevolutions;
  tweenInWorldSpace = argTweenInWorldSpace;
  rotateX = argRotateX;
  rotateY = argRotateY;
  rotateZ = argRotateZ;
}

void ZORSpinTween::PerformTween(float argTweenFactor, bool) {
  if (!_target) return;
  const float angle = std::fmod(revolutions * 360.0f * argTweenFactor, 360.0f);
  glm::vec3 angles = tweenInWorldSpace ? _target->eulerAngles() : _target->localEulerAngles();
  if (rotateX) angles.x = angle;
  if (rotateY) angles.y = angle;
  if (rotateZ) angles.z = angle;
  if (tweenInWorldSpace) {
    _target->eulerAngles(angles);
  } else {
    _target->localEulerAngles(angles);
  }
}

}  // namespace ZOR

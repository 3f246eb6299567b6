#include "tween/ZORRotationTweener.h"

namespace ZOR {

void ZORRotationTweener::SetQuaternionInterpolationEnabled(bool quaternionLerpEnabled) {
  if (tweenStarted() || quaternionLerpEnabled == _useQuaternionInterpolation) return;
  _useQuaternionInterpolation = quaternionLerpEnabled;
  if (!quaternionLerpEnabled) return;
  _fromQuaternion = engine::FromEuler(from());
  _toQuaternion = engine::FromEuler(to());
}

void ZORRotationTweener::PerformTween(float argTweenFactor, bool isFinished) {
  if (!_useQuaternionInterpolation) {
    ZORTransformTweener::PerformTween(argTweenFactor, isFinished);
    return;
  }
  if (!target()) return;
  const float t = std::clamp(argTweenFactor, 0.0f, 1.0f);
  const float side = glm::dot(_fromQuaternion, _toQuaternion) < 0.0f ? -1.0f : 1.0f;  // takes the shorter way round
  const glm::quat rotation = glm::normalize(_fromQuaternion * (1.0f - t) + _toQuaternion * (side * t));
  value(engine::ToEuler(rotation));
  onTween()(value());
  Write(*target(), rotation);
}

void ZORRotationTweener::Write(engine::Transform& target, glm::vec3 value) {
  Write(target, engine::FromEuler(value));
}

void ZORRotationTweener::Write(engine::Transform& target, glm::quat rotation) {
  if (tweenInWorldSpace()) {
    target.rotation(rotation);
  } else {
    target.localRotation(rotation);
  }
}

}  // namespace ZOR

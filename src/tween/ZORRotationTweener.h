#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Turns an object between two sets of Euler angles in degrees. They are numbers: from 350 to 10 it turns back through
// 180. With quaternion interpolation it takes the shortest way.
class ZORRotationTweener : public ZORTransformTweener<ZORRotationTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

  // Before the first update, and once both ends are set.
  void SetQuaternionInterpolationEnabled(bool quaternionLerpEnabled);

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;
  void Write(engine::Transform& target, glm::vec3 value) override;

 private:
  void Write(engine::Transform& target, glm::quat rotation);

  bool _useQuaternionInterpolation = false;
  glm::quat _fromQuaternion{1.0f, 0.0f, 0.0f, 0.0f};
  glm::quat _toQuaternion{1.0f, 0.0f, 0.0f, 0.0f};
};

}  // namespace ZOR

#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Turns an object between two sets of Euler angles in degrees. They are numbers: from 350 to 10 it turns back through
// 180. With quaternion interpolation it takes the shortest way.
class ZORRotationTweener : public ZORTransformTweener<ZORRotationTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

  // Unlike pooled tweens of other kinds, this one can run again.
  static std::shared_ptr<ZORRotationTweener> GetPooledTween(glm::vec3 argFrom, glm::vec3 argTo,
                                                            engine::Ref<engine::Transform> argTarget,
                                                            bool argTweenInWorldSpace = false,
                                                            const ZORTweenTiming& timing = {}) {
    return engine::Make<ZORRotationTweener>(argFrom, argTo, argTarget, argTweenInWorldSpace, timing);
  }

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

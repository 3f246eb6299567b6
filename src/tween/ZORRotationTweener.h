#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Turns an object from one set of Euler angles to another, in degrees. The angles change like plain numbers, so the way
// from 350 to 10 leads back through 180. Quaternion interpolation takes the shortest way instead.
class ZORRotationTweener : public ZORTransformTweener<ZORRotationTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

  // Pooled tweens of other kinds run only once, but this one can run again.
  static std::shared_ptr<ZORRotationTweener> GetPooledTween(glm::vec3 argFrom, glm::vec3 argTo,
                                                            engine::Ref<engine::Transform> argTarget,
                                                            bool argTweenInWorldSpace = false,
                                                            const ZORTweenTiming& timing = {}) {
    return engine::Make<ZORRotationTweener>(argFrom, argTo, argTarget, argTweenInWorldSpace, timing);
  }

  // Call this before the first update, after both ends are set.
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

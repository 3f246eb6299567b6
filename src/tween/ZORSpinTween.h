#pragma once

#include "engine/scene/Transform.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Turns an object a number of times about the chosen axes. Its angle starts at 0, whatever the angle was before.
// This game doesn't use the class.
class ZORSpinTween final : public ZORTweenerBase, public virtual ZAVITargetTweener<engine::Transform> {
 public:
  ZORSpinTween() = default;
  ZORSpinTween(float argRevolutions, engine::Ref<engine::Transform> argTarget, bool argRotateX = false,
               bool argRotateY = false, bool argRotateZ = true, bool argTweenInWorldSpace = false,
               const ZORTweenTiming& timing = {}) {
    Init(argRevolutions, argTarget, argRotateX, argRotateY, argRotateZ, argTweenInWorldSpace, timing);
  }
  void Init(float argRevolutions, engine::Ref<engine::Transform> argTarget, bool argRotateX = false,
            bool argRotateY = false, bool argRotateZ = true, bool argTweenInWorldSpace = false,
            const ZORTweenTiming& timing = {});
  static std::shared_ptr<ZORSpinTween> GetPooledTween(float argRevolutions, engine::Ref<engine::Transform> argTarget,
                                                      bool argRotateX = false, bool argRotateY = false,
                                                      bool argRotateZ = true, bool argTweenInWorldSpace = false,
                                                      const ZORTweenTiming& timing = {}) {
    return MakePooled<ZORSpinTween>(argRevolutions, argTarget, argRotateX, argRotateY, argRotateZ, argTweenInWorldSpace,
                                    timing);
  }

  engine::Ref<engine::Transform> target() const override { return _target; }

  // May be a fraction. Negative numbers turn the other way.
  float revolutions = 1.0f;
  bool rotateX = false;
  bool rotateY = false;
  bool rotateZ = true;
  bool tweenInWorldSpace = false;

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  engine::Ref<engine::Transform> _target;
};

}  // namespace ZOR

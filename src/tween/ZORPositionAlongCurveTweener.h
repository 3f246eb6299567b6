#pragma once

#include "tween/ZORPositionTweener.h"

namespace ZOR {

// Moves an object from one point to another on a curved way. The curve gives the distance from the straight line, in
// units. An empty curve rises from 0 to 1.
// This game doesn't use the class.
class ZORPositionAlongCurveTweener final : public ZORPositionTweener {
 public:
  ZORPositionAlongCurveTweener() = default;
  ZORPositionAlongCurveTweener(glm::vec3 argFrom, glm::vec3 argTo, engine::Ref<engine::Transform> argTarget,
                               engine::Curve argPositionCurve, bool argTweenInWorldSpace = false,
                               const ZORTweenTiming& timing = {});
  static std::shared_ptr<ZORPositionAlongCurveTweener> GetPooledTween(glm::vec3 argFrom, glm::vec3 argTo,
                                                                      engine::Ref<engine::Transform> argTarget,
                                                                      engine::Curve argPositionCurve,
                                                                      bool argTweenInWorldSpace = false,
                                                                      const ZORTweenTiming& timing = {}) {
    return MakePooled<ZORPositionAlongCurveTweener>(argFrom, argTo, argTarget, std::move(argPositionCurve),
                                                    argTweenInWorldSpace, timing);
  }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  engine::Curve _positionCurve;
};

}  // namespace ZOR

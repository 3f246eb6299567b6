#include "tween/ZORPositionAlongCurveTweener.h"

#include <algorithm>

namespace ZOR {

ZORPositionAlongCurveTweener::ZORPositionAlongCurveTweener(glm::vec3 argFrom, glm::vec3 argTo,
                                                           engine::Ref<engine::Transform> argTarget,
                                                           engine::Curve argPositionCurve, bool argTweenInWorldSpace,
                                                           const ZORTweenTiming& timing)
    : ZORPositionTweener(argFrom, argTo, argTarget, argTweenInWorldSpace, timing),
      _positionCurve(argPositionCurve.empty() ? engine::Curve::Line(0.0f, 0.0f, 1.0f, 1.0f)
                                              : std::move(argPositionCurve)) {}

void ZORPositionAlongCurveTweener::PerformTween(float argTweenFactor, bool) {
  if (!target()) return;
  const glm::vec3 way = to() - from();
  const float length = glm::length(way);
  const glm::vec3 offset(std::clamp(argTweenFactor, 0.0f, 1.0f) * length, _positionCurve.Evaluate(argTweenFactor),
                         0.0f);
  const glm::quat turn =
      length > 0.0f ? engine::FromToRotation({1.0f, 0.0f, 0.0f}, way) : glm::quat(1.0f, 0.0f, 0.0f, 0.0f);
  value(turn * offset + from());
  Write(*target(), value());
}

}  // namespace ZOR

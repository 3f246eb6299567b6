#include "tween/ZORBezierCurve.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace ZOR {

glm::vec3 ZORBezierCurve::operator[](float argNormalizedTime) const {
  return GetPointAlongCurve(std::clamp(argNormalizedTime, 0.0f, 1.0f));
}

glm::vec3 ZORBezierCurve::GetPointAlongCurve(float argNormalizedTime) const {
  const float t = argNormalizedTime;
  const float u = 1.0f - t;
  const auto& p = _points;
  switch (_degree) {
    case 1:
      return u * p[0] + t * p[1];
    case 2:
      return u * u * p[0] + 2.0f * u * t * p[1] + t * t * p[2];
    default:
      return u * u * u * p[0] + 3.0f * u * u * t * p[1] + 3.0f * u * t * t * p[2] + t * t * t * p[3];
  }
}

glm::vec3 ZORBezierCurve::GetTangentAlongCurve(float argNormalizedTime) const {
  const float t = argNormalizedTime;
  const float u = 1.0f - t;
  const auto& p = _points;
  switch (_degree) {
    case 1:
      return p[1] - p[0];
    case 2:
      return 2.0f * u * (p[1] - p[0]) + 2.0f * t * (p[2] - p[1]);
    default:
      return 3.0f * u * u * (p[1] - p[0]) + 6.0f * u * t * (p[2] - p[1]) + 3.0f * t * t * (p[3] - p[2]);
  }
}

float ZORBezierCurve::GetLengthOfCurve(int32_t argNumSteps) const {
  if (_degree == 1) return glm::distance(_points[0], _points[1]);
  float length = 0.0f;
  glm::vec3 last = GetStartPoint();
  for (int32_t i = 1; i <= argNumSteps; ++i) {
    const glm::vec3 point = GetPointAlongCurve(static_cast<float>(i) / static_cast<float>(argNumSteps));
    length += glm::distance(last, point);
    last = point;
  }
  return length;
}

}  // namespace ZOR

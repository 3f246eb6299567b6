#include "tween/ZORBezierPath.h"

#include <algorithm>

namespace ZOR {

ZORBezierPath::ZORBezierPath(std::vector<ZORBezierCurve> argBezierCurves) {
  for (const ZORBezierCurve& curve : argBezierCurves) AddBezierCurve(curve);
}

void ZORBezierPath::AddBezierCurve(const ZORBezierCurve& argBezierCurve) {
  _bezierCurves.push_back(argBezierCurve);
  _lengths.push_back(argBezierCurve.GetLengthOfCurve());
  _totalCurveLength += _lengths.back();
}

glm::vec3 ZORBezierPath::GetPointOnPath(float argNormalizedTime) const {
  return GetPointAndTanAlongPath(std::max(argNormalizedTime, 0.0f)).point;
}

ZORBezierPath::PointAndTangent ZORBezierPath::GetPointAndTanAlongPath(float argNormalizedTime) const {
  if (_bezierCurves.empty()) return {};
  const float target = _totalCurveLength * std::min(argNormalizedTime, 1.0f);
  size_t i = 0;
  float sum = _lengths[0];
  while (sum < target && i + 1 < _bezierCurves.size()) sum += _lengths[++i];
  const float length = _lengths[i];
  const float time = length > 0.0f ? (length - (sum - target)) / length : 0.0f;
  return {_bezierCurves[i].GetPointAlongCurve(time), _bezierCurves[i].GetTangentAlongCurve(time)};
}

std::vector<glm::vec2> ZORBezierPath::GetPointsAlongPath(int32_t numberOfSamples) const {
  std::vector<glm::vec2> points;
  const float step = 1.0f / static_cast<float>(numberOfSamples);
  for (int32_t i = 0; i < numberOfSamples; ++i) points.emplace_back(GetPointOnPath(static_cast<float>(i) * step));
  return points;
}

}  // namespace ZOR

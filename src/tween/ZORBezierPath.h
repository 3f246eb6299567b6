#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "tween/ZORBezierCurve.h"

namespace ZOR {

// A chain of curves that is read at a time from 0 to 1, which is spread over them by their lengths. Inside one curve it
// is the curve's own parameter. An empty path is the point 0.
class ZORBezierPath {
 public:
  struct PointAndTangent {
    glm::vec3 point{0.0f};
    glm::vec3 tangent{0.0f};
  };

  ZORBezierPath() = default;
  explicit ZORBezierPath(std::vector<ZORBezierCurve> argBezierCurves);

  void AddBezierCurve(const ZORBezierCurve& argBezierCurve);
  const std::vector<ZORBezierCurve>& bezierCurves() const { return _bezierCurves; }
  int32_t totalCurves() const { return static_cast<int32_t>(_bezierCurves.size()); }
  float totalCurveLength() const { return _totalCurveLength; }

  glm::vec3 GetPointOnPath(float argNormalizedTime) const;
  // Times below 0 go on before the start.
  glm::vec3 GetTangentAlongPath(float argNormalizedTime) const {
    return GetPointAndTanAlongPath(argNormalizedTime).tangent;
  }
  PointAndTangent GetPointAndTanAlongPath(float argNormalizedTime) const;
  // Evenly spread in time, from the start; the end isn't among them.
  std::vector<glm::vec2> GetPointsAlongPath(int32_t numberOfSamples) const;

  // Where the part begins that a reader of paths is at. The path itself doesn't use it.
  glm::vec2 startPoint{0.0f};

 private:
  std::vector<ZORBezierCurve> _bezierCurves;
  std::vector<float> _lengths;
  float _totalCurveLength = 0.0f;
};

}  // namespace ZOR

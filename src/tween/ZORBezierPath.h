#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "tween/ZORBezierCurve.h"

namespace ZOR {

// A chain of curves. A time from 0 to 1 gives a point on the path, and longer curves get a larger part of this time. An
// empty path always gives the point 0.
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
  // A time below 0 gives the tangent of the first curve, continued beyond its start.
  glm::vec3 GetTangentAlongPath(float argNormalizedTime) const {
    return GetPointAndTanAlongPath(argNormalizedTime).tangent;
  }
  PointAndTangent GetPointAndTanAlongPath(float argNormalizedTime) const;
  // Returns points at equal distances in time. The first is the start of the path, and the end is left out.
  std::vector<glm::vec2> GetPointsAlongPath(int32_t numberOfSamples) const;

  // Where the latest part of the path begins. Only code that builds a path from several parts uses this.
  glm::vec2 startPoint{0.0f};

 private:
  std::vector<ZORBezierCurve> _bezierCurves;
  std::vector<float> _lengths;
  float _totalCurveLength = 0.0f;
};

}  // namespace ZOR

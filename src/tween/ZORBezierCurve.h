#pragma once

#include <array>
#include <cstdint>
#include <glm/vec3.hpp>

namespace ZOR {

// A curve through space given by two ends and up to two control points: a straight line, a quadratic or a cubic curve.
class ZORBezierCurve {
 public:
  static constexpr int32_t LENGTH_CALCULATION_STEPS = 10;

  ZORBezierCurve(glm::vec3 argStartPoint, glm::vec3 argEndPoint) : _points{argStartPoint, argEndPoint}, _degree(1) {}
  ZORBezierCurve(glm::vec3 argStartPoint, glm::vec3 argControlPoint, glm::vec3 argEndPoint)
      : _points{argStartPoint, argControlPoint, argEndPoint}, _degree(2) {}
  ZORBezierCurve(glm::vec3 argStartPoint, glm::vec3 argControlPointA, glm::vec3 argControlPointB, glm::vec3 argEndPoint)
      : _points{argStartPoint, argControlPointA, argControlPointB, argEndPoint}, _degree(3) {}

  // The point at a time from 0 to 1. Earlier and later times give the ends of the curve.
  glm::vec3 operator[](float argNormalizedTime) const;
  // Times outside of 0 to 1 give points beyond the ends.
  glm::vec3 GetPointAlongCurve(float argNormalizedTime) const;
  // The derivative of the curve, which isn't normalized.
  glm::vec3 GetTangentAlongCurve(float argNormalizedTime) const;
  glm::vec3 GetStartPoint() const { return _points[0]; }
  glm::vec3 GetEndPoint() const { return _points[_degree]; }
  // Returns the curve's length, measured along `argNumSteps` straight pieces. The length of a straight line is exact.
  float GetLengthOfCurve(int32_t argNumSteps = LENGTH_CALCULATION_STEPS) const;

 private:
  std::array<glm::vec3, 4> _points{};
  int32_t _degree;
};

}  // namespace ZOR

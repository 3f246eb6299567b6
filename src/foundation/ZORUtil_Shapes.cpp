#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr float kOpen = 2147483648.0f;  // stands for a side without a limit
constexpr size_t kCorners = 5;

}  // namespace

glm::vec3 ZORUtil::FindMidpointOfPoints(const std::vector<glm::vec3>& list) {
  glm::vec3 sum(0.0f);
  for (const glm::vec3& point : list) sum += point;
  return sum / static_cast<float>(list.size());
}

float ZORUtil::GetTotalLengthOfAllLineSegments(const std::vector<glm::vec3>& lineSegments) {
  float length = 0.0f;
  for (size_t i = 1; i < lineSegments.size(); ++i) length += glm::distance(lineSegments[i - 1], lineSegments[i]);
  return length;
}

engine::Ray ZORUtil::GetRayAtDistanceAlongLineSegments(const std::vector<glm::vec3>& lineSegments, float distance) {
  if (lineSegments.size() < 2) return {glm::vec3(0.0f), glm::vec3(0.0f)};
  float before = 0.0f;
  for (size_t i = 1;; ++i) {
    const glm::vec3 segment = lineSegments[i] - lineSegments[i - 1];
    const float length = glm::length(segment);
    if (before + length < distance && i + 1 < lineSegments.size()) {
      before += length;
      continue;
    }
    const bool hasLength = length > 0.00001f;
    const float fraction = hasLength ? std::clamp((distance - before) / length, 0.0f, 1.0f) : 0.0f;
    return {lineSegments[i - 1] + segment * fraction, hasLength ? segment / length : glm::vec3(0.0f)};
  }
}

std::vector<glm::vec3> ZORUtil::FindShapeVertices(const std::vector<glm::vec3>& shapePoints,
                                                  float minAngleDegreesToBeConsideredVertex,
                                                  int32_t numLineSegmentsToDivideInto,
                                                  float findVertexWindowSizeRatio) {
  if (shapePoints.empty()) return {};
  std::vector<glm::vec3> corners{shapePoints.front()};
  const float length = GetTotalLengthOfAllLineSegments(shapePoints);
  const float window = length * findVertexWindowSizeRatio;
  const float step = length / static_cast<float>(numLineSegmentsToDivideInto);
  const float turned = std::cos(glm::radians(minAngleDegreesToBeConsideredVertex));
  for (float place = window; place + window < length; place += step) {
    const glm::vec3 here = GetRayAtDistanceAlongLineSegments(shapePoints, place).direction;
    const glm::vec3 ahead = GetRayAtDistanceAlongLineSegments(shapePoints, place + window).direction;
    if (glm::dot(here, ahead) > turned) continue;
    corners.push_back(GetRayAtDistanceAlongLineSegments(shapePoints, place + window * 0.5f).origin);
    place += window;
  }
  corners.push_back(shapePoints.back());
  return corners;
}

int32_t ZORUtil::FindBottomLeftMostVertexIndex(const std::vector<glm::vec3>& vertices, glm::vec3 midPoint) {
  const glm::vec3 diagonal = glm::normalize(glm::vec3(1.0f, 1.0f, 0.0f));
  int32_t best = -1;
  float bestCosine = -2.0f;
  for (size_t i = 0; i < vertices.size(); ++i) {
    const glm::vec3 way = midPoint - vertices[i];
    const float length = glm::length(way);
    const float cosine = length > 0.0f ? glm::dot(way / length, diagonal) : 1.0f;
    if (cosine <= bestCosine) continue;
    best = static_cast<int32_t>(i);
    bestCosine = cosine;
  }
  return best;
}

bool ZORUtil::IsShapeA5PointedStar(const std::vector<glm::vec3>& points) {
  if (points.size() < kCorners) return false;
  std::vector<glm::vec3> p(points.begin(), points.begin() + kCorners);
  std::rotate(p.begin(), p.begin() + FindBottomLeftMostVertexIndex(p, FindMidpointOfPoints(p)), p.end());
  // The corners in the order in which a finger draws a star: lower left, top, lower right, upper left, upper right.
  const float bottom = std::max(p[0].y, p[2].y);
  return IsPointInsideRect(p[0], -kOpen, p[1].x, -kOpen, p[3].y) &&
         IsPointInsideRect(p[1], p[0].x, p[2].x, std::max(p[3].y, p[4].y), kOpen) &&
         IsPointInsideRect(p[2], p[1].x, kOpen, -kOpen, std::min(p[3].y, p[4].y)) &&
         IsPointInsideRect(p[3], -kOpen, p[1].x, bottom, p[1].y) &&
         IsPointInsideRect(p[4], p[1].x, kOpen, bottom, p[1].y);
}

bool ZORUtil::IsShapeAW(const std::vector<glm::vec3>& points) {
  if (points.size() < kCorners) return false;
  // The corners of a W in their order: upper left, bottom, middle, bottom, upper right.
  const std::vector<glm::vec3>& p = points;
  const float top = std::max(p[0].y, p[4].y);
  const float tolerance = (top - std::min(p[1].y, p[3].y)) * 0.4f;
  return IsPointInsideRect(p[1], p[0].x, p[2].x, -kOpen, p[2].y) &&
         IsPointInsideRect(p[2], p[1].x, p[3].x, std::max(p[1].y, p[3].y), top + (p[0].y - p[1].y) * 0.15f) &&
         IsPointInsideRect(p[3], p[2].x, p[4].x, -kOpen, p[2].y) &&
         IsPointInsideRect(p[4], p[3].x, kOpen, p[0].y - tolerance, p[0].y + tolerance);
}

}  // namespace ZOR

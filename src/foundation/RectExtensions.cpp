#include "foundation/RectExtensions.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

namespace ZOR::RectExtensions {

engine::Rect Intersection(const engine::Rect& a, const engine::Rect& b) {
  if (!Intersects(a, b)) return {};
  return engine::Rect::FromCorners(glm::max(a.min(), b.min()), glm::min(a.max(), b.max()));
}

bool Contains(const engine::Rect& a, const engine::Rect& b) {
  return a.x <= b.x && a.xMax() >= b.xMax() && a.y <= b.y && a.yMax() >= b.yMax();
}

float Area(const engine::Rect& rect) {
  return rect.width * rect.height;
}

float SmallerDimension(const engine::Rect& rect) {
  return std::min(rect.width, rect.height);
}

float LargerDimension(const engine::Rect& rect) {
  return std::max(rect.width, rect.height);
}

float Diagonal(const engine::Rect& rect) {
  return std::hypot(rect.width, rect.height);
}

float AspectRatio(const engine::Rect& rect) {
  const float smaller = SmallerDimension(rect);
  return smaller == 0.0f ? 0.0f : LargerDimension(rect) / smaller;
}

}  // namespace ZOR::RectExtensions

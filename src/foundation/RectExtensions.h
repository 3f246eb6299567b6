#pragma once

#include "engine/core/Geometry.h"

// Rectangles that only touch don't intersect.
namespace ZOR::RectExtensions {

inline bool Intersects(const engine::Rect& a, const engine::Rect& b) {
  return a.Overlaps(b);
}
// All 0 when the rectangles don't intersect.
engine::Rect Intersection(const engine::Rect& a, const engine::Rect& b);
// Whether `a` holds all of `b`, edges included.
bool Contains(const engine::Rect& a, const engine::Rect& b);

float Area(const engine::Rect& rect);
float SmallerDimension(const engine::Rect& rect);
float LargerDimension(const engine::Rect& rect);
float Diagonal(const engine::Rect& rect);
// The longer side divided by the shorter one; 0 when the shorter side has no length.
float AspectRatio(const engine::Rect& rect);

}  // namespace ZOR::RectExtensions

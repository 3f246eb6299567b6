#pragma once

#include <algorithm>
#include <glm/common.hpp>
#include <glm/vec2.hpp>

namespace engine {

class DrawList;

// A box of pixels, counted from the lower left. `max` lies just outside of the box.
struct PixelBox {
  glm::ivec2 min{0};
  glm::ivec2 max{0};

  bool isEmpty() const { return min.x >= max.x || min.y >= max.y; }
  glm::ivec2 size() const { return glm::max(max - min, 0); }
  int area() const { return size().x * size().y; }
  PixelBox With(const PixelBox& other) const {
    if (isEmpty() || other.isEmpty()) return isEmpty() ? other : *this;
    return {glm::min(min, other.min), glm::max(max, other.max)};
  }
  PixelBox Within(const PixelBox& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
  bool operator==(const PixelBox&) const = default;
};

// Returns a box that contains all differences between two pictures of the same size. Outside of the box, both pictures
// have the same triangles in the same order over each pixel, so masks and blending have the same result, too.
PixelBox FindDifference(const DrawList& now, const DrawList& before, glm::ivec2 size);

}  // namespace engine

#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace engine {

// A box whose sides are parallel to the axes.
struct Bounds {
  glm::vec3 center{0.0f};
  glm::vec3 extents{0.0f};  // half the size

  static Bounds FromCorners(glm::vec3 min, glm::vec3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }

  glm::vec3 min() const { return center - extents; }
  glm::vec3 max() const { return center + extents; }
  glm::vec3 size() const { return extents * 2.0f; }

  bool Contains(glm::vec3 point) const;
  // Enlarges the box until it contains the point or the other box.
  void Encapsulate(glm::vec3 point);
  void Encapsulate(const Bounds& other);
  // Returns the box around this one after `placement` has moved, turned or scaled it.
  Bounds Placed(const glm::mat4& placement) const;

  bool operator==(const Bounds&) const = default;
};

struct Ray {
  glm::vec3 origin{0.0f};
  glm::vec3 direction{0.0f, 0.0f, 1.0f};  // of length 1

  glm::vec3 GetPoint(float distance) const { return origin + direction * distance; }
};

}  // namespace engine

#include "engine/core/Bounds.h"

#include <glm/common.hpp>
#include <glm/vec4.hpp>

namespace engine {

bool Bounds::Contains(glm::vec3 point) const {
  const glm::vec3 way = glm::abs(point - center);
  return way.x <= extents.x && way.y <= extents.y && way.z <= extents.z;
}

void Bounds::Encapsulate(glm::vec3 point) {
  *this = FromCorners(glm::min(min(), point), glm::max(max(), point));
}

void Bounds::Encapsulate(const Bounds& other) {
  *this = FromCorners(glm::min(min(), other.min()), glm::max(max(), other.max()));
}

Bounds Bounds::Placed(const glm::mat4& placement) const {
  const glm::vec3 reach = glm::abs(glm::vec3(placement[0])) * extents.x +
                          glm::abs(glm::vec3(placement[1])) * extents.y + glm::abs(glm::vec3(placement[2])) * extents.z;
  return {glm::vec3(placement * glm::vec4(center, 1.0f)), reach};
}

}  // namespace engine

#include "foundation/BoundsExtensions.h"

#include <glm/common.hpp>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

namespace ZOR::BoundsExtensions {

engine::Rect ToScreenSpace(const engine::Bounds& bounds, engine::Ref<engine::Camera> camera) {
  if (!camera) camera = engine::Camera::main();
  const glm::vec3 upperLeft = camera->WorldToScreenPoint({bounds.min().x, bounds.max().y, 0.0f});
  const glm::vec3 lowerRight = camera->WorldToScreenPoint({bounds.max().x, bounds.min().y, 0.0f});
  return {upperLeft.x, static_cast<float>(engine::Screen::height()) - upperLeft.y, lowerRight.x - upperLeft.x,
          upperLeft.y - lowerRight.y};
}

engine::Bounds ExpandToZeroCenter(const engine::Bounds& bounds) {
  return {glm::vec3(0.0f), glm::max(glm::abs(bounds.min()), glm::abs(bounds.max()))};
}

}  // namespace ZOR::BoundsExtensions

#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Ref.h"

namespace engine {
class Camera;
}

namespace ZOR {

// The same place in pixels, in canvas units from the upper left, and on the canvas in the world.
class ZORCoordinatesUtil {
 public:
  static glm::vec2 CanvasPointToScreenPoint(glm::vec2 canvasPoint);
  static glm::vec3 ScreenPointToWorldPoint(glm::vec2 screenPoint);
  static glm::vec3 CanvasPointToWorldPoint(glm::vec2 canvasPoint);

  // From the middle of the screen.
  static glm::vec2 WorldPointToScreenPoint(glm::vec3 worldPoint);
  // Without a camera, that of the interface counts.
  static glm::vec2 ScreenPointToCanvasPoint(glm::vec2 screenPoint, engine::Ref<engine::Camera> camera = nullptr);
  static glm::vec3 WorldPointToCanvasPoint(glm::vec3 worldPoint);
};

}  // namespace ZOR

#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Ref.h"

namespace engine {
class Camera;
}

namespace ZOR {

// Converts points between screen (pixels), canvas (canvas units from the upper left corner) and the world of the UI.
class ZORCoordinatesUtil {
 public:
  static glm::vec2 CanvasPointToScreenPoint(glm::vec2 canvasPoint);
  static glm::vec3 ScreenPointToWorldPoint(glm::vec2 screenPoint);
  static glm::vec3 CanvasPointToWorldPoint(glm::vec2 canvasPoint);

  // Measured from the middle of the screen.
  static glm::vec2 WorldPointToScreenPoint(glm::vec3 worldPoint);
  // The default camera is the UI's camera.
  static glm::vec2 ScreenPointToCanvasPoint(glm::vec2 screenPoint, engine::Ref<engine::Camera> camera = nullptr);
  static glm::vec3 WorldPointToCanvasPoint(glm::vec3 worldPoint);
};

}  // namespace ZOR

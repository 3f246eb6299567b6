#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Ref.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Camera;
class Canvas;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORLayout;

// The screens over the game, and the canvas that holds them.
class ZAVUIManager : public ZORSingletonManagerBehaviour<ZAVUIManager> {
 public:
  // What the screen is like now; null until a manager woke.
  static const ZORLayout* currentLayout() { return nullptr; }

  virtual engine::Ref<engine::RectTransform> uiRoot() const = 0;
  virtual engine::Ref<engine::Camera> uiCamera() const = 0;
  virtual engine::Ref<engine::Canvas> uiRootCanvas() const = 0;
  // In canvas units, for the way that the screen is held.
  virtual glm::vec2 GetCanvasSize() const = 0;
  // Pixels for one canvas unit.
  virtual glm::vec2 GetCanvasScaleFactor() const = 0;
};

}  // namespace ZOR

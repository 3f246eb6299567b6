#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace ZOR {

// Puts an object of the world to a place of the screen, each time that it is enabled.
class ZORAnchorWorldObjectToScreen : public engine::Component {
 public:
  void PositionElement();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override { PositionElement(); }

 private:
  engine::Ref<engine::Camera> cameraReference;  // by default the main one
  float xPosition = 0.0f;                       // shares of the screen
  float yPosition = 0.0f;
  float xOffset = 0.0f;  // pixels
  float yOffset = 0.0f;
  engine::Ref<engine::Transform> objectTransform;  // by default its own
};

}  // namespace ZOR

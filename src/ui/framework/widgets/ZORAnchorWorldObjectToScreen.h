#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace ZOR {

// Moves an object of the table's world to a place on the screen when the object is enabled.
// This game doesn't use the class.
class ZORAnchorWorldObjectToScreen : public engine::Component {
 public:
  void PositionElement();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override { PositionElement(); }

 private:
  engine::Ref<engine::Camera> cameraReference;  // by default the main camera
  float xPosition = 0.0f;                       // from 0 to 1 across the screen
  float yPosition = 0.0f;
  float xOffset = 0.0f;  // in pixels, added to the position
  float yOffset = 0.0f;
  engine::Ref<engine::Transform> objectTransform;  // by default the component's own object
};

}  // namespace ZOR

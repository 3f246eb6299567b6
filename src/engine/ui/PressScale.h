#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Makes a control, or a part of it, a little smaller while a finger is on the control.
class PressScale : public Component, public virtual PointerDownHandler, public virtual PointerUpHandler {
 public:
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override { _isPressed = false; }
  void Fields(FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnFrame() override;
  void OnDisable() override;

 private:
  Ref<Transform> _target;  // the part that gets smaller; if missing, the object itself does
  float _scale = 0.94f;
  float _seconds = 0.06f;
  glm::vec3 _rest{1.0f};
  float _share = 0.0f;  // 0 at rest, 1 when fully pressed
  bool _isPressed = false;
};

}  // namespace engine

#include "engine/ui/PressScale.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Selectable.h"

namespace engine {

ENGINE_COMPONENT(PressScale)

void PressScale::OnPointerDown(PointerEvent&) {
  const Ref<Selectable> control = GetComponent<Selectable>();
  if (control && !control->IsInteractable()) return;
  if (_share == 0.0f) _rest = _target->localScale();
  _isPressed = true;
}

void PressScale::OnWake() {
  if (!_target) _target = transform();
}

void PressScale::OnFrame() {
  const float aim = _isPressed ? 1.0f : 0.0f;
  if (_share == aim || !_target) return;
  const float step = _seconds > 0.0f ? Clock::unscaledDeltaTime() / _seconds : 1.0f;
  _share = std::clamp(aim, _share - step, _share + step);
  _target->localScale(_rest * (1.0f + (_scale - 1.0f) * _share));
}

void PressScale::OnDisable() {
  if (_share > 0.0f && _target) _target->localScale(_rest);
  _share = 0.0f;
  _isPressed = false;
}

void PressScale::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("target", _target);
  fields("scale", _scale);
  fields("seconds", _seconds);
}

}  // namespace engine

#include "engine/ui/Selectable.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace engine {

Color ColorBlock::ColorOf(ControlState state) const {
  switch (state) {
    case ControlState::Highlighted:
      return highlighted * multiplier;
    case ControlState::Pressed:
      return pressed * multiplier;
    case ControlState::Selected:
      return selected * multiplier;
    case ControlState::Disabled:
      return disabled * multiplier;
    default:
      return normal * multiplier;
  }
}

void ColorBlock::Fields(FieldVisitor& fields) {
  fields("normal", normal);
  fields("highlighted", highlighted);
  fields("pressed", pressed);
  fields("selected", selected);
  fields("disabled", disabled);
  fields("multiplier", multiplier);
  fields("fadeDuration", fadeDuration);
}

void Selectable::interactable(bool interactable) {
  if (_interactable == interactable) return;
  _interactable = interactable;
  if (!interactable) _isPressed = false;
  ShowState(false);
}

void Selectable::colors(const ColorBlock& colors) {
  if (_colors == colors) return;
  _colors = colors;
  ShowState(false);
}

Ref<Graphic> Selectable::targetGraphic() const {
  return _targetGraphic ? _targetGraphic : GetComponent<Graphic>();
}

void Selectable::targetGraphic(Ref<Graphic> graphic) {
  if (_targetGraphic == graphic) return;
  _targetGraphic = graphic;
  ShowState(true);
}

ControlState Selectable::controlState() const {
  // A control looks disabled only if it was disabled itself. Groups also lock controls for a moment, for example while
  // a screen moves, and don't change their look.
  if (!_interactable) return ControlState::Disabled;
  return _groupsAllow && _isPressed && _isInside ? ControlState::Pressed : ControlState::Normal;
}

void Selectable::ShowState(bool instantly) {
  if (isActiveAndEnabled()) DoStateTransition(controlState(), instantly);
}

void Selectable::DoStateTransition(ControlState state, bool instantly) {
  const Ref<Graphic> graphic = targetGraphic();
  if (graphic) graphic->FadeTint(_colors.ColorOf(state), instantly ? 0.0f : _colors.fadeDuration);
}

void Selectable::ReadGroups() {
  bool allow = true;
  for (Ref<Transform> at = transform(); at && allow; at = at->parent()) {
    const Ref<CanvasGroup> group = at->GetComponent<CanvasGroup>();
    if (!group || !group->enabled()) continue;
    allow = group->interactable();
    if (group->ignoresParentGroups()) break;
  }
  if (allow == _groupsAllow) return;
  _groupsAllow = allow;
  ShowState(false);
}

// A control that is locked when the finger comes down isn't clicked, even if this touch unlocks it.
void Selectable::OnPointerDown(PointerEvent& event) {
  if (!IsInteractable()) {
    event.canClick = false;
    return;
  }
  _isPressed = true;
  ShowState(false);
}

void Selectable::OnPointerUp(PointerEvent&) {
  if (!_isPressed) return;
  _isPressed = false;
  ShowState(false);
}

void Selectable::OnPointerEnter(PointerEvent&) {
  _isInside = true;
  ShowState(false);
}

void Selectable::OnPointerExit(PointerEvent&) {
  _isInside = false;
  ShowState(false);
}

void Selectable::OnEnable() {
  _isPressed = _isInside = false;
  _groupsAllow = true;
  ReadGroups();
  ShowState(true);
}

void Selectable::OnDisable() {
  _isPressed = _isInside = false;
}

void Selectable::OnParentChanged() {
  ReadGroups();
}

void Selectable::OnFieldsChanged() {
  ShowState(true);
}

void Selectable::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("interactable", _interactable);
  fields("targetGraphic", _targetGraphic);
  fields("colors", _colors);
}

}  // namespace engine

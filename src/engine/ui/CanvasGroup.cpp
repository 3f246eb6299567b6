#include "engine/ui/CanvasGroup.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Selectable.h"

namespace engine {

ENGINE_COMPONENT(CanvasGroup)

void CanvasGroup::interactable(bool interactable) {
  if (_interactable == interactable) return;
  _interactable = interactable;
  TellControls();
}

void CanvasGroup::ignoresParentGroups(bool ignores) {
  if (_ignoresParentGroups == ignores) return;
  _ignoresParentGroups = ignores;
  TellControls();
}

void CanvasGroup::TellControls() {
  for (const Ref<Selectable>& control : GetComponents<Selectable>(Scope::Children, Among::Active)) {
    control->ReadGroups();
  }
}

void CanvasGroup::OnEnable() {
  TellControls();
}

void CanvasGroup::OnDisable() {
  TellControls();
}

void CanvasGroup::OnFieldsChanged() {
  if (isActiveAndEnabled()) TellControls();
}

void CanvasGroup::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("alpha", _alpha);
  fields("interactable", _interactable);
  fields("blocksTouches", _blocksTouches);
  fields("ignoresParentGroups", _ignoresParentGroups);
}

}  // namespace engine

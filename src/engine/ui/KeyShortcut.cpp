#include "engine/ui/KeyShortcut.h"

#include <algorithm>

#include "engine/core/PerGame.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerSystem.h"
#include "engine/ui/Selectable.h"

namespace engine {

ENGINE_COMPONENT(KeyShortcut)

namespace {

struct Shortcuts {
  std::vector<KeyShortcut*> enabled;
};
PerGame<Shortcuts> TheShortcuts;

}  // namespace

void KeyShortcut::Step() {
  const Ref<PointerSystem> pointers = PointerSystem::current();
  if (!pointers || Input::keysTyped().empty()) return;
  std::vector<Ref<SceneObject>> buttons;
  Ref<SceneObject> label;
  for (const KeyShortcut* shortcut : TheShortcuts->enabled) {
    if (!std::ranges::any_of(shortcut->_keys, Input::GetKeyDown)) continue;
    const Ref<Selectable> control = shortcut->GetComponent<Selectable>();
    if (!control) {
      label = shortcut->object();
    } else if (control->IsInteractable() && pointers->CanClick(*shortcut->object())) {
      buttons.push_back(shortcut->object());
    }
  }
  if (buttons.size() == 1) {
    pointers->Click(*buttons.front());
  } else if (buttons.empty() && label) {
    PointerSystem::Tap(*label);
  }
}

void KeyShortcut::OnEnable() {
  TheShortcuts->enabled.push_back(this);
}

void KeyShortcut::OnDisable() {
  std::erase(TheShortcuts->enabled, this);
}

void KeyShortcut::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("keys", _keys);
}

}  // namespace engine

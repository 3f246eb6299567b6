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
  Key pressed{};
  for (const KeyShortcut* shortcut : TheShortcuts->enabled) {
    const auto key = std::ranges::find_if(shortcut->_keys, Input::GetKeyDown);
    if (key == shortcut->_keys.end()) continue;
    pointers->NoteKey(*key);
    const Ref<Selectable> control = shortcut->GetComponent<Selectable>();
    if (!control) {
      label = shortcut->object();
    } else if (control->IsInteractable() && pointers->CanClick(*shortcut->object())) {
      buttons.push_back(shortcut->object());
      pressed = *key;
    }
  }
  if (buttons.size() == 1) {
    if (!pointers->IsTooEarly(pressed)) pointers->Click(*buttons.front(), pressed);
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

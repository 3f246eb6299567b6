#include "engine/ui/ToggleGroup.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/ui/Toggle.h"

namespace engine {

ENGINE_COMPONENT(ToggleGroup)

Ref<Toggle> ToggleGroup::GetFirstOn() const {
  const auto on =
      std::find_if(_toggles.begin(), _toggles.end(), [](const Ref<Toggle>& one) { return one && one->isOn(); });
  return on == _toggles.end() ? nullptr : *on;
}

void ToggleGroup::SwitchOthersOff(const Toggle& on, bool tells) {
  const bool allowed = std::exchange(_allowsNone, true);
  for (const Ref<Toggle>& toggle : std::vector(_toggles)) {
    if (!toggle || toggle == &on) continue;
    if (tells) {
      toggle->isOn(false);
    } else {
      toggle->SetIsOnWithoutNotify(false);
    }
  }
  _allowsNone = allowed;
}

void ToggleGroup::Join(Toggle& toggle) {
  if (std::find(_toggles.begin(), _toggles.end(), &toggle) == _toggles.end()) _toggles.push_back(&toggle);
  if (toggle.isOn()) SwitchOthersOff(toggle, true);
}

void ToggleGroup::Leave(const Toggle& toggle) {
  std::erase_if(_toggles, [&toggle](const Ref<Toggle>& one) { return !one || one == &toggle; });
}

void ToggleGroup::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("allowsNone", _allowsNone);
}

}  // namespace engine

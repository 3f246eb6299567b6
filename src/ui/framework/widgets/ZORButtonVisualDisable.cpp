#include "ui/framework/widgets/ZORButtonVisualDisable.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"

namespace ZOR {

ENGINE_COMPONENT(ZORButtonVisualDisable)

void ZORButtonVisualDisable::showDisabled(bool shows) {
  if (shows == _showDisabled || !_targetButton) return;
  _showDisabled = shows;
  engine::ColorBlock colors = _targetButton->colors();
  if (shows) {
    buttonColors = colors;
    colors.normal = colors.highlighted = colors.pressed = colors.selected = colors.disabled;
  } else {
    colors.normal = buttonColors.normal;
    colors.highlighted = buttonColors.highlighted;
    colors.pressed = buttonColors.pressed;
    colors.selected = buttonColors.selected;
  }
  _targetButton->colors(colors);
}

void ZORButtonVisualDisable::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetButton", _targetButton);
}

}  // namespace ZOR

#include "ui/framework/widgets/ZORButtonVisualDisable.h"

#include "engine/scene/Fields.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORButtonVisualDisable)

namespace {

void SetUsableLooks(engine::ColorBlock& colors, const engine::ColorBlock& looks) {
  colors.normal = looks.normal;
  colors.highlighted = looks.highlighted;
  colors.pressed = looks.pressed;
  colors.selected = looks.selected;
}

}  // namespace

void ZORButtonVisualDisable::showDisabled(bool shows) {
  if (shows == _showDisabled || !_targetButton) return;
  _showDisabled = shows;
  engine::ColorBlock own = _targetButton->colors();
  std::vector<engine::ColorBlock*> blocks{&own};
  if (const auto button = _targetButton.As<ZAVTMPButton>()) {
    for (ZAVTMPButton::TransitionTarget& target : button->additionalTransitionTargets) blocks.push_back(&target.colors);
  }
  if (shows) buttonColors.clear();
  for (size_t i = 0; i < blocks.size(); ++i) {
    engine::ColorBlock& colors = *blocks[i];
    if (shows) {
      buttonColors.push_back(colors);
      colors.normal = colors.highlighted = colors.pressed = colors.selected = colors.disabled;
    } else {
      SetUsableLooks(colors, buttonColors[i]);
    }
  }
  _targetButton->colors(own);
}

void ZORButtonVisualDisable::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetButton", _targetButton);
}

}  // namespace ZOR

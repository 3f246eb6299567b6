#include "ui/framework/widgets/ZORToggleColorTarget.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

void ZORToggleColorTarget::SetColorForState(bool isInteractable, bool isOn) {
  if (graphic) graphic->color(GetColorForState(isInteractable, isOn));
}

engine::Color ZORToggleColorTarget::GetColorForState(bool isInteractable, bool isOn) const {
  return colors[(isInteractable ? 0 : 2) + (isOn ? 0 : 1)];
}

bool ZORToggleColorTarget::UpdateColors(ColorState state, const engine::Color& color) {
  const auto index = static_cast<size_t>(state);
  if (index >= colors.size()) {
    ZORLogger::LogErrorFormat("Unable to update colors for graphic. State {0} is unknown.", index);
    return false;
  }
  colors[index] = color;
  return true;
}

engine::Color ZORToggleColorTarget::GetColor(ColorState state) const {
  const auto index = static_cast<size_t>(state);
  if (index < colors.size()) return colors[index];
  ZORLogger::LogErrorFormat("Unable to get the correct color for graphic. State {0} is unknown.", index);
  return colors.front();
}

void ZORToggleColorTarget::Fields(engine::FieldVisitor& fields) {
  fields("graphic", graphic);
  fields("activeOnColor", colors[0]);
  fields("activeOffColor", colors[1]);
  fields("inactiveOnColor", colors[2]);
  fields("inactiveOffColor", colors[3]);
}

}  // namespace ZOR

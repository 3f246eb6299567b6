#include "ui/framework/widgets/ZORToggle.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/LocalizeText.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToggle)

void ZORToggle::OnWake() {
  engine::Toggle::OnWake();
  onValueChanged += {this, &ZORToggle::OnToggleValueChanged};
}

void ZORToggle::OnToggleValueChanged(bool isOn) {
  onToggleValueChanged(this, isOn);
  UpdateColorTargets();
}

void ZORToggle::DoStateTransition(engine::ControlState state, bool instantly) {
  engine::Toggle::DoStateTransition(state, instantly);
  UpdateColorTargets();
}

void ZORToggle::SetIsOn(bool isOn) {
  engine::Toggle::isOn(isOn);
  UpdateColorTargets();
}

void ZORToggle::InitializeDynamicToggle(const std::string& text, std::shared_ptr<engine::Sprite> argIconOn,
                                        std::shared_ptr<engine::Sprite> argIconOff) {
  label->text(text);
  iconOn = std::move(argIconOn);
  iconOff = std::move(argIconOff);
  UpdateColorTargets();
}

void ZORToggle::UpdateColorTargets() {
  if (targetIcon && iconOff && iconOn) targetIcon->sprite(isOn() ? iconOn : iconOff);
  for (ZORToggleColorTarget& target : colorTargets) target.SetColorForState(interactable(), isOn());
}

void ZORToggle::Fields(engine::FieldVisitor& fields) {
  engine::Toggle::Fields(fields);
  fields("targetIcon", targetIcon);
  fields("iconOff", iconOff);
  fields("iconOn", iconOn);
  fields("label", label);
  fields("labelLocalizeText", labelLocalizeText);
  fields("colorTargets", colorTargets);
}

}  // namespace ZOR

#include "ui/game/playmenu/ZORSimplePlayMenuButton.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace ZOR {
namespace {

using SimpleButtonType = ZORSimplePlayMenuButton::SimpleButtonType;

// Turns an object upside down, or the right way up again.
void Turn(engine::Transform& part, bool isUpsideDown) {
  const glm::vec3 scale = part.localScale();
  if (isUpsideDown == (scale.y > 0.0f)) part.localScale({scale.x, -scale.y, scale.z});
}

}  // namespace

ENGINE_COMPONENT(ZORSimplePlayMenuButton)

void ZORSimplePlayMenuButton::SetupSimpleButton(SimpleButtonType type) {
  simpleButtonType = type;
  UpdateButtonSprite();
  UpdateButtonLocalScale();
  UpdateButtonSeperatorVisibility();
}

void ZORSimplePlayMenuButton::UpdateButtonSprite() {
  switch (simpleButtonType) {
    case SimpleButtonType::Top:
    case SimpleButtonType::Bottom:
      buttonImage->sprite(simpleHalfCurveSprite);
      break;
    case SimpleButtonType::TopNativeAd:
    case SimpleButtonType::Middle:
      buttonImage->sprite(simpleSquareSprite);
      break;
    case SimpleButtonType::Single:
      buttonImage->sprite(simpleFullCurveSprite);
      break;
  }
}

// The picture has its rounded end at the top, so the bottom button is flipped. The text and icon on the button are
// flipped back.
void ZORSimplePlayMenuButton::UpdateButtonLocalScale() {
  const bool isUpsideDown = simpleButtonType == SimpleButtonType::Bottom;
  Turn(*buttonTransform, isUpsideDown);
  for (engine::Transform* child : buttonTransform->children()) Turn(*child, isUpsideDown);
}

void ZORSimplePlayMenuButton::UpdateButtonSeperatorVisibility() {
  if (!buttonSeperator) return;
  buttonSeperator->SetActive(simpleButtonType != SimpleButtonType::Bottom &&
                             simpleButtonType != SimpleButtonType::Single);
}

void ZORSimplePlayMenuButton::SetButtonIconSprite(const std::shared_ptr<engine::Sprite>& sprite) {
  if (buttonIcon) buttonIcon->sprite(sprite);
}

void ZORSimplePlayMenuButton::ToggleButtonIcon(bool shown) {
  if (buttonIcon) buttonIcon->object()->SetActive(shown);
}

void ZORSimplePlayMenuButton::ToggleSecondaryLabelIcon(bool shown) {
  if (secondaryLabel) secondaryLabel->object()->SetActive(shown);
}

void ZORSimplePlayMenuButton::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("simpleHalfCurveSprite", simpleHalfCurveSprite);
  fields("simpleFullCurveSprite", simpleFullCurveSprite);
  fields("simpleSquareSprite", simpleSquareSprite);
  fields.Needs("buttonTransform", buttonTransform);
  fields.Needs("buttonImage", buttonImage);
  fields("buttonSeperator", buttonSeperator);
  fields("buttonIcon", buttonIcon);
  fields("secondaryLabel", secondaryLabel);
}

}  // namespace ZOR

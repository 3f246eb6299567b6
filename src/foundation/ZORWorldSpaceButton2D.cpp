#include "foundation/ZORWorldSpaceButton2D.h"

#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORWorldSpaceButton2D)

using engine::ControlState;
using engine::PointerEvent;

namespace {

engine::Color ColorOf(const engine::ColorBlock& block, ZORButtonState state) {
  switch (state) {
    case ZORButtonState::Highlighted:
      return block.ColorOf(ControlState::Highlighted);
    case ZORButtonState::Pressed:
      return block.ColorOf(ControlState::Pressed);
    case ZORButtonState::Disabled:
      return block.ColorOf(ControlState::Disabled);
    case ZORButtonState::Selected:
      return block.ColorOf(ControlState::Selected);
    default:
      return block.ColorOf(ControlState::Normal);
  }
}

}  // namespace

void ZORWorldSpaceButton2D::SetInteractable(bool argIsInteractable) {
  _isInteractable = argIsInteractable;
  _triggeredPointerExit = false;
  onInteractiveStateChanged.Trigger(argIsInteractable);
}

void ZORWorldSpaceButton2D::SetButtonState(ButtonState argState) {
  if (argState == ButtonState::Pressed) return;
  _currentButtonState = argState;
  SetGraphicsColor(argState);
}

void ZORWorldSpaceButton2D::SetColorBlockForSprite(size_t index, const engine::ColorBlock& colorBlock) {
  if (index < targetSprites.size()) targetSprites[index].colorBlock = colorBlock;
}

void ZORWorldSpaceButton2D::SetColorBlockForText(size_t index, const engine::ColorBlock& colorBlock) {
  if (index < targetTexts.size()) targetTexts[index].colorBlock = colorBlock;
}

void ZORWorldSpaceButton2D::SetGraphicsColor(ButtonState argState) {
  for (const TargetSprite& target : targetSprites) target.spriteRenderer->color(ColorOf(target.colorBlock, argState));
  for (const TargetText& target : targetTexts) target.textMesh->color(ColorOf(target.colorBlock, argState));
}

engine::Ref<engine::Collider2D> ZORWorldSpaceButton2D::buttonCollider() const {
  return GetComponent<engine::Collider2D>();
}

bool ZORWorldSpaceButton2D::ContainsScreenPoint(glm::vec2 argScreenPoint, const engine::Camera& argCamera) const {
  const glm::vec3 world = argCamera.ScreenToWorldPoint({argScreenPoint, 0.0f});
  return ContainsWorldPoint({world.x, world.y, buttonCollider()->bounds().center.z});
}

bool ZORWorldSpaceButton2D::ContainsWorldPoint(glm::vec3 argWorldPoint) const {
  return buttonCollider()->bounds().Contains(argWorldPoint);
}

bool ZORWorldSpaceButton2D::IsInputBlocked() const {
  const std::vector<engine::Touch>& touches = engine::Input::touches();
  return !ZORUtil::GetSafeAreaRect().Contains(touches.empty() ? glm::vec2(0.0f) : touches.front().position);
}

void ZORWorldSpaceButton2D::OnPointerDown(PointerEvent& event) {
  if (IsInputBlocked()) return;
  _cancelButtonClick = false;
  _triggeredPointerExit = false;
  if (_isInteractable) {
    onPointerDownEvent.Trigger(event.position);
    SetButtonState(ButtonState::Pressed);
  } else {
    onPointerDownWhileNotInteractable.Trigger(event.position);
  }
}

void ZORWorldSpaceButton2D::OnPointerUp(PointerEvent& event) {
  if (IsInputBlocked()) return;
  (_isInteractable ? onPointerUpEvent : onPointerUpWhileNotInteractable).Trigger(event.position);
}

void ZORWorldSpaceButton2D::OnPointerClick(PointerEvent& event) {
  if (IsInputBlocked()) return;
  const bool isCancelled = _cancelButtonClick || (cancelOnPointerExit && _triggeredPointerExit);
  _cancelButtonClick = false;
  _triggeredPointerExit = false;
  if (!_isInteractable) {
    onPointerClickWhileNotInteractable.Trigger();
  } else if (!isCancelled) {
    onPointerClickEvent.Trigger(event.position);
  }
}

void ZORWorldSpaceButton2D::OnPointerExit(PointerEvent&) {
  if (!IsInputBlocked()) _triggeredPointerExit = true;
}

void ZORWorldSpaceButton2D::TargetSprite::Fields(engine::FieldVisitor& fields) {
  fields.Needs("spriteRenderer", spriteRenderer);
  fields("colorBlock", colorBlock);
}

void ZORWorldSpaceButton2D::TargetText::Fields(engine::FieldVisitor& fields) {
  fields.Needs("textMesh", textMesh);
  fields("colorBlock", colorBlock);
}

void ZORWorldSpaceButton2D::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("isInteractable", _isInteractable);
  fields("cancelOnPointerExit", cancelOnPointerExit);
  fields("targetSprites", targetSprites);
  fields("targetTexts", targetTexts);
}

}  // namespace ZOR

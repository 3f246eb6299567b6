#include "events/royalgarden/ZORRoyalGardenWorldSpaceButton2D.h"

namespace ZOR {

using engine::PointerEvent;

ENGINE_COMPONENT(ZORRoyalGardenWorldSpaceButton2D)

void ZORRoyalGardenWorldSpaceButton2D::ShowRest() {
  SetButtonState(isInteractable() ? ButtonState::Normal : ButtonState::Disabled);
}

void ZORRoyalGardenWorldSpaceButton2D::ShowRestUnlessBlocked() {
  if (isInteractable() && !IsInputBlocked()) SetButtonState(ButtonState::Normal);
}

void ZORRoyalGardenWorldSpaceButton2D::SetInteractable(bool argIsInteractable) {
  ZORWorldSpaceButton2D::SetInteractable(argIsInteractable);
  ShowRest();
}

void ZORRoyalGardenWorldSpaceButton2D::CancelButtonClick() {
  ZORWorldSpaceButton2D::CancelButtonClick();
  ShowRest();
}

void ZORRoyalGardenWorldSpaceButton2D::SetButtonState(ButtonState argState) {
  _currentButtonState = argState;
  SetGraphicsColor(argState);
}

void ZORRoyalGardenWorldSpaceButton2D::OnPointerUp(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerUp(event);
  ShowRestUnlessBlocked();
}

void ZORRoyalGardenWorldSpaceButton2D::OnPointerClick(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerClick(event);
  ShowRestUnlessBlocked();
}

void ZORRoyalGardenWorldSpaceButton2D::OnPointerEnter(PointerEvent&) {
  if (IsInputBlocked()) return;
  if (isInteractable() && currentButtonState() != ButtonState::Pressed) SetButtonState(ButtonState::Highlighted);
  isHighlighted = true;
}

void ZORRoyalGardenWorldSpaceButton2D::OnPointerExit(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerExit(event);
  ShowRestUnlessBlocked();
  isHighlighted = false;
}

}  // namespace ZOR

#include "events/royalgarden/ZORRoyalGardenWorldSpaceButton2D.h"

namespace ZOR {

using Button = ZORRoyalGardenWorldSpaceButton2D;
using engine::PointerEvent;

ENGINE_COMPONENT(ZORRoyalGardenWorldSpaceButton2D)

void Button::ShowRest() {
  SetButtonState(isInteractable() ? ButtonState::Normal : ButtonState::Disabled);
}

void Button::ShowRestUnlessBlocked() {
  if (isInteractable() && !IsInputBlocked()) SetButtonState(ButtonState::Normal);
}

void Button::SetInteractable(bool argIsInteractable) {
  ZORWorldSpaceButton2D::SetInteractable(argIsInteractable);
  ShowRest();
}

void Button::CancelButtonClick() {
  ZORWorldSpaceButton2D::CancelButtonClick();
  ShowRest();
}

void Button::SetButtonState(ButtonState argState) {
  _currentButtonState = argState;
  SetGraphicsColor(argState);
}

void Button::OnPointerUp(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerUp(event);
  ShowRestUnlessBlocked();
}

void Button::OnPointerClick(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerClick(event);
  ShowRestUnlessBlocked();
}

void Button::OnPointerEnter(PointerEvent&) {
  if (IsInputBlocked()) return;
  if (isInteractable() && currentButtonState() != ButtonState::Pressed) SetButtonState(ButtonState::Highlighted);
  isHighlighted = true;
}

void Button::OnPointerExit(PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerExit(event);
  ShowRestUnlessBlocked();
  isHighlighted = false;
}

}  // namespace ZOR

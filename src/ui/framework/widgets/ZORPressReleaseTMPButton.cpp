#include "ui/framework/widgets/ZORPressReleaseTMPButton.h"

#include <utility>

namespace ZOR {

ENGINE_COMPONENT(ZORPressReleaseTMPButton)

void ZORPressReleaseTMPButton::OnPointerDown(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerDown(event);
  isPressed = true;
  onPress.Trigger();
}

void ZORPressReleaseTMPButton::OnPointerUp(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerUp(event);
  Release();
}

void ZORPressReleaseTMPButton::OnPointerExit(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerExit(event);
  Release();
}

void ZORPressReleaseTMPButton::OnDisable() {
  ZAVTMPButton::OnDisable();
  Release();
}

void ZORPressReleaseTMPButton::Release() {
  if (std::exchange(isPressed, false)) onRelease.Trigger();
}

}  // namespace ZOR

#pragma once

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

// A button that reports when it is pressed and when the press ends. A press also ends when the finger leaves the button
// or the button is switched off.
// This game doesn't use the class.
class ZORPressReleaseTMPButton : public ZAVTMPButton {
 public:
  engine::ClickEvent onPress;
  engine::ClickEvent onRelease;

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnPointerExit(engine::PointerEvent& event) override;

 protected:
  void OnDisable() override;

 private:
  void Release();

  bool isPressed = false;
};

}  // namespace ZOR

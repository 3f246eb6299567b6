#pragma once

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

// A button that tells when it is pressed and, once for each press, when it is released, left or taken away.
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

#pragma once

#include <memory>

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

class ZORTimerBase;

// A button that also reports a long press. After a long press, releasing the button doesn't count as a click.
class ZORLongPressButton : public ZAVTMPButton {
 public:
  engine::ClickEvent onLongPress;
  float longPressTime = 0.75f;  // in seconds

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnPointerExit(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Whether the press ends when the finger is no longer on the button.
  virtual bool EndsHold(const engine::PointerEvent& exit) const { return true; }
  void OnDisable() override;

 private:
  void LongPress();
  void CancelTimer();

  bool wasHeld = false;                 // whether the last press was a long one
  std::shared_ptr<ZORTimerBase> timer;  // runs while the button is pressed
};

}  // namespace ZOR

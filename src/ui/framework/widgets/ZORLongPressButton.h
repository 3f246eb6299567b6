#pragma once

#include <memory>

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

class ZORTimerBase;

// A button that can also be held. The release that ends a long press isn't a click, unless it comes much later.
class ZORLongPressButton : public ZAVTMPButton {
 public:
  engine::ClickEvent onLongPress;
  float longPressTime = 0.75f;    // seconds to hold it
  float longPressTimeout = 0.1f;  // seconds after that in which it doesn't react

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnPointerExit(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Whether a finger that leaves the button lets it go.
  virtual bool EndsHold(const engine::PointerEvent& exit) const { return true; }
  void OnDisable() override;

 private:
  void LongPress();
  void StartTimer(float seconds, void (ZORLongPressButton::*onEnd)());
  void CancelTimer();
  void EndTimeout() { timedOut = false; }

  bool timedOut = false;                // it was held, and doesn't react yet
  std::shared_ptr<ZORTimerBase> timer;  // of the hold, or of the time after it
};

}  // namespace ZOR

#pragma once

#include <memory>

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

class ZORTimerBase;

// A button that can also be held, if anybody listens. The release that ends a long press isn't a click.
class ZORLongPressButton : public ZAVTMPButton {
 public:
  engine::ClickEvent onLongPress;
  float longPressTime = 0.75f;  // seconds to hold it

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
  void CancelTimer();

  bool wasHeld = false;                 // since the last press
  std::shared_ptr<ZORTimerBase> timer;  // of the hold
};

}  // namespace ZOR

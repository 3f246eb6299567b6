#include "ui/framework/widgets/ZORLongPressButton.h"

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORTimers.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLongPressButton)

void ZORLongPressButton::OnPointerDown(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerDown(event);
  wasHeld = false;
  if (onLongPress.empty()) return;
  CancelTimer();
  // The timer subtracts the length of the present frame at once, although the finger touched the button only now.
  timer = engine::Make<ZORCountdownTimer>(longPressTime + engine::Clock::unscaledDeltaTime(),
                                          OnTimerCompleteCallback(this, &ZORLongPressButton::LongPress));
  timer->Start();
}

void ZORLongPressButton::OnPointerUp(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerUp(event);
  CancelTimer();
}

void ZORLongPressButton::OnPointerExit(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerExit(event);
  if (EndsHold(event)) CancelTimer();
}

void ZORLongPressButton::OnPointerClick(engine::PointerEvent& event) {
  if (!wasHeld) ZAVTMPButton::OnPointerClick(event);
}

void ZORLongPressButton::LongPress() {
  wasHeld = true;
  onLongPress.Trigger();
}

void ZORLongPressButton::CancelTimer() {
  if (timer) timer->Stop();
  timer = nullptr;
}

void ZORLongPressButton::OnDisable() {
  CancelTimer();
  ZAVTMPButton::OnDisable();
}

void ZORLongPressButton::Fields(engine::FieldVisitor& fields) {
  ZAVTMPButton::Fields(fields);
  fields("longPressTime", longPressTime);
}

}  // namespace ZOR

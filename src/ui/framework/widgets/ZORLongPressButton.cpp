#include "ui/framework/widgets/ZORLongPressButton.h"

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORTimers.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLongPressButton)

void ZORLongPressButton::OnPointerDown(engine::PointerEvent& event) {
  if (timedOut) return;
  ZAVTMPButton::OnPointerDown(event);
  // Of a long frame the finger has seen nothing yet.
  StartTimer(longPressTime + engine::Clock::unscaledDeltaTime(), &ZORLongPressButton::LongPress);
}

// Also after a long press, or the button would go on looking pressed.
void ZORLongPressButton::OnPointerUp(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerUp(event);
  if (!timedOut) CancelTimer();
}

void ZORLongPressButton::OnPointerExit(engine::PointerEvent& event) {
  ZAVTMPButton::OnPointerExit(event);
  if (!timedOut && EndsHold(event)) CancelTimer();
}

void ZORLongPressButton::OnPointerClick(engine::PointerEvent& event) {
  if (!timedOut) ZAVTMPButton::OnPointerClick(event);
}

void ZORLongPressButton::LongPress() {
  timedOut = true;
  StartTimer(longPressTimeout, &ZORLongPressButton::EndTimeout);
  onLongPress.Trigger();
}

void ZORLongPressButton::StartTimer(float seconds, void (ZORLongPressButton::*onEnd)()) {
  CancelTimer();
  timer = engine::Make<ZORCountdownTimer>(seconds, OnTimerCompleteCallback(this, onEnd));
  timer->Start();
}

void ZORLongPressButton::CancelTimer() {
  if (timer) timer->Stop();
  timer = nullptr;
}

void ZORLongPressButton::OnDisable() {
  CancelTimer();
  timedOut = false;
  ZAVTMPButton::OnDisable();
}

void ZORLongPressButton::Fields(engine::FieldVisitor& fields) {
  ZAVTMPButton::Fields(fields);
  fields("longPressTime", longPressTime);
  fields("longPressTimeout", longPressTimeout);
}

}  // namespace ZOR

#include "app/ZORAbsence.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAbsence)

namespace {

constexpr float MOST_SECONDS_WITHOUT_TOUCH = 60.0f;
constexpr float MOST_SECONDS_WITHOUT_FOCUS = 10.0f;

}  // namespace

void ZORAbsence::DoUpdate(ZORTimeVals timeVals) {
  if (!engine::Device::facts().hasDesktop) {
    if (!hasFocus) ZORGameManagerBase::instance()->PauseGameplayTimer();
    return;
  }
  const bool isTouched =
      !engine::Input::keysTyped().empty() || std::ranges::any_of(engine::Input::touches(), [](const auto& touch) {
        return touch.phase != engine::TouchPhase::Stationary;
      });
  secondsSinceLastTouch = isTouched ? 0.0f : secondsSinceLastTouch + timeVals.deltaRealTime();
  secondsWithoutFocus = hasFocus ? 0.0f : secondsWithoutFocus + timeVals.deltaRealTime();
  if (secondsSinceLastTouch >= MOST_SECONDS_WITHOUT_TOUCH || secondsWithoutFocus >= MOST_SECONDS_WITHOUT_FOCUS) {
    ZORGameManagerBase::instance()->PauseGameplayTimer();
  }
}

void ZORAbsence::OnFocus(bool focused) {
  hasFocus = focused;
}

}  // namespace ZOR

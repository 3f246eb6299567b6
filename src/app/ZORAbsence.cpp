#include "app/ZORAbsence.h"

#include "app/ZORGameManagerBase.h"
#include "engine/device/Device.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAbsence)

namespace {

constexpr float MOST_SECONDS_WITHOUT_FOCUS = 10.0f;  // on a PC, the deal's clock stops after this time

}  // namespace

void ZORAbsence::DoUpdate(ZORTimeVals timeVals) {
  secondsWithoutFocus = hasFocus ? 0.0f : secondsWithoutFocus + timeVals.deltaRealTime();
  const float mostSeconds = engine::Device::facts().hasDesktop ? MOST_SECONDS_WITHOUT_FOCUS : 0.0f;
  if (!hasFocus && secondsWithoutFocus >= mostSeconds) ZORGameManagerBase::instance()->PauseGameplayTimer();
}

void ZORAbsence::OnFocus(bool focused) {
  hasFocus = focused;
}

}  // namespace ZOR

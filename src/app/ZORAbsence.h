#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// Stops the clock of a deal when the player is away; the next move starts the clock again. On a phone the clock stops
// as soon as the game loses the focus. On a PC the game can still be seen without the focus, so the clock stops a few
// seconds later.
class ZORAbsence final : public ZORFeature<ZORAbsence> {
 public:
  void DoUpdate(ZORTimeVals timeVals) override;
  void OnFocus(bool focused) override;

 private:
  float secondsWithoutFocus = 0.0f;
  bool hasFocus = true;
};

}  // namespace ZOR

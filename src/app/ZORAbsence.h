#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// Stops the clock of a deal while the player is away. It runs again with the next move. On a phone, a game without
// focus is covered by something else, so the clock stops at once. On a PC the game still shows, so it stops after a
// while.
class ZORAbsence final : public ZORFeature<ZORAbsence> {
 public:
  void DoUpdate(ZORTimeVals timeVals) override;
  void OnFocus(bool focused) override;

 private:
  float secondsWithoutFocus = 0.0f;
  bool hasFocus = true;
};

}  // namespace ZOR

#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// A phone tells the game that its player has gone; a PC goes on showing it. So the clock of a deal stands still there
// when the player has used another window for a while, until the next move. On a phone without focus, something else
// lies over the cards.
class ZORAbsence final : public ZORFeature<ZORAbsence> {
 public:
  void DoUpdate(ZORTimeVals timeVals) override;
  void OnFocus(bool focused) override;

 private:
  float secondsWithoutFocus = 0.0f;
  bool hasFocus = true;
};

}  // namespace ZOR

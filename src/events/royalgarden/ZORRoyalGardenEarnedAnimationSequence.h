#pragma once

#include "events/core/ZORSupplyEarnedSequence.h"

namespace ZOR {

// Shows the watering cans that a win has brought.
class ZORRoyalGardenEarnedAnimationSequence final : public ZORSupplyEarnedSequence {
 public:
  ZORRoyalGardenEarnedAnimationSequence()
      : ZORSupplyEarnedSequence(&ZAVUIManager::ShowCansEarnedPopup, &ZAVUIManager::DismissCansEarnedPopup) {}
};

}  // namespace ZOR

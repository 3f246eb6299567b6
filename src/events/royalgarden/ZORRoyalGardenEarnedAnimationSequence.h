#pragma once

#include "events/core/ZORSupplyEarnedSequence.h"

namespace ZOR {

// The garden's watering cans.
class ZORRoyalGardenEarnedAnimationSequence final : public ZORSupplyEarnedSequence {
 public:
  ZORRoyalGardenEarnedAnimationSequence()
      : ZORSupplyEarnedSequence(&ZAVUIManager::ShowCansEarnedPopup, &ZAVUIManager::DismissCansEarnedPopup) {}
};

}  // namespace ZOR

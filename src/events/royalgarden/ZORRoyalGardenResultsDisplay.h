#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

// Shows in a deal's results how many watering cans the player hasn't used yet.
// This game doesn't use the class.
class ZORRoyalGardenResultsDisplay final : public ZORResultsEventDisplay {
 public:
  ZORRoyalGardenResultsDisplay() { buttons.resize(2); }
  void SetWateringCanCount(int32_t argCount) { SetCount(argCount); }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

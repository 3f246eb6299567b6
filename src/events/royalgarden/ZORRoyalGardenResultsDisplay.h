#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

// What the results say of the garden in games that have room for it beside the deal's own figures: how many cans wait.
class ZORRoyalGardenResultsDisplay final : public ZORResultsEventDisplay {
 public:
  ZORRoyalGardenResultsDisplay() { buttons.resize(2); }
  void SetWateringCanCount(int32_t argCount) { SetCount(argCount); }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

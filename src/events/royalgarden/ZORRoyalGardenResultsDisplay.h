#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

// The garden's part of the results, for games that show it beside the deal's own figures: the number of unused cans.
class ZORRoyalGardenResultsDisplay final : public ZORResultsEventDisplay {
 public:
  ZORRoyalGardenResultsDisplay() { buttons.resize(2); }
  void SetWateringCanCount(int32_t argCount) { SetCount(argCount); }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR

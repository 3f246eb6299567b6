#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

class ZORImageFlasher;

// Shows in a deal's results how many puzzle pieces the player can place, and a button that opens the puzzle.
class ZORJigsawResultsDisplay final : public ZORResultsEventDisplay {
 public:
  void SetPieceCount(int32_t argPieceCount) { SetCount(argPieceCount); }
  // Only one button flashes at a time: the jigsaw's, or the one for the next deal.
  bool IsButtonFlashing() const;
  void SetButtonFlashing(bool isFlashing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORImageFlasher> buildJigsawFlasher;
  engine::Ref<ZORImageFlasher> nextLevelButtonFlasher;
  bool isButtonFlashing = false;
};

}  // namespace ZOR

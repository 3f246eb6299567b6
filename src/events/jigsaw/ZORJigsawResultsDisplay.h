#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

class ZORImageFlasher;

// The jigsaw's part of the results: the number of pieces that wait, and a button that opens the board.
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

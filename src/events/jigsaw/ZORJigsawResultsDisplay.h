#pragma once

#include "ui/game/results/ZORResultsEventDisplay.h"

namespace ZOR {

class ZORImageFlasher;

// What the results say of the jigsaw: how many pieces wait, and the way to the board.
class ZORJigsawResultsDisplay final : public ZORResultsEventDisplay {
 public:
  void SetPieceCount(int32_t argPieceCount) { SetCount(argPieceCount); }
  // Only one button asks for attention: this one, or that of the next deal.
  bool IsButtonFlashing() const;
  void SetButtonFlashing(bool isFlashing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORImageFlasher> buildJigsawFlasher;
  engine::Ref<ZORImageFlasher> nextLevelButtonFlasher;
  bool isButtonFlashing = false;
};

}  // namespace ZOR

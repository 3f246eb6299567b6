#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORGameWonResult;
class ZORPuzzleUpdateResult;
class ZORPuzzleViewController;

// Shows the pieces that a win has brought for the collection of puzzles. This step can't be skipped or cancelled; its
// screen ends by itself.
class ZORPuzzlePieceAwardSequence final : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORPuzzlePieceAwardSequence> Create(const ZORGameWonResult& argGameWonResult);

  // Goes on to the next part of the animation, for instance after a touch.
  void AdvanceAnimation(bool isScreenSizeChange);

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override {}
  float GetDuration() const override;

 private:
  std::shared_ptr<ZORPuzzleUpdateResult> puzzleUpdateResult;
  engine::Ref<ZORPuzzleViewController> view;
};

}  // namespace ZOR

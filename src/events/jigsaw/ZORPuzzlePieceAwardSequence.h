#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORGameWonResult;
class ZORPuzzleUpdateResult;
class ZORPuzzleViewController;

// Shows the pieces that a win has brought for the collection of puzzles. Its screen leads on by itself, and what would
// skip or cancel other steps doesn't reach it.
class ZORPuzzlePieceAwardSequence final : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORPuzzlePieceAwardSequence> Create(const ZORGameWonResult& argGameWonResult);

  // A touch leads on to its next part.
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

#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORGameWonResult;

// A piece for the collection of puzzles.
class ZORPuzzlePieceAwardSequence : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORPuzzlePieceAwardSequence> Create(const ZORGameWonResult& argGameWonResult) {
    return nullptr;
  }
  // A touch leads on to its next part.
  virtual void AdvanceAnimation(bool isScreenSizeChange) = 0;
};

}  // namespace ZOR

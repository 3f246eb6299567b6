#pragma once

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// The collection of puzzles.
class ZORPuzzleManager : public ZORSingletonBehaviour<ZORPuzzleManager> {
 public:
  virtual void OnAppResume() = 0;
  virtual bool CanAwardNewPieceNow() const = 0;
  virtual bool ShouldShowPuzzlePieceVisuals() const = 0;
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Object.h"

namespace ZOR {

class ZORPuzzleProgress;

// The pieces that a win has brought for the collection of puzzles.
class ZORPuzzleUpdateResult : public engine::Object {
 public:
  bool pieceAdded = false;
  int32_t pieceAddedIndex = 0;
  bool bonusPieceAdded = false;
  int32_t bonusPieceIndex = 0;
  std::shared_ptr<ZORPuzzleProgress> puzzleProgress;  // the puzzle that got the pieces
};

}  // namespace ZOR

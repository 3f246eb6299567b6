#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Object.h"

namespace ZOR {

class ZORPuzzleProgress;

// What a win did for the puzzle collection.
class ZORPuzzleUpdateResult : public engine::Object {
 public:
  bool pieceAdded = false;
  int32_t pieceAddedIndex = 0;
  bool bonusPieceAdded = false;
  int32_t bonusPieceIndex = 0;
  std::shared_ptr<ZORPuzzleProgress> puzzleProgress;  // of the puzzle that got them
};

}  // namespace ZOR

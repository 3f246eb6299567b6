#pragma once

#include "engine/core/Object.h"

namespace ZOR {

// What a win did for the puzzle collection.
class ZORPuzzleUpdateResult : public engine::Object {
 public:
  bool pieceAdded = false;
};

}  // namespace ZOR

#pragma once

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// The collection of puzzles.
class ZORPuzzleManager : public ZORSingletonBehaviour<ZORPuzzleManager> {
 public:
  virtual void OnAppResume() = 0;
};

}  // namespace ZOR

#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Pieces for the jigsaw puzzle of an event.
class ZORJigsawEarnedAnimationSequence : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORJigsawEarnedAnimationSequence> Create() { return nullptr; }
};

}  // namespace ZOR

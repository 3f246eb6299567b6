#pragma once

#include <memory>

#include "events/core/ZORSupplyEarnedSequence.h"

namespace ZOR {

// Shows the jigsaw pieces that a win has brought.
class ZORJigsawEarnedAnimationSequence final : public ZORSupplyEarnedSequence {
 public:
  ZORJigsawEarnedAnimationSequence()
      : ZORSupplyEarnedSequence(&ZAVUIManager::ShowNewPieceEarnedPopup, &ZAVUIManager::DismissPieceEarnedPopup) {}

  static std::shared_ptr<ZORJigsawEarnedAnimationSequence> Create() {
    return engine::Make<ZORJigsawEarnedAnimationSequence>();
  }
};

}  // namespace ZOR

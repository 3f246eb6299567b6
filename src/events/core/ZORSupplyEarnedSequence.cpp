#include "events/core/ZORSupplyEarnedSequence.h"

namespace ZOR {

void ZORSupplyEarnedSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  (*ZAVUIManager::instance().*show)(WhileItLasts([this] {
    Dismiss();
    Complete();
  }));
}

void ZORSupplyEarnedSequence::CancelSequence(bool argPerformCallback, bool argImmediate) {
  Dismiss();
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
}

}  // namespace ZOR

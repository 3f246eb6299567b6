#include "winning/kinds/ZORWinningAnimationEmpty.h"

namespace ZOR {

ZORWinningAnimationEmpty::ZORWinningAnimationEmpty(engine::Ref<ZORDeck> argDeck, float argTimeLimit)
    : ZORWinningAnimationBase(argDeck, {}) {
  timeLimit(argTimeLimit);
}

void ZORWinningAnimationEmpty::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  SetAllCardsVisibility(false, false);
  if (!HasTimeLimit()) CancelSequence(true, false);
}

}  // namespace ZOR

#include "winning/ZORCollectWinningAnimationSequence.h"

#include "gamelogic/ZORGameLogic.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {

bool ZORCollectWinningAnimationSequence::canBeSkipped() const {
  return ZORGameLogic::instance()->winningAnimations->hasShownWinningAnimationCollectionNewFeaturePrompt;
}

void ZORCollectWinningAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  running = true;
  ZAVUIManager::instance()->ShowWinAnimationCollectionPopup(newAnimationName);
  After(DURATION, [this] {
    running = false;
    ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
    Complete();
  });
}

void ZORCollectWinningAnimationSequence::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (!std::exchange(running, false)) return;
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
  ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
}

}  // namespace ZOR

#include "daily/streak/ZORDailyStreakAnimationSequence.h"

#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

void ZORDailyStreakAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  ZAVUIManager::instance()->ShowDailyStreakEndGameController(WhileItLasts([this] {
    ZAVUIManager::instance()->DismissDailyStreakEndGameController();
    Complete();
  }));
}

// The panel calls back when it goes, but the queue goes on by itself: what the step waits for ends first.
void ZORDailyStreakAnimationSequence::CancelSequence(bool, bool argImmediate) {
  ZORWinningStep::CancelSequence(false, argImmediate);
  ZAVUIManager::instance()->DismissDailyStreakEndGameController();
}

}  // namespace ZOR

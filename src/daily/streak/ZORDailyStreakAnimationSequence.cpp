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

// Ends the step before the panel closes. Otherwise the panel's callback would end the step a second time.
void ZORDailyStreakAnimationSequence::CancelSequence(bool, bool argImmediate) {
  ZORWinningStep::CancelSequence(false, argImmediate);
  ZAVUIManager::instance()->DismissDailyStreakEndGameController();
}

}  // namespace ZOR

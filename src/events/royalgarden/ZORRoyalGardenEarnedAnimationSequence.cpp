#include "events/royalgarden/ZORRoyalGardenEarnedAnimationSequence.h"

#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenResultsDisplay.h"
#include "foundation/ZORAvailable.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// The event may have ended during the steps before this one.
void ZORRoyalGardenEarnedAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (!garden || !garden->HasActiveEvent()) return Complete();
  ZAVUIManager::instance()->ShowCansEarnedPopup(WhileItLasts([this] {
                                                  ZAVUIManager::instance()->DismissCansEarnedPopup();
                                                  Complete();
                                                }),
                                                nullptr);
}

void ZORRoyalGardenEarnedAnimationSequence::CancelSequence(bool argPerformCallback, bool argImmediate) {
  ZAVUIManager::instance()->DismissCansEarnedPopup();
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
}

}  // namespace ZOR

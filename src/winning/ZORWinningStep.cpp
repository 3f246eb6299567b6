#include "winning/ZORWinningStep.h"

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

void ZORWinningStep::CancelSequence(bool argPerformCallback, bool) {
  EndAll();
  const engine::Callback<> onComplete = std::exchange(_onComplete, nullptr);
  if (argPerformCallback) onComplete();
}

// After an event's deal, header and toolbar stay hidden until the event's map has opened and closed again.
bool ZORWinningStep::HidesHUD() const {
  const auto deal = DealInPlay();
  return deal && deal->IsEventDeal();
}

void ZORWinningStep::Play(const std::shared_ptr<ZORTweenerBase>& tween) {
  _tweens.emplace_back(tween);
  tween->Start();
}

void ZORWinningStep::EndAll() {
  _scope = engine::Make<engine::Object>();
  for (const engine::Ref<ZORTimerBase>& timer : std::exchange(_timers, {})) {
    if (timer) timer->Stop();
  }
  for (const engine::Ref<ZORTweenerBase>& tween : std::exchange(_tweens, {})) {
    if (tween) tween->Remove(true, false);
  }
}

}  // namespace ZOR

#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/core/Object.h"
#include "foundation/ZORTimerManager.h"
#include "winning/ZAVIWinningSequence.h"

namespace ZOR {

class ZORTweenerBase;

// The base of all steps after a win. Cancelling a step ends the timers, tweens and callbacks that the step has started.
// Completing a step doesn't end them, so what the step shows may stay on the screen while the next step plays.
//
//   void ZORReducedVictoryAnimationSequence::StartAnimation() {
//     After(GetDuration(), [this] { OnAnimationComplete(); });
//   }
class ZORWinningStep : public engine::Object,
                       public std::enable_shared_from_this<ZORWinningStep>,
                       public virtual ZAVIWinningSequence {
 public:
  bool canBeSkipped() const override { return true; }
  bool canBeAutoSkipped() const override { return true; }
  void StartSequence(engine::Callback<> argOnComplete) override { _onComplete = std::move(argOnComplete); }
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void SkipSequence() override {}
  bool HidesHUD() const override;

 protected:
  void Complete() { std::exchange(_onComplete, nullptr)(); }

  // Returns a callback that does nothing once the step was cancelled.
  template <class Work>
  engine::Callback<> WhileItLasts(Work work) const {
    return {_scope, [self = weak_from_this().lock(), work = std::move(work)] { work(); }};
  }
  // Calls `work` after so many real seconds, unless the step was cancelled.
  template <class Work>
  engine::Ref<ZORTimerBase> After(float seconds, Work work) {
    const engine::Callback<> callback = WhileItLasts(std::move(work));
    return _timers.emplace_back(
        ZORTimerManager::instance()->StartCountdownTimer(seconds, OnTimerCompleteCallback([callback] { callback(); })));
  }
  void Play(const std::shared_ptr<ZORTweenerBase>& tween);
  // Ends all timers and tweens without running their callbacks. Tweens jump to their end values.
  void EndAll();

 private:
  engine::Callback<> _onComplete;
  std::shared_ptr<engine::Object> _scope = engine::Make<engine::Object>();
  std::vector<engine::Ref<ZORTimerBase>> _timers;
  std::vector<engine::Ref<ZORTweenerBase>> _tweens;
};

}  // namespace ZOR

#pragma once

#include <memory>
#include <vector>

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "foundation/ZORTimers.h"

namespace ZOR {

// Keeps every started timer until it stops, and advances the running ones once a frame.
//
//   ZORTimerManager::instance()->StartCountdownTimer(0.5f, {this, &ZORHintButton::Glow});
class ZORTimerManager final : public ZORSingletonManagerBehaviour<ZORTimerManager> {
 public:
  std::shared_ptr<ZORCountdownTimer> StartCountdownTimer(float argSeconds, OnTimerCompleteCallback argOnComplete);
  std::shared_ptr<ZORCountupTimer> StartCountupTimer(float argTargetSeconds, OnTimerCompleteCallback argOnComplete);
  std::shared_ptr<ZORIntervalTimer> StartIntervalTimer(float argInterval, OnTimerCompleteCallback argOnTick);
  std::shared_ptr<ZORFrameTimer> StartFrameTimer(int32_t argFrameCount, OnTimerCompleteCallback argOnComplete);
  // Starts a timer that was made by hand. It first advances in the next update.
  void StartTimer(std::shared_ptr<ZORTimerBase> argTimer);

  void DoUpdate(ZORTimeVals argTimeVals) override;

 private:
  template <class Timer>
  std::shared_ptr<Timer> Started(std::shared_ptr<Timer> timer) {
    StartTimer(timer);
    return timer;
  }

  std::vector<std::shared_ptr<ZORTimerBase>> _managedTimers;
  std::vector<std::shared_ptr<ZORTimerBase>> _timersToAdd;
  bool _hasTimersToRemove = false;
};

}  // namespace ZOR

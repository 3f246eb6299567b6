#include "foundation/ZORTimerManager.h"

#include <algorithm>

#include "engine/scene/FrameWait.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTimerManager)

void ZORTimerManager::StartTimer(std::shared_ptr<ZORTimerBase> argTimer) {
  if (!argTimer || argTimer->_isToAdd) return;
  argTimer->_isToAdd = true;
  _timersToAdd.push_back(std::move(argTimer));
  engine::FrameWait::AtMost(0.0);  // the timer begins to run in the next frame
}

std::shared_ptr<ZORCountdownTimer> ZORTimerManager::StartCountdownTimer(float argSeconds,
                                                                        OnTimerCompleteCallback argOnComplete) {
  return Started(engine::Make<ZORCountdownTimer>(argSeconds, std::move(argOnComplete)));
}

std::shared_ptr<ZORCountupTimer> ZORTimerManager::StartCountupTimer(float argTargetSeconds,
                                                                    OnTimerCompleteCallback argOnComplete) {
  return Started(engine::Make<ZORCountupTimer>(argTargetSeconds, 0.0f, std::move(argOnComplete)));
}

std::shared_ptr<ZORIntervalTimer> ZORTimerManager::StartIntervalTimer(float argInterval,
                                                                      OnTimerCompleteCallback argOnTick) {
  return Started(engine::Make<ZORIntervalTimer>(argInterval, std::move(argOnTick)));
}

std::shared_ptr<ZORFrameTimer> ZORTimerManager::StartFrameTimer(int32_t argFrameCount,
                                                                OnTimerCompleteCallback argOnComplete) {
  return Started(engine::Make<ZORFrameTimer>(argFrameCount, std::move(argOnComplete)));
}

void ZORTimerManager::DoUpdate(ZORTimeVals argTimeVals) {
  using States = ZORTimerBase::States;

  for (std::shared_ptr<ZORTimerBase>& timer : _timersToAdd) {
    timer->_isToAdd = false;
    if (timer->_currentState == States::Stop) continue;
    if (timer->_currentState == States::NotStarted) timer->_currentState = States::Running;
    if (timer->_isManaged) continue;
    timer->_isManaged = true;
    _managedTimers.push_back(std::move(timer));
  }
  _timersToAdd.clear();

  if (std::exchange(_hasTimersToRemove, false)) {
    std::erase_if(_managedTimers, [](const std::shared_ptr<ZORTimerBase>& timer) {
      const bool wasListed = std::exchange(timer->_isToRemove, false);
      if (!wasListed || timer->_currentState != States::Stop) return false;  // the timer was started again meanwhile
      timer->_isManaged = false;
      return true;
    });
  }

  for (const std::shared_ptr<ZORTimerBase>& timer : _managedTimers) {
    if (timer->_currentState == States::Running) {
      timer->DoUpdate(argTimeVals);
    } else if (timer->_currentState == States::Stop) {
      timer->_isToRemove = _hasTimersToRemove = true;
    }
  }
}

}  // namespace ZOR

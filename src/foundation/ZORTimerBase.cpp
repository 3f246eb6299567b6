#include "foundation/ZORTimerBase.h"

#include "foundation/ZORTimerManager.h"

namespace ZOR {

ZORTimerBase::ZORTimerBase(float argTargetTime, float argTime, OnTimerCompleteCallback argOnComplete)
    : _targetTime(argTargetTime), _time(argTime), _delOnComplete(std::move(argOnComplete)) {}

std::shared_ptr<ZORTimerBase> ZORTimerBase::Start() {
  std::shared_ptr<ZORTimerBase> self = shared_from_this();
  if (_currentState == States::NotStarted) {
    ZORTimerManager::instance()->StartTimer(self);
  } else {
    Resume();
  }
  return self;
}

void ZORTimerBase::Resume() {
  if (_currentState == States::Paused) _currentState = States::Running;
}

void ZORTimerBase::StopAndCallCompleteDelegate() {
  Stop();
  CallCompleteDelegate();
}

void ZORTimerBase::CallCompleteDelegate() {
  _delOnComplete(this);
}

}  // namespace ZOR

#include "foundation/ZORTimers.h"

#include <cmath>

#include "engine/scene/FrameWait.h"

namespace ZOR {

ZORCountdownTimer::ZORCountdownTimer(float argStartingSeconds, OnTimerCompleteCallback argOnComplete)
    : ZORTimerBase(0.0f, argStartingSeconds, std::move(argOnComplete)) {}

void ZORCountdownTimer::DoUpdate(ZORTimeVals argTimeVals) {
  _time -= argTimeVals.deltaRealTime();
  if (_time > 0.0f) return engine::FrameWait::AtMost(_time);
  _time = 0.0f;
  StopAndCallCompleteDelegate();
}

ZORCountupTimer::ZORCountupTimer(float argTargetSeconds, float argStartingSeconds,
                                 OnTimerCompleteCallback argOnComplete)
    : ZORTimerBase(argTargetSeconds, argStartingSeconds, std::move(argOnComplete)) {}

void ZORCountupTimer::DoUpdate(ZORTimeVals argTimeVals) {
  _time += argTimeVals.deltaRealTime();
  // The next frame is needed when the time reaches the next whole second, since players see whole seconds.
  if (_targetTime == INFINITE_COUNT_UP_TIME) return engine::FrameWait::AtMost(std::ceil(_time) - _time);
  if (_time < _targetTime) return engine::FrameWait::AtMost(_targetTime - _time);
  _time = _targetTime;
  StopAndCallCompleteDelegate();
}

ZORFrameTimer::ZORFrameTimer(int32_t argFrameCount, OnTimerCompleteCallback argOnComplete)
    : ZORTimerBase(0.0f, 0.0f, std::move(argOnComplete)), _targetFrameCount(argFrameCount) {}

void ZORFrameTimer::DoUpdate(ZORTimeVals) {
  engine::FrameWait::AtMost(0.0);
  if (++_currentFrameCount >= _targetFrameCount) StopAndCallCompleteDelegate();
}

ZORIntervalTimer::ZORIntervalTimer(float argInterval, OnTimerCompleteCallback argOnTick)
    : ZORTimerBase(argInterval, 0.0f, std::move(argOnTick)), _nextIntervalTime(argInterval) {}

void ZORIntervalTimer::DoUpdate(ZORTimeVals argTimeVals) {
  _time += argTimeVals.deltaRealTime();
  // The callback may change `_time` and `_targetTime`, and may stop or pause the timer.
  while (isRunning() && _time >= _nextIntervalTime) {
    _nextIntervalTime += _targetTime;
    CallCompleteDelegate();
  }
  engine::FrameWait::AtMost(_nextIntervalTime - _time);
}

ZORMockTimer::ZORMockTimer(float argStartingSeconds) : ZORTimerBase(-1.0f, argStartingSeconds, nullptr) {}

}  // namespace ZOR

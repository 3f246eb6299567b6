#pragma once

#include "foundation/ZORTimerBase.h"

namespace ZOR {

// Counts down to 0.
class ZORCountdownTimer final : public ZORTimerBase {
 public:
  ZORCountdownTimer(float argStartingSeconds, OnTimerCompleteCallback argOnComplete);
  void DoUpdate(ZORTimeVals argTimeVals) override;
};

// Counts up to a target time, or without end.
class ZORCountupTimer final : public ZORTimerBase {
 public:
  static constexpr float INFINITE_COUNT_UP_TIME = -1.0f;

  ZORCountupTimer(float argTargetSeconds, float argStartingSeconds, OnTimerCompleteCallback argOnComplete);
  void DoUpdate(ZORTimeVals argTimeVals) override;
};

// Completes after a number of frames.
class ZORFrameTimer final : public ZORTimerBase {
 public:
  ZORFrameTimer(int32_t argFrameCount, OnTimerCompleteCallback argOnComplete);
  void DoUpdate(ZORTimeVals argTimeVals) override;

  int32_t targetFrameCount() const { return _targetFrameCount; }
  int32_t currentFrameCount() const { return _currentFrameCount; }

 private:
  int32_t _targetFrameCount;
  int32_t _currentFrameCount = 0;
};

// Calls back at every interval until it is stopped. A long frame can bring several calls.
class ZORIntervalTimer final : public ZORTimerBase {
 public:
  ZORIntervalTimer(float argInterval, OnTimerCompleteCallback argOnTick);
  void DoUpdate(ZORTimeVals argTimeVals) override;

  float nextIntervalTime() const { return _nextIntervalTime; }
  void nextIntervalTime(float time) { _nextIntervalTime = time; }

 private:
  float _nextIntervalTime;
};

// A timer for tests: its time changes only by AddTime.
class ZORMockTimer final : public ZORTimerBase {
 public:
  explicit ZORMockTimer(float argStartingSeconds);
  void AddTime(float argSeconds) { _time += argSeconds; }
};

}  // namespace ZOR

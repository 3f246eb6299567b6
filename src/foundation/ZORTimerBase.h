#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZORTimerBase;

using OnTimerCompleteCallback = engine::Callback<engine::Ref<ZORTimerBase>>;

// The base of all timers. Timers advance once a frame by real time and are not saved. ZORTimerManager makes and starts
// timers, and keeps each of them until it stops, so hold only a Ref. To start a timer later, make it with
// engine::Make<ZORCountdownTimer>(…).
class ZORTimerBase : public engine::Object,
                     public std::enable_shared_from_this<ZORTimerBase>,
                     public virtual ZAVIUpdatable {
 public:
  enum class States : int32_t { NotStarted = 0, Running = 1, Paused = 2, Stop = 3 };

  std::string tag;  // free for the timer's owner; the timer doesn't use it

  float time() const { return _time; }
  float targetTime() const { return _targetTime; }
  virtual void SetTime(float argTime) { _time = argTime; }
  virtual void SetTargetTime(float argTargetTime) { _targetTime = argTargetTime; }

  States currentState() const { return _currentState; }
  bool isRunning() const { return _currentState == States::Running; }
  void SetTimerState(States argState) { _currentState = argState; }

  // Starts a new timer, which first advances in the next frame, or continues a paused one. A stopped timer stays
  // stopped.
  std::shared_ptr<ZORTimerBase> Start();
  // Stops the timer without calling its callback.
  void Stop() { _currentState = States::Stop; }
  void StopAndCallCompleteDelegate();
  void Pause() { _currentState = States::Paused; }
  void Resume();

 protected:
  ZORTimerBase(float argTargetTime, float argTime, OnTimerCompleteCallback argOnComplete);
  void CallCompleteDelegate();

  float _targetTime;
  float _time;

 private:
  friend class ZORTimerManager;

  States _currentState = States::NotStarted;
  bool _isManaged = false;  // these three flags belong to ZORTimerManager
  bool _isToAdd = false;
  bool _isToRemove = false;
  OnTimerCompleteCallback _delOnComplete;
};

}  // namespace ZOR

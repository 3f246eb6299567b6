#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZORTimerBase;

// Receives the timer.
using OnTimerCompleteCallback = engine::Callback<engine::Ref<ZORTimerBase>>;

// A delay, countdown, clock or tick. Timers advance once a frame by real time, while the game's frame update runs; they
// are not saved. ZORTimerManager makes and starts one in one step and keeps it until it stops: hold a Ref. Others are
// made by engine::Make<ZORCountdownTimer>(…) and started when it is time.
class ZORTimerBase : public engine::Object,
                     public std::enable_shared_from_this<ZORTimerBase>,
                     public virtual ZAVIUpdatable {
 public:
  enum class States : int32_t { NotStarted = 0, Running = 1, Paused = 2, Stop = 3 };

  std::string tag;  // free for the owner

  float time() const { return _time; }
  float targetTime() const { return _targetTime; }
  virtual void SetTime(float argTime) { _time = argTime; }
  virtual void SetTargetTime(float argTargetTime) { _targetTime = argTargetTime; }

  States currentState() const { return _currentState; }
  bool isRunning() const { return _currentState == States::Running; }
  void SetTimerState(States argState) { _currentState = argState; }

  // A new timer first advances in the next frame; a paused one goes on; a stopped one stays stopped.
  std::shared_ptr<ZORTimerBase> Start();
  // Never calls back.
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
  bool _isManaged = false;  // these three are the manager's
  bool _isToAdd = false;
  bool _isToRemove = false;
  OnTimerCompleteCallback _delOnComplete;
};

}  // namespace ZOR

#include "tween/ZORTweenerBase.h"

#include <algorithm>
#include <cmath>

#include "foundation/ZORLogger.h"
#include "tween/ZORTweenManager.h"

namespace ZOR {

namespace {

// In seconds. A tween with a shorter duration reaches its end in one update, however short the frame is.
constexpr float kShortestDuration = 0.0001f;

float Fraction(float number) {
  return number - std::floor(number);
}

}  // namespace

float ZORTweenerBase::tweenAmountPerDelta() {
  if (_duration != _lastKnownDuration) {
    _lastKnownDuration = _duration;
    _tweenAmountPerDelta = std::copysign(1.0f / std::max(_duration, kShortestDuration), _tweenAmountPerDelta);
  }
  return _tweenAmountPerDelta;
}

void ZORTweenerBase::tweenFactor(float factor) {
  _tweenFactor = std::clamp(factor, 0.0f, 1.0f);
}

bool ZORTweenerBase::tweenRunning() const {
  if (_tweenCompleted) return false;
  if (_tweenStarted) return true;
  const auto self = std::const_pointer_cast<ZORTweenerBase>(shared_from_this());
  return ZORTweenManager::instance()->IsTweenerWaitingToStart(self);
}

void ZORTweenerBase::Init(const ZORTweenTiming& timing) {
  _delay = timing.delay;
  _style = timing.playStyle;
  _duration = timing.duration.value_or(1.0f);
  _runtimeLimit = timing.runtimeLimit;
  _easing = timing.easing;
  if (!timing.animCurve.empty()) _animationCurve = timing.animCurve;
  SetOnTweenCompleted(timing.onComplete);
  _blockFrameRateLimiter = true;
  _tweenStarted = _tweenCompleted = false;
  _tweenFactor = _countdownDelayTime = _runtime = _lastKnownDuration = _tweenAmountPerDelta = 0.0f;
  _speedTimeScale = 1.0f;
}

void ZORTweenerBase::Start() {
  ZORTweenManager::instance()->StartTween(shared_from_this());
}

void ZORTweenerBase::Remove(bool argTweenValueToEnd, bool argCallOnComplete) {
  const auto manager = ZORTweenManager::instance();
  if (!manager) return;  // the game is closing, and its tweens with it
  manager->RemoveTweener(shared_from_this(), argTweenValueToEnd, argCallOnComplete);
}

void ZORTweenerBase::Reset() {
  _speedTimeScale = 1.0f;
  _tweenStarted = _tweenCompleted = false;
  _tweenFactor = tweenAmountPerDelta() < 0.0f ? 1.0f : 0.0f;
  SampleTween(_tweenFactor);
}

void ZORTweenerBase::Play(bool argPlayForwards) {
  _tweenForwards = argPlayForwards;
  _tweenAmountPerDelta = std::copysign(tweenAmountPerDelta(), argPlayForwards ? 1.0f : -1.0f);
  _tweenFactor = argPlayForwards ? 0.0f : 1.0f;
  _tweenStarted = _tweenCompleted = false;
  DoUpdate(ZORTimeVals::ZERO);
}

void ZORTweenerBase::TogglePlayDirection() {
  const float amount = tweenAmountPerDelta();
  _tweenAmountPerDelta = _tweenFactor > 0.0f ? -amount : std::abs(amount);
  _tweenForwards = _tweenAmountPerDelta > 0.0f;
  _tweenStarted = _tweenCompleted = false;
}

void ZORTweenerBase::SetSpeedMultiplier(float argSpeedTimeScale) {
  if (!(argSpeedTimeScale > 0.0f)) {
    ZORLogger::LogError("[ZORTweenerBase] Speed multiplier for tween should not be <= 0.");
    return;
  }
  _speedTimeScale = argSpeedTimeScale;
}

void ZORTweenerBase::SetCurrentTweenFactor(float argTime, bool sampleTween) {
  tweenFactor(argTime);
  if (sampleTween) SampleTween(_tweenFactor);
}

void ZORTweenerBase::SampleTween(float argTweenFactor, bool argIsFinished) {
  const float factor = std::clamp(argTweenFactor, 0.0f, 1.0f);
  float eased = customEaseMethod.CanRun() ? customEaseMethod(factor) : EaseValue(_easing, factor);
  if (!_animationCurve.empty()) eased = _animationCurve.Evaluate(eased);
  PerformTween(eased, argIsFinished);
}

void ZORTweenerBase::EndTween(bool argTweenValueToEnd, bool argCallOnComplete) {
  if (_tweenCompleted) return;
  tweenFactor(_tweenFactor);

  std::exception_ptr failure;  // thrown again later, since the tween must complete in any case
  if (argTweenValueToEnd) {
    const bool endsAtStart = _style == PlayStyle::PingPong || _style == PlayStyle::PingPongOnce || !_tweenForwards;
    try {
      SampleTween(endsAtStart ? 0.0f : 1.0f, true);
    } catch (...) {
      failure = std::current_exception();
    }
  }
  _tweenCompleted = true;
  if (argCallOnComplete) onTweenCompleted.Trigger();
  if (failure) std::rethrow_exception(failure);
}

void ZORTweenerBase::SetOnTweenCompleted(OnTweenCompletedCallback argOnCompletedCallback) {
  onTweenCompleted.Clear();
  onTweenCompleted.Subscribe(std::move(argOnCompletedCallback));
}

void ZORTweenerBase::DoUpdate(ZORTimeVals timeVals) {
  float step = _speedTimeScale * timeVals.deltaGameTime();
  _runtime += step;
  if (_tweenCompleted) return;

  // The first update starts the tween but doesn't advance it.
  if (!_tweenStarted) {
    _tweenStarted = true;
    _countdownDelayTime = 0.0f;
    step = 0.0f;
    if (_delay <= 0.0f) onTweenBegan.Trigger();
  }

  if (_countdownDelayTime < _delay) {
    _countdownDelayTime += step;
    if (_countdownDelayTime < _delay) return;
    _tweenFactor += (_countdownDelayTime - _delay) * tweenAmountPerDelta();
    onTweenBegan.Trigger();
  } else if (_duration < kShortestDuration) {
    _tweenFactor += 1.0f;
  } else {
    _tweenFactor += step * tweenAmountPerDelta();
  }
  if (_tweenCompleted) return;  // a listener has ended the tween

  if (ApplyPlayStyle() && IsTweenReadyToEnd()) {
    EndTween(true, true);
  } else {
    SampleTween(_tweenFactor);
  }
}

// Called when the factor may have left the range from 0 to 1. By the play style, the tween then ends, begins anew or
// turns round. True when the tween has reached its end.
bool ZORTweenerBase::ApplyPlayStyle() {
  float& f = _tweenFactor;
  const bool isPastEnd = f > 1.0f;
  const bool isPastStart = f < 0.0f;
  switch (_style) {
    case PlayStyle::Once:
      return _duration == 0.0f || isPastEnd || isPastStart;

    case PlayStyle::Loop:
      if (!isPastEnd && !isPastStart) return false;
      f = Fraction(f);
      return _runtime >= _runtimeLimit;

    case PlayStyle::PingPong:
    case PlayStyle::PingPongOnce:
      if (_style == PlayStyle::PingPongOnce && _duration == 0.0f) return true;
      if (isPastEnd && _duration >= kShortestDuration) {
        _tweenAmountPerDelta = -tweenAmountPerDelta();
        f = 1.0f - Fraction(f);
        return false;
      }
      if (!isPastEnd && !isPastStart) return false;
      // The tween has run to its end and back to its start. A very short tween does both in one update.
      if (_style == PlayStyle::PingPongOnce) return true;
      if (isPastStart) _tweenAmountPerDelta = -tweenAmountPerDelta();
      f = Fraction(-f);
      return _runtime >= _runtimeLimit;
  }
  return false;
}

void ZORTweenerBase::TweenRemovedFromManager() {
  if (_wasFetchedFromPool) {
    CleanupTweenForReuse();
  } else {
    onTweenCleanup.Trigger(this);
  }
}

// _tweenCompleted stays true. So nothing happens when code that still holds the tween removes it once more.
void ZORTweenerBase::CleanupTweenForReuse() {
  onTweenCleanup.Trigger(this);
  _animationCurve = {};
  customEaseMethod = nullptr;
  _speedTimeScale = 1.0f;
  onTweenBegan.Clear();
  onTweenCompleted.Clear();
  onTweenCleanup.Clear();
}

}  // namespace ZOR

#pragma once

#include <limits>
#include <memory>
#include <optional>

#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"
#include "tween/ZAVITweener.h"

namespace ZOR {

// How a tween runs. This is the last argument of every constructor, Init and GetPooledTween of a tween:
//
//   ZORPositionTweener::GetPooledTween(from, to, card, false, {.duration = 0.25f, .onComplete = landed})->Start();
struct ZORTweenTiming {
  std::optional<float> duration;  // seconds of game time for one pass; by default 1, or the length of a clip
  float delay = 0.0f;
  ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::Linear;
  engine::Callback<> onComplete;
  ZORTweenerBasePlayStyle playStyle = ZORTweenerBasePlayStyle::Once;
  engine::Curve animCurve;  // applied after the easing; empty for none
  // How many seconds a tween with Loop or PingPong goes on. After this time it still finishes its present pass.
  float runtimeLimit = std::numeric_limits<float>::max();
};

// The base of all tweens. It handles timing, progress and easing of an animation. Derived classes write the value to
// their target in PerformTween.
//
// Start adds the tween to the tween manager, which updates it once in each frame. Create tweens by GetPooledTween or by
// engine::Make. A tween from GetPooledTween runs only once, and then drops its callbacks and its target. A tween from
// engine::Make can run again.
class ZORTweenerBase : public engine::Object,
                       public std::enable_shared_from_this<ZORTweenerBase>,
                       public virtual ZAVITweener,
                       public virtual ZAVIUpdatable {
 public:
  using PlayStyle = ZORTweenerBasePlayStyle;
  using TweenEasing = ZORTweenerBaseTweenEasing;
  using OnTweenCompletedCallback = engine::Callback<>;
  using OnTweenBeganCallback = engine::Callback<>;
  using OnTweenCleanupCallback = engine::Callback<engine::Ref<ZORTweenerBase>>;
  using DoCustomEaseDelType = engine::Function<float(float)>;

  static constexpr float TWO_PI = 6.2831854820251465f;
  static constexpr float HALF_PI = 1.5707963705062866f;

  // Listeners stay subscribed, so a tween that runs again calls them again.
  engine::CallbackList<> onTweenBegan;      // triggered when the delay is over
  engine::CallbackList<> onTweenCompleted;  // triggered at the end, unless EndTween was told not to
  // Triggered when the manager removes the tween, one update after its end.
  engine::CallbackList<engine::Ref<ZORTweenerBase>> onTweenCleanup;

  // Replaces the easing. Gets the progress and returns the eased progress.
  DoCustomEaseDelType customEaseMethod;

  PlayStyle style() const final { return _style; }
  void style(PlayStyle style) final { _style = style; }
  TweenEasing easing() const final { return _easing; }
  void easing(TweenEasing easing) final { _easing = easing; }
  const engine::Curve& animationCurve() const final { return _animationCurve; }
  void animationCurve(engine::Curve curve) final { _animationCurve = std::move(curve); }
  float delay() const final { return _delay; }
  void delay(float seconds) final { _delay = seconds; }
  // In seconds. This may change while the tween runs; the progress stays as it is.
  float duration() const final { return _duration; }
  void duration(float seconds) final { _duration = seconds; }
  float runtimeLimit() const { return _runtimeLimit; }
  void runtimeLimit(float seconds) { _runtimeLimit = seconds; }
  // Whether the app keeps its full frame rate while the tween runs.
  bool blockFrameRateLimiter() const { return _blockFrameRateLimiter; }
  void blockFrameRateLimiter(bool block) { _blockFrameRateLimiter = block; }

  // How much the progress changes in a second. Negative while the tween plays backwards.
  float tweenAmountPerDelta();
  // Progress before the easing, from 0 at the start value to 1 at the end value.
  float tweenFactor() const { return _tweenFactor; }
  void tweenFactor(float factor);
  bool tweenStarted() const { return _tweenStarted; }
  bool tweenCompleted() const { return _tweenCompleted; }
  // True from Start to the end, and so also during the delay.
  bool tweenRunning() const;

  void Init(const ZORTweenTiming& timing = {});

  // Starts the tween. Without a delay, its first value shows at once.
  void Start();
  // Ends the tween and removes it from the manager.
  void Remove(bool argTweenValueToEnd = true, bool argCallOnComplete = true);
  // Goes back to the beginning. If the tween has just ended, use ResetTweener of the manager instead.
  void Reset();
  // Prepares the tween to play from one end to the other. The tween only advances while the tween manager runs it.
  void Play(bool argPlayForwards);
  // Makes the tween run in the other direction from where it is, after its delay has passed again.
  void TogglePlayDirection();
  // 2 makes the tween twice as fast: its delay and its time limit become shorter as well.
  void SetSpeedMultiplier(float argSpeedTimeScale);
  void SetCurrentTweenFactor(float argTime, bool sampleTween = true);
  // Shows the value at a progress, with easing, without running the tween.
  void SampleTween(float argTweenFactor, bool argIsFinished = false);
  // Ends a running tween. With argTweenValueToEnd, the tween first shows its last value. For PingPong, PingPongOnce and
  // tweens that play backwards, the last value is the start value.
  void EndTween(bool argTweenValueToEnd, bool argCallOnComplete);

  // Replaces all completion callbacks.
  void SetOnTweenCompleted(OnTweenCompletedCallback argOnCompletedCallback) final;
  void ClearOnTweenCompleted() { onTweenCompleted.Clear(); }

  void DoFirstUpdate() final {}
  void DoUpdate(ZORTimeVals timeVals) final;

  // Called by the tween manager.
  virtual void TweenRemovedFromManager();
  virtual void CleanupTweenForReuse();
  virtual void OnTweenScheduledToStart() {}

  static float EaseValue(TweenEasing argEaseStyle, float argTweenFactor);
  static float BackIn(float argTweenFactor);
  static float BackOut(float argTweenFactor);
  static float BackInOut(float argTweenFactor);
  static float CubeIn(float argTweenFactor);
  static float CubeOut(float argTweenFactor);
  static float CubeInOut(float argTweenFactor);
  static float ElasticIn(float argTweenFactor, float argElasticity);
  static float ElasticOut(float argTweenFactor, float argElasticity);
  static float ElasticInOut(float argTweenFactor, float argElasticity);
  static float ExpoIn(float argTweenFactor);
  static float ExpoOut(float argTweenFactor);
  static float ExpoInOut(float argTweenFactor);
  static float QuadIn(float argTweenFactor);
  static float QuadOut(float argTweenFactor);
  static float QuadInOut(float argTweenFactor);
  static float SineIn(float argTweenFactor);
  static float SineOut(float argTweenFactor);
  static float SineInOut(float argTweenFactor);
  static float IOSEaseIn(float argTweenFactor) { return SineIn(argTweenFactor); }
  static float IOSEaseOut(float argTweenFactor) { return SineOut(argTweenFactor); }
  static float IOSEaseInOut(float argTweenFactor) { return SineInOut(argTweenFactor); }
  static float QuarticIn(float argTweenFactor);
  static float QuarticOut(float argTweenFactor);
  static float QuarticInOut(float argTweenFactor);

 protected:
  ZORTweenerBase() = default;

  // Gives the target the value for this progress. With some easings, the progress goes below 0 or above 1.
  virtual void PerformTween(float argTweenFactor, bool isFinished) = 0;
  // Called when the tween would end. False keeps it running.
  virtual bool IsTweenReadyToEnd() { return true; }

  // Derived classes use this function in GetPooledTween.
  template <class Kind, class... Args>
  static std::shared_ptr<Kind> MakePooled(Args&&... args) {
    auto tween = engine::Make<Kind>(std::forward<Args>(args)...);
    static_cast<ZORTweenerBase&>(*tween)._wasFetchedFromPool = true;
    return tween;
  }

 private:
  bool ApplyPlayStyle();

  engine::Curve _animationCurve;
  PlayStyle _style = PlayStyle::Once;
  TweenEasing _easing = TweenEasing::Linear;
  float _delay = 0.0f;
  float _duration = 0.0f;
  float _runtimeLimit = 0.0f;
  float _runtime = 0.0f;
  float _lastKnownDuration = 0.0f;
  float _tweenAmountPerDelta = 0.0f;
  float _tweenFactor = 0.0f;
  float _countdownDelayTime = 0.0f;
  float _speedTimeScale = 1.0f;
  bool _tweenForwards = true;
  bool _tweenStarted = false;
  bool _tweenCompleted = false;
  bool _blockFrameRateLimiter = false;
  bool _wasFetchedFromPool = false;
};

}  // namespace ZOR

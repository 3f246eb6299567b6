#pragma once

#include <limits>
#include <memory>
#include <optional>

#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"
#include "tween/ZAVITweener.h"

namespace ZOR {

// How a tween runs. Every constructor, Init and GetPooledTween of a tween takes it last:
//
//   ZORPositionTweener::GetPooledTween(from, to, card, false, {.duration = 0.25f, .onComplete = landed})->Start();
struct ZORTweenTiming {
  std::optional<float> duration;  // seconds of game time for one pass; else 1, and for a clip its length
  float delay = 0.0f;
  ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::Linear;
  engine::Callback<> onComplete;
  ZORTweenerBasePlayStyle playStyle = ZORTweenerBasePlayStyle::Once;
  engine::Curve animCurve;  // applied on top of the easing; without keys there is none
  // After this time a Loop or PingPong ends at the end of its cycle.
  float runtimeLimit = std::numeric_limits<float>::max();
};

// The base of all tweens: the timing of one animation, its progress and its easing. A kind writes the value to its
// target in PerformTween.
//
// Start hands it to the tween manager, which updates it once a frame. It is shared by all who hold it, so it is made by
// engine::Make or by its kind's GetPooledTween and stays valid when it has ended. One from GetPooledTween is for one
// run: it lets go of its callbacks and target when the manager drops it. One that was made keeps them and can run
// again.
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

  // Listeners stay subscribed: a tween that runs again calls them again.
  engine::CallbackList<> onTweenBegan;                               // when the delay has run out
  engine::CallbackList<> onTweenCompleted;                           // at the end, unless it was ended without
  engine::CallbackList<engine::Ref<ZORTweenerBase>> onTweenCleanup;  // when the manager drops it, an update later

  // Takes the place of the easing; gets and answers the progress.
  DoCustomEaseDelType customEaseMethod;

  PlayStyle style() const final { return _style; }
  void style(PlayStyle style) final { _style = style; }
  TweenEasing easing() const final { return _easing; }
  void easing(TweenEasing easing) final { _easing = easing; }
  const engine::Curve& animationCurve() const final { return _animationCurve; }
  void animationCurve(engine::Curve curve) final { _animationCurve = std::move(curve); }
  float delay() const final { return _delay; }
  void delay(float seconds) final { _delay = seconds; }
  // May change while the tween runs; it goes on from where it is.
  float duration() const final { return _duration; }
  void duration(float seconds) final { _duration = seconds; }
  float runtimeLimit() const { return _runtimeLimit; }
  void runtimeLimit(float seconds) { _runtimeLimit = seconds; }
  // While it runs, the app keeps its full frame rate.
  bool blockFrameRateLimiter() const { return _blockFrameRateLimiter; }
  void blockFrameRateLimiter(bool block) { _blockFrameRateLimiter = block; }

  // Change of the factor per second; negative while it plays backwards.
  float tweenAmountPerDelta();
  // Progress before the easing, from 0 at the start value to 1 at the end value.
  float tweenFactor() const { return _tweenFactor; }
  void tweenFactor(float factor);
  bool tweenStarted() const { return _tweenStarted; }
  bool tweenCompleted() const { return _tweenCompleted; }
  // From Start to the end, the delay included.
  bool tweenRunning() const;

  void Init(const ZORTweenTiming& timing = {});

  // Its first value shows at once when there is no delay.
  void Start();
  // Ends it and takes it off the manager.
  void Remove(bool argTweenValueToEnd = true, bool argCallOnComplete = true);
  // Back to the beginning. One that has just ended is reset through ResetTweener of the manager instead.
  void Reset();
  // Arms it to play from one end to the other; it advances only while the manager has it.
  void Play(bool argPlayForwards);
  // Turns round where it is, after its delay.
  void TogglePlayDirection();
  // Scales delay, passes and run-time limit alike.
  void SetSpeedMultiplier(float argSpeedTimeScale);
  void SetCurrentTweenFactor(float argTime, bool sampleTween = true);
  // Shows its state at a progress, eased, without running it.
  void SampleTween(float argTweenFactor, bool argIsFinished = false);
  // Ends it where it is or at its end value (the start value for the ping-pong styles and when it plays backwards).
  // Nothing when it has completed.
  void EndTween(bool argTweenValueToEnd, bool argCallOnComplete);

  // Replaces all completion callbacks.
  void SetOnTweenCompleted(OnTweenCompletedCallback argOnCompletedCallback) final;
  void ClearOnTweenCompleted() { onTweenCompleted.Clear(); }

  void DoFirstUpdate() final {}
  void DoUpdate(ZORTimeVals timeVals) final;

  // For the tween manager.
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

  // Writes the value at an eased factor, which leaves 0..1 with easings that overshoot.
  virtual void PerformTween(float argTweenFactor, bool isFinished) = 0;
  // Asked when the tween would end; false keeps it running.
  virtual bool IsTweenReadyToEnd() { return true; }

  // What GetPooledTween of each kind answers.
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

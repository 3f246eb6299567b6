#pragma once

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// The properties that all tweens have.
class ZAVITweener {
 public:
  virtual ~ZAVITweener() = default;

  virtual ZORTweenerBasePlayStyle style() const = 0;
  virtual void style(ZORTweenerBasePlayStyle style) = 0;
  virtual ZORTweenerBaseTweenEasing easing() const = 0;
  virtual void easing(ZORTweenerBaseTweenEasing easing) = 0;
  virtual const engine::Curve& animationCurve() const = 0;
  virtual void animationCurve(engine::Curve curve) = 0;
  virtual float delay() const = 0;
  virtual void delay(float seconds) = 0;
  virtual float duration() const = 0;
  virtual void duration(float seconds) = 0;
  virtual void SetOnTweenCompleted(engine::Callback<> argOnCompletedCallback) = 0;

  // The engine::Ref::id of the object that the tween changes; 0 without such an object.
  virtual uint64_t targetId() const { return 0; }
};

// A tween that goes from one value to another.
template <class T>
class ZAVIValueTweener : public virtual ZAVITweener {
 public:
  virtual T from() const = 0;
  virtual void from(T from) = 0;
  virtual T to() const = 0;
  virtual void to(T to) = 0;
  virtual T value() const = 0;  // the value at the latest update
};

// A tween that changes an object. The tween manager can find the tweens of an object.
template <class T>
class ZAVITargetTweener : public virtual ZAVITweener {
 public:
  virtual engine::Ref<T> target() const = 0;
  uint64_t targetId() const final { return target().id(); }
};

}  // namespace ZOR

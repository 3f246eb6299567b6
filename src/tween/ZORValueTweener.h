#pragma once

#include <algorithm>
#include <tuple>

#include "engine/core/Geometry.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Changes a number or a colour from one value to another. It never goes beyond the end value, even with easings that
// overshoot.
template <class T>
class ZORValueTweener : public ZORTweenerBase, public virtual ZAVIValueTweener<T> {
 public:
  using Value = T;

  void Init(T argFrom, T argTo, const ZORTweenTiming& timing = {}) {
    ZORTweenerBase::Init(timing);
    _from = argFrom;
    _to = argTo;
  }

  T from() const final { return _from; }
  void from(T from) final { _from = from; }
  T to() const final { return _to; }
  void to(T to) final { _to = to; }
  T value() const final { return _value; }
  void value(T value) { _value = value; }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override {
    const float t = std::max(argTweenFactor, 0.0f);
    // At the end this is exactly `_to`, so that a text ends with the right number.
    _value = t < 1.0f ? _from + (_to - _from) * t : _to;
  }

 private:
  T _from{};
  T _to{};
  T _value{};
};

// The base of tweens that write a value to a target. `Kind` is the derived class. `Extra` are further arguments that it
// needs, which callers pass after the target.
template <class Kind, class Parent, class Target, class... Extra>
class ZORTargetTweener : public Parent, public virtual ZAVITargetTweener<Target> {
 public:
  using Value = typename Parent::Value;

  ZORTargetTweener() = default;
  ZORTargetTweener(Value argFrom, Value argTo, engine::Ref<Target> argTarget, Extra... argExtra,
                   const ZORTweenTiming& timing = {})
      : _target(argTarget), _extra(std::move(argExtra)...) {
    Parent::Init(argFrom, argTo, timing);
  }
  void Init(Value argFrom, Value argTo, engine::Ref<Target> argTarget, Extra... argExtra,
            const ZORTweenTiming& timing = {}) {
    Parent::Init(argFrom, argTo, timing);
    _target = argTarget;
    _extra = {std::move(argExtra)...};
  }
  static std::shared_ptr<Kind> GetPooledTween(Value argFrom, Value argTo, engine::Ref<Target> argTarget,
                                              Extra... argExtra, const ZORTweenTiming& timing = {}) {
    return Parent::template MakePooled<Kind>(argFrom, argTo, argTarget, std::move(argExtra)..., timing);
  }

  engine::Ref<Target> target() const final { return _target; }
  void target(engine::Ref<Target> target) { _target = target; }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) final {
    Parent::PerformTween(argTweenFactor, isFinished);
    if (!_target) return;
    std::apply([this](const Extra&... extra) { Write(*_target, this->value(), extra...); }, _extra);
  }
  // Writes a value. Called only while the target exists.
  virtual void Write(Target& target, Value value, const Extra&... extra) = 0;

 private:
  engine::Ref<Target> _target;
  [[no_unique_address]] std::tuple<Extra...> _extra;
};

}  // namespace ZOR

#pragma once

#include <cmath>

#include "engine/scene/RectTransform.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Moves an object to and fro, and ends at the place where the object was when the tween was made. `Target` is a
// transform or a rectangle.
template <class Kind, class Target, class Vector>
class ZORShakeTweener : public ZORTweenerBase, public virtual ZAVITargetTweener<Target> {
 public:
  ZORShakeTweener() = default;
  ZORShakeTweener(int32_t argShakeCount, Vector argDistanceFromCenter, engine::Ref<Target> argTarget,
                  const ZORTweenTiming& timing = {}) {
    Init(argShakeCount, argDistanceFromCenter, argTarget, timing);
  }
  void Init(int32_t argShakeCount, Vector argDistanceFromCenter, engine::Ref<Target> argTarget,
            const ZORTweenTiming& timing = {}) {
    ZORTweenerBase::Init(timing);
    _target = argTarget;
    _shakeCount = argShakeCount;
    _startingPoint = Kind::PointOf(*argTarget);
    _distance = argDistanceFromCenter;
  }
  static std::shared_ptr<Kind> GetPooledTween(int32_t argShakeCount, Vector argDistanceFromCenter,
                                              engine::Ref<Target> argTarget, const ZORTweenTiming& timing = {}) {
    return ZORTweenerBase::MakePooled<Kind>(argShakeCount, argDistanceFromCenter, argTarget, timing);
  }

  engine::Ref<Target> target() const override { return _target; }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override {
    if (!_target) return;
    const float side = isFinished ? 0.0f : SideAt(static_cast<float>(_shakeCount) * 2.0f * argTweenFactor);
    Kind::MoveTo(*_target, _startingPoint + _distance * side);
  }

 private:
  // A zigzag line: -1 at even numbers, 1 at odd ones.
  static float SideAt(float place) { return 1.0f - 2.0f * std::abs(place - 2.0f * std::floor(place / 2.0f) - 1.0f); }

  engine::Ref<Target> _target;
  int32_t _shakeCount = 0;
  Vector _startingPoint{0.0f};
  Vector _distance{0.0f};
};

// Shakes an object by its local position.
class ZORShakeTween final : public ZORShakeTweener<ZORShakeTween, engine::Transform, glm::vec3> {
 public:
  using ZORShakeTweener::ZORShakeTweener;
  static glm::vec3 PointOf(const engine::Transform& target) { return target.localPosition(); }
  static void MoveTo(engine::Transform& target, glm::vec3 point) { target.localPosition(point); }
};

// Shakes a rectangle by its anchored position.
class ZAVUIShakeTween final : public ZORShakeTweener<ZAVUIShakeTween, engine::RectTransform, glm::vec2> {
 public:
  using ZORShakeTweener::ZORShakeTweener;
  static glm::vec2 PointOf(const engine::RectTransform& target) { return target.anchoredPosition(); }
  static void MoveTo(engine::RectTransform& target, glm::vec2 point) { target.anchoredPosition(point); }
};

}  // namespace ZOR

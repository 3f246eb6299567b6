#pragma once

#include <optional>

#include "tween/ZORBezierCurve.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

// The base of tweens that follow a curve instead of a straight line. `Parent` is the tween that writes the value. Only
// the curve decides the motion, so setting from, to or value has no effect.
template <class Kind, class Parent>
class ZORBezierCurveTweener : public Parent {
 public:
  ZORBezierCurveTweener() = default;
  ZORBezierCurveTweener(const ZORBezierCurve& argCurve, engine::Ref<engine::Transform> argTarget,
                        bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {})
      : _bezierCurve(argCurve) {
    ZORTransformTweenerBase::Init(argCurve.GetStartPoint(), argCurve.GetEndPoint(), argTarget, argTweenInWorldSpace,
                                  timing);
  }
  ZORBezierCurveTweener(glm::vec3 argStartPoint, glm::vec3 argControlPoint, glm::vec3 argEndPoint,
                        engine::Ref<engine::Transform> argTarget, bool argTweenInWorldSpace = false,
                        const ZORTweenTiming& timing = {})
      : ZORBezierCurveTweener(ZORBezierCurve(argStartPoint, argControlPoint, argEndPoint), argTarget,
                              argTweenInWorldSpace, timing) {}
  ZORBezierCurveTweener(glm::vec3 argStartPoint, glm::vec3 argControlPointA, glm::vec3 argControlPointB,
                        glm::vec3 argEndPoint, engine::Ref<engine::Transform> argTarget,
                        bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {})
      : ZORBezierCurveTweener(ZORBezierCurve(argStartPoint, argControlPointA, argControlPointB, argEndPoint), argTarget,
                              argTweenInWorldSpace, timing) {}

  static std::shared_ptr<Kind> GetPooledTween(const ZORBezierCurve& argCurve, engine::Ref<engine::Transform> argTarget,
                                              bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {}) {
    return Parent::template MakePooled<Kind>(argCurve, argTarget, argTweenInWorldSpace, timing);
  }
  static std::shared_ptr<Kind> GetPooledTween(glm::vec3 argStartPoint, glm::vec3 argControlPoint, glm::vec3 argEndPoint,
                                              engine::Ref<engine::Transform> argTarget,
                                              bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {}) {
    return GetPooledTween(ZORBezierCurve(argStartPoint, argControlPoint, argEndPoint), argTarget, argTweenInWorldSpace,
                          timing);
  }

  const std::optional<ZORBezierCurve>& bezierCurve() const { return _bezierCurve; }
  // If false, easings that overshoot carry the object beyond the ends of the curve.
  bool clampPointAlongCurve = true;

  glm::vec3 from() const override { return _bezierCurve ? _bezierCurve->GetStartPoint() : glm::vec3(0.0f); }
  void from(glm::vec3) override {}
  glm::vec3 to() const override { return _bezierCurve ? _bezierCurve->GetEndPoint() : glm::vec3(0.0f); }
  void to(glm::vec3) override {}
  glm::vec3 value() const override { return _bezierCurve ? (*_bezierCurve)[this->tweenFactor()] : glm::vec3(0.0f); }
  void value(glm::vec3) override {}

  void CleanupTweenForReuse() override {
    Parent::CleanupTweenForReuse();
    _bezierCurve.reset();
  }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override {
    if (!this->target() || !_bezierCurve) return;
    this->Write(*this->target(), clampPointAlongCurve ? (*_bezierCurve)[argTweenFactor]
                                                      : _bezierCurve->GetPointAlongCurve(argTweenFactor));
  }

 private:
  std::optional<ZORBezierCurve> _bezierCurve;
};

// Moves an object along a curve.
class ZORBezierCurvePositionTweener final
    : public ZORBezierCurveTweener<ZORBezierCurvePositionTweener, ZORPositionTweener> {
 public:
  using ZORBezierCurveTweener::ZORBezierCurveTweener;
};

// Changes the scale of an object along a curve, whose points are scales.
class ZORBezierCurveScaleTweener final : public ZORBezierCurveTweener<ZORBezierCurveScaleTweener, ZORScaleTweener> {
 public:
  using ZORBezierCurveTweener::ZORBezierCurveTweener;
};

}  // namespace ZOR

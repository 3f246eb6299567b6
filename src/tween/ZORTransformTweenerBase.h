#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/RectTransform.h"
#include "tween/ZORVector3Tweener.h"

namespace ZOR {

// The base of tweens that write a vector to a transform. The start value is always given, not read from the target. If
// the target is destroyed, the tween still runs to its end.
class ZORTransformTweenerBase : public ZORVector3Tweener, public virtual ZAVITargetTweener<engine::Transform> {
 public:
  void Init(glm::vec3 argFrom, glm::vec3 argTo, engine::Ref<engine::Transform> argTarget,
            bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {});

  engine::Ref<engine::Transform> target() const override { return _target; }
  void target(engine::Ref<engine::Transform> target) { _target = target; }
  // Whether the tween changes position and rotation in the world instead of the local ones.
  bool tweenInWorldSpace() const { return _tweenInWorldSpace; }
  void tweenInWorldSpace(bool inWorldSpace) { _tweenInWorldSpace = inWorldSpace; }

  void CleanupTweenForReuse() override;

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;
  // Writes a value. Called only while the target exists.
  virtual void Write(engine::Transform& target, glm::vec3 value) = 0;

 private:
  engine::Ref<engine::Transform> _target;
  bool _tweenInWorldSpace = false;
};

// The base of tweens for one property of a transform. `Kind` is the derived class.
template <class Kind>
class ZORTransformTweener : public ZORTransformTweenerBase {
 public:
  ZORTransformTweener() = default;
  ZORTransformTweener(glm::vec3 argFrom, glm::vec3 argTo, engine::Ref<engine::Transform> argTarget,
                      bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {}) {
    Init(argFrom, argTo, argTarget, argTweenInWorldSpace, timing);
  }
  static std::shared_ptr<Kind> GetPooledTween(glm::vec3 argFrom, glm::vec3 argTo,
                                              engine::Ref<engine::Transform> argTarget,
                                              bool argTweenInWorldSpace = false, const ZORTweenTiming& timing = {}) {
    return MakePooled<Kind>(argFrom, argTo, argTarget, argTweenInWorldSpace, timing);
  }
};

// The base of tweens for one property of a RectTransform, which has two dimensions and only local values.
template <class Kind>
class ZORRectTransformTweener : public ZORTransformTweenerBase {
 public:
  ZORRectTransformTweener() = default;
  ZORRectTransformTweener(glm::vec2 argFrom, glm::vec2 argTo, engine::Ref<engine::RectTransform> argTarget,
                          const ZORTweenTiming& timing = {}) {
    Init(argFrom, argTo, argTarget, timing);
  }
  void Init(glm::vec2 argFrom, glm::vec2 argTo, engine::Ref<engine::RectTransform> argTarget,
            const ZORTweenTiming& timing = {}) {
    ZORTransformTweenerBase::Init(glm::vec3(argFrom, 0.0f), glm::vec3(argTo, 0.0f), argTarget, false, timing);
  }
  static std::shared_ptr<Kind> GetPooledTween(glm::vec2 argFrom, glm::vec2 argTo,
                                              engine::Ref<engine::RectTransform> argTarget,
                                              const ZORTweenTiming& timing = {}) {
    return MakePooled<Kind>(argFrom, argTo, argTarget, timing);
  }
};

}  // namespace ZOR

#pragma once

#include <glm/vec3.hpp>

#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Changes a vector from one value to another, and passes it to a callback. Easings that overshoot go beyond both
// values.
class ZORVector3Tweener : public ZORTweenerBase, public virtual ZAVIValueTweener<glm::vec3> {
 public:
  using OnTween = engine::Callback<glm::vec3>;

  ZORVector3Tweener() = default;
  ZORVector3Tweener(glm::vec3 argFrom, glm::vec3 argTo, OnTween argOnTween = nullptr,
                    const ZORTweenTiming& timing = {}) {
    Init(argFrom, argTo, std::move(argOnTween), timing);
  }
  void Init(glm::vec3 argFrom, glm::vec3 argTo, const ZORTweenTiming& timing = {});
  void Init(glm::vec3 argFrom, glm::vec3 argTo, OnTween argOnTween, const ZORTweenTiming& timing);
  static std::shared_ptr<ZORVector3Tweener> GetPooledTween(glm::vec3 argFrom, glm::vec3 argTo,
                                                           OnTween argOnTween = nullptr,
                                                           const ZORTweenTiming& timing = {}) {
    return MakePooled<ZORVector3Tweener>(argFrom, argTo, std::move(argOnTween), timing);
  }

  // Both values may change while the tween runs.
  glm::vec3 from() const override { return _from; }
  void from(glm::vec3 from) override;
  glm::vec3 to() const override { return _to; }
  void to(glm::vec3 to) override;
  glm::vec3 value() const override { return _value; }
  virtual void value(glm::vec3 value) { _value = value; }
  const OnTween& onTween() const { return _onTween; }
  void onTween(OnTween onTween) { _onTween = std::move(onTween); }

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override;

 private:
  void RecomputeDeltaPos() { _deltaPos = _to - _from; }

  glm::vec3 _from{0.0f};
  glm::vec3 _to{0.0f};
  glm::vec3 _deltaPos{0.0f};
  glm::vec3 _value{0.0f};
  OnTween _onTween;
};

}  // namespace ZOR

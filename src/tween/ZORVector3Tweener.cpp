#include "tween/ZORVector3Tweener.h"

namespace ZOR {

void ZORVector3Tweener::Init(glm::vec3 argFrom, glm::vec3 argTo, const ZORTweenTiming& timing) {
  ZORTweenerBase::Init(timing);
  _from = argFrom;
  _to = argTo;
  RecomputeDeltaPos();
}

void ZORVector3Tweener::Init(glm::vec3 argFrom, glm::vec3 argTo, OnTween argOnTween, const ZORTweenTiming& timing) {
  Init(argFrom, argTo, timing);
  _onTween = std::move(argOnTween);
}

void ZORVector3Tweener::from(glm::vec3 from) {
  _from = from;
  RecomputeDeltaPos();
}

void ZORVector3Tweener::to(glm::vec3 to) {
  _to = to;
  RecomputeDeltaPos();
}

void ZORVector3Tweener::PerformTween(float argTweenFactor, bool) {
  _value = _from + _deltaPos * argTweenFactor;
  _onTween(_value);
}

}  // namespace ZOR

#include "tween/ZORPositionTweener.h"

namespace ZOR {

void ZORPositionTweener::Write(engine::Transform& target, glm::vec3 value) {
  if (tweenInWorldSpace()) {
    target.position(value);
  } else {
    target.localPosition(value);
  }
}

}  // namespace ZOR

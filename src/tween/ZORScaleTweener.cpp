#include "tween/ZORScaleTweener.h"

namespace ZOR {

void ZORScaleTweener::Write(engine::Transform& target, glm::vec3 value) {
  target.localScale(value);
}

}  // namespace ZOR

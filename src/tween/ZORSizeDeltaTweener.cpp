#include "tween/ZORSizeDeltaTweener.h"

namespace ZOR {

void ZORSizeDeltaTweener::Write(engine::Transform& target, glm::vec3 value) {
  static_cast<engine::RectTransform&>(target).sizeDelta(value);
}

}  // namespace ZOR

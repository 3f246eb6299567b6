#include "tween/ZORAnchoredPositionTweener.h"

namespace ZOR {

void ZORAnchoredPositionTweener::Write(engine::Transform& target, glm::vec3 value) {
  static_cast<engine::RectTransform&>(target).anchoredPosition(value);
}

}  // namespace ZOR

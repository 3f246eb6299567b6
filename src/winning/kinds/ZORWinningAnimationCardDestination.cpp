#include "winning/kinds/ZORWinningAnimationCardDestination.h"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/scene/Transform.h"

namespace ZOR {

ZORWinningAnimationCardDestination::Place ZORWinningAnimationCardDestination::PlaceOnCircle(glm::vec3 center,
                                                                                            float radius,
                                                                                            float angleDeg) {
  const float angle = glm::radians(angleDeg + 90.0f);
  return {{center.x + std::cos(angle) * radius, center.y + std::sin(angle) * radius, 0.0f},
          engine::FromEuler({0.0f, 0.0f, angleDeg})};
}

}  // namespace ZOR

#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORCard;

// Where one card of a figure goes.
struct ZORWinningAnimationCardDestination {
  struct Place {
    glm::vec3 position;
    glm::quat rotation;
  };

  // In the figure.
  glm::vec3 position{0.0f};
  glm::quat rotation{1.0f, 0.0f, 0.0f, 0.0f};
  glm::vec3 scale{1.0f};
  engine::Ref<ZORCard> card;
  std::string name;
  // What stands there and carries the card, while the figure is shown.
  engine::Ref<engine::Transform> destination;
  size_t index = 0;  // among those of the figure

  // Upright at 0 degrees above the middle, and from there to the left, always standing on the circle.
  static Place PlaceOnCircle(glm::vec3 center, float radius, float angleDeg);
  void PlaceAt(const Place& place) {
    position = place.position;
    rotation = place.rotation;
  }
};

using ZORWinningAnimationCardDestinations = std::vector<std::shared_ptr<ZORWinningAnimationCardDestination>>;

}  // namespace ZOR

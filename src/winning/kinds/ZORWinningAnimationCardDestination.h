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

// The place of one card in a figure made of cards.
struct ZORWinningAnimationCardDestination {
  struct Place {
    glm::vec3 position;
    glm::quat rotation;
  };

  // Relative to the figure that the cards form.
  glm::vec3 position{0.0f};
  glm::quat rotation{1.0f, 0.0f, 0.0f, 0.0f};
  glm::vec3 scale{1.0f};
  engine::Ref<ZORCard> card;
  std::string name;
  // The object that carries the card at this place while the cards form the figure.
  engine::Ref<engine::Transform> destination;
  size_t index = 0;  // index among the places of all cards

  // Returns a place on a circle, where the card's lower edge points to the middle. 0 degrees is the highest place, and
  // larger angles go to the left.
  static Place PlaceOnCircle(glm::vec3 center, float radius, float angleDeg);
  void PlaceAt(const Place& place) {
    position = place.position;
    rotation = place.rotation;
  }
};

using ZORWinningAnimationCardDestinations = std::vector<std::shared_ptr<ZORWinningAnimationCardDestination>>;

}  // namespace ZOR

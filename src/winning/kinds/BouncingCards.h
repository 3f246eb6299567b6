#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

// Cards that fall and bounce between the sides of the screen and its lower edge.
class BouncingCards {
 public:
  struct Projectile {
    std::shared_ptr<ZORWinningAnimationCardDestination> target;
    glm::vec2 velocity;  // units a second
    float popDelay;      // seconds before the card begins to move
  };

  void Initialize(const engine::Rect& screenRect, const engine::Rect& cardRect);
  void Add(Projectile projectile) { activeProjectiles.push_back(std::move(projectile)); }
  void Clear() { activeProjectiles.clear(); }
  void Move(float seconds);

 private:
  void Move(Projectile& projectile, float seconds) const;

  std::vector<Projectile> activeProjectiles;
  float gravity = 0.0f;
  float bounceBottomY = 0.0f;
  float bounceLeftX = 0.0f;
  float bounceRightX = 0.0f;
};

}  // namespace ZOR

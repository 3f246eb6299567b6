#include "winning/kinds/BouncingCards.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr float GRAVITY_HEIGHT_MODIFIER = 1.5f;  // acceleration of falling cards, in screen heights per second squared
constexpr float BOUNCE_DECAY_Y_VELOCITY = 0.8f;
constexpr float BOUNCE_DECAY_X_VELOCITY = 0.8f;

}  // namespace

void BouncingCards::Initialize(const engine::Rect& screenRect, const engine::Rect& cardRect) {
  gravity = -GRAVITY_HEIGHT_MODIFIER * screenRect.height;
  bounceBottomY = screenRect.y + cardRect.height / 2.0f;
  bounceLeftX = screenRect.x + cardRect.width / 2.0f;
  bounceRightX = screenRect.xMax() - cardRect.width / 2.0f;
}

void BouncingCards::Move(float seconds) {
  for (Projectile& projectile : activeProjectiles) {
    InFrameSteps(seconds, [&](float step) { Move(projectile, step); });
  }
}

void BouncingCards::Move(Projectile& projectile, float seconds) const {
  projectile.popDelay -= seconds;
  if (projectile.popDelay > 0.0f) return;
  glm::vec2& velocity = projectile.velocity;
  glm::vec3 place = projectile.target->destination->position();
  place.x += velocity.x * seconds;
  if (place.x < bounceLeftX || place.x > bounceRightX) velocity.x = -velocity.x;
  place.x = std::clamp(place.x, bounceLeftX, bounceRightX);
  place.y += velocity.y * seconds;
  if (place.y < bounceBottomY) {
    place.y = bounceBottomY;
    velocity *= glm::vec2(BOUNCE_DECAY_X_VELOCITY, -BOUNCE_DECAY_Y_VELOCITY);
  }
  projectile.target->destination->position(place);
  velocity.y += gravity * seconds;
}

}  // namespace ZOR

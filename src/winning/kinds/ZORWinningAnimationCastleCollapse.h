#pragma once

#include "winning/kinds/BouncingCards.h"
#include "winning/kinds/ZORWinningAnimationSimpleCastle.h"

namespace ZOR {

// A cannonball flies into the castle, which bursts.
class ZORWinningAnimationCastleCollapse final : public ZORWinningAnimationSimpleCastle {
 public:
  ZORWinningAnimationCastleCollapse(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  void MoveCannonball(float seconds);
  void Collide();

  engine::Ref<engine::Transform> cannonballObject;
  glm::vec3 cannonballPosition{0.0f};
  glm::vec2 cannonballVelocity{0.0f};  // velocity and drag are per frame
  glm::vec2 cannonballDrag{0.0f};
  bool hasCollided = false;
  size_t numStones = 0;
  BouncingCards debris;
};

}  // namespace ZOR

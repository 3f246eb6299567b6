#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// All cards gather in the middle and fly up like sparks.
class ZORWinningAnimationSimpleParticles final : public ZORWinningAnimationCascade {
 public:
  ZORWinningAnimationSimpleParticles(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  struct CardParticle {
    glm::vec2 velocity;      // units a second
    float rotationStrength;  // degrees a second
    float delay;
  };

  std::vector<CardParticle> cardParticles;  // one for each destination
};

}  // namespace ZOR

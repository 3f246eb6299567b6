#pragma once

#include "winning/kinds/BouncingCards.h"
#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// One card after another jumps off its pile, Kings first, and bounces about. At the end all cards drop out of the
// screen.
class ZORWinningAnimationBounce final : public ZORWinningAnimationCascade {
 public:
  static constexpr float TIME_BETWEEN_PROJECTILES = 0.08f;
  static constexpr float TOTAL_BOUNCE_ANIM_DURATION = 10.0f;

  ZORWinningAnimationBounce(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void StartSequence(engine::Callback<> argOnComplete) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  void DoEndAnimation() override;

 private:
  void LayOutPiles();

  BouncingCards projectiles;
};

}  // namespace ZOR

#pragma once

#include "winning/kinds/ZORWinningAnimationModel3D.h"

namespace ZOR {

// A house of cards, a little tilted, which turns slowly.
class ZORWinningAnimationHouseOfCards final : public ZORWinningAnimationModel3D {
 public:
  static constexpr int32_t BIG_TRIANGLE_SIZE = 5;
  static constexpr float OVERRIDE_SPIN_SPEED = 45.0f;

  ZORWinningAnimationHouseOfCards(engine::Ref<ZORDeck> argDeck, const Rects& rects, const Stage& argStage);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceAnimation() override;

 private:
  void MakeHouseOfCards();
};

}  // namespace ZOR

#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// A flag of four rows that waves.
class ZORWinningAnimationFlag final : public ZORWinningAnimationCascade {
 public:
  static constexpr int32_t FLAG_ROW_COUNT = 4;
  static constexpr int32_t FLAG_COL_COUNT = 13;

  ZORWinningAnimationFlag(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  float spaceBetweenColumns = 0.0f;
};

}  // namespace ZOR

#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// Two rings of cards, one inside the other, which turn in opposite directions.
class ZORWinningAnimationNestedCircles final : public ZORWinningAnimationCascade {
 public:
  static constexpr size_t CIRCLE_COUNT = 2;
  static constexpr float CIRCLE_ROTATION_SPEED = 57.29578f;  // degrees a second

  ZORWinningAnimationNestedCircles(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void PositionCardsForBeginning() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  static constexpr size_t CARDS_PER_CIRCLE = 26;
};

}  // namespace ZOR

#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// A castle of cards through which a wave runs, so that each card hops once.
class ZORWinningAnimationSimpleCastle : public ZORWinningAnimationCascade {
 public:
  static constexpr int32_t CASTLE_ROW_COUNT = 7;
  static constexpr int32_t CASTLE_COL_COUNT = 7;

  ZORWinningAnimationSimpleCastle(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  void MakeCastle();

  struct Stone {
    int32_t row, column;
    bool hasAnimated;
  };
  std::vector<Stone> stones;  // one for each card of the castle
  float spaceBetweenColumns = 0.0f;
};

}  // namespace ZOR

#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// Four hands of cards in the corners, which open wider.
class ZORWinningAnimationFans final : public ZORWinningAnimationCascade {
 public:
  static constexpr int32_t FAN_COUNT = 4;
  static constexpr int32_t FAN_CARD_COUNT = 13;

  ZORWinningAnimationFans(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;

 private:
  // `spread` is the angle between the first card and the last one, in degrees.
  void SpreadFan(int32_t fan, float spread);
};

}  // namespace ZOR

#pragma once

#include "tween/ZORBezierPath.h"
#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// All cards run along a line from a drawing, until they fade one after another.
class ZORWinningAnimationSVGPath final : public ZORWinningAnimationCascade {
 public:
  static constexpr float PERFORMANCE_TIME = 11.0f;
  static constexpr float FADE_OUT_DELAY = 5.25f;
  static constexpr float FADE_OUT_TIME = 0.75f;
  static constexpr float FADE_OUT_STAGGER = 0.05f;

  // `laps` says how many times a card runs round the path in a whole performance.
  ZORWinningAnimationSVGPath(engine::Ref<ZORDeck> argDeck, const Rects& rects, std::string svg, float laps,
                             bool cardsTurn);

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void PositionCardsForBeginning() override;
  void DoPerformanceAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;

 private:
  const std::string text;
  ZORBezierPath bezierCurvePath;
  float stepSpeedFactor;
  bool cardsAlignWithPath;
};

}  // namespace ZOR

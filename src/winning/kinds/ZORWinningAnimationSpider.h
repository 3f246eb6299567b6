#pragma once

#include <array>
#include <optional>

#include "tween/ZORBezierCurve.h"
#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// A spider forms, grows its legs and walks off the screen. Each leg is a suit, so the spider has eight legs only in
// games with two decks.
class ZORWinningAnimationSpider final : public ZORWinningAnimationBase {
 public:
  static constexpr float SPIDER_BODY_FORM_TIME = 0.75f;
  static constexpr float SPIDER_LEG_GROWTH_TIME = 1.1f;
  static constexpr float SPIDER_LEG_WALKING_TIME = 5.0f;
  static constexpr size_t SPIDER_SUPPORTED_FOUNDATIONS = 8;
  static constexpr size_t NUM_CARDS_IN_SUIT = 13;

  using ZORWinningAnimationBase::ZORWinningAnimationBase;

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override { Cleanup(argPerformCallback); }
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override {
    return SPIDER_BODY_FORM_TIME + SPIDER_LEG_GROWTH_TIME + SPIDER_LEG_WALKING_TIME;
  }

 private:
  struct SpiderLeg {
    Cards cards;  // the first card lies at `root`, the second at `body`, and the others form the leg
    glm::vec2 root{0.0f};
    glm::vec2 body{0.0f};
    std::optional<ZORBezierCurve> legCurve;
  };

  void SetUpLegs(const Foundations& foundations);
  void FormBody(float part);
  void LayOutLeg(size_t leg, float length);
  static float GetLegPercentage(size_t leg, float walked);

  std::array<SpiderLeg, SPIDER_SUPPORTED_FOUNDATIONS> spiderLegs;
  float elapsedTime = 0.0f;
  float distanceFromStartingYPosition = 0.0f;
};

}  // namespace ZOR

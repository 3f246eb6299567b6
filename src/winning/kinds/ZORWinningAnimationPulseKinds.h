#pragma once

#include "winning/kinds/ZORWinningAnimationPulse.h"

namespace ZOR {

// The cards line up at the upper edge and sink, each at its own pace.
class ZORWinningAnimationFallDown final : public ZORWinningAnimationPulse {
 public:
  using ZORWinningAnimationPulse::ZORWinningAnimationPulse;

 protected:
  int32_t pulseCount() const override { return 6; }
  float pulseDuration() const override { return 1.0f; }
  float lastMoveDuration() const override { return 1.0f; }
  void DoPulse() override;
};

// One after another, the cards fall through the screen in a zigzag.
class ZORWinningAnimationFallZigZag final : public ZORWinningAnimationPulse {
 public:
  static constexpr int32_t STAGGER_INTERVAL = 4;  // how many pulses a movement lasts
  static constexpr int32_t PULSE_LAG = 16;        // how many pulses a card is on the screen
  static constexpr float DELTA_Y_MAX_SCREEN_PERCENT = 0.1f;

  using ZORWinningAnimationPulse::ZORWinningAnimationPulse;

 protected:
  int32_t pulseCount() const override { return cardCount() + 19; }
  float pulseDuration() const override { return 0.125f; }
  float lastMoveDuration() const override { return STAGGER_INTERVAL * 0.125f; }
  void PositionCardsForStartSequence() override;
  void DoPulse() override;

 private:
  float NextY(int32_t card, float y) const;
};

// The cards fly to places all over the screen, again and again, until they fade or shrink away.
class ZORWinningAnimationRandomPoints final : public ZORWinningAnimationPulse {
 public:
  ZORWinningAnimationRandomPoints(engine::Ref<ZORDeck> argDeck, const Rects& rects, bool shrink)
      : ZORWinningAnimationPulse(argDeck, rects), shrinkAtEnd(shrink) {}

 protected:
  int32_t pulseCount() const override { return 4; }
  float pulseDuration() const override { return isLastPulse() ? 1.0f : 2.0f; }
  float lastMoveDuration() const override { return 1.0f; }
  void DoPulse() override;

 private:
  const bool shrinkAtEnd;
};

// The cards fly to places all over the screen, again and again, until they vanish into its middle.
class ZORWinningAnimationRandomZoomOut final : public ZORWinningAnimationPulse {
 public:
  using ZORWinningAnimationPulse::ZORWinningAnimationPulse;

 protected:
  int32_t pulseCount() const override { return 3; }
  float pulseDuration() const override { return isLastPulse() ? 5.0f : 2.0f; }
  float lastMoveDuration() const override { return 5.0f; }
  void DoPulse() override;
};

// The cards gather in the middle, and then fly apart to the edges of the screen.
class ZORWinningAnimationSquareZoomIn final : public ZORWinningAnimationPulse {
 public:
  static constexpr float CARD_INTRO_TWEEN_DURATION = 1.0f;
  static constexpr float BASE_PULSE_DURATION = 0.025f;
  static constexpr float FINAL_PULSE_DURATION = 4.0f;

  ZORWinningAnimationSquareZoomIn(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override;

 protected:
  int32_t pulseCount() const override { return cardCount() + 1; }
  float pulseDuration() const override;
  float lastMoveDuration() const override { return FINAL_PULSE_DURATION * speedFactor(); }
  // Returns 0 under a time limit, since the animation is then so fast that all cards have left the screen.
  float GetCancelDuration() const override { return IsCutShort() ? 0.0f : lastMoveDuration(); }
  void DoPulse() override;

 private:
  float speedFactor() const;
  glm::vec2 PlaceOnFrame(int32_t card) const;
};

}  // namespace ZOR

#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "tween/ZORTweenerBaseEnums.h"
#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// At each pulse, some or all cards begin to move to another place, size or transparency. A derived class chooses these
// movements. After the last pulse the cards are gone.
//
// This class moves the cards without tweens. When a pulse comes in the middle of a frame, the rest of the frame counts
// for the next movement. So the cards never stand still between two movements.
class ZORWinningAnimationPulse : public ZORWinningAnimationBase {
 public:
  ZORWinningAnimationPulse(engine::Ref<ZORDeck> argDeck, const Rects& rects);

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override { return static_cast<float>(pulseCount()) * pulseDuration(); }

 protected:
  using TweenEasing = ZORTweenerBaseTweenEasing;

  virtual int32_t pulseCount() const = 0;
  // The length of the current pulse, in seconds.
  virtual float pulseDuration() const = 0;
  // How many seconds the cards move after the last pulse.
  virtual float lastMoveDuration() const = 0;
  virtual void PositionCardsForStartSequence() {}
  virtual void DoPulse() = 0;

  void Cleanup(bool performCallback) override;
  float GetCancelDuration() const override { return IsCutShort() ? GetLastMoveDuration() : 0.0f; }

  bool IsCutShort() const { return HasTimeLimit() && timeLimit() < GetDuration(); }
  // Like lastMoveDuration(), but shorter when a time limit leaves less time.
  float GetLastMoveDuration() const;
  bool isLastPulse() const { return currentPulse == pulseCount(); }
  int32_t cardCount() const { return static_cast<int32_t>(cards.size()); }
  glm::vec3 PlaceOf(size_t card) const;
  // The part of the screen where neither the experience bar nor the text about the win hides the cards.
  engine::Rect GetStage() const;
  // Random coordinates inside GetStage().
  float RandomX() const;
  float RandomY() const;
  // Heights at which a card is just outside the screen.
  float AboveScreen() const { return screenRect.yMax() + cardRect.height / 2.0f; }
  float BelowScreen() const { return screenRect.y - cardRect.height / 2.0f; }

  // These functions start from the card's present state. A new movement replaces a running one of the same sort.
  void AnimateCardPosition(size_t card, glm::vec3 to, float duration, TweenEasing easing);
  void AnimateCardScale(size_t card, glm::vec3 to, float duration, TweenEasing easing);
  void AnimateCardAlpha(size_t card, float to, float duration, TweenEasing easing);
  void EndMoves(bool valuesToEnd);

  bool fastForwardTweenersOnCancel = false;
  int32_t currentPulse = 0;  // 1 for the first pulse

 private:
  enum class Sort : uint8_t { Position, Scale, Alpha };
  struct Move {
    size_t card;
    Sort sort;
    TweenEasing easing;
    glm::vec3 from, to;
    float elapsed, duration;
  };

  void OnPulse();
  void Animate(size_t card, Sort sort, glm::vec3 from, glm::vec3 to, float duration, TweenEasing easing);
  void Show(const Move& move) const;

  std::vector<Move> moves;
  float untilNextPulse = 0.0f;
  bool completesWithCallback = true;
};

}  // namespace ZOR

#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "tween/ZORTweenerBaseEnums.h"
#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// To an even beat, some or all cards get a new place, size or colour to go to. A kind says to which at each pulse;
// after the last one the cards are gone.
//
// The cards are moved here and not by tweens: what is left of a frame at a pulse counts for the next movement, or the
// cards would stand still at every corner.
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
  // Of the current one.
  virtual float pulseDuration() const = 0;
  // How long cards move after the last one.
  virtual float lastMoveDuration() const = 0;
  virtual void PositionCardsForStartSequence() {}
  virtual void DoPulse() = 0;

  void Cleanup(bool performCallback) override;
  float GetCancelDuration() const override { return IsCutShort() ? GetLastMoveDuration() : 0.0f; }

  bool IsCutShort() const { return HasTimeLimit() && timeLimit() < GetDuration(); }
  // The same, but less when a time limit leaves less.
  float GetLastMoveDuration() const;
  bool isLastPulse() const { return currentPulse == pulseCount(); }
  int32_t cardCount() const { return static_cast<int32_t>(cards.size()); }
  glm::vec3 PlaceOf(size_t card) const;
  // What bar and words leave of the screen: they would hide cards anywhere else.
  engine::Rect GetStage() const;
  // A place at random on the stage.
  float RandomX() const;
  float RandomY() const;
  // Heights at which a card is just outside the screen.
  float AboveScreen() const { return screenRect.yMax() + cardRect.height / 2.0f; }
  float BelowScreen() const { return screenRect.y - cardRect.height / 2.0f; }

  // These start from the card's present state, and replace a movement of the same sort that is under way.
  void AnimateCardPosition(size_t card, glm::vec3 to, float duration, TweenEasing easing);
  void AnimateCardScale(size_t card, glm::vec3 to, float duration, TweenEasing easing);
  void AnimateCardAlpha(size_t card, float to, float duration, TweenEasing easing);
  void EndMoves(bool valuesToEnd);

  bool fastForwardTweenersOnCancel = false;
  int32_t currentPulse = 0;  // from 1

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

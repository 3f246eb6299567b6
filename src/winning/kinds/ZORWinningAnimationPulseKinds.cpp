#include "winning/kinds/ZORWinningAnimationPulseKinds.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"

namespace ZOR {

using Easing = ZORTweenerBaseTweenEasing;

// --- Falling ---

void ZORWinningAnimationFallDown::DoPulse() {
  for (size_t i = 0; i < cards.size(); ++i) {
    glm::vec3 to = PlaceOf(i);
    if (currentPulse == 1) {
      to = {RandomX(), GetStage().yMax() - cardRect.height / 2.0f, to.z};
    } else if (isLastPulse()) {
      to.y = BelowScreen();
    } else {
      to.y -= PhonePixels(static_cast<float>(engine::Random::General().Next(0, 10) * 2 * static_cast<int32_t>(i)));
    }
    AnimateCardPosition(i, to, isLastPulse() ? GetLastMoveDuration() : pulseDuration(),
                        currentPulse == 1 ? Easing::IOSEaseInOut : Easing::Linear);
  }
}

void ZORWinningAnimationFallZigZag::PositionCardsForStartSequence() {
  for (const engine::Ref<ZORCard>& card : cards) {
    card->transform()->localPosition({GetStage().center().x, AboveScreen(), card->transform()->position().z});
  }
}

// Each card gets a new place at every fourth pulse. A movement lasts four pulses, so the cards never rest.
void ZORWinningAnimationFallZigZag::DoPulse() {
  const int32_t first = isLastPulse() ? 0 : std::max(0, currentPulse - PULSE_LAG);
  for (int32_t i = first; i <= std::min(currentPulse, cardCount() - 1); ++i) {
    if (!isLastPulse() && i % STAGGER_INTERVAL != currentPulse % STAGGER_INTERVAL) continue;
    const auto card = static_cast<size_t>(i);
    const glm::vec3 from = PlaceOf(card);
    AnimateCardPosition(card, {RandomX(), NextY(i, from.y), from.z}, GetLastMoveDuration(), Easing::Linear);
  }
}

float ZORWinningAnimationFallZigZag::NextY(int32_t card, float y) const {
  if (isLastPulse() || card == currentPulse - PULSE_LAG) return BelowScreen();
  if (card == currentPulse) return GetStage().yMax() - cardRect.height / 2.0f;
  const float longest = DELTA_Y_MAX_SCREEN_PERCENT * STAGGER_INTERVAL * std::max(screenRect.width, screenRect.height);
  return y - engine::Random::General().NextFloat(0.0f, longest);
}

// --- All over the screen ---

void ZORWinningAnimationRandomPoints::DoPulse() {
  const float duration = isLastPulse() ? GetLastMoveDuration() : pulseDuration();
  for (size_t i = 0; i < cards.size(); ++i) {
    AnimateCardPosition(i, {RandomX(), RandomY(), PlaceOf(i).z}, duration, Easing::IOSEaseInOut);
    if (!isLastPulse()) continue;
    if (shrinkAtEnd) {
      AnimateCardScale(i, glm::vec3(0.0f), duration, Easing::IOSEaseInOut);
    } else {
      AnimateCardAlpha(i, 0.0f, duration, Easing::IOSEaseInOut);
    }
  }
}

void ZORWinningAnimationRandomZoomOut::DoPulse() {
  for (size_t i = 0; i < cards.size(); ++i) {
    const float z = PlaceOf(i).z;
    if (!isLastPulse()) {
      AnimateCardPosition(i, {RandomX(), RandomY(), z}, pulseDuration(), Easing::IOSEaseInOut);
      continue;
    }
    AnimateCardPosition(i, glm::vec3(GetStage().center(), z), GetLastMoveDuration(), Easing::IOSEaseInOut);
    AnimateCardScale(i, glm::vec3(0.0f), GetLastMoveDuration(), Easing::IOSEaseInOut);
  }
}

// --- Into a frame ---

ZORWinningAnimationSquareZoomIn::ZORWinningAnimationSquareZoomIn(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationPulse(argDeck, rects) {
  fastForwardTweenersOnCancel = true;
}

float ZORWinningAnimationSquareZoomIn::GetDuration() const {
  return CARD_INTRO_TWEEN_DURATION + static_cast<float>(pulseCount()) * BASE_PULSE_DURATION + FINAL_PULSE_DURATION;
}

float ZORWinningAnimationSquareZoomIn::speedFactor() const {
  if (!IsCutShort()) return 1.0f;
  const float slow = CARD_INTRO_TWEEN_DURATION + FINAL_PULSE_DURATION;
  return std::max(1.0f - (GetDuration() - timeLimit()) / slow, 0.0f);
}

// The pulse of the last card takes longer, because this card has to arrive before all cards fly apart.
float ZORWinningAnimationSquareZoomIn::pulseDuration() const {
  if (isLastPulse()) return lastMoveDuration();
  const bool isLastCard = currentPulse == cardCount();
  return BASE_PULSE_DURATION + (isLastCard ? CARD_INTRO_TWEEN_DURATION * speedFactor() : 0.0f);
}

void ZORWinningAnimationSquareZoomIn::DoPulse() {
  if (!isLastPulse()) {
    const glm::vec3 middle(GetStage().center(), static_cast<float>(pulseCount() - currentPulse));
    return AnimateCardPosition(static_cast<size_t>(currentPulse - 1), middle, CARD_INTRO_TWEEN_DURATION * speedFactor(),
                               Easing::IOSEaseInOut);
  }
  EndMoves(true);
  for (size_t i = 0; i < cards.size(); ++i) {
    AnimateCardPosition(i, glm::vec3(PlaceOnFrame(static_cast<int32_t>(i)), PlaceOf(i).z), GetLastMoveDuration(),
                        Easing::IOSEaseInOut);
  }
}

// The places lie half a card outside the screen. The first card goes to the upper left, the next ones follow clockwise.
glm::vec2 ZORWinningAnimationSquareZoomIn::PlaceOnFrame(int32_t card) const {
  const glm::vec2 low = screenRect.min() - cardRect.size() / 2.0f, high = screenRect.max() + cardRect.size() / 2.0f;
  const int32_t perSide = std::max(cardCount() / 4, 1);
  const glm::vec2 step = (high - low) * (static_cast<float>(card % perSide) / static_cast<float>(perSide));
  switch (card / perSide) {
    case 0:
      return {low.x + step.x, high.y};
    case 1:
      return {high.x, high.y - step.y};
    case 2:
      return {high.x - step.x, low.y};
    default:
      return {low.x, low.y + step.y};
  }
}

void ZORWinningAnimationSquareZoomIn::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (isRunning() && !argImmediate) {
    EndMoves(false);
    for (size_t i = 0; i < cards.size(); ++i) {
      cards[i]->transform()->localPosition(glm::vec3(GetStage().center(), static_cast<float>(cards.size() - i)));
    }
  }
  ZORWinningAnimationPulse::CancelSequence(argPerformCallback, argImmediate);
}

}  // namespace ZOR

#include "winning/kinds/ZORWinningAnimationPulse.h"

#include <algorithm>
#include <glm/common.hpp>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {
namespace {

constexpr float MAX_LAST_MOVE = 0.5f;  // the longest last movement, as a part of the time limit

}  // namespace

ZORWinningAnimationPulse::ZORWinningAnimationPulse(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationBase(argDeck, rects) {
  cards = deck->GetModelDeck();
}

void ZORWinningAnimationPulse::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                          const Rects& rects) {
  ZORWinningAnimationBase::Initialize(foundations, argDeck, rects);
  cards = deck->GetModelDeck();
}

// --- The course ---

void ZORWinningAnimationPulse::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  FlipAllCardsToFront();
  PositionCardsForStartSequence();
  currentPulse = 0;
  untilNextPulse = 0.0f;
  completesWithCallback = true;
  OnPulse();
}

void ZORWinningAnimationPulse::OnPulse() {
  if (++currentPulse > pulseCount()) return CancelSequence(completesWithCallback, true);
  if (isLastPulse()) isRunning(false);
  DoPulse();
  untilNextPulse += isLastPulse() && IsCutShort() ? GetLastMoveDuration() : pulseDuration();
}

void ZORWinningAnimationPulse::DoUpdate(ZORTimeVals timeVals) {
  if (currentPulse == 0) return;
  const float seconds = timeVals.deltaGameTime();
  for (Move& move : moves) move.elapsed += seconds;
  untilNextPulse -= seconds;
  while (untilNextPulse <= 0.0f && currentPulse > 0) OnPulse();
  for (const Move& move : moves) Show(move);
  std::erase_if(moves, [](const Move& move) { return move.elapsed >= move.duration; });
}

void ZORWinningAnimationPulse::CancelSequence(bool argPerformCallback, bool argImmediate) {
  const bool wasRunning = isRunning();
  if (wasRunning || argImmediate) EndMoves(fastForwardTweenersOnCancel);
  isRunning(false);
  if (!wasRunning || argImmediate) return Cleanup(argPerformCallback);
  completesWithCallback = argPerformCallback;
  currentPulse = pulseCount() - 1;
  untilNextPulse = 0.0f;
  OnPulse();
}

void ZORWinningAnimationPulse::Cleanup(bool performCallback) {
  EndMoves(fastForwardTweenersOnCancel);
  currentPulse = 0;
  cards = deck->myCards();
  ZORWinningAnimationBase::Cleanup(performCallback);
}

float ZORWinningAnimationPulse::GetLastMoveDuration() const {
  return IsCutShort() ? std::min(lastMoveDuration(), timeLimit() * MAX_LAST_MOVE) : lastMoveDuration();
}

// --- Cards ---

glm::vec3 ZORWinningAnimationPulse::PlaceOf(size_t card) const {
  return cards[card]->transform()->localPosition();
}

engine::Rect ZORWinningAnimationPulse::GetStage() const {
  return {playfieldRect.x, screenRect.y, playfieldRect.width, playfieldRect.yMax() - screenRect.y};
}

float ZORWinningAnimationPulse::RandomX() const {
  const engine::Rect stage = GetStage();
  const float inset = cardRect.width / 2.0f;
  return engine::Random::General().NextFloat(stage.x + inset, stage.xMax() - inset);
}

float ZORWinningAnimationPulse::RandomY() const {
  const engine::Rect stage = GetStage();
  const float inset = cardRect.height / 2.0f;
  return engine::Random::General().NextFloat(stage.y + inset, stage.yMax() - inset);
}

void ZORWinningAnimationPulse::AnimateCardPosition(size_t card, glm::vec3 to, float duration, TweenEasing easing) {
  Animate(card, Sort::Position, PlaceOf(card), to, duration, easing);
}

void ZORWinningAnimationPulse::AnimateCardScale(size_t card, glm::vec3 to, float duration, TweenEasing easing) {
  Animate(card, Sort::Scale, cards[card]->transform()->localScale(), to, duration, easing);
}

void ZORWinningAnimationPulse::AnimateCardAlpha(size_t card, float to, float duration, TweenEasing easing) {
  Animate(card, Sort::Alpha, glm::vec3(cards[card]->GetLeftVertexColor().a), glm::vec3(to), duration, easing);
}

// Starts a new movement. If the card's previous movement is over, the new one starts from its end, even if the card
// wasn't drawn there yet.
void ZORWinningAnimationPulse::Animate(size_t card, Sort sort, glm::vec3 from, glm::vec3 to, float duration,
                                       TweenEasing easing) {
  const auto old = std::find_if(moves.begin(), moves.end(),
                                [=](const Move& move) { return move.card == card && move.sort == sort; });
  if (old != moves.end()) {
    if (old->elapsed >= old->duration) from = old->to;
    moves.erase(old);
  }
  moves.push_back({card, sort, easing, from, to, std::max(-untilNextPulse, 0.0f), duration});
}

void ZORWinningAnimationPulse::Show(const Move& move) const {
  const float part = move.duration > 0.0f ? std::min(move.elapsed / move.duration, 1.0f) : 1.0f;
  const glm::vec3 value = glm::mix(move.from, move.to, ZORTweenerBase::EaseValue(move.easing, part));
  ZORCard& card = *cards[move.card];
  if (move.sort == Sort::Position) card.transform()->localPosition(value);
  if (move.sort == Sort::Scale) card.transform()->localScale(value);
  if (move.sort == Sort::Alpha) card.SetVertexColor(engine::Color::White.WithAlpha(value.x));
}

void ZORWinningAnimationPulse::EndMoves(bool valuesToEnd) {
  for (Move& move : std::exchange(moves, {})) {
    move.elapsed = move.duration;
    if (valuesToEnd) Show(move);
  }
}

}  // namespace ZOR

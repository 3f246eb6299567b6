#include <array>

#include "cards/ZORCard.h"
#include "cards/effects/ZORSuitParticleSystem.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "foundation/ZORTimerManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowInputManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowPlayfieldPositioner.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenManager.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {

using Cell = QuarrowTableauCardStack;
using Easing = ZORTweenerBase::TweenEasing;
using PlayStyle = ZORTweenerBase::PlayStyle;

namespace {

constexpr float CARD_MOVE_TRAVEL_TIME_FOR_TAP_ONLY = 0.28f;
constexpr float CARD_TAP_MOVE_ANIM_SCALE_FACTOR = 1.4f;
// Newly locked cards are darkened one after another. A single card is darkened after a short delay.
constexpr float LOCK_WIPE_SECONDS = 0.1f;
constexpr float LONE_LOCK_DELAY = 0.4f;

}  // namespace

// --- Flying cards ---

void QuarrowGameLogic::AnimateCardMoveBetweenStacks(ZORCard& card, const Cell& to, engine::Callback<> onLanded) {
  card.CancelAllAnimations(false, true);
  const bool isTap = QuarrowInputManager::gameInstance()->isNormalTapMoveBeingMade();
  const float duration = isTap ? CARD_MOVE_TRAVEL_TIME_FOR_TAP_ONLY : CARD_MOVE_TRAVEL_TIME;
  const glm::vec3 target = to.GetPositionForCardIndex(0);
  const glm::vec3 start = card.transform()->localPosition();
  constexpr float z = QuarrowPlayfieldPositioner::MOVING_CARDS_Z_START;

  const auto flight =
      ZORPositionTweener::GetPooledTween({start.x, start.y, z}, {target.x, target.y, z}, card.transform(), false,
                                         {.duration = duration, .easing = Easing::QuadOut});
  flight->onTweenCompleted +=
      {card.transform(), [transform = card.transform(), target] { transform->localPosition(target); }};
  flight->onTweenCompleted += std::move(onLanded);
  flight->Start();
  DelayGameWonForTween(flight);

  if (!isTap || IsAnimationReduced()) return;
  const glm::vec3 scale = card.GetNormalScale();
  ZORScaleTweener::GetPooledTween(
      scale, scale * CARD_TAP_MOVE_ANIM_SCALE_FACTOR, card.transform(), false,
      {.duration = duration * 0.5f, .easing = Easing::QuadOut, .playStyle = PlayStyle::PingPongOnce})
      ->Start();
}

std::shared_ptr<ZORPositionTweener> QuarrowGameLogic::AnimateCardIntoPosition(ZORCard& card, glm::vec3 position,
                                                                              float duration, float startDelay) {
  card.CancelAllAnimations();
  const auto flight =
      ZORPositionTweener::GetPooledTween(card.transform()->localPosition(), position, card.transform(), false,
                                         {.duration = duration, .delay = startDelay, .easing = Easing::QuadOut});
  flight->Start();
  return flight;
}

void QuarrowGameLogic::DelayGameWonForTween(std::shared_ptr<ZORTweenerBase> tween) {
  if (_gameWonPendingAnim) gameWonPendingTweeners.push_back(std::move(tween));
}

// --- Cards that have just locked ---

void QuarrowGameLogic::AnimateCardsLocking(int32_t row, int32_t firstColumn, int32_t count,
                                           engine::Callback<> onShaded) {
  const QuarrowBoard board = GetBoard();
  const bool isReduced = IsAnimationReduced();
  float delay = count == 1 && !isReduced ? LONE_LOCK_DELAY : 0.0f;
  for (int32_t column = firstColumn; column < QuarrowBoard::kColumns; ++column) {
    const int32_t cell = QuarrowBoard::Cell(row, column);
    if (!board.IsLocked(cell, QuarrowLoneAces::Movable)) continue;
    ZORCard& card = *GetCell(cell)->GetTopCard();
    if (isReduced) {
      card.SetVertexColor(CARD_SHADED_COLOR);
    } else {
      card.StartHorizColorWipeAnimation(CARD_HIGHLIGHT_COLOR, CARD_SHADED_COLOR, LOCK_WIPE_SECONDS, delay);
      delay += LOCK_WIPE_SECONDS;
    }
  }
  if (onShaded) ZORTimerManager::instance()->StartCountdownTimer(delay, {dealScope, [onShaded] { onShaded(); }});
}

void QuarrowGameLogic::EmitSuitParticle(ZORCardSuit suit, glm::vec3 position) {
  if (IsAnimationReduced()) return;
  const auto particles = _playfield->GetParticleSystemForSuit(suit, IsUsing4ColorDeck());
  if (!particles) return;
  particles->transform()->position({position.x, position.y, 0.0f});
  particles->SetScale(_playfield->positioner()->cardScale(), QuarrowPlayfieldPositioner::TABLEAU_BACKGROUND_Z);
  particles->Emit();
}

// --- A complete row ---

void QuarrowGameLogic::PerformRowCompleteAnimation(int32_t row, engine::Callback<> onComplete) {
  if (IsAnimationReduced()) return onComplete();
  using Animate = void (QuarrowGameLogic::*)(ZORCard&, int32_t column, engine::Callback<>);
  static constexpr std::array<Animate, 4> ANIMATIONS = {
      &QuarrowGameLogic::CardFlipRowCompleteAnimation, &QuarrowGameLogic::ScaleWipeRowCompleteAnimation,
      &QuarrowGameLogic::BounceWipeRowCompleteAnimation, &QuarrowGameLogic::TwirlRowCompleteAnimation};
  const Animate animate = ANIMATIONS[static_cast<size_t>(currentRowCompleteAnimation)];
  const QuarrowBoard board = GetBoard();
  for (int32_t column = 0; column < board.GetRunLength(row); ++column) {
    // The Six is the last card of a row.
    const bool isLast = column == 5;
    (this->*animate)(*GetTableau(row, column)->GetTopCard(), column, isLast ? onComplete : nullptr);
  }
}

void QuarrowGameLogic::CardFlipRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete) {
  static constexpr float STEP = 0.115f;
  const engine::Ref<ZORCard> held = &card;
  const auto shade = [held, onComplete] {
    held->StartHorizColorWipeAnimation(CARD_HIGHLIGHT_COLOR, CARD_SHADED_COLOR, 2.0f * STEP, STEP);
    onComplete();
  };
  const auto flipBack = [this, held, shade] {
    const auto flip = held->FlipToSide(ZORCard::Side::Front, {.animate = true, .duration = 2.0f * STEP});
    flip->onTweenCompleted += {held, shade};
    DelayGameWonForTween(flip);
  };
  const auto flip = card.FlipToSide(ZORCard::Side::Back,
                                    {.animate = true, .delay = STEP * static_cast<float>(column), .duration = STEP});
  flip->onTweenCompleted += {held, flipBack};
  DelayGameWonForTween(flip);
}

void QuarrowGameLogic::ScaleWipeRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete) {
  static constexpr float STEP = 0.1f;
  const engine::Ref<ZORCard> held = &card;
  const glm::vec3 normal = card.GetNormalScale();
  const auto scaleTo = [this, held](glm::vec3 scale, float delay, engine::Callback<> onScaled) {
    const auto tween = ZORScaleTweener::GetPooledTween(held->transform()->localScale(), scale, held->transform(), false,
                                                       {.duration = STEP, .delay = delay, .onComplete = onScaled});
    tween->Start();
    DelayGameWonForTween(tween);
  };
  const auto shrink = [held, normal, scaleTo, onComplete] {
    held->StartHorizColorWipeAnimation(CARD_HIGHLIGHT_COLOR, CARD_SHADED_COLOR, 2.0f * STEP, STEP);
    scaleTo(normal, 0.0f, onComplete);
  };
  scaleTo({normal.x * 1.2f, normal.y * 1.2f, 1.0f}, STEP * static_cast<float>(column), {held, shrink});
}

void QuarrowGameLogic::BounceWipeRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete) {
  static constexpr float STEP = 0.08f;
  const engine::Ref<ZORCard> held = &card;
  const glm::vec3 home = card.myStack()->GetPositionForCardIndex(0);
  const glm::vec3 start = card.transform()->localPosition();
  const glm::vec3 top{start.x, start.y + 0.2f * card.GetHitRect().height, 1.0f};
  const auto fall = [this, held, home, onComplete] {
    const auto tween =
        ZORPositionTweener::GetPooledTween(held->transform()->localPosition(), home, held->transform(), false,
                                           {.duration = STEP, .easing = Easing::IOSEaseIn, .onComplete = onComplete});
    tween->Start();
    DelayGameWonForTween(tween);
  };
  const auto rise = ZORPositionTweener::GetPooledTween(start, top, card.transform(), false,
                                                       {.duration = STEP,
                                                        .delay = STEP * static_cast<float>(column),
                                                        .easing = Easing::IOSEaseOut,
                                                        .onComplete = {held, fall}});
  rise->onTweenBegan +=
      {held, [held] { held->StartHorizColorWipeAnimation(CARD_HIGHLIGHT_COLOR, CARD_SHADED_COLOR, STEP, STEP); }};
  rise->Start();
  DelayGameWonForTween(rise);
}

void QuarrowGameLogic::TwirlRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete) {
  static constexpr float STEP = 0.06f;
  static constexpr float DURATION = 0.5f;
  const engine::Ref<ZORCard> held = &card;
  const auto twirl = [this, held, onComplete] {
    const auto cell = held->myStack().As<Cell>();
    if (!cell || !cell->IsLocked(QuarrowLoneAces::Movable)) return;  // the row's last move was undone meanwhile
    const engine::Ref<engine::Transform> transform = held->transform();
    ZORTweenManager::instance()->RemoveTweenersForTarget(transform, false, true);
    const glm::vec3 angles = transform->localEulerAngles();
    const auto turn = ZORRotationTweener::GetPooledTween(
        {angles.x, angles.y, angles.z + 360.0f}, {angles.x, angles.y, 0.0f}, transform, false,
        {.duration = DURATION, .easing = Easing::QuadInOut, .onComplete = onComplete});
    turn->Start();
    DelayGameWonForTween(turn);
    ZORVertexColorTweener::GetPooledTween(CARD_HIGHLIGHT_COLOR, CARD_SHADED_COLOR,
                                          held->cardComponents().filter->mesh(), {.duration = DURATION})
        ->Start();
  };
  ZORTimerManager::instance()->StartCountdownTimer(STEP * static_cast<float>(column), {dealScope, twirl});
}

}  // namespace ZOR

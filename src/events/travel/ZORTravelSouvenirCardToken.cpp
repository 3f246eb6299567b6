#include "events/travel/ZORTravelSouvenirCardToken.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/core/Bounds.h"
#include "engine/core/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Cues = ZORTravelSouvenirAudioHooks;

void Play(ZORAudioHook Cues::*cue) {
  (ZORCoreAudioHooks::instance()->travelSouvenirAudioHooks.*cue).Play();
}

}  // namespace

ENGINE_COMPONENT(ZORTravelSouvenirCardToken)

void ZORTravelSouvenirCardToken::Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide) {
  ZORCardToken::Attach(argAttachedCard, argSide);
  tokenCoin->SetActive(true);
  flareSprite->object()->SetActive(false);
}

void ZORTravelSouvenirCardToken::PlayFlashAnimation(bool isLast) {
  if (running.isRunning()) return;
  isLastToken = isLast;
  Flash(flareDragDelay, {});
}

void ZORTravelSouvenirCardToken::Flash(float delay, const engine::Callback<>& onCompleted) {
  Play(isLastToken ? &Cues::travelSouvenirFinalTokenReveal : &Cues::travelSouvenirTokenReveal);
  flareSprite->object()->SetActive(true);
  const auto fade = [this](float share) {
    engine::Color color = flareSprite->color();
    color.a = 1.0f - share;
    flareSprite->color(color);
  };
  const auto end = [this, onCompleted] {
    flareSprite->object()->SetActive(false);
    onCompleted();
  };
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, fade),
      ZORTweenTiming{
          .duration = flareDuration, .delay = delay, .easing = flareOpacityEasing, .onComplete = {this, end}}));
}

// --- The way to the header ---

void ZORTravelSouvenirCardToken::AnimateCoinToObjectiveHeader(int32_t tokensFound, int32_t totalTokens,
                                                              bool isRevealedByDrag,
                                                              const engine::Callback<>& onCompleted) {
  CancelAnimation();
  const auto ui = ZAVUIManager::instance();
  if (!ui->inGameHeader || !ui->inGameHeader->GetObjectiveProgressDisplayTransform()) return onCompleted();
  onLanded = onCompleted;
  tokenNumber = tokensFound;
  isLastToken = tokensFound >= totalTokens;
  if (const auto card = attachedCard()) {
    card->FlipToSide(card->sideShown());  // ends a flip that is still running
    card->FlipToSideRotationOnly(ZORCardSide::Back);
    isBackSeen = true;
  }

  flyingCoin = engine::Instantiate(animationCoinTemplate, ui->uiRoot);
  flyingCoin->SetActive(false);
  const auto coin = flyingCoin->transform().As<engine::RectTransform>();
  const engine::Bounds seen = tokenCoin->GetComponent<engine::SpriteRenderer>()->bounds();
  coin->position(ui->uiRoot->TransformPoint(glm::vec3(ui->WorldToUISpace(seen.center), 0.0f)));
  coinScale = (ui->WorldToUISpace(seen.max()) - ui->WorldToUISpace(seen.min())).x / coin->size().x;
  coin->localScale(glm::vec3(coinScale));

  coinGrowDelay = isRevealedByDrag ? coinGrowDragDelay : coinGrowTapDelay;
  landingTime =
      engine::Clock::time() + (isRevealedByDrag ? 0.0f : flareTapDelay + flareDuration) + coinGrowDelay +
      (isLastToken ? finalCoinGrowDuration + finalCoinShrinkDelay + finalCoinShrinkDuration + finalCoinFlyDelay
                   : coinGrowDuration + coinFlyDelay) +
      coinFlyDuration;
  if (isRevealedByDrag) {
    LeaveCard();
  } else {
    Flash(flareTapDelay, {this, &ZORTravelSouvenirCardToken::LeaveCard});
  }
}

void ZORTravelSouvenirCardToken::LeaveCard() {
  tokenCoin->SetActive(false);
  flyingCoin->SetActive(true);
  if (isLastToken) {
    Play(&Cues::travelSouvenirFinalTokenPop);
    MoveCoin(
        ZAVUIManager::instance()->uiRoot,
        {finalCoinGrowDuration, coinGrowDelay, finalCoinGrowEndScale, finalCoinGrowEasing, finalCoinGrowPositionEasing},
        &ZORTravelSouvenirCardToken::LeaveMiddle);
  } else {
    Play(&Cues::travelSouvenirTokenPop);
    MoveCoin(nullptr, {coinGrowDuration, coinGrowDelay, coinGrowEndScale, coinGrowEasing, Easing::Linear},
             &ZORTravelSouvenirCardToken::FlyToHeader);
  }
}

void ZORTravelSouvenirCardToken::LeaveMiddle() {
  Play(&Cues::travelSouvenirFinalTokenSparkle);
  const auto coin = flyingCoin->transform();
  ShowParticles(finalGrowParticles, coin->parent(), coin->position());
  MoveCoin(
      nullptr,
      {finalCoinShrinkDuration, finalCoinShrinkDelay, finalCoinShrinkEndScale, finalCoinShrinkEasing, Easing::Linear},
      &ZORTravelSouvenirCardToken::FlyToHeader);
}

void ZORTravelSouvenirCardToken::FlyToHeader() {
  Play(isLastToken ? &Cues::travelSouvenirFinalTokenMove : &Cues::travelSouvenirTokenMove);
  MoveCoin(ZAVUIManager::instance()->inGameHeader->GetObjectiveProgressDisplayTransform(),
           {coinFlyDuration, isLastToken ? finalCoinFlyDelay : coinFlyDelay, coinFlyEndScale, coinFlyScaleEasing,
            coinFlyPositionEasing},
           &ZORTravelSouvenirCardToken::Land);
}

void ZORTravelSouvenirCardToken::MoveCoin(const engine::Ref<engine::Transform>& target, const Stage& stage,
                                          void (ZORTravelSouvenirCardToken::*next)()) {
  const engine::Ref<engine::Transform> coin = flyingCoin->transform();
  const auto move = [coin, target, stage, from = coin->position(), start = coin->localScale().x,
                     end = coinScale * stage.endScale](float share) {
    const auto ease = [share](Easing easing) { return ZORTweenerBase::EaseValue(easing, share); };
    // The target moves when the device is turned.
    if (target) coin->position(glm::mix(from, target->position(), ease(stage.positionEasing)));
    coin->localScale(glm::vec3(start + (end - start) * ease(stage.scaleEasing)));
  };
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, move),
      ZORTweenTiming{.duration = stage.duration, .delay = stage.delay, .onComplete = {this, next}}));
}

void ZORTravelSouvenirCardToken::ShowParticles(const engine::Ref<engine::SceneObject>& original,
                                               const engine::Ref<engine::Transform>& parent, glm::vec3 place) {
  if (!original) return;
  const auto& shown = particles.emplace_back(engine::Instantiate(original, parent));
  shown->transform()->position(place);
}

void ZORTravelSouvenirCardToken::Land() {
  std::exchange(flyingCoin, nullptr)->Destroy();
  const auto display = ZAVUIManager::instance()->inGameHeader->GetObjectiveProgressDisplayTransform();
  if (display) ShowParticles(headerLandParticles, display, display->position());
  const auto hooks = ZORCoreAudioHooks::instance();
  const auto card = attachedCard();
  if (std::exchange(isBackSeen, false) && card) {
    card->FlipToSide(card->sideShown(), {.animate = true, .forceFlip = true});
    ZORAudioManager::PlayRandom(hooks->travelSouvenirAudioHooks.travelSouvenirTokenFlip);
  }
  if (isLastToken) {
    Play(&Cues::travelSouvenirFinalTokenLand);
  } else {
    ZORAudioManager::GetRising(hooks->travelSouvenirAudioHooks.travelSouvenirTokenLand, tokenNumber).Play();
  }
  onLanded();
}

// --- Ending the flight early ---

float ZORTravelSouvenirCardToken::GetAnimationTimeRemaining() const {
  return IsAnimating() ? std::max(0.0f, static_cast<float>(landingTime - engine::Clock::time())) : 0.0f;
}

void ZORTravelSouvenirCardToken::CancelAnimation() {
  EndFlight();
  tokenCoin->SetActive(true);
  flareSprite->object()->SetActive(false);
}

void ZORTravelSouvenirCardToken::EndFlight() {
  running.Stop();
  for (const auto& shown : std::exchange(particles, {})) {
    if (shown) shown->Destroy();
  }
  if (const auto coin = std::exchange(flyingCoin, nullptr)) coin->Destroy();
  if (std::exchange(isBackSeen, false) && attachedCard()) attachedCard()->ResetRotation();
}

// Called when a touch has ended the card's animations. By then the card shows its front again.
void ZORTravelSouvenirCardToken::OnAnimationsCancelled() {
  isBackSeen = false;
}

void ZORTravelSouvenirCardToken::Cleanup() {
  EndFlight();
  ZORCardToken::Cleanup();
}

void ZORTravelSouvenirCardToken::Fields(engine::FieldVisitor& fields) {
  ZORCardToken::Fields(fields);
  fields.Needs("tokenCoin", tokenCoin);
  fields.Needs("flareSprite", flareSprite);
  fields.Needs("animationCoinTemplate", animationCoinTemplate);
  fields("headerLandParticles", headerLandParticles);
  fields("finalGrowParticles", finalGrowParticles);
  fields("flareTapDelay", flareTapDelay);
  fields("flareDragDelay", flareDragDelay);
  fields("flareDuration", flareDuration);
  fields("flareOpacityEasing", flareOpacityEasing);
  fields("coinGrowTapDelay", coinGrowTapDelay);
  fields("coinGrowDragDelay", coinGrowDragDelay);
  fields("coinGrowDuration", coinGrowDuration);
  fields("coinGrowEndScale", coinGrowEndScale);
  fields("coinGrowEasing", coinGrowEasing);
  fields("finalCoinGrowDuration", finalCoinGrowDuration);
  fields("finalCoinGrowEndScale", finalCoinGrowEndScale);
  fields("finalCoinGrowEasing", finalCoinGrowEasing);
  fields("finalCoinGrowPositionEasing", finalCoinGrowPositionEasing);
  fields("finalCoinShrinkDelay", finalCoinShrinkDelay);
  fields("finalCoinShrinkDuration", finalCoinShrinkDuration);
  fields("finalCoinShrinkEndScale", finalCoinShrinkEndScale);
  fields("finalCoinShrinkEasing", finalCoinShrinkEasing);
  fields("coinFlyDelay", coinFlyDelay);
  fields("finalCoinFlyDelay", finalCoinFlyDelay);
  fields("coinFlyDuration", coinFlyDuration);
  fields("coinFlyEndScale", coinFlyEndScale);
  fields("coinFlyScaleEasing", coinFlyScaleEasing);
  fields("coinFlyPositionEasing", coinFlyPositionEasing);
}

}  // namespace ZOR

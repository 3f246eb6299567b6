#include "events/travel/ZORTravelSouvenirCardToken.h"

#include <algorithm>

#include "engine/core/Random.h"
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

using Token = ZORTravelSouvenirCardToken;
using Cues = ZORTravelSouvenirAudioHooks;

void Play(ZORAudioHook Cues::*cue) {
  if (const auto hooks = ZORCoreAudioHooks::instance()) (hooks->travelSouvenirAudioHooks.*cue).Play();
}

std::shared_ptr<ZORGenericTweener> MakeTween(const Token& token, const engine::Callback<float>& change,
                                             const ZORTweenTiming& timing) {
  return engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(&token, [change](float share) { change(share); }), timing);
}

}  // namespace

ENGINE_COMPONENT(ZORTravelSouvenirCardToken)

void Token::Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide) {
  ZORCardToken::Attach(argAttachedCard, argSide);
  tokenCoin->SetActive(true);
  flareSprite->object()->SetActive(false);
}

void Token::PlayFlashAnimation(bool isLastToken) {
  if (running.isRunning()) return;
  Play(isLastToken ? &Cues::travelSouvenirFinalTokenReveal : &Cues::travelSouvenirTokenReveal);
  flareSprite->object()->SetActive(true);
  running.Play(MakeTween(
      *this,
      {this,
       [this](float share) {
         engine::Color color = flareSprite->color();
         color.a = 1.0f - share;
         flareSprite->color(color);
       }},
      {.duration = flareDuration, .onComplete = {this, [this] { flareSprite->object()->SetActive(false); }}}));
}

void Token::AnimateCoinToObjectiveHeader(int32_t tokensFound, int32_t totalTokens,
                                         const engine::Callback<>& onCompleted) {
  CancelAnimation();
  const auto ui = ZAVUIManager::instance();
  const auto header = ui->inGameHeader ? ui->inGameHeader->GetObjectiveProgressDisplayTransform() : nullptr;
  if (!header) return onCompleted();
  const bool isLast = tokensFound >= totalTokens;
  flyingCoin = engine::Instantiate(animationCoinTemplate, ui->uiRoot);
  const engine::Ref<engine::Transform> coin = flyingCoin->transform();
  const glm::vec3 from = ui->uiRoot->TransformPoint(glm::vec3(ui->WorldToUISpace(transform()->position()), 0.0f));
  coin->position(from);
  tokenCoin->SetActive(false);
  Play(isLast ? &Cues::travelSouvenirFinalTokenPop : &Cues::travelSouvenirTokenPop);
  const float grown = isLast ? finalCoinGrowEndScale : coinGrowEndScale;
  running.Play(MakeTween(
      *this, {this, [coin, grown](float share) { coin->localScale(glm::vec3(1.0f + (grown - 1.0f) * share)); }},
      {.duration = coinGrowDuration, .easing = ZORTweenerBaseTweenEasing::BackOut}));
  const auto flight = MakeTween(
      *this,
      {this,
       [this, coin, from, header, grown](float share) {
         coin->position(glm::mix(from, header->position(), share));
         coin->localScale(glm::vec3(grown + (coinFlyEndScale - grown) * share));
       }},
      {.duration = coinFlyDuration,
       .delay = coinGrowDuration,
       .easing = ZORTweenerBaseTweenEasing::CubeIn,
       .onComplete = {this, [this, tokensFound, isLast, onCompleted] { Land(tokensFound, isLast, onCompleted); }}});
  flight->onTweenBegan +=
      {this, [isLast] { Play(isLast ? &Cues::travelSouvenirFinalTokenMove : &Cues::travelSouvenirTokenMove); }};
  running.Play(flight);
}

void Token::Land(int32_t tokensFound, bool isLast, const engine::Callback<>& onCompleted) {
  std::exchange(flyingCoin, nullptr)->Destroy();
  if (isLast) {
    Play(&Cues::travelSouvenirFinalTokenLand);
  } else if (const auto hooks = ZORCoreAudioHooks::instance()) {
    ZORAudioManager::GetRising(hooks->travelSouvenirAudioHooks.travelSouvenirTokenLand, tokensFound).Play();
  }
  onCompleted();
}

void Token::CancelAnimation() {
  running.Stop();
  if (const auto coin = std::exchange(flyingCoin, nullptr)) coin->Destroy();
  tokenCoin->SetActive(true);
  flareSprite->object()->SetActive(false);
}

void Token::Cleanup() {
  ZORCardToken::Cleanup();
  running.Stop();
  if (const auto coin = std::exchange(flyingCoin, nullptr)) coin->Destroy();
}

void Token::Fields(engine::FieldVisitor& fields) {
  ZORCardToken::Fields(fields);
  fields.Needs("tokenCoin", tokenCoin);
  fields.Needs("flareSprite", flareSprite);
  fields.Needs("animationCoinTemplate", animationCoinTemplate);
  fields("flareDuration", flareDuration);
  fields("coinGrowDuration", coinGrowDuration);
  fields("coinGrowEndScale", coinGrowEndScale);
  fields("finalCoinGrowEndScale", finalCoinGrowEndScale);
  fields("coinFlyDuration", coinFlyDuration);
  fields("coinFlyEndScale", coinFlyEndScale);
}

}  // namespace ZOR

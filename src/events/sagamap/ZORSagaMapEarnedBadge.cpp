#include "events/sagamap/ZORSagaMapEarnedBadge.h"

#include <algorithm>

#include "app/AreAnimationsReduced.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventHubBadgeWidget.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

using Easing = ZORTweenerBaseTweenEasing;
using Hooks = ZORCoreAudioHooks;

ENGINE_COMPONENT(ZORSagaMapEarnedBadge)

void ZORSagaMapEarnedBadge::Play(const ZOREventBadgeLook& look, bool isLast,
                                 engine::Ref<engine::RectTransform> collection, engine::Callback<> onLanded,
                                 engine::Callback<> onCompleted) {
  Finish();
  object()->SetActive(true);
  widget->SetEvent(look);
  widget->ToggleGleamEffect(look.gleamsWhenWon);
  widget->SetAlpha(0.0f);
  flying->localPosition(glm::vec3(0.0f));
  flying->localScale(glm::vec3(0.0f));
  pace = AreAnimationsReduced() ? 0.5f : 1.0f;
  FadeDimmer(coming, 0.0f, dimmerAlpha, dimmerFadeInDuration, 0.0f);
  coming.After(dimmerFadeInDuration, {this, [this] {
                                        for (const auto& colour : confetti) colour->Play();
                                        Hooks::Play(&Hooks::weeklyEventFinalConfettiFlutter);
                                      }});
  Hooks::Play(isLast ? &Hooks::weeklyEventCompleteBadgeAppear : &Hooks::weeklyEventMilestoneBadgeAppear);
  Move(coming, {this, [this](float share) { widget->SetAlpha(share); }},
       {.duration = badgeFadeInDuration, .easing = Easing::IOSEaseIn});
  Move(coming,
       {this,
        [this](float share) {
          flying->localScale(glm::vec3(ZORTweenerBase::ElasticOut(share, appearTweenElasticity)));
        }},
       {.duration = badgeAppearDuration});
  coming.After((badgeAppearDuration + holdDuration) * pace, {this, [this, isLast, collection, onLanded, onCompleted] {
                                                               Leave(isLast, *collection, onLanded, onCompleted);
                                                             }});
}

void ZORSagaMapEarnedBadge::Leave(bool isLast, const engine::RectTransform& collection,
                                  const engine::Callback<>& onLanded, const engine::Callback<>& onCompleted) {
  const glm::vec3 middle(collection.rect().center(), 0.0f);
  const glm::vec3 target = flying->parent()->InverseTransformPoint(collection.TransformPoint(middle));
  Hooks::Play(&Hooks::weeklyEventBadgeMove);
  Move(leaving,
       {this,
        [this, target](float share) {
          const float way = std::clamp(share, 0.0f, 1.0f);
          flying->localScale(glm::vec3(1.0f + (minimumBadgeScale - 1.0f) * way));
          flying->localPosition(target * way);
        }},
       {.duration = moveToTabDuration,
        .easing = Easing::CubeIn,
        .onComplete = {this, [isLast, onLanded] {
                         Hooks::Play(isLast ? &Hooks::weeklyEventCompleteBadgeLand
                                            : &Hooks::weeklyEventMilestoneBadgeLand);
                         onLanded();
                       }}});
  FadeDimmer(leaving, dimmerAlpha, 0.0f, badgeFadeOutDuration * pace, moveToTabDuration * pace);
  Move(leaving, {this, [this](float share) { widget->SetAlpha(1.0f - share); }},
       {.duration = badgeFadeOutDuration,
        .delay = moveToTabDuration,
        .easing = Easing::CubeIn,
        .onComplete = {this, [this, onCompleted] {
                         object()->SetActive(false);
                         onCompleted();
                       }}});
}

void ZORSagaMapEarnedBadge::Move(ZORRunningTweens& part, engine::Callback<float> change, ZORTweenTiming timing) {
  *timing.duration *= pace;
  timing.delay *= pace;
  part.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, [change](float share) { change(share); }), timing));
}

void ZORSagaMapEarnedBadge::FadeDimmer(ZORRunningTweens& part, float from, float to, float duration, float delay) {
  part.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
      from, to, dimmer, {.duration = duration, .delay = delay, .easing = Easing::IOSEaseInOut}));
}

void ZORSagaMapEarnedBadge::OnFrame() {
  if (ZAVUIManagerBase::instance()->IsPlayerInAHurry()) (coming.isRunning() ? coming : leaving).Finish();
}

void ZORSagaMapEarnedBadge::Finish() {
  coming.Finish();
  leaving.Finish();
}

void ZORSagaMapEarnedBadge::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("dimmer", dimmer);
  fields.Needs("flying", flying);
  fields.Needs("widget", widget);
  fields("confetti", confetti);
  fields("dimmerFadeInDuration", dimmerFadeInDuration);
  fields("badgeFadeInDuration", badgeFadeInDuration);
  fields("badgeAppearDuration", badgeAppearDuration);
  fields("holdDuration", holdDuration);
  fields("moveToTabDuration", moveToTabDuration);
  fields("badgeFadeOutDuration", badgeFadeOutDuration);
  fields("dimmerAlpha", dimmerAlpha);
  fields("appearTweenElasticity", appearTweenElasticity);
  fields("minimumBadgeScale", minimumBadgeScale);
}

}  // namespace ZOR

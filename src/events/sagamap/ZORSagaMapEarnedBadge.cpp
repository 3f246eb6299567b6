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

namespace ZOR {

using Badge = ZORSagaMapEarnedBadge;
using Easing = ZORTweenerBaseTweenEasing;
using Hooks = ZORCoreAudioHooks;

ENGINE_COMPONENT(ZORSagaMapEarnedBadge)

void Badge::Play(const ZOREventBadgeLook& look, bool isLast, engine::Ref<engine::RectTransform> collection,
                 engine::Callback<> onLanded, engine::Callback<> onCompleted) {
  running.Finish();
  object()->SetActive(true);
  widget->SetEvent(look);
  widget->ToggleGleamEffect(look.gleamsWhenWon);
  widget->SetAlpha(0.0f);
  flying->localPosition(glm::vec3(0.0f));
  flying->localScale(glm::vec3(0.0f));
  FadeDimmer(0.0f, dimmerAlpha, dimmerFadeInDuration, 0.0f);
  running.After(dimmerFadeInDuration, {this, [this] {
                                         for (const auto& colour : confetti) colour->Play();
                                         Hooks::Play(&Hooks::weeklyEventFinalConfettiFlutter);
                                       }});

  const float pace = AreAnimationsReduced() ? 0.5f : 1.0f;
  const auto play = [this, pace](engine::Callback<float> change, ZORTweenTiming timing) {
    *timing.duration *= pace;
    timing.delay *= pace;
    auto tween = engine::Make<ZORGenericTweener>(
        ZORGenericTweener::PerformTweenFunction(this, [change](float share) { change(share); }), timing);
    running.Play(tween);
    return tween;
  };
  Hooks::Play(isLast ? &Hooks::weeklyEventCompleteBadgeAppear : &Hooks::weeklyEventMilestoneBadgeAppear);
  play({this, [this](float share) { widget->SetAlpha(share); }},
       {.duration = badgeFadeInDuration, .easing = Easing::IOSEaseIn});
  play({this,
        [this](float share) {
          flying->localScale(glm::vec3(ZORTweenerBase::ElasticOut(share, appearTweenElasticity)));
        }},
       {.duration = badgeAppearDuration});

  const float leaves = badgeAppearDuration + holdDuration, arrives = leaves + moveToTabDuration;
  const glm::vec3 middle(collection->rect().center(), 0.0f);
  const glm::vec3 target = flying->parent()->InverseTransformPoint(collection->TransformPoint(middle));
  const auto flight = play({this,
                            [this, target](float share) {
                              const float way = std::clamp(share, 0.0f, 1.0f);
                              flying->localScale(glm::vec3(1.0f + (minimumBadgeScale - 1.0f) * way));
                              flying->localPosition(target * way);
                            }},
                           {.duration = moveToTabDuration, .delay = leaves, .easing = Easing::CubeIn});
  flight->onTweenBegan += {this, [] { Hooks::Play(&Hooks::weeklyEventBadgeMove); }};
  flight->onTweenCompleted +=
      {this, [isLast, onLanded] {
         Hooks::Play(isLast ? &Hooks::weeklyEventCompleteBadgeLand : &Hooks::weeklyEventMilestoneBadgeLand);
         onLanded();
       }};
  FadeDimmer(dimmerAlpha, 0.0f, badgeFadeOutDuration * pace, arrives * pace);
  play({this, [this](float share) { widget->SetAlpha(1.0f - share); }}, {.duration = badgeFadeOutDuration,
                                                                         .delay = arrives,
                                                                         .easing = Easing::CubeIn,
                                                                         .onComplete = {this, [this, onCompleted] {
                                                                                          object()->SetActive(false);
                                                                                          onCompleted();
                                                                                        }}});
}

void Badge::FadeDimmer(float from, float to, float duration, float delay) {
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
      from, to, dimmer, {.duration = duration, .delay = delay, .easing = Easing::IOSEaseInOut}));
}

void Badge::Fields(engine::FieldVisitor& fields) {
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

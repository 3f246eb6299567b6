#include "events/sagamap/ZOREventsHubSagaMapLevelNodeButtonDecoration.h"

#include <algorithm>
#include <cmath>

#include "engine/render/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapScrollerElement.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelNodeButtonDecoration)

void ZOREventsHubSagaMapLevelNodeButtonDecoration::UpdateVisualState(NodeState state) {
  const SagaMapDecorationNodeConfigData* look = sagaMapConfigData->GetDecorationNodeConfigIfAny(displayedLevelNumber());
  if (!look) return;
  const bool isLocked = state == NodeState::Locked, isAchieved = state == NodeState::Achieved;
  baseSprite->color(look->baseColor);
  ringSprite->color(look->ringColor);
  shadowSprite->color(look->shadowColor);
  centerSprite->color(look->centerSpriteColor);
  outlineSprite->color(isLocked     ? look->outlineLockedColor
                       : isAchieved ? look->outlineAchievedColor
                                    : look->outlineInProgressColor);
  nodeIncompleteSprite->color(look->nodeInCompleteIconColor);
  cardFrontSprite->sprite(look->cardFrontSprite);
  if (look->cardBackSprite) cardBackSprite->sprite(look->cardBackSprite);
  cardBackSprite->color(look->cardBackSpriteColor);
  cardBackOutlineSprite->color(look->cardBackOutlineColor);

  nodeIncompleteSprite->object()->SetActive(isLocked);
  centerSprite->object()->SetActive(!isLocked);
  levelNumberText->object()->SetActive(!isLocked);
  baseSprite->object()->SetActive(isLocked || state == NodeState::Default);
  outlineSprite->object()->SetActive(state != NodeState::Unlocked);
  ringSprite->object()->SetActive(state == NodeState::Unlocked);
  achievedMarker->object()->SetActive(isAchieved);
  PlaceCards(isAchieved || state == NodeState::Unlocked);
}

// Looks for the map's tile among the parents of this button, since the tile may not have been added to the map yet.
engine::Ref<engine::Transform> ZOREventsHubSagaMapLevelNodeButtonDecoration::GetSpot() const {
  const auto node = GetComponentInParent<ZOREventsHubSagaMapLevelNode>(engine::Among::All);
  const auto tile = GetComponentInParent<ZOREventsHubSagaMapScrollerElement>(engine::Among::All);
  return tile->GetDecorationTransformForNode(*node);
}

void ZOREventsHubSagaMapLevelNodeButtonDecoration::PlaceCards(bool isFaceUp) {
  // The card of another level may still be flying.
  if (const auto reveal = std::exchange(decorationRevealSequence, nullptr)) reveal->CancelSequence();
  const auto spot = GetSpot();
  for (const auto& card : {cardBackContainerTransform, cardFrontTransform}) {
    card->position(spot->position());
    card->rotation(spot->rotation());
  }
  cardFrontTransform->localScale(glm::vec3(cardFrontDefaultScale));
  cardFrontSprite->sortingOrder(DECORATION_FRONT_DEFAULT_SORTING_LAYER);
  cardFrontTransform->object()->SetActive(isFaceUp);
  cardBackContainerTransform->object()->SetActive(!isFaceUp);
}

void ZOREventsHubSagaMapLevelNodeButtonDecoration::PlayUnlockAnimation(float completionDelay,
                                                                       const engine::Callback<>& onCompleted) {
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapDecorationNodeUnlock);
  const glm::vec3 from = transform()->position();
  cardFrontTransform->position(from);
  cardFrontTransform->rotation(glm::quat(1.0f, 0.0f, 0.0f, 0.0f));
  cardFrontTransform->localScale(glm::vec3(0.0f));
  cardFrontTransform->object()->SetActive(true);
  cardFrontSprite->sortingOrder(DECORATION_FRONT_ANIMATION_SORTING_LAYER);

  const Flight flight = PlanFlight(from);
  decorationRevealSequence = engine::Make<ZORTweenSequenceController>();
  decorationRevealSequence->AddTweeners(flight.tweens);
  decorationRevealSequence->onSequenceCompleted += {this, [this] { OnLanded(); }};
  decorationRevealSequence->StartSequence();

  const auto timers = ZORTimerManager::instance();
  timers->StartCountdownTimer(flight.landsAfter + cardToSpotAudioDelay,
                              {this, [] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapDecorationCardLand); }});
  timers->StartCountdownTimer(flight.landsAfter + std::max(cardToSpotAudioDelay, 0.0f) + completionDelay,
                              {this, [onCompleted] { onCompleted(); }});
}

// The card grows out of the level, shrinks, swings back, and then flies to its place beside the road.
ZOREventsHubSagaMapLevelNodeButtonDecoration::Flight ZOREventsHubSagaMapLevelNodeButtonDecoration::PlanFlight(
    glm::vec3 from) {
  const auto card = cardFrontTransform;
  const glm::vec3 spot = cardBackContainerTransform->position();
  const glm::vec3 halfway((glm::vec2(from) + glm::vec2(spot)) * 0.5f, 0.0f);
  const float angle = std::remainder(cardBackContainerTransform->eulerAngles().z, 360.0f);
  const float tilt = angle < 0.0f ? std::abs(slingRotationDegree) : -std::abs(slingRotationDegree);
  const glm::vec3 grown(cardExpandScale), upright(0.0f);

  const float shrinks = cardExpandDelay + cardExpandDuration + cardShrinkDelay;
  const float slings = shrinks + cardShrinkDuration + slingTweenDelay;
  const float flies = slings + slingTweenDuration;
  const auto grow = ZORScaleTweener::GetPooledTween(
      glm::vec3(0.0f), grown, card, false,
      {.duration = cardExpandDuration, .delay = cardExpandDelay, .easing = cardExpandEasing});
  grow->onTweenCompleted += {this, [this] {
                               if (decorationUnlockedParticleEffect) decorationUnlockedParticleEffect->Play();
                               ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapDecorationReveal);
                             }};
  const auto sling = ZORPositionTweener::GetPooledTween(
      from, halfway, card, true, {.duration = slingTweenDuration, .delay = slings, .easing = TweenEasing::BackIn});
  sling->onTweenBegan += {this, [] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapDecorationMovement); }};
  return {.landsAfter = flies + cardToSpotTweenDuration,
          .tweens = {
              grow,
              ZORScaleTweener::GetPooledTween(
                  grown, glm::vec3(cardFrontDefaultScale), card, false,
                  {.duration = cardShrinkDuration, .delay = shrinks, .easing = cardShrinkEasing}),
              sling,
              ZORRotationTweener::GetPooledTween(
                  upright, {0.0f, 0.0f, tilt}, card, false,
                  {.duration = slingTweenDuration, .delay = slings, .easing = slingRotationEasing}),
              ZORPositionTweener::GetPooledTween(
                  halfway, spot, card, true,
                  {.duration = cardToSpotTweenDuration, .delay = flies, .easing = cardToSpotPositionTweenEasing}),
              ZORRotationTweener::GetPooledTween(
                  {0.0f, 0.0f, tilt}, {0.0f, 0.0f, angle}, card, false,
                  {.duration = cardToSpotTweenDuration, .delay = flies, .easing = cardToSpotRotationTweenEasing}),
          }};
}

void ZOREventsHubSagaMapLevelNodeButtonDecoration::OnLanded() {
  cardFrontSprite->sortingOrder(DECORATION_FRONT_DEFAULT_SORTING_LAYER);
  cardBackContainerTransform->object()->SetActive(false);
}

void ZOREventsHubSagaMapLevelNodeButtonDecoration::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapLevelNodeButton::Fields(fields);
  fields.Needs("nodeContainerTransform", nodeContainerTransform);
  fields.Needs("nodeIncompleteSprite", nodeIncompleteSprite);
  fields.Needs("cardBackContainerTransform", cardBackContainerTransform);
  fields.Needs("cardBackSprite", cardBackSprite);
  fields.Needs("cardBackOutlineSprite", cardBackOutlineSprite);
  fields.Needs("cardFrontTransform", cardFrontTransform);
  fields.Needs("cardFrontSprite", cardFrontSprite);
  fields("decorationUnlockedParticleEffect", decorationUnlockedParticleEffect);
  fields("cardExpandScale", cardExpandScale);
  fields("cardExpandDuration", cardExpandDuration);
  fields("cardExpandDelay", cardExpandDelay);
  fields("cardExpandEasing", cardExpandEasing);
  fields("cardFrontDefaultScale", cardFrontDefaultScale);
  fields("cardShrinkDuration", cardShrinkDuration);
  fields("cardShrinkDelay", cardShrinkDelay);
  fields("cardShrinkEasing", cardShrinkEasing);
  fields("slingTweenDuration", slingTweenDuration);
  fields("slingTweenDelay", slingTweenDelay);
  fields("slingRotationDegree", slingRotationDegree);
  fields("slingRotationEasing", slingRotationEasing);
  fields("cardToSpotTweenDuration", cardToSpotTweenDuration);
  fields("cardToSpotPositionTweenEasing", cardToSpotPositionTweenEasing);
  fields("cardToSpotRotationTweenEasing", cardToSpotRotationTweenEasing);
  fields("cardToSpotAudioDelay", cardToSpotAudioDelay);
}

}  // namespace ZOR

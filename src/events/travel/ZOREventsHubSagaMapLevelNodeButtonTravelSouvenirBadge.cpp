#include "events/travel/ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge.h"

#include "app/AreAnimationsReduced.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

using Hooks = ZORCoreAudioHooks;

constexpr const char* TAP = "anim_shop_open_tap_action";
constexpr const char* AWARD_COINS = "anim_shop_award_coins";
constexpr const char* OPENING = "anim_shop_opening";

}  // namespace

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge)

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::OnWake() {
  ZOREventsHubSagaMapNodeButtonBase::OnWake();
  onPointerClickEvent += {this, [this] { PlayBadgeNodeTapAnimation(); }};
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::UpdateVisualState(NodeState state) {
  const bool isLocked = state == NodeState::Locked;
  const ZORSagaMapNodeColors* colors = sagaMapConfigData->GetNodeColorsIfAny(type());
  baseSprite->color(isLocked && colors ? colors->nodeBaseColor : engine::Color::White);
  if (!playing) animation->PoseNormalized(OPENING, isLocked ? 0.0f : 1.0f);
  AttemptAssignBadgeSprite();
}

// Shows the next souvenir that the player can win.
void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::AttemptAssignBadgeSprite() {
  const auto manager = Available<ZORTravelSouvenirEventsManager>();
  const auto event = manager ? manager->activeEvent() : nullptr;
  const bool isAhead = currentState() == NodeState::Locked || currentState() == NodeState::Unlocked;
  if (!event || !manager->disableShopNodeAnimations() || !isAhead) return;
  if (!stamp || !sticker || !keychain) return ZORLogger::LogError("Badge Sprite Renderer is not assigned");
  const int32_t next = event->rewardsStatus()->GetCurrentRewardStatusValue() + 1;
  const auto souvenir = event->eventDefinition().As<ZORTravelSouvenirEventDefinition>()->GetSouvenir(next);
  if (!souvenir) return;
  int32_t number = 0;
  for (const auto& one : {sticker, stamp, keychain}) {
    const bool isNext = ++number == next;
    one->object()->SetActive(isNext);
    if (isNext) one->sprite(souvenir);
  }
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::PlayUnlockAnimation(float,
                                                                                const engine::Callback<>& onCompleted) {
  Hooks::Play(&Hooks::travelSouvenirSagamapShopUnlock);
  PlayNodeAnimation(OPENING, onCompleted);
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::PlayBadgeTokenAnimation(
    const engine::Callback<>& onCompleted) {
  const auto manager = Available<ZORTravelSouvenirEventsManager>();
  if (AreAnimationsReduced() || (manager && manager->disableShopNodeAnimations())) return onCompleted();
  Hooks::Play(&Hooks::travelSouvenirSagamapTokens);
  isPaying = true;
  PlayNodeAnimation(AWARD_COINS, onCompleted);
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::OnFrame() {
  if (isPaying && ZAVUIManagerBase::instance()->IsPlayerInAHurry()) playing->Remove();
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::PlayBadgeNodeTapAnimation() {
  if (playing || currentState() == NodeState::Achieved) return;
  PlayNodeAnimation(TAP, nullptr);
  const auto& taps = Hooks::instance()->travelSouvenirSagamapShopTap;
  if (!taps.empty()) taps[engine::Random::General().Next(0, static_cast<int32_t>(taps.size()))].Play();
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::PlayNodeAnimation(const char* clip,
                                                                              const engine::Callback<>& onCompleted) {
  const engine::Callback<> onEnd(this, [this, onCompleted] {
    playing = nullptr;
    isPaying = false;
    DelegateExtensions::InvokeNullCheck(onCompleted);
  });
  const auto found = animation->GetClip(clip);
  if (!found) return onEnd();
  playing = ZOREngineAnimationTweener::GetPooledTween(animation, found, {.onComplete = onEnd});
  playing->Start();
}

void ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge::Fields(engine::FieldVisitor& fields) {
  ZOREventsHubSagaMapNodeButtonBase::Fields(fields);
  fields.Needs("animation", animation);
  fields.Needs("baseSprite", baseSprite);
  fields("stamp", stamp);
  fields("sticker", sticker);
  fields("keychain", keychain);
}

}  // namespace ZOR

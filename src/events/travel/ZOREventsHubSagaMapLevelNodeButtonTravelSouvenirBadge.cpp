#include "events/travel/ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "foundation/DelegateExtensions.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {
namespace {

using Shop = ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge;
using Hooks = ZORCoreAudioHooks;

constexpr const char* TAP = "anim_shop_open_tap_action";
constexpr const char* AWARD_COINS = "anim_shop_award_coins";
constexpr const char* OPENING = "anim_shop_opening";

}  // namespace

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge)

void Shop::OnWake() {
  ZOREventsHubSagaMapNodeButtonBase::OnWake();
  onPointerClickEvent += {this, [this] { PlayBadgeNodeTapAnimation(); }};
}

void Shop::UpdateVisualState(NodeState state) {
  const bool isLocked = state == NodeState::Locked;
  const ZORSagaMapNodeColors* colors = sagaMapConfigData->GetNodeColorsIfAny(type());
  baseSprite->color(isLocked && colors ? colors->nodeBaseColor : engine::Color::White);
  if (!isAnimating) animation->PoseNormalized(OPENING, isLocked ? 0.0f : 1.0f);
}

void Shop::PlayUnlockAnimation(float, const engine::Callback<>& onCompleted) {
  Hooks::Play(&Hooks::travelSouvenirSagamapShopUnlock);
  PlayNodeAnimation(OPENING, onCompleted);
}

void Shop::PlayBadgeTokenAnimation(const engine::Callback<>& onCompleted) {
  Hooks::Play(&Hooks::travelSouvenirSagamapTokens);
  PlayNodeAnimation(AWARD_COINS, onCompleted);
}

void Shop::PlayBadgeNodeTapAnimation() {
  if (isAnimating || currentState() == NodeState::Achieved) return;
  PlayNodeAnimation(TAP, nullptr);
  const auto hooks = Hooks::instance();
  if (!hooks || hooks->travelSouvenirSagamapShopTap.empty()) return;
  const auto& taps = hooks->travelSouvenirSagamapShopTap;
  taps[engine::Random::General().Next(0, static_cast<int32_t>(taps.size()))].Play();
}

void Shop::PlayNodeAnimation(const char* clip, const engine::Callback<>& onCompleted) {
  isAnimating = true;
  const engine::Callback<> onEnd(this, [this, onCompleted] {
    isAnimating = false;
    DelegateExtensions::InvokeNullCheck(onCompleted);
  });
  const auto found = animation->GetClip(clip);
  if (!found) return onEnd();
  ZOREngineAnimationTweener::GetPooledTween(animation, found, {.onComplete = onEnd})->Start();
}

void Shop::Fields(engine::FieldVisitor& fields) {
  ZOREventsHubSagaMapNodeButtonBase::Fields(fields);
  fields.Needs("animation", animation);
  fields.Needs("baseSprite", baseSprite);
}

}  // namespace ZOR

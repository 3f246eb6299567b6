#include "events/sagamap/ZOREventsHubSagaMapBlocker.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "foundation/ZORDateTime.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapBlocker)

void ZOREventsHubSagaMapBlocker::ConfigureBlocker(const engine::Callback<>& onTimerReachedZero) {
  ResetBlocker();
  onBlockerTimerReachedZero = onTimerReachedZero;
  blockerScale = transform()->localScale();
  object()->SetActive(false);
}

void ZOREventsHubSagaMapBlocker::UpdateBlockerFromConfig(const ZOREventsHubSagaMapConfigData& config) {
  const auto halves = config.GetBlockerSpritesIfAny();
  for (size_t i = 0; i < std::min(halves.size(), blockerSprites.size()); ++i) blockerSprites[i]->sprite(halves[i]);
}

void ZOREventsHubSagaMapBlocker::ResetBlocker() {
  if (blockerAnimation) blockerAnimation->PoseNormalized({}, 0.0f);
  CancelUnblockTimer();
}

void ZOREventsHubSagaMapBlocker::OnSegmentUpdated(const Node& blockedNode) {
  object()->SetActive(static_cast<bool>(blockedNode));
  if (!blockedNode) return;
  transform()->SetParent(blockedNode->transform()->parent());
  transform()->position(blockedNode->transform()->position());
}

void ZOREventsHubSagaMapBlocker::SetUnblockTime(engine::DateTime time) {
  unblockTime = time;
  shownSeconds = -1;
  timerObjectContainer->SetActive(true);
}

void ZOREventsHubSagaMapBlocker::CancelUnblockTimer() {
  timerObjectContainer->SetActive(false);
}

void ZOREventsHubSagaMapBlocker::UpdateTimer() {
  if (!timerObjectContainer->isActive()) return;
  const double left = (unblockTime - ZORDateTime::Now()).totalSeconds();
  if (left <= 0.0) onBlockerTimerReachedZero();
  const int32_t seconds = engine::TruncateToInt(std::max(left, 0.0));
  if (std::exchange(shownSeconds, seconds) == seconds) return;
  timerString.clear();
  ZORLocalization::AppendTimeStringHours(seconds, timerString);
  timerText->text(timerString);
}

void ZOREventsHubSagaMapBlocker::PlayUnblockAnimation(const engine::Callback<>& onCompleted) {
  running.Finish();
  CancelUnblockTimer();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapBlockerBreak);
  if (!blockerAnimation) return onCompleted();
  running.Play(
      ZOREngineAnimationTweener::GetPooledTween(blockerAnimation, nullptr, {.onComplete = {this, [this, onCompleted] {
                                                                                             ResetBlocker();
                                                                                             onCompleted();
                                                                                           }}}));
}

void ZOREventsHubSagaMapBlocker::PlayBlockAnimation() {
  running.Finish();
  transform()->localScale(glm::vec3(0.0f));
  running.Play(ZORScaleTweener::GetPooledTween(glm::vec3(0.0f), blockerScale, transform(), false,
                                               {.duration = blockAnimationDuration, .easing = blockAnimationEasing}));
}

void ZOREventsHubSagaMapBlocker::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("timerText", timerText);
  fields.Needs("timerObjectContainer", timerObjectContainer);
  fields("blockerAnimation", blockerAnimation);
  fields("blockerSprites", blockerSprites);
  fields("blockAnimationEasing", blockAnimationEasing);
  fields("blockAnimationDuration", blockAnimationDuration);
}

}  // namespace ZOR

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "foundation/ZORTimerManager.h"

namespace ZOR {

void ZOREventsHubSagaMapNodeButtonBase::Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
                                             engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller,
                                             NodeType type) {
  sagaMapConfigData = config;
  _scroller = scroller;
  _type = type;
}

void ZOREventsHubSagaMapNodeButtonBase::UpdateState(int32_t level, NodeState state, bool isForced) {
  const bool isOtherLevel = level != _displayedLevelNumber;
  if (!isOtherLevel && state == _currentState && !isForced) return;
  _displayedLevelNumber = level;
  _currentState = state;
  if (isOtherLevel) UpdateLevelNumberText(level);
  UpdateVisualState(state);
}

void ZOREventsHubSagaMapNodeButtonBase::PlayUnlockAnimation(float completionDelay,
                                                            const engine::Callback<>& onCompleted) {
  float length = 0.0f;
  if (lockAnimation) {
    lockAnimation->Play();
    length = lockAnimation->clip()->length();
  }
  sagaMapConfigData->PlayUnlockSound(_displayedLevelNumber);
  ZORTimerManager::instance()->StartCountdownTimer(length + completionDelay, {this, [onCompleted] { onCompleted(); }});
}

void ZOREventsHubSagaMapNodeButtonBase::ShowLock(bool isShown, bool isOpen, const engine::Color& color) {
  if (lockParent) lockParent->SetActive(isShown);
  if (!isShown) return;
  for (const auto& sprite : lockSprites) sprite->color(color);
  if (!lockAnimation) return;
  lockAnimation->Stop();
  lockAnimation->PoseNormalized({}, isOpen ? 1.0f : 0.0f);
}

void ZOREventsHubSagaMapNodeButtonBase::ToggleHighestLevelEffect(bool show, bool hideImmediately) {
  if (!highestUnlockLevelEffect) return;
  if (!show && !hideImmediately) return highestUnlockLevelEffect->Stop();
  highestUnlockLevelEffect->object()->SetActive(show);
  if (show) highestUnlockLevelEffect->Play();
}

bool ZOREventsHubSagaMapNodeButtonBase::DoesHighestLevelEffectRepeat() const {
  return highestUnlockLevelEffect && highestUnlockLevelEffect->settings.loop;
}

void ZOREventsHubSagaMapNodeButtonBase::SetNodeButtonLocalScale(float scale) {
  GetNodeButtonScaleTweenTransform()->localScale(glm::vec3(scale));
}

void ZOREventsHubSagaMapNodeButtonBase::OnPointerDown(engine::PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerDown(event);
  _scroller->OnPointerDown(event);
}
void ZOREventsHubSagaMapNodeButtonBase::OnPointerUp(engine::PointerEvent& event) {
  ZORWorldSpaceButton2D::OnPointerUp(event);
  _scroller->OnPointerUp(event);
}
void ZOREventsHubSagaMapNodeButtonBase::OnDrag(engine::PointerEvent& event) {
  ZORWorldSpaceButton2D::OnDrag(event);
  _scroller->OnDrag(event);
}

void ZOREventsHubSagaMapNodeButtonBase::Fields(engine::FieldVisitor& fields) {
  ZORWorldSpaceButton2D::Fields(fields);
  fields("markerPosition", markerPosition);
  fields("lockParent", lockParent);
  fields("lockAnimation", lockAnimation);
  fields("lockSprites", lockSprites);
  fields("highestUnlockLevelEffect", highestUnlockLevelEffect);
  fields("selectedNodeScale", _selectedNodeScale);
}

}  // namespace ZOR

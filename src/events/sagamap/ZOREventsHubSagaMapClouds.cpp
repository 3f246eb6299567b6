#include "events/sagamap/ZOREventsHubSagaMapClouds.h"

#include <algorithm>

#include "app/AreAnimationsReduced.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr float SECONDS_OF_REST = 9.0f;

}  // namespace

ENGINE_COMPONENT(ZOREventsHubSagaMapClouds)

void ZOREventsHubSagaMapClouds::OnEnable() {
  Component::OnEnable();
  if (idleAnimation) DriftAfter(1.0f);
}

void ZOREventsHubSagaMapClouds::OnDisable() {
  if (drifting) std::exchange(drifting, nullptr)->Stop();
  Component::OnDisable();
}

// The clouds rest between two drifts, because a map that stands still isn't drawn again.
void ZOREventsHubSagaMapClouds::DriftAfter(float seconds) {
  drifting = ZORTimerManager::instance()->StartCountdownTimer(seconds,
                                                              {this, [this] {
                                                                 if (!AreAnimationsReduced())
                                                                   animator->Play(idleAnimation->clipName());
                                                                 DriftAfter(idleAnimation->length() + SECONDS_OF_REST);
                                                               }});
}

void ZOREventsHubSagaMapClouds::SetAttachedNode(int32_t level) {
  using Place = ZORSagaMapNodeLocation;
  _levelNum = level;
  if (level > 0) {
    const Place here = scroller->GetNodeLocation(level), before = scroller->GetNodeLocation(level - 1);
    // Where the road crosses to the other side, clouds lie on both sides.
    const bool isAcross = here == Place::Center || (here == Place::CenterLeft && before == Place::CenterRight) ||
                          (here == Place::CenterRight && before == Place::CenterLeft);
    leftCloudsParent->SetActive(isAcross || here >= Place::CenterRight);
    rightCloudsParent->SetActive(isAcross || here <= Place::CenterLeft);
    cloudOffset = isAcross ? partingCloudHeight : 0.0f;
  }
  OnSegmentUpdated();
}

void ZOREventsHubSagaMapClouds::OnSegmentUpdated() {
  _attachedNode = scroller->GetNodeForLevel(_levelNum);
  if (!_attachedNode) {
    running.Finish();
    transform()->SetParent(scroller->transform());
    return object()->SetActive(false);
  }
  const glm::vec3 node = _attachedNode->transform()->position();
  transform()->SetParent(_attachedNode->transform());
  transform()->position({scroller->transform()->position().x, node.y + cloudOffset, node.z});
  object()->SetActive(true);
  const engine::Rect& area = scroller->scrollRect();
  skyParentTransform->localScale({area.width, area.height - GetScrollPadding(), 1.0f});
}

float ZOREventsHubSagaMapClouds::GetScrollPadding() const {
  const auto found = std::find_if(scrollPadding.begin(), scrollPadding.end(), [](const ScrollPaddingEntry& entry) {
    return ZORLayout::IsMatch(entry.layout, ZAVUIManagerBase::currentLayout());
  });
  return found == scrollPadding.end() ? 0.0f : found->padding;
}

void ZOREventsHubSagaMapClouds::Clear() {
  if (!_attachedNode) return object()->Destroy();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::travelSouvenirSagamapCloudsMove);
  running.Play(ZOREngineAnimationTweener::GetPooledTween(animator, nullptr,
                                                         {.onComplete = {this, [this] { object()->Destroy(); }}}));
}

void ZOREventsHubSagaMapClouds::ScrollPaddingEntry::Fields(engine::FieldVisitor& fields) {
  fields("padding", padding);
  fields("layout", layout);
}

void ZOREventsHubSagaMapClouds::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("animator", animator);
  fields("idleAnimation", idleAnimation);
  fields("scrollPadding", scrollPadding);
  fields("partingCloudHeight", partingCloudHeight);
  fields.Needs("skyParentTransform", skyParentTransform);
  fields.Needs("leftCloudsParent", leftCloudsParent);
  fields.Needs("rightCloudsParent", rightCloudsParent);
}

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORLayout.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapLevelNode;
class ZOREventsHubSagaMapProceduralVerticalScroller;
class ZORTimerBase;

// Clouds that hide the road above a certain level. The clouds part when the player reaches that level.
class ZOREventsHubSagaMapClouds final : public engine::Component {
 public:
  // The clouds always stay this far above the lower edge of the screen, however far the player scrolls.
  struct ScrollPaddingEntry {
    float padding = 0.0f;
    ZORLayout layout;
    void Fields(engine::FieldVisitor& fields);
  };

  int32_t levelNum() const { return _levelNum; }
  // The place on the road for the clouds' level. Null while that place is out of view.
  engine::Ref<ZOREventsHubSagaMapLevelNode> attachedNode() const { return _attachedNode; }

  void Configure(engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller) { this->scroller = scroller; }
  void SetAttachedNode(int32_t level);
  // Called when the tiles of the map have changed.
  void OnSegmentUpdated();
  float GetScrollPadding() const;
  // Parts the clouds and then removes them. Clouds that are out of view are removed at once.
  void Clear();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void DriftAfter(float seconds);

  engine::Ref<engine::ClipPlayer> animator;  // shows how the clouds part
  engine::Ref<engine::AnimationClip> idleAnimation;
  std::vector<ScrollPaddingEntry> scrollPadding;
  float partingCloudHeight = 0.0f;  // how much higher the clouds lie where the road crosses to the other side
  engine::Ref<engine::Transform> skyParentTransform;
  engine::Ref<engine::SceneObject> leftCloudsParent;
  engine::Ref<engine::SceneObject> rightCloudsParent;

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller;
  engine::Ref<ZOREventsHubSagaMapLevelNode> _attachedNode;
  ZORRunningTweens running;
  engine::Ref<ZORTimerBase> drifting;
  int32_t _levelNum = -1;
  float cloudOffset = 0.0f;
};

}  // namespace ZOR

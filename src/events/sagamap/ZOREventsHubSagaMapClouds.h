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

// Clouds and a sky that hide the road from a level on. They part when the player reaches it.
class ZOREventsHubSagaMapClouds final : public engine::Component {
 public:
  // How much is left free below the sky, in units.
  struct ScrollPaddingEntry {
    float padding = 0.0f;
    ZORLayout layout;
    void Fields(engine::FieldVisitor& fields);
  };

  int32_t levelNum() const { return _levelNum; }
  // Missing while that level is out of view.
  engine::Ref<ZOREventsHubSagaMapLevelNode> attachedNode() const { return _attachedNode; }

  void Configure(engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller) { this->scroller = scroller; }
  void SetAttachedNode(int32_t level);
  // The map was laid out anew.
  void OnSegmentUpdated();
  float GetScrollPadding() const;
  // The clouds part and go, or go at once when they are out of view.
  void Clear();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void DriftAfter(float seconds);

  engine::Ref<engine::ClipPlayer> animator;  // its clip parts them
  engine::Ref<engine::AnimationClip> idleAnimation;
  std::vector<ScrollPaddingEntry> scrollPadding;
  float partingCloudHeight = 0.0f;  // how much higher they lie where they cross the road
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

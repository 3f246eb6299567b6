#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

class ZORBezierPath;
class ZOREventsHubSagaMapLevelNode;

// The pin on the level that the player has reached. The pin moves along the road to the next level, and is hidden where
// a barrier stands. blockerLevel is the barrier's level, or -1 when there is no barrier.
class ZOREventsHubSagaMapLevelMarker final : public engine::Component {
 public:
  using Node = engine::Ref<ZOREventsHubSagaMapLevelNode>;
  using TweenEasing = ZORTweenerBaseTweenEasing;

  // The marker stays hidden until it gets a node.
  void Init(const std::shared_ptr<engine::Sprite>& sprite);
  // Without a sprite nothing changes.
  void SetMarkerSprite(const std::shared_ptr<engine::Sprite>& sprite);

  // Called when the tiles of the map have changed. markedNode is the node of the marker's level, or missing when that
  // level is out of view.
  void OnSegmentUpdated(const Node& markedNode, int32_t blockerLevel);
  void AppearAtNode(const Node& nextNode, int32_t blockerLevel, bool isAnimated, const engine::Callback<>& onCompleted);
  void LeaveNode(bool isAnimated, const engine::Callback<>& onCompleted);
  // Moves the marker along the path. Without a path the marker disappears, and appears again at the next node.
  void MoveToNode(const Node& nextNode, int32_t blockerLevel, const std::shared_ptr<ZORBezierPath>& path,
                  float duration, TweenEasing easing, const engine::Callback<>& onCompleted);
  // Ends all movements as if they had played out.
  void FinishMovements() { running.Finish(); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ScaleTo(float scale, TweenEasing easing, const engine::Callback<>& onCompleted = nullptr);

  // Set in the template.
  engine::Ref<engine::SpriteRenderer> markerSprite;
  float scaleTime = 0.5f;
  TweenEasing easingOut = TweenEasing::Linear;
  TweenEasing easingIn = TweenEasing::Linear;
  float additionalPathTime = 0.0f;

  ZORRunningTweens running;
  bool isBlocked = true;
  bool animationInProgress = false;
};

}  // namespace ZOR

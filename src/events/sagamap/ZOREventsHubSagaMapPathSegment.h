#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class SpriteRenderer;
class TrailRenderer;
}  // namespace engine

namespace ZOR {

class ZORBezierPath;
class ZORSplinePath;
class ZORTweenerBase;

// The road from one level to the next: as it is ahead, and as it is behind the player. When the player goes on, a trail
// uncovers the second one.
class ZOREventsHubSagaMapPathSegment final : public engine::Component {
 public:
  void SetLockedState(bool isLocked);
  void SetPathColors(const engine::Color& baseColor, const engine::Color& fillColor);
  std::shared_ptr<ZORBezierPath> GetBezierPath() const;
  // Still to be started. It leaves the road behind the player.
  std::shared_ptr<ZORTweenerBase> GetPathFillTween(float duration, ZORTweenerBaseTweenEasing easing,
                                                   const engine::Callback<>& onCompleted);
  // Ends a fill at any time.
  void HandleCleanupPathFillTween();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void BeginFill(float duration, glm::vec3 start);

  engine::Ref<engine::TrailRenderer> trailRenderer;  // with a mask of its shape
  engine::Ref<engine::SpriteRenderer> unlockedPathSprite;
  engine::Ref<engine::SpriteRenderer> lockedPathSprite;
  engine::Ref<ZORSplinePath> splinePath;
  bool keepLockedPathEnabled = false;  // under the other one
};

}  // namespace ZOR

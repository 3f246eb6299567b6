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

// The road from one level to the next, once as it looks ahead of the player and once as it looks behind. When the
// player goes on, a trail uncovers the second look.
class ZOREventsHubSagaMapPathSegment final : public engine::Component {
 public:
  void SetLockedState(bool isLocked);
  void SetPathColors(const engine::Color& baseColor, const engine::Color& fillColor);
  std::shared_ptr<ZORBezierPath> GetBezierPath() const;
  // Uncovers the road behind the player. The caller starts the tween.
  std::shared_ptr<ZORTweenerBase> GetPathFillTween(float duration, ZORTweenerBaseTweenEasing easing,
                                                   const engine::Callback<>& onCompleted);
  // Ends a fill at any time.
  void HandleCleanupPathFillTween();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void BeginFill(float duration, glm::vec3 start);

  engine::Ref<engine::TrailRenderer> trailRenderer;  // uncovers the road by a mask of its own shape
  engine::Ref<engine::SpriteRenderer> unlockedPathSprite;
  engine::Ref<engine::SpriteRenderer> lockedPathSprite;
  engine::Ref<ZORSplinePath> splinePath;
  bool keepLockedPathEnabled = false;  // under the unlocked road
};

}  // namespace ZOR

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

// The road from one level to the next, with one picture for the locked road and one for the unlocked road. When the
// player goes on, the unlocked picture is uncovered step by step.
class ZOREventsHubSagaMapPathSegment final : public engine::Component {
 public:
  void SetLockedState(bool isLocked);
  void SetPathColors(const engine::Color& baseColor, const engine::Color& fillColor);
  std::shared_ptr<ZORBezierPath> GetBezierPath() const;
  // Returns a tween that uncovers the unlocked road step by step. The caller starts the tween.
  std::shared_ptr<ZORTweenerBase> GetPathFillTween(float duration, ZORTweenerBaseTweenEasing easing,
                                                   const engine::Callback<>& onCompleted);
  // Shows the whole road as unlocked, even if the tween hasn't ended.
  void HandleCleanupPathFillTween();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void BeginFill(float duration, glm::vec3 start);

  engine::Ref<engine::TrailRenderer> trailRenderer;  // its trail is the mask that uncovers the unlocked road
  engine::Ref<engine::SpriteRenderer> unlockedPathSprite;
  engine::Ref<engine::SpriteRenderer> lockedPathSprite;
  engine::Ref<ZORSplinePath> splinePath;
  bool keepLockedPathEnabled = false;  // whether the locked road stays visible below the unlocked road
};

}  // namespace ZOR

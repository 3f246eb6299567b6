#include "events/sagamap/ZOREventsHubSagaMapPathSegment.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZORSplinePath.h"
#include "tween/ZORBezierPath.h"
#include "tween/ZORGenericTweener.h"

namespace ZOR {

using Mask = engine::SpriteMaskInteraction;

ENGINE_COMPONENT(ZOREventsHubSagaMapPathSegment)

void ZOREventsHubSagaMapPathSegment::SetLockedState(bool isLocked) {
  lockedPathSprite->object()->SetActive(isLocked || keepLockedPathEnabled);
  unlockedPathSprite->object()->SetActive(!isLocked);
}

void ZOREventsHubSagaMapPathSegment::SetPathColors(const engine::Color& baseColor, const engine::Color& fillColor) {
  lockedPathSprite->color(baseColor);
  unlockedPathSprite->color(fillColor);
}

std::shared_ptr<ZORBezierPath> ZOREventsHubSagaMapPathSegment::GetBezierPath() const {
  return splinePath->GetBezierSplinePath();
}

std::shared_ptr<ZORTweenerBase> ZOREventsHubSagaMapPathSegment::GetPathFillTween(
    float duration, ZORTweenerBaseTweenEasing easing, const engine::Callback<>& onCompleted) {
  const std::shared_ptr<ZORBezierPath> path = GetBezierPath();
  auto tween = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          this, [this, path](float share) { trailRenderer->transform()->position(path->GetPointOnPath(share)); }),
      ZORTweenTiming{.duration = duration, .easing = easing});
  tween->onTweenBegan += {this, [this, duration, path] { BeginFill(duration, path->GetPointOnPath(0.0f)); }};
  tween->onTweenCompleted += {this, &ZOREventsHubSagaMapPathSegment::HandleCleanupPathFillTween};
  tween->onTweenCompleted += onCompleted;
  return tween;
}

void ZOREventsHubSagaMapPathSegment::BeginFill(float duration, glm::vec3 start) {
  trailRenderer->object()->SetActive(true);
  trailRenderer->transform()->position(start);
  trailRenderer->Clear();
  trailRenderer->time(duration);
  trailRenderer->emitting(true);
  lockedPathSprite->maskInteraction(keepLockedPathEnabled ? Mask::None : Mask::VisibleOutsideMask);
  unlockedPathSprite->maskInteraction(Mask::VisibleInsideMask);
  lockedPathSprite->object()->SetActive(true);
  unlockedPathSprite->object()->SetActive(true);
}

void ZOREventsHubSagaMapPathSegment::HandleCleanupPathFillTween() {
  trailRenderer->emitting(false);
  trailRenderer->object()->SetActive(false);
  SetLockedState(false);
  lockedPathSprite->maskInteraction(Mask::None);
  unlockedPathSprite->maskInteraction(Mask::None);
}

void ZOREventsHubSagaMapPathSegment::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("trailRenderer", trailRenderer);
  fields.Needs("unlockedPathSprite", unlockedPathSprite);
  fields.Needs("lockedPathSprite", lockedPathSprite);
  fields.Needs("splinePath", splinePath);
  fields("keepLockedPathEnabled", keepLockedPathEnabled);
}

}  // namespace ZOR

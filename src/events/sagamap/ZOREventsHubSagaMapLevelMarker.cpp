#include "events/sagamap/ZOREventsHubSagaMapLevelMarker.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "tween/ZORBezierPath.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelMarker)

void ZOREventsHubSagaMapLevelMarker::Init(const std::shared_ptr<engine::Sprite>& sprite) {
  transform()->localScale(glm::vec3(0.0f));
  SetMarkerSprite(sprite);
}

void ZOREventsHubSagaMapLevelMarker::SetMarkerSprite(const std::shared_ptr<engine::Sprite>& sprite) {
  if (sprite) markerSprite->sprite(sprite);
}

void ZOREventsHubSagaMapLevelMarker::OnSegmentUpdated(const Node& markedNode, int32_t blockerLevel) {
  object()->SetActive(static_cast<bool>(markedNode));
  if (!markedNode || animationInProgress) return;
  transform()->SetParent(markedNode->transform()->parent());
  transform()->position(markedNode->GetMarkerPosition()->position());
  const bool isAtBarrier = markedNode->levelNumber() == blockerLevel;
  if (std::exchange(isBlocked, isAtBarrier) == isAtBarrier) return;
  ScaleTo(isAtBarrier ? 0.0f : 1.0f, isAtBarrier ? easingOut : easingIn);
}

void ZOREventsHubSagaMapLevelMarker::AppearAtNode(const Node& nextNode, int32_t blockerLevel, bool isAnimated,
                                                  const engine::Callback<>& onCompleted) {
  running.Stop();  // the marker may still be moving to another node
  animationInProgress = false;
  OnSegmentUpdated(nextNode, blockerLevel);
  const bool isSeen = nextNode && nextNode->levelNumber() != blockerLevel;
  if (isSeen && isAnimated) return ScaleTo(1.0f, easingIn, onCompleted);
  running.Stop();
  transform()->localScale(glm::vec3(isSeen ? 1.0f : 0.0f));
  onCompleted();
}

void ZOREventsHubSagaMapLevelMarker::LeaveNode(bool isAnimated, const engine::Callback<>& onCompleted) {
  if (isAnimated) return ScaleTo(0.0f, easingOut, onCompleted);
  running.Finish();
  transform()->localScale(glm::vec3(0.0f));
  onCompleted();
}

void ZOREventsHubSagaMapLevelMarker::ScaleTo(float scale, TweenEasing easing, const engine::Callback<>& onCompleted) {
  running.Stop();
  running.Play(ZORScaleTweener::GetPooledTween(transform()->localScale(), glm::vec3(scale), transform(), false,
                                               {.duration = scaleTime, .easing = easing, .onComplete = onCompleted}));
}

void ZOREventsHubSagaMapLevelMarker::MoveToNode(const Node& nextNode, int32_t blockerLevel,
                                                const std::shared_ptr<ZORBezierPath>& path, float duration,
                                                TweenEasing easing, const engine::Callback<>& onCompleted) {
  animationInProgress = true;
  if (!path) {
    LeaveNode(true, nullptr);
    return running.After(duration, {this, [this, nextNode, blockerLevel, onCompleted] {
                                      animationInProgress = false;
                                      AppearAtNode(nextNode, blockerLevel, true, onCompleted);
                                    }});
  }
  // The path is bent so that it begins where the marker stands and ends where it will stand.
  const glm::vec3 start = transform()->position() - path->GetPointOnPath(0.0f);
  const glm::vec3 bend = nextNode->GetMarkerPosition()->position() - path->GetPointOnPath(1.0f) - start;
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          this, [this, path, start,
                 bend](float share) { transform()->position(path->GetPointOnPath(share) + start + bend * share); }),
      ZORTweenTiming{.duration = duration + additionalPathTime,
                     .easing = easing,
                     .onComplete = {this, [this, nextNode, blockerLevel, onCompleted] {
                                      animationInProgress = false;
                                      OnSegmentUpdated(nextNode, blockerLevel);
                                      onCompleted();
                                    }}}));
}

void ZOREventsHubSagaMapLevelMarker::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("markerSprite", markerSprite);
  fields("scaleTime", scaleTime);
  fields("easingOut", easingOut);
  fields("easingIn", easingIn);
  fields("additionalPathTime", additionalPathTime);
}

}  // namespace ZOR

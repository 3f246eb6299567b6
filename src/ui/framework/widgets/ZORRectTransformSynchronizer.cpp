#include "ui/framework/widgets/ZORRectTransformSynchronizer.h"

#include <glm/common.hpp>

#include "foundation/RectTransformExtensions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRectTransformSynchronizer)

void ZORRectTransformSynchronizer::OnFrame() {
  if (!std::exchange(needsUpdate, false)) return;
  const engine::Rect rect = RectTransformExtensions::GetWorldSpaceRect(*rectTransform());
  for (const auto& [follower, place] : followers) {
    if (follower) SyncFollower(*follower, rect);
  }
}

void ZORRectTransformSynchronizer::AddFollower(Follower follower) {
  if (followers.Contains(follower)) return;
  followers[follower] = {follower->sizeDelta(), follower->anchoredPosition()};
  SyncFollower(*follower);
}

void ZORRectTransformSynchronizer::RemoveFollower(Follower follower, bool argRestoreOriginalRect) {
  const Place* place = followers.Find(follower);
  if (!place) return;
  if (argRestoreOriginalRect && follower) {
    follower->sizeDelta(place->sizeDelta);
    follower->anchoredPosition(place->anchoredPosition);
  }
  followers.Remove(follower);
}

void ZORRectTransformSynchronizer::ClearFollowers(bool argRestoreOriginalRects) {
  const auto all = followers;
  for (const auto& [follower, place] : all) RemoveFollower(follower, argRestoreOriginalRects);
}

void ZORRectTransformSynchronizer::SyncFollower(engine::RectTransform& follower) const {
  SyncFollower(follower, RectTransformExtensions::GetWorldSpaceRect(*rectTransform()));
}

glm::vec2 ZORRectTransformSynchronizer::FitSize(engine::RectTransform& follower, const engine::Rect& worldRect) {
  const glm::vec2 middle = follower.InverseTransformPoint({worldRect.center(), 0.0f});
  follower.SetSize(glm::vec2(follower.InverseTransformVector({worldRect.size(), 0.0f})));
  return middle;
}

void ZORRectTransformSynchronizer::SyncFollower(engine::RectTransform& follower, const engine::Rect& worldRect) {
  const glm::vec2 way = FitSize(follower, worldRect) * glm::vec2(follower.localScale()) - follower.rect().center();
  follower.localPosition(follower.localPosition() + glm::vec3(way, 0.0f));
}

void ZORRectTransformSynchronizer::SyncFollowerTweened(engine::RectTransform& follower, glm::vec3 startLocalPosition,
                                                       glm::vec2 startSizeDelta, float argTweenFactor) const {
  const glm::vec2 middle = FitSize(follower, RectTransformExtensions::GetWorldSpaceRect(*rectTransform()));
  follower.sizeDelta(glm::mix(startSizeDelta, follower.sizeDelta(), argTweenFactor));
  const glm::vec3 now = follower.localPosition();
  const glm::vec2 aim = middle - follower.rect().center() + glm::vec2(now);
  follower.localPosition({glm::mix(glm::vec2(startLocalPosition), aim, argTweenFactor), now.z});
}

}  // namespace ZOR

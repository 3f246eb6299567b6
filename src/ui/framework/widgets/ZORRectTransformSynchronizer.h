#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/scene/RectTransform.h"

namespace ZOR {

// Keeps other rectangles, the followers, at the same place and size on the screen as its own rectangle. Followers may
// have any parent.
// This game doesn't use the class.
class ZORRectTransformSynchronizer : public engine::Component {
 public:
  using Follower = engine::Ref<engine::RectTransform>;

  void AddFollower(Follower follower);
  void RemoveFollower(Follower follower, bool argRestoreOriginalRect);
  void ClearFollowers(bool argRestoreOriginalRects);

  void SyncFollower(engine::RectTransform& follower) const;
  // Moves the follower a part of the way from its old place: 0 is the old place, 1 the place of this rectangle.
  void SyncFollowerTweened(engine::RectTransform& follower, glm::vec3 startLocalPosition, glm::vec2 startSizeDelta,
                           float argTweenFactor) const;

 protected:
  void OnFrame() override;
  void OnRectChanged() override { needsUpdate = true; }

 private:
  struct Place {
    glm::vec2 sizeDelta, anchoredPosition;
  };

  static void SyncFollower(engine::RectTransform& follower, const engine::Rect& worldRect);
  // Sets the follower's size. Returns where the follower's middle must go, in the follower's own coordinates.
  static glm::vec2 FitSize(engine::RectTransform& follower, const engine::Rect& worldRect);

  engine::Dictionary<Follower, Place> followers;  // with their original places and sizes
  bool needsUpdate = true;
};

}  // namespace ZOR

#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/scene/RectTransform.h"

namespace ZOR {

// Lets rectangles elsewhere in the tree cover its own rectangle on the screen, whatever their parents.
class ZORRectTransformSynchronizer : public engine::Component {
 public:
  using Follower = engine::Ref<engine::RectTransform>;

  void AddFollower(Follower follower);
  void RemoveFollower(Follower follower, bool argRestoreOriginalRect);
  void ClearFollowers(bool argRestoreOriginalRects);

  void SyncFollower(engine::RectTransform& follower) const;
  // A part of the way there from its old place.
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
  // Gives the follower its size, and answers where its middle has to go, in the follower's space.
  static glm::vec2 FitSize(engine::RectTransform& follower, const engine::Rect& worldRect);

  engine::Dictionary<Follower, Place> followers;  // with their places from before
  bool needsUpdate = true;
};

}  // namespace ZOR

#pragma once

#include <glm/vec2.hpp>
#include <memory>

#include "tween/ZORTweenerBaseEnums.h"
#include "ui/manager/containers/ZORToggleableContainerBase.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class ZORTweenerBase;

// A container that slides out of sight by its anchors. In the template, the container must be at the place where it is
// shown.
class ZORToggleableAnchorContainer : public ZORToggleableContainerBase {
 public:
  // A call during a slide continues from the present position.
  void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void RememberShownPlace();
  void UpdateVisibilityTween(float progress);
  glm::vec2 GetHiddenAnchorOffset() const;

  glm::vec2 toggleDistance{0.0f, 1.0f};
  bool useRelativeSize = true;  // true: toggleDistance counts in sizes of the container, false: of its parent
  float toggleAnimationDuration = 0.25f;
  ZORTweenerBaseTweenEasing toggleEasing = ZORTweenerBaseTweenEasing::IOSEaseInOut;
  engine::Ref<engine::CanvasGroup> fadeCanvasGroup;  // null if the container doesn't fade
  std::shared_ptr<ZORTweenerBase> toggleTweener;
  glm::vec2 shownAnchorMin{0.0f};
  glm::vec2 shownAnchorMax{0.0f};
  float shownProgress = 1.0f;
  float startProgress = 1.0f;  // the value of shownProgress when the slide began
  bool isPlaceKnown = false;
};

}  // namespace ZOR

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

// Hides by moving its anchors. It must be laid out as it is when it shows.
class ZORToggleableAnchorContainer : public ZORToggleableContainerBase {
 public:
  // Turned round on its way, it goes back from where it is.
  void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void RememberShownPlace();
  void UpdateVisibilityTween(float progress);
  glm::vec2 GetHiddenAnchorOffset() const;

  glm::vec2 toggleDistance{0.0f, 1.0f};
  bool useRelativeSize = true;  // the distance counts its own sizes, not its parent's
  float toggleAnimationDuration = 0.25f;
  ZORTweenerBaseTweenEasing toggleEasing = ZORTweenerBaseTweenEasing::IOSEaseInOut;
  engine::Ref<engine::CanvasGroup> fadeCanvasGroup;  // may be missing
  std::shared_ptr<ZORTweenerBase> toggleTweener;
  glm::vec2 shownAnchorMin{0.0f};
  glm::vec2 shownAnchorMax{0.0f};
  float shownProgress = 1.0f;
  float startProgress = 1.0f;  // of the present way
  bool isPlaceKnown = false;
};

}  // namespace ZOR

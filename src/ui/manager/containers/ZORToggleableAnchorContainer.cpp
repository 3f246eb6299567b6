#include "ui/manager/containers/ZORToggleableAnchorContainer.h"

#include <cmath>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORGenericTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToggleableAnchorContainer)

void ZORToggleableAnchorContainer::OnWake() {
  RememberShownPlace();
}

// Also called by SetVisibility, which can run before OnWake when the layout is hidden.
void ZORToggleableAnchorContainer::RememberShownPlace() {
  if (std::exchange(isPlaceKnown, true)) return;
  shownAnchorMin = rectTransform()->anchorMin();
  shownAnchorMax = rectTransform()->anchorMax();
  _isShowing = true;
}

void ZORToggleableAnchorContainer::SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback) {
  RememberShownPlace();
  if (shouldShow == _isShowing && animate) return callback();
  _isShowing = shouldShow;
  if (const auto running = std::exchange(toggleTweener, nullptr)) running->Remove(false, false);
  startProgress = shownProgress;
  if (!animate || toggleAnimationDuration <= ROUNDING_ERROR) {
    UpdateVisibilityTween(1.0f);
    return callback();
  }
  const float way = std::abs((shouldShow ? 1.0f : 0.0f) - shownProgress);
  toggleTweener = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, &ZORToggleableAnchorContainer::UpdateVisibilityTween),
      ZORTweenTiming{
          .duration = toggleAnimationDuration * way, .easing = toggleEasing, .onComplete = std::move(callback)});
  toggleTweener->Start();
}

void ZORToggleableAnchorContainer::UpdateVisibilityTween(float progress) {
  shownProgress = std::lerp(startProgress, _isShowing ? 1.0f : 0.0f, progress);
  const glm::vec2 offset = GetHiddenAnchorOffset() * (1.0f - shownProgress);
  rectTransform()->anchorMin(shownAnchorMin + offset);
  rectTransform()->anchorMax(shownAnchorMax + offset);
  if (!fadeCanvasGroup) return;
  fadeCanvasGroup->alpha(shownProgress);
  fadeCanvasGroup->interactable(_isShowing);
}

glm::vec2 ZORToggleableAnchorContainer::GetHiddenAnchorOffset() const {
  if (!useRelativeSize) return toggleDistance;
  const glm::vec2 parent = transform()->parent().As<engine::RectTransform>()->size();
  if (parent.x == 0.0f || parent.y == 0.0f) return glm::vec2(0.0f);
  return rectTransform()->size() * glm::vec2(transform()->localScale()) / parent * toggleDistance;
}

void ZORToggleableAnchorContainer::Fields(engine::FieldVisitor& fields) {
  ZORToggleableContainerBase::Fields(fields);
  fields("toggleDistance", toggleDistance);
  fields("useRelativeSize", useRelativeSize);
  fields("toggleAnimationDuration", toggleAnimationDuration);
  fields("toggleEasing", toggleEasing);
  fields("fadeCanvasGroup", fadeCanvasGroup);
}

}  // namespace ZOR

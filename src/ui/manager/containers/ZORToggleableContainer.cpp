#include "ui/manager/containers/ZORToggleableContainer.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/ZORLogger.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORVector3Tweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToggleableContainer)

namespace {

void RemoveWhereItStands(std::shared_ptr<ZORTweenerBase>& tweener) {
  if (const auto running = std::exchange(tweener, nullptr)) running->Remove(false, false);
}

}  // namespace

void ZORToggleableContainer::SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback) {
  _isShowing = shouldShow;
  RemoveWhereItStands(alphaTweener);
  RemoveWhereItStands(posTweener);
  // After a change of the screen, the new layout isn't known yet. An animation would end at the wrong place.
  animate =
      animate && !ZAVUIManagerBase::instance()->needsToTriggerSizeChange && toggleAnimationDuration > ROUNDING_ERROR;
  FadeTo(shouldShow ? 1.0f : 0.0f, animate);

  const ContainerConfig& config = shouldShow ? showParameters : hideParameters;
  const glm::vec3 offset = RectTransformExtensions::AlignToContainer(*rectTransform(), *TargetOf(config),
                                                                     config.localPivot, config.targetPivot);
  MoveTo(transform()->position() + offset, config.constraint, animate, std::move(callback));
}

void ZORToggleableContainer::FadeTo(float alpha, bool animate) {
  if (!fadeCanvasGroup) return;
  if (!animate) return fadeCanvasGroup->alpha(alpha);
  alphaTweener = ZORCanvasGroupAlphaTweener::GetPooledTween(
      fadeCanvasGroup->alpha(), alpha, fadeCanvasGroup,
      {.duration = toggleAnimationDuration, .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut});
  alphaTweener->Start();
}

void ZORToggleableContainer::MoveTo(glm::vec3 destination, ConstraintType constraint, bool animate,
                                    engine::Callback<> callback) {
  if (!animate) {
    Place(destination, constraint);
    callback();
    return;
  }
  posTweener =
      ZORVector3Tweener::GetPooledTween(transform()->position(), destination,
                                        {this, [this, constraint](glm::vec3 position) { Place(position, constraint); }},
                                        {.duration = toggleAnimationDuration,
                                         .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
                                         .onComplete = std::move(callback)});
  posTweener->Start();
}

void ZORToggleableContainer::Place(glm::vec3 position, ConstraintType constraint) {
  glm::vec3 place = constraint == ConstraintType::Unconstrained ? position : transform()->position();
  if (constraint == ConstraintType::Horizontal) place.x = position.x;
  if (constraint == ConstraintType::Vertical) place.y = position.y;
  transform()->position(place);
}

engine::Ref<engine::RectTransform> ZORToggleableContainer::TargetOf(const ContainerConfig& config) const {
  switch (config.targetContainer) {
    case ContainerType::RootCanvas:
      break;
    case ContainerType::Parent:
      if (const auto parent = transform()->parent().As<engine::RectTransform>()) return parent;
      ZORLogger::LogError("Target container is set to parent but parent transform is null");
      break;
    case ContainerType::RectTransform:
      if (config.targetRectTransform) return config.targetRectTransform;
      ZORLogger::LogError("Target container is set to RectTransform but Target RectTransform is null");
      break;
    default:
      ZORLogger::LogErrorFormat("Unsupported ContainerType: {0}", config.targetContainer);
  }
  return ZAVUIManagerBase::instance()->uiRoot;
}

void ZORToggleableContainer::ContainerConfig::Fields(engine::FieldVisitor& fields) {
  fields("targetContainer", targetContainer);
  fields("localPivot", localPivot);
  fields("targetPivot", targetPivot);
  fields("constraint", constraint);
  fields("targetRectTransform", targetRectTransform);
}

void ZORToggleableContainer::Fields(engine::FieldVisitor& fields) {
  ZORToggleableContainerBase::Fields(fields);
  fields("showParameters", showParameters);
  fields("hideParameters", hideParameters);
  fields("toggleAnimationDuration", toggleAnimationDuration);
  fields("fadeCanvasGroup", fadeCanvasGroup);
}

}  // namespace ZOR

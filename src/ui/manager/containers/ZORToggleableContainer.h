#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>

#include "engine/core/EnumNames.h"
#include "foundation/RectTransformExtensions.h"
#include "ui/manager/containers/ZORToggleableContainerBase.h"

namespace engine {
class CanvasGroup;
class FieldVisitor;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

enum class ZORToggleableContainerContainerType : int32_t { RootCanvas = 0, Parent = 1, RectTransform = 2 };
constexpr auto NamesOf(ZORToggleableContainerContainerType) {
  using E = ZORToggleableContainerContainerType;
  return engine::Names<E>({{"RootCanvas", E::RootCanvas}, {"Parent", E::Parent}, {"RectTransform", E::RectTransform}});
}

// The direction in which the container may move.
enum class ZORToggleableContainerConstraintType : int32_t { Unconstrained = 0, Horizontal = 1, Vertical = 2 };
constexpr auto NamesOf(ZORToggleableContainerConstraintType) {
  using E = ZORToggleableContainerConstraintType;
  return engine::Names<E>(
      {{"Unconstrained", E::Unconstrained}, {"Horizontal", E::Horizontal}, {"Vertical", E::Vertical}});
}

// A container that slides between two places. For each place, a point of the container is aligned with a point of
// another rectangle.
// This game doesn't use the class.
class ZORToggleableContainer : public ZORToggleableContainerBase {
 public:
  using ContainerType = ZORToggleableContainerContainerType;
  using ConstraintType = ZORToggleableContainerConstraintType;

  struct ContainerConfig {
    ContainerType targetContainer = ContainerType::Parent;
    PivotPreset localPivot = PivotPreset::MiddleCenter;
    PivotPreset targetPivot = PivotPreset::MiddleCenter;
    ConstraintType constraint = ConstraintType::Unconstrained;
    engine::Ref<engine::RectTransform> targetRectTransform;  // used only with ContainerType::RectTransform

    void Fields(engine::FieldVisitor& fields);
  };

  void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void FadeTo(float alpha, bool animate);
  void MoveTo(glm::vec3 destination, ConstraintType constraint, bool animate, engine::Callback<> callback);
  void Place(glm::vec3 position, ConstraintType constraint);
  engine::Ref<engine::RectTransform> TargetOf(const ContainerConfig& config) const;

  ContainerConfig showParameters;
  ContainerConfig hideParameters;
  float toggleAnimationDuration = 0.25f;
  engine::Ref<engine::CanvasGroup> fadeCanvasGroup;  // null if the container doesn't fade
  std::shared_ptr<ZORTweenerBase> alphaTweener;
  std::shared_ptr<ZORTweenerBase> posTweener;
};

}  // namespace ZOR

#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/core/Geometry.h"
#include "tween/ZORRunningTweens.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace engine {
class Image;
class LayoutElement;
}  // namespace engine

namespace ZOR {

// A goal was reached: its number in the colour of its card.
class ZORGoalProgressToastElement final : public ZORToastElement {
 public:
  using ZORToastElement::ConfigToast;
  void ConfigToast(const ZORToastConfig& config) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> goalNumberLabel;
  engine::Ref<engine::Image> premiumImage;  // in place of the fourth goal's number
  std::vector<engine::Color> goalColors;
};

// New goals are there. In the end the notice folds to its sign, which flies to the button that leads to them. That one
// wears a badge from then on.
class ZORNewGoalToastElement final : public ZORToastElement {
 public:
  // Where that button is: the settings button of the header, or one of the toolbar.
  bool isGoalButtonInHeader = false;

  void StartAnimatingAfterDelay();
  // Ends all animations at once, and puts everything back into its place.
  void CleanUpAnimations();
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override;

 private:
  engine::Ref<engine::Transform> GetGoalButtonCheck() const;
  // False when a screen was opened meanwhile, or the button is gone.
  bool ShouldContinueAnimating() const;
  void DoSlideAnimation();
  void DoBounceAnimation(engine::Ref<engine::Transform> sign, const engine::Callback<>& onCompleted);
  void DoMoveToGoalButtonAnimation();
  void BadgeAndEndAnimation();

  engine::Ref<engine::LayoutElement> textBar;
  engine::Ref<engine::Transform> checkImageTransform;

  ZORRunningTweens running;
  engine::Ref<engine::Transform> bouncing;
  std::optional<glm::vec3> presentationTargetOriginalPosition;  // set while it is away from there
};

class ZORNewGoalToastController final : public ZORToastController {
 public:
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;

 private:
  engine::Ref<ZORNewGoalToastElement> currentElementAsNewGoal() const;
};

}  // namespace ZOR

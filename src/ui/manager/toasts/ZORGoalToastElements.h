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

// Tells that a goal was reached. The goal's number has the colour of the goal's card.
class ZORGoalProgressToastElement final : public ZORToastElement {
 public:
  using ZORToastElement::ConfigToast;
  void ConfigToast(const ZORToastConfig& config) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> goalNumberLabel;
  engine::Ref<engine::Image> premiumImage;  // replaces the number for premium goals
  std::vector<engine::Color> goalColors;
};

// Tells that there are new goals. At the end, the toast folds up to its icon. The icon flies to the button that opens
// the goals, and the button gets a badge.
class ZORNewGoalToastElement final : public ZORToastElement {
 public:
  // Whether goals are opened by the header's settings button instead of the toolbar's goals button.
  bool isGoalButtonInHeader = false;

  void StartAnimatingAfterDelay();
  // Ends all animations and puts everything back into its place.
  void CleanUpAnimations();
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override;

 private:
  engine::Ref<engine::Transform> GetGoalButtonCheck() const;
  // False when a view has opened or the goals button isn't visible.
  bool ShouldContinueAnimating() const;
  void DoSlideAnimation();
  void DoBounceAnimation(engine::Ref<engine::Transform> sign, const engine::Callback<>& onCompleted);
  void DoMoveToGoalButtonAnimation();
  void BadgeAndEndAnimation();

  engine::Ref<engine::LayoutElement> textBar;
  engine::Ref<engine::Transform> checkImageTransform;

  ZORRunningTweens running;
  engine::Ref<engine::Transform> bouncing;
  std::optional<glm::vec3> presentationTargetOriginalPosition;  // set while the toast is away from its place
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

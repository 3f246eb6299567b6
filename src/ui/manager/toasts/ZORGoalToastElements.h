#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace engine {
class Image;
}

namespace ZOR {

class ZORTimerBase;
class ZORTweenerBase;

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

// New goals are there. In the end the notice flies to the button that leads to them, which wears a badge from then on.
class ZORNewGoalToastController final : public ZORToastController {
 public:
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;

 protected:
  void OnDisable() override { EndFlight(); }

 private:
  void FlyToGoalsButton();
  void EndFlight();

  engine::Ref<ZORTimerBase> delay;
  std::vector<std::shared_ptr<ZORTweenerBase>> tweens;
  glm::vec2 start{0.0f};
};

}  // namespace ZOR

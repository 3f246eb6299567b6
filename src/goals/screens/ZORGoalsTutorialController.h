#pragma once

#include <string>

#include "ui/framework/popups/ZORPaginatedPopupController.h"

namespace ZOR {

class ZORGoalCell;
class ZORGoalView;
class ZORTimerBase;

// The pages that explain goals. The example goal on them is reached again and again.
class ZORGoalsTutorialElements final : public ZORPaginatedPopupElements {
 public:
  engine::Ref<ZORGoalView> goalView;
  engine::Ref<ZORGoalCell> goalCell;  // the small mark that shows whether the example goal is reached

  void StartAnimation();
  void StopAnimation();
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override;

 private:
  void After(float seconds, void (ZORGoalsTutorialElements::*step)());
  void AnimateReset();

  engine::Ref<ZORTimerBase> timer;
};

class ZORGoalsTutorialController final : public ZORPaginatedPopupController {
 public:
  void SetGoalDescText(const std::string& text);

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWasShown() override;

 private:
  void StartAnimation();
};

// This game doesn't use the class.
class ZORAchievementsTutorialController final : public ZORPaginatedPopupController {
 public:
  void ViewWasShown() override;
};

}  // namespace ZOR

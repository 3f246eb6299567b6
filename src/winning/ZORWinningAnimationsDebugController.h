#pragma once

#include <cstdint>
#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace ZOR {

class ZORHorizontalFill;

enum class ZORWinningAnimationsDebugButtonType : int32_t {
  Exit = 0,
  Previous = 1,
  PlayStop = 2,
  Next = 3,
  Save = 4,
  TimeLimit = 5,
};

class ZORWinningAnimationsDebugElements final : public ZORPresentedElement {
 public:
  using ButtonType = ZORWinningAnimationsDebugButtonType;

  // Missing when the screen has no button of this type.
  engine::Ref<engine::Button> GetButtonByType(ButtonType type) const;
  void SetButtonAction(ButtonType type, const engine::Callback<>& action);
  void InvokeButtonAction(ButtonType type);
  void SetButtonText(ButtonType type, const std::string& text);
  void SetAnimationName(const std::string& name);
  void SetAnimationProgress(float progress);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Button> exitButton;
  engine::Ref<engine::Button> previousButton;
  engine::Ref<engine::Button> playStopButton;
  engine::Ref<engine::Button> nextButton;
  engine::Ref<engine::Button> saveButton;
  engine::Ref<engine::Button> timeLimitButton;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<ZORHorizontalFill> progressFill;
};

// The controls with which developers look at winning animations. The code that opens this screen sets what its buttons
// do.
class ZORWinningAnimationsDebugController final : public ZORMultiLayoutScreen<ZORWinningAnimationsDebugElements> {
 public:
  using ButtonType = ZORWinningAnimationsDebugButtonType;

  // Adds an action to those that the button has already.
  void SetButtonAction(ButtonType type, const engine::Callback<>& action);
  void SetButtonText(ButtonType type, const std::string& text);
  void SetAnimationName(const std::string& name);
  // From 0 to 1.
  void SetAnimationProgress(float progress);

  bool HandleBackButtonPressed() override;
  void ViewWasDismissed() override {}  // not destroyed, since the screen may be shown again
};

}  // namespace ZOR

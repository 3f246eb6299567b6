#include "winning/ZORWinningAnimationsDebugController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"

namespace ZOR {

ENGINE_COMPONENT(ZORWinningAnimationsDebugController)
ENGINE_COMPONENT(ZORWinningAnimationsDebugElements)

// --- All layouts ---

void ZORWinningAnimationsDebugController::SetButtonAction(ButtonType type, const engine::Callback<>& action) {
  ForEachLayout(&ZORWinningAnimationsDebugElements::SetButtonAction, type, action);
}

void ZORWinningAnimationsDebugController::SetButtonText(ButtonType type, const std::string& text) {
  ForEachLayout(&ZORWinningAnimationsDebugElements::SetButtonText, type, text);
}

void ZORWinningAnimationsDebugController::SetAnimationName(const std::string& name) {
  ForEachLayout(&ZORWinningAnimationsDebugElements::SetAnimationName, name);
}

void ZORWinningAnimationsDebugController::SetAnimationProgress(float progress) {
  ForEachLayout(&ZORWinningAnimationsDebugElements::SetAnimationProgress, progress);
}

bool ZORWinningAnimationsDebugController::HandleBackButtonPressed() {
  currentlyDisplayedElement()->InvokeButtonAction(ButtonType::Exit);
  return true;
}

// --- One layout ---

engine::Ref<engine::Button> ZORWinningAnimationsDebugElements::GetButtonByType(ButtonType type) const {
  switch (type) {
    case ButtonType::Exit:
      return exitButton;
    case ButtonType::Previous:
      return previousButton;
    case ButtonType::PlayStop:
      return playStopButton;
    case ButtonType::Next:
      return nextButton;
    case ButtonType::Save:
      return saveButton;
    case ButtonType::TimeLimit:
      return timeLimitButton;
  }
  return nullptr;
}

void ZORWinningAnimationsDebugElements::SetButtonAction(ButtonType type, const engine::Callback<>& action) {
  if (const auto button = GetButtonByType(type)) button->onClick.Subscribe(action);
}

void ZORWinningAnimationsDebugElements::InvokeButtonAction(ButtonType type) {
  if (const auto button = GetButtonByType(type)) button->onClick.Trigger();
}

void ZORWinningAnimationsDebugElements::SetButtonText(ButtonType type, const std::string& text) {
  const auto button = GetButtonByType(type);
  const auto label = button ? button->GetComponentInChildren<engine::Label>(engine::Among::All) : nullptr;
  if (label) label->text(text);
}

void ZORWinningAnimationsDebugElements::SetAnimationName(const std::string& name) {
  nameLabel->text(name);
}

void ZORWinningAnimationsDebugElements::SetAnimationProgress(float progress) {
  progressFill->FillAmount(progress);
}

void ZORWinningAnimationsDebugElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("exitButton", exitButton);
  fields("previousButton", previousButton);
  fields("playStopButton", playStopButton);
  fields("nextButton", nextButton);
  fields("saveButton", saveButton);
  fields("timeLimitButton", timeLimitButton);
  fields.Needs("nameLabel", nameLabel);
  fields.Needs("progressFill", progressFill);
}

}  // namespace ZOR

#include "events/core/ZOREventsPromptController.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "events/core/ZOREventIconWidget.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsPromptController)
ENGINE_COMPONENT(ZOREventsPromptElements)

void ZOREventsPromptElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("iconWidget", iconWidget);
  fields.Needs("titleText", titleText);
  fields.Needs("textCountdownTimer", textCountdownTimer);
  fields.Needs("mainText", mainText);
  fields.Needs("closeButton", closeButton);
  fields.Needs("playButton", playButton);
  fields.Needs("playButtonDecoration", playButtonDecoration);
  fields.Needs("checkBoxToggleRect", checkBoxToggleRect);
  fields.Needs("checkBoxToggle", checkBoxToggle);
  fields.Needs("checkBoxText", checkBoxText);
}

void ZOREventsPromptController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZOREventsPromptElements::playButton, {this, [this] { Press(_prompt.play); }});
  WireButton(&ZOREventsPromptElements::closeButton, {this, [this] { Press(_prompt.close); }});
  Keep(&ZOREventsPromptElements::checkBoxToggle, isChecked);
}

void ZOREventsPromptController::Configure(ZOREventsPrompt prompt) {
  _prompt = std::move(prompt);
  UpdateTimeLeftLabel();
  StateChanged();
}

void ZOREventsPromptController::ViewWasShown() {
  ZORAnalyticsManager::FirePopupShownEvent(_prompt.popupName);
  if (!_prompt.playDefaultSound) ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::windowInSound);
}

void ZOREventsPromptController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  UpdateTimeLeftLabel();
}

void ZOREventsPromptController::UpdateTimeLeftLabel() {
  if (_prompt.showTimer && _prompt.event && timeLeft.Update(*_prompt.event)) StateChanged();
}

void ZOREventsPromptController::Press(const ZOREventsPrompt::Button& button) {
  const engine::Callback<> onPressed = button.onPressed;
  const bool isTicked = !_prompt.checkBoxText.empty() && isChecked;
  ZORAnalyticsManager::FirePopupClickedEvent(
      _prompt.popupName, isTicked && !button.option.empty() ? button.optionWithCheckBox : button.option);
  if (!_prompt.checkBoxText.empty()) _prompt.onCheckBoxToggled(isChecked);
  DismissView();
  onPressed();
}

void ZOREventsPromptController::ShowState(ZOREventsPromptElements& layout) {
  const auto showButton = [](ZAVTMPButton& widget, const ZOREventsPrompt::Button& button) {
    widget.object()->SetActive(!button.text.empty());
    widget.label->text(button.text);
  };
  layout.iconWidget->SetIcon(_prompt.image);
  layout.iconWidget->SetYearTextVisible(_prompt.showYear);
  if (_prompt.event) layout.iconWidget->SetYearText(std::to_string(_prompt.event->GetYear()));
  layout.titleText->text(_prompt.title);
  layout.mainText->text(_prompt.text);
  layout.textCountdownTimer->object()->SetActive(_prompt.showTimer);
  layout.textCountdownTimer->text(timeLeft.text());
  showButton(*layout.playButton, _prompt.play);
  showButton(*layout.closeButton, _prompt.close);
  layout.playButtonDecoration->SetActive(_prompt.isPlayedForVideo);
  layout.checkBoxToggleRect->SetActive(!_prompt.checkBoxText.empty());
  layout.checkBoxText->text(_prompt.checkBoxText);
  layout.checkBoxToggle->SetIsOnWithoutNotify(isChecked);
}

}  // namespace ZOR

#include "care/ZORUserDataRightsConfirmationController.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsConfirmationController)
ENGINE_COMPONENT(ZORUserDataRightsConfirmationElements)

namespace {

constexpr int INPUT_FIELD_CHARACTER_LIMIT = 20;

// Removes all kinds of spaces, since Japanese keyboards type a special one.
std::string WithoutBlanks(std::string text) {
  for (const char* blank : {" ", "\u3000", "\u00A0"}) text = engine::ReplaceAll(text, blank, "");
  return text;
}

}  // namespace

void ZORUserDataRightsConfirmationController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORUserDataRightsScreen::Init(currentLayout, supportedLayouts);
  const engine::Callback<> confirm(this, [this] { Close(confirmAction); });
  WireButton(&ZORUserDataRightsConfirmationElements::confirmCopyButton, confirm);
  WireButton(&ZORUserDataRightsConfirmationElements::confirmDeleteButton, confirm);
  WireButton(&ZORUserDataRightsConfirmationElements::cancelButton, {this, [this] { Close(cancelAction); }});
  ForEachLayout([this](ZORUserDataRightsConfirmationElements& layout) {
    layout.confirmationInputField->characterLimit(INPUT_FIELD_CHARACTER_LIMIT);
    layout.confirmationInputField->onValueChanged += {this, [this](const std::string& text) { Set(typedText, text); }};
  });
}

void ZORUserDataRightsConfirmationController::SetCopyConfirmButton(engine::Callback<> action) {
  SetDeleteConfirmButton({}, std::move(action));
}

void ZORUserDataRightsConfirmationController::SetDeleteConfirmButton(const std::string& label,
                                                                     engine::Callback<> action) {
  confirmAction = std::move(action);
  Set(deleteLabel, label);
}

void ZORUserDataRightsConfirmationController::ViewWillBeShown() {
  if (!confirmationCode.empty()) return;
  isCodeNumeric = true;
  SetConfirmationCode(std::to_string(engine::Random::General().Next(10000000, 100000000)));
}

void ZORUserDataRightsConfirmationController::DoUpdate(ZORTimeVals timeVals) {
  ZORUserDataRightsScreen::DoUpdate(timeVals);
  const bool isTyping = currentlyDisplayedElement()->confirmationInputField->isFocused();
  if (isTyping != isKeyboardShowing) Set(isKeyboardShowing, isTyping);
}

void ZORUserDataRightsConfirmationController::ShowState(ZORUserDataRightsConfirmationElements& layout) {
  layout.titleText->text(title);
  layout.mainText->text(mainText);
  layout.confirmationCodeTextTop->text(confirmationCode);
  layout.confirmationCodeTextTop->enabled(isKeyboardShowing);
  layout.confirmationCodeTextBottom->text(confirmationCode);
  layout.confirmationCodeTextBottom->enabled(!isKeyboardShowing);
  layout.confirmationInputField->contentType(isCodeNumeric ? engine::ContentType::IntegerNumber
                                                           : engine::ContentType::Standard);
  layout.confirmationInputField->SetTextWithoutNotify(typedText);

  const bool isConfirmed = engine::EqualsIgnoringCase(WithoutBlanks(typedText), WithoutBlanks(confirmationCode));
  const bool isDeletion = !deleteLabel.empty();
  layout.confirmDeleteButton->label->text(deleteLabel);
  layout.confirmDeleteButton->object()->SetActive(isDeletion);
  layout.confirmCopyButton->object()->SetActive(!isDeletion);
  for (const auto& button : {layout.confirmCopyButton, layout.confirmDeleteButton}) button->interactable(isConfirmed);
}

void ZORUserDataRightsConfirmationController::Close(const engine::Callback<>& action) {
  action();
  Dismiss();
}

void ZORUserDataRightsConfirmationElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("titleText", titleText);
  fields.Needs("mainText", mainText);
  fields.Needs("confirmationCodeTextTop", confirmationCodeTextTop);
  fields.Needs("confirmationCodeTextBottom", confirmationCodeTextBottom);
  fields.Needs("confirmationInputField", confirmationInputField);
  fields.Needs("confirmCopyButton", confirmCopyButton);
  fields.Needs("confirmDeleteButton", confirmDeleteButton);
  fields.Needs("cancelButton", cancelButton);
}

}  // namespace ZOR

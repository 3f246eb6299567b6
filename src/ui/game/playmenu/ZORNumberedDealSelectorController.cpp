#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"

#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORNumberedDealSelectorController)
ENGINE_COMPONENT(ZORNumberedDealSelectorElements)

namespace {

constexpr engine::Color INVALID_INPUT{1.0f, 0.0f, 0.1f, 1.0f};
constexpr engine::Color VALID_INPUT{0.68f, 0.71f, 0.75f, 1.0f};

}  // namespace

void ZORNumberedDealSelectorController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORNumberedDealSelectorElements::buttonDeal, {this, [this] { onDeal(number); }});
  WireButton(&ZORNumberedDealSelectorElements::buttonCancel, {this, &ZORNumberedDealSelectorController::Leave});
  ForEachLayout([this](ZORNumberedDealSelectorElements& layout) {
    layout.inputField->onValueChanged += {this, [this](const std::string& text) { Set(number, text); }};
  });
}

void ZORNumberedDealSelectorController::Ask(const std::string& proposedNumber, Validator validator,
                                            engine::Callback<const std::string&> onDealPressed) {
  isRight = std::move(validator);
  onDeal = std::move(onDealPressed);
  Set(number, proposedNumber);
}

bool ZORNumberedDealSelectorController::HandleBackButtonPressed() {
  if (engine::Device::facts().hasDesktop) Leave();
  return true;
}

// On a PC, the player can write the number at once. On a phone, the keyboard would cover the popup.
void ZORNumberedDealSelectorController::ViewWasShown() {
  if (!engine::Device::facts().hasDesktop) return;
  const auto field = currentlyDisplayedElement()->inputField;
  field->ActivateInputField();
  field->SelectAll();
}

void ZORNumberedDealSelectorController::ShowState(ZORNumberedDealSelectorElements& layout) {
  const bool canDeal = isRight(number);
  layout.inputField->SetTextWithoutNotify(number);
  layout.inputFieldStroke->color(canDeal ? VALID_INPUT : INVALID_INPUT);
  layout.inputErrorText->object()->SetActive(!canDeal);
  layout.buttonDeal->interactable(canDeal);
  layout.textSolvedDealsValues->text(solvedDeals);
  layout.solvedDeals->SetActive(!solvedDeals.empty());
}

void ZORNumberedDealSelectorElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("solvedDeals", solvedDeals);
  fields.Needs("textSolvedDealsValues", textSolvedDealsValues);
  fields.Needs("buttonDeal", buttonDeal);
  fields("buttonCancel", buttonCancel);
  fields.Needs("inputField", inputField);
  fields.Needs("inputErrorText", inputErrorText);
  fields.Needs("inputFieldStroke", inputFieldStroke);
}

}  // namespace ZOR

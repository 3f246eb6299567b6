#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"

#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORNumberedDealSelectorController)
ENGINE_COMPONENT(ZORNumberedDealSelectorElements)

using Selector = ZORNumberedDealSelectorController;
using Elements = ZORNumberedDealSelectorElements;

namespace {

constexpr engine::Color INVALID_INPUT{1.0f, 0.0f, 0.1f, 1.0f};
constexpr engine::Color VALID_INPUT{0.68f, 0.71f, 0.75f, 1.0f};

}  // namespace

void Selector::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::buttonDeal, {this, [this] { onDeal(number); }});
  WireButton(&Elements::buttonCancel, {this, &Selector::Leave});
  ForEachLayout([this](Elements& layout) {
    layout.inputField->onValueChanged += {this, [this](const std::string& text) { Set(number, text); }};
  });
}

void Selector::Ask(const std::string& proposedNumber, Validator validator,
                   engine::Callback<const std::string&> onDealPressed) {
  isRight = std::move(validator);
  onDeal = std::move(onDealPressed);
  Set(number, proposedNumber);
}

bool Selector::HandleBackButtonPressed() {
  if (engine::Device::facts().hasDesktop) Leave();
  return true;
}

// A phone's keyboard would cover the popup.
void Selector::ViewWasShown() {
  if (!engine::Device::facts().hasDesktop) return;
  const auto field = currentlyDisplayedElement()->inputField;
  field->ActivateInputField();
  field->SelectAll();
}

void Selector::ShowState(Elements& layout) {
  const bool canDeal = isRight(number);
  layout.inputField->SetTextWithoutNotify(number);
  layout.inputFieldStroke->color(canDeal ? VALID_INPUT : INVALID_INPUT);
  layout.inputErrorText->object()->SetActive(!canDeal);
  layout.buttonDeal->interactable(canDeal);
  layout.textSolvedDealsValues->text(solvedDeals);
  layout.solvedDeals->SetActive(!solvedDeals.empty());
}

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("solvedDeals", solvedDeals);
  fields("textSolvedDealsValues", textSolvedDealsValues);
  fields("buttonDeal", buttonDeal);
  fields("buttonCancel", buttonCancel);
  fields("inputField", inputField);
  fields("inputErrorText", inputErrorText);
  fields("inputFieldStroke", inputFieldStroke);
}

}  // namespace ZOR

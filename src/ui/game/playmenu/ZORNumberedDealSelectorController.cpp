#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"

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

void Selector::UpdateSolvedDealTMPValueText(const std::string& text) {
  ForEachLayout([&](Elements& element) {
    element.textSolvedDealsValues->text(text);
    element.solvedDeals->SetActive(!text.empty());
  });
}

void Selector::SetBodyText(const std::string& text) {
  ForEachLayout([&](Elements& element) { element.windowTextString->text(text); });
}

// --- Buttons ---

void Selector::SetDealButtonListener(const engine::Callback<>& action) {
  WireButton(&Elements::buttonDeal, action);
}

void Selector::SetCancelButtonListener(const engine::Callback<>& action) {
  WireButton(&Elements::buttonCancel, action);
}

void Selector::SetDealButtonInteractable(bool interactable) {
  ForEachLayout([interactable](Elements& element) { element.buttonDeal->interactable(interactable); });
}

// --- The field ---

template <class Work>
void Selector::ForEachInputField(Work work) const {
  ForEachLayout([&](Elements& element) {
    if (element.inputField) work(*element.inputField);
  });
}

void Selector::SetInputField(engine::ContentType contentType,
                             const engine::Callback<const std::string&>& onValueChanged) {
  ForEachInputField([contentType](engine::InputField& field) { field.contentType(contentType); });
  WireInputField(&Elements::inputField, onValueChanged);
}

void Selector::SetInputFieldText(const std::string& text, bool fireValueChanged) {
  ForEachInputField([&](engine::InputField& field) {
    field.SetTextWithoutNotify(text);
    if (fireValueChanged) field.onValueChanged.Trigger(field.text());
  });
}

std::string Selector::GetInputFieldText() const {
  const auto& field = currentlyDisplayedElement()->inputField;
  return field ? field->text() : std::string();
}

void Selector::SetInputFieldCharacterLimit(int limit) {
  ForEachInputField([limit](engine::InputField& field) { field.characterLimit(limit); });
}

void Selector::SetInputFieldActive(bool active) {
  ForEachInputField([active](engine::InputField& field) { field.object()->SetActive(active); });
}

void Selector::SetInputErrorTextActive(bool active) {
  ForEachLayout([active](Elements& element) {
    if (!element.inputErrorText) return;
    element.inputErrorText->object()->SetActive(active);
    element.inputFieldStroke->color(active ? INVALID_INPUT : VALID_INPUT);
  });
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
  fields("windowTextString", windowTextString);
}

}  // namespace ZOR

#include "appearance/deckthemes/ZORDeckThemesProgressionSelectionController.h"

#include <utility>

#include "appearance/ZORDeckThemesAnalytics.h"
#include "appearance/ZORDeckThemesManager.h"
#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"
#include "engine/ui/Toggle.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/results/ZORDeckThemeContainer.h"

namespace ZOR {

using Keys = ZORAnalyticsKeys;
using Sounds = ZORDeckThemesAudioHooks;

ENGINE_COMPONENT(ZORDeckThemesProgressionSelectionController)
ENGINE_COMPONENT(ZORDeckThemesProgressionSelectionElements)

void ZORDeckThemesProgressionSelectionController::Init(const ZORLayout& currentLayout,
                                                       const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORDeckThemesProgressionSelectionElements::closeButton,
             {this, &ZORDeckThemesProgressionSelectionController::HandleCloseButtonPressed});
  WireButton(&ZORDeckThemesProgressionSelectionElements::continueButton,
             {this, &ZORDeckThemesProgressionSelectionController::HandleContinueButtonPressed});
  Keep(&ZORDeckThemesProgressionSelectionElements::checkBoxToggle, dontShowAgainChecked);
  ForEachLayout([this](ZORDeckThemesProgressionSelectionElements& layout) {
    for (size_t i = 0; i < layout.optionContainers.size(); ++i) {
      layout.optionContainers[i]->SetOnPressed({this, [this, i] { HandleContainerSelected(i); }});
    }
  });
}

void ZORDeckThemesProgressionSelectionController::SetUnlockChoices(const ZORDeckThemeUnlockSet& choices) {
  userTappedThemeRow = false;
  currentlySelectedOptionIndex = 0;
  Set(themeIDs, choices.rvOptionsUnlocked ? choices.AllIDs() : choices.standardIDs);
}

void ZORDeckThemesProgressionSelectionController::ShowState(ZORDeckThemesProgressionSelectionElements& layout) {
  for (size_t i = 0; i < layout.optionContainers.size(); ++i) {
    ZORDeckThemeContainer& option = *layout.optionContainers[i];
    const bool isOffered = i < themeIDs.size();
    option.object()->SetActive(isOffered);
    if (!isOffered) continue;
    option.SetDeckTheme(themeIDs[i]);
    option.SetHighlighted(i == currentlySelectedOptionIndex);
  }
  layout.checkBoxContainer->SetActive(canAskForSilence);
  layout.checkBoxToggle->SetIsOnWithoutNotify(dontShowAgainChecked);
}

// --- Choosing ---

void ZORDeckThemesProgressionSelectionController::TellOfSelection() const {
  const int32_t themeID = themeIDs[currentlySelectedOptionIndex];
  ZORDeckThemesAnalytics::SendSelectedDeckThemeOnSelectionPopupEvent(
      themeID, ZORDeckThemesManager::instance()->GetAnalyticsDeckSlotTypeForThemeID(themeID));
}

void ZORDeckThemesProgressionSelectionController::HandleContainerSelected(size_t index) {
  if (isAnswered) return;
  const auto manager = ZORDeckThemesManager::instance();
  Sounds::Play(&Sounds::deckSelect);
  userTappedThemeRow = true;
  currentlySelectedOptionIndex = index;
  const auto& options = currentlyDisplayedElement()->optionContainers;
  for (size_t i = 0; i < options.size(); ++i) options[i]->SetHighlighted(i == index);
  TellOfSelection();
  manager->SetProvisionalTargetTheme(themeIDs[index]);
}

void ZORDeckThemesProgressionSelectionController::HandleContinueButtonPressed() {
  if (std::exchange(isAnswered, true)) return;
  ZORAnalyticsManager::FirePopupClickedEvent(analyticsPopupName, Keys::POPUP_OPTION_DECK_SELECTION_CONTINUE);
  Sounds::Play(&Sounds::deckSelectionContinueButton);
  if (!userTappedThemeRow) TellOfSelection();
  Continue();
}

void ZORDeckThemesProgressionSelectionController::HandleCloseButtonPressed() {
  if (std::exchange(isAnswered, true)) return;
  ZORAnalyticsManager::FirePopupClickedEvent(analyticsPopupName, Keys::POPUP_OPTION_DECK_SELECTION_CLOSE);
  Sounds::Play(&Sounds::closeButton);
  Continue();
}

void ZORDeckThemesProgressionSelectionController::Continue() {
  const auto manager = ZORDeckThemesManager::instance();
  manager->userFacingPopupsEnabled = !dontShowAgainChecked;
  manager->HandleDeckThemeSelectedToUnlock(themeIDs[currentlySelectedOptionIndex]);
  DismissView();
}

// --- Opening and closing ---

void ZORDeckThemesProgressionSelectionController::ViewWasShown() {
  Sounds::Play(&Sounds::deckSelectionPopupShown);
  ZORAnalyticsManager::FirePopupShownEvent(analyticsPopupName);
}

void ZORDeckThemesProgressionSelectionController::ViewWasDismissed() {
  ZORMultiLayoutScreen::ViewWasDismissed();
  onDismissed();
}

void ZORDeckThemesProgressionSelectionElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("optionContainers", optionContainers);
  fields("closeButton", closeButton);
  fields.Needs("continueButton", continueButton);
  fields.Needs("checkBoxContainer", checkBoxContainer);
  fields.Needs("checkBoxToggle", checkBoxToggle);
}

}  // namespace ZOR

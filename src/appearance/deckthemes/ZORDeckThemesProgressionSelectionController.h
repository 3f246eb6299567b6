#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "appearance/deckthemes/ZORDeckThemeDefinitions.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORDeckThemeContainer;

class ZORDeckThemesProgressionSelectionElements final : public ZORMultiLayoutElementBase {
 public:
  std::vector<engine::Ref<ZORDeckThemeContainer>> optionContainers;  // one for each possible choice
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<ZAVTMPButton> continueButton;
  engine::Ref<engine::SceneObject> checkBoxContainer;
  engine::Ref<engine::Toggle> checkBoxToggle;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which the player chooses the theme to earn next. Players who have themes already can switch off all
// messages about themes.
class ZORDeckThemesProgressionSelectionController final
    : public ZORMultiLayoutScreen<ZORDeckThemesProgressionSelectionElements> {
 public:
  engine::Callback<> onDismissed;
  std::string analyticsPopupName;

  void SetUnlockChoices(const ZORDeckThemeUnlockSet& choices);
  void SetDontShowAgainVisible(bool isVisible) { Set(canAskForSilence, isVisible); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  // The back button does nothing, since the player must choose a theme.
  bool HandleBackButtonPressed() override { return true; }
  void ViewWasShown() override;
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORDeckThemesProgressionSelectionElements& layout) override;

 private:
  void HandleContainerSelected(size_t index);
  void HandleContinueButtonPressed();
  void HandleCloseButtonPressed();
  void Continue();
  void TellOfSelection() const;

  std::vector<int32_t> themeIDs;
  size_t currentlySelectedOptionIndex = 0;
  bool userTappedThemeRow = false;
  bool canAskForSilence = false;
  bool dontShowAgainChecked = false;
  bool isAnswered = false;
};

}  // namespace ZOR

#pragma once

#include <string>

#include "care/ZORUserDataRightsScreen.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORUserDataRightsConfirmationElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> mainText;
  engine::Ref<engine::Label> confirmationCodeTextTop;  // visible while the phone's keyboard covers the bottom text
  engine::Ref<engine::Label> confirmationCodeTextBottom;
  engine::Ref<engine::InputField> confirmationInputField;
  engine::Ref<ZAVTMPButton> confirmCopyButton;
  engine::Ref<ZAVTMPButton> confirmDeleteButton;
  engine::Ref<ZAVTMPButton> cancelButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// Asks players to type a code before something that can't be undone. Spaces and the case of letters don't matter.
class ZORUserDataRightsConfirmationController final
    : public ZORUserDataRightsScreen<ZORUserDataRightsConfirmationElements> {
 public:
  void SetTitleText(const std::string& text) { Set(title, text); }
  void SetMainText(const std::string& text) { Set(mainText, text); }
  // If no code is set, the player must type a random number of eight digits.
  void SetConfirmationCode(const std::string& code) { Set(confirmationCode, code); }
  // Call only one of these two functions. Pressing the button also closes the screen.
  void SetCopyConfirmButton(engine::Callback<> action);
  void SetDeleteConfirmButton(const std::string& label, engine::Callback<> action);
  void SetCancelAction(engine::Callback<> action) { cancelAction = std::move(action); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void DoUpdate(ZORTimeVals timeVals) override;

 protected:
  void ShowState(ZORUserDataRightsConfirmationElements& layout) override;

 private:
  void Close(const engine::Callback<>& action);

  std::string title;
  std::string mainText;
  std::string confirmationCode;
  bool isCodeNumeric = false;
  std::string typedText;
  std::string deleteLabel;  // empty when the player asks for a copy of the data
  engine::Callback<> confirmAction;
  engine::Callback<> cancelAction;
  bool isKeyboardShowing = false;
};

}  // namespace ZOR

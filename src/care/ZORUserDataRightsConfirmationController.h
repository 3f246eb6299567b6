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
  engine::Ref<engine::Label> confirmationCodeTextTop;  // while a phone's keyboard covers the other one
  engine::Ref<engine::Label> confirmationCodeTextBottom;
  engine::Ref<engine::InputField> confirmationInputField;
  engine::Ref<ZAVTMPButton> confirmCopyButton;
  engine::Ref<ZAVTMPButton> confirmDeleteButton;
  engine::Ref<ZAVTMPButton> cancelButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// What can't be taken back is confirmed by words that the player types, in any letter case and with any blanks.
class ZORUserDataRightsConfirmationController final
    : public ZORUserDataRightsScreen<ZORUserDataRightsConfirmationElements> {
 public:
  void SetTitleText(const std::string& text) { Set(title, text); }
  void SetMainText(const std::string& text) { Set(mainText, text); }
  // Without a code the screen makes up eight digits.
  void SetConfirmationCode(const std::string& code) { Set(confirmationCode, code); }
  // Set one of these two buttons. The screen closes when it is pressed.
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
  std::string deleteLabel;  // empty: a copy is asked for
  engine::Callback<> confirmAction;
  engine::Callback<> cancelAction;
  bool isKeyboardShowing = false;
};

}  // namespace ZOR

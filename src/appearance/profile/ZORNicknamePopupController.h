#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORNicknamePopupElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::InputField> nicknameInputField;
  engine::Ref<engine::Label> invalidEntryText;
  engine::Ref<engine::Label> descriptionLabel;
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> updateNicknameButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which players type their name, in games that don't use the phone's own dialog. It stays open until the
// maker's server has accepted the name.
class ZORNicknamePopupController final : public ZORMultiLayoutScreen<ZORNicknamePopupElement> {
 public:
  engine::Callback<const std::string&> nicknameUpdatedCallback;

  void SetDescription(const std::string& text) { Set(description, text); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeDismissed() override;

 protected:
  void ShowState(ZORNicknamePopupElement& layout) override;

 private:
  void OnInputValueChanged(const std::string& text);
  void UpdateStoredNickname();
  void ConfirmationReturnResponse();
  void DuplicateNicknameReturnResponse();
  void ErrorReturnResponse();
  void ShowWarning(const std::string& text);

  std::string description;
  std::string nickname;
  std::string warning;
  std::string nicknameBeingValidated;  // the name that was sent to the server; empty when none is being checked
};

}  // namespace ZOR

#include "appearance/profile/ZORNicknamePopupController.h"

#include <utility>

#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "app/ZORGameManagerBase.h"
#include "engine/device/Device.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

using Controller = ZORNicknamePopupController;
using Element = ZORNicknamePopupElement;
using Key = LocKey::ZOR;

// Missing in games without names.
std::shared_ptr<ZORNickname> Names() {
  return ZORGameManagerBase::instance()->nicknameManager;
}

}  // namespace

ENGINE_COMPONENT(ZORNicknamePopupController)
ENGINE_COMPONENT(ZORNicknamePopupElement)

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  description = ZORLocalization::Get(Key::NAME_PROMPT_DESCRIPTION);
  if (const auto names = Names()) {
    if (names->HasValidNickname()) nickname = names->nickname();
    ZAVINicknameServer& server = *names->nicknameServer();
    server.confirmationMessageReceived += {this, &Controller::ConfirmationReturnResponse};
    server.duplicateResponseReceived += {this, &Controller::DuplicateNicknameReturnResponse};
    server.errorMessageReceived += {this, &Controller::ErrorReturnResponse};
  }
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Element::cancelButton, {this, &Controller::Leave});
  WireButton(&Element::updateNicknameButton, {this, &Controller::UpdateStoredNickname});
  ForEachLayout([this](Element& layout) {
    layout.nicknameInputField->onValueChanged += {this, &Controller::OnInputValueChanged};
    layout.nicknameInputField->onSubmit += {this, &Controller::UpdateStoredNickname};
  });
}

void Controller::ShowState(Element& layout) {
  layout.descriptionLabel->text(description);
  layout.nicknameInputField->SetTextWithoutNotify(nickname);
  layout.invalidEntryText->text(warning);
}

void Controller::OnInputValueChanged(const std::string& text) {
  nickname = text;
  ShowWarning("");
}

void Controller::ShowWarning(const std::string& text) {
  warning = text;
  currentlyDisplayedElement()->invalidEntryText->text(text);
}

// --- The server's word ---

void Controller::UpdateStoredNickname() {
  if (!nicknameBeingValidated.empty()) return;
  const auto names = Names();
  if (nickname.empty()) {
    ShowWarning(ZORLocalization::Get(Key::NO_TEXT_INVALID_ENTRY_MESSAGE));
  } else if (!ZORNickname::HasValidNickname(nickname)) {
    ShowWarning(ZORLocalization::Get(Key::SELECT_ANOTHER_NICKNAME_MESSAGE));
  } else if (!names) {
    ErrorReturnResponse();
  } else {
    nicknameBeingValidated = nickname;
    names->AttemptNicknameUpdate(nickname, ZORNicknameConfig::GetBaseURL(), ZORNicknameConfig::GetCreateAliasURL());
  }
}

// The player may have gone on writing.
void Controller::ConfirmationReturnResponse() {
  const std::string name = std::exchange(nicknameBeingValidated, "");
  if (name.empty()) return;
  Names()->SetUpdatedNickname(name);
  nicknameUpdatedCallback(name);
  Leave();
}

void Controller::DuplicateNicknameReturnResponse() {
  nicknameBeingValidated.clear();
  ShowWarning(ZORLocalization::Get(Key::DUPLICATE_NICKNAME_MESSAGE));
}

void Controller::ErrorReturnResponse() {
  nicknameBeingValidated.clear();
  const bool isOnline = engine::Device::reachability() != engine::Reachability::None;
  ShowWarning(ZORLocalization::Get(isOnline ? Key::SERVER_ERROR_MESSAGE : Key::NO_INTERNET_ERROR_MESSAGE));
}

void Controller::ViewWillBeDismissed() {
  const auto names = Names();
  if (!names) return;
  ZAVINicknameServer& server = *names->nicknameServer();
  server.confirmationMessageReceived -= {this, &Controller::ConfirmationReturnResponse};
  server.duplicateResponseReceived -= {this, &Controller::DuplicateNicknameReturnResponse};
  server.errorMessageReceived -= {this, &Controller::ErrorReturnResponse};
}

void Element::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("nicknameInputField", nicknameInputField);
  fields.Needs("invalidEntryText", invalidEntryText);
  fields.Needs("descriptionLabel", descriptionLabel);
  fields.Needs("cancelButton", cancelButton);
  fields.Needs("updateNicknameButton", updateNicknameButton);
}

}  // namespace ZOR

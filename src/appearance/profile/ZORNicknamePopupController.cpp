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

using Key = LocKey::ZOR;

// Null in games without player names.
std::shared_ptr<ZORNickname> Names() {
  return ZORGameManagerBase::instance()->nicknameManager;
}

}  // namespace

ENGINE_COMPONENT(ZORNicknamePopupController)
ENGINE_COMPONENT(ZORNicknamePopupElement)

void ZORNicknamePopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  description = ZORLocalization::Get(Key::NAME_PROMPT_DESCRIPTION);
  if (const auto names = Names()) {
    if (names->HasValidNickname()) nickname = names->nickname();
    ZAVINicknameServer& server = *names->nicknameServer();
    server.confirmationMessageReceived += {this, &ZORNicknamePopupController::ConfirmationReturnResponse};
    server.duplicateResponseReceived += {this, &ZORNicknamePopupController::DuplicateNicknameReturnResponse};
    server.errorMessageReceived += {this, &ZORNicknamePopupController::ErrorReturnResponse};
  }
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORNicknamePopupElement::cancelButton, {this, &ZORNicknamePopupController::Leave});
  WireButton(&ZORNicknamePopupElement::updateNicknameButton, {this, &ZORNicknamePopupController::UpdateStoredNickname});
  ForEachLayout([this](ZORNicknamePopupElement& layout) {
    layout.nicknameInputField->onValueChanged += {this, &ZORNicknamePopupController::OnInputValueChanged};
    layout.nicknameInputField->onSubmit += {this, &ZORNicknamePopupController::UpdateStoredNickname};
  });
}

void ZORNicknamePopupController::ShowState(ZORNicknamePopupElement& layout) {
  layout.descriptionLabel->text(description);
  layout.nicknameInputField->SetTextWithoutNotify(nickname);
  layout.invalidEntryText->text(warning);
}

void ZORNicknamePopupController::OnInputValueChanged(const std::string& text) {
  nickname = text;
  ShowWarning("");
}

void ZORNicknamePopupController::ShowWarning(const std::string& text) {
  warning = text;
  currentlyDisplayedElement()->invalidEntryText->text(text);
}

// --- The server's answer to a nickname ---

void ZORNicknamePopupController::UpdateStoredNickname() {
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

// Uses the name that was sent to the server, since the player may have typed more meanwhile.
void ZORNicknamePopupController::ConfirmationReturnResponse() {
  const std::string name = std::exchange(nicknameBeingValidated, "");
  if (name.empty()) return;
  Names()->SetUpdatedNickname(name);
  nicknameUpdatedCallback(name);
  Leave();
}

void ZORNicknamePopupController::DuplicateNicknameReturnResponse() {
  nicknameBeingValidated.clear();
  ShowWarning(ZORLocalization::Get(Key::DUPLICATE_NICKNAME_MESSAGE));
}

void ZORNicknamePopupController::ErrorReturnResponse() {
  nicknameBeingValidated.clear();
  const bool isOnline = engine::Device::reachability() != engine::Reachability::None;
  ShowWarning(ZORLocalization::Get(isOnline ? Key::SERVER_ERROR_MESSAGE : Key::NO_INTERNET_ERROR_MESSAGE));
}

void ZORNicknamePopupController::ViewWillBeDismissed() {
  const auto names = Names();
  if (!names) return;
  ZAVINicknameServer& server = *names->nicknameServer();
  server.confirmationMessageReceived -= {this, &ZORNicknamePopupController::ConfirmationReturnResponse};
  server.duplicateResponseReceived -= {this, &ZORNicknamePopupController::DuplicateNicknameReturnResponse};
  server.errorMessageReceived -= {this, &ZORNicknamePopupController::ErrorReturnResponse};
}

void ZORNicknamePopupElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("nicknameInputField", nicknameInputField);
  fields.Needs("invalidEntryText", invalidEntryText);
  fields.Needs("descriptionLabel", descriptionLabel);
  fields.Needs("cancelButton", cancelButton);
  fields.Needs("updateNicknameButton", updateNicknameButton);
}

}  // namespace ZOR

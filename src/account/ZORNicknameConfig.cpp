#include "account/ZORNicknameConfig.h"

#include <memory>
#include <utility>

#include "account/ZORNickname.h"
#include "account/ZORPlayerIDManager.h"
#include "app/ZORGameManagerBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/winningdeals/ZORPlayableWinningDealsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;
using ButtonColor = ZORMessageBoxButtonColor;

constexpr const char* DIALOG = "com.kestrine.zavnativeandroidutils.ZORNicknameDialog";
constexpr float LOADING_DELAY = 0.5f;

// Asks the player for a name until the server has accepted one or the player cancels.
class NicknameFlow final : public engine::Object {
 public:
  NicknameFlow(engine::Callback<> onSet, engine::Callback<> onCancelled)
      : _onSet(std::move(onSet)), _onCancelled(std::move(onCancelled)) {
    const auto server = Names().nicknameServer();
    server->confirmationMessageReceived += {this, &NicknameFlow::OnConfirmed};
    server->duplicateResponseReceived += {this, &NicknameFlow::OnDuplicate};
    server->errorMessageReceived += {this, &NicknameFlow::OnError};
  }

  static void Ask(const std::string& name, Key description) {
    const std::string encoded =
        ZORNickname::HasValidNickname(name) ? ZORUtil::EncodeStringForAndroidJava(name) : std::string();
    engine::JavaClass(DIALOG).Call("Show", ZORLocalization::Get(Key::EDIT_NAME), ZORLocalization::Get(description),
                                   ZORLocalization::Get(Key::NAME_PROMPT_TEXTFIELD_PLACEHOLDER),
                                   ZORLocalization::Get(Key::CANCEL), ZORLocalization::Get(Key::OK), encoded);
  }

  void Attempt(const std::string& name) {
    if (name.empty()) return ShowError(Key::NO_TEXT_INVALID_ENTRY_MESSAGE);
    if (!ZORNickname::HasValidNickname(name)) return ShowError(Key::SELECT_ANOTHER_NICKNAME_MESSAGE);
    _asked = name;
    _loading = ZAVUIManagerBase::instance()->StartLoading({this, &NicknameFlow::OnWaitEnded}, LOADING_DELAY);
    Names().AttemptNicknameUpdate(name, ZORNicknameConfig::GetBaseURL(), ZORNicknameConfig::GetCreateAliasURL());
  }
  void Cancel() { End(_onCancelled); }
  // Closes the loading screen and returns the name that was sent to the server. Does nothing if this prompt hasn't sent
  // a name, and returns an empty text.
  std::string StopWaiting() {
    const std::string name = std::exchange(_asked, "");
    if (!name.empty()) ZAVUIManagerBase::instance()->StopLoading(_loading);
    return name;
  }

  static ZORNickname& Names() { return *ZORGameManagerBase::instance()->nicknameManager; }
  static engine::PerGame<std::shared_ptr<NicknameFlow>> current;

 private:
  void OnWaitEnded() {
    if (!std::exchange(_asked, "").empty()) Cancel();  // the player has stopped waiting
  }
  void OnConfirmed() {
    if (_asked.empty()) return;
    Names().SetUpdatedNickname(_asked);  // even if the next step fails, the server has accepted the name
    const engine::Callback<bool> done{this, [this](bool) {
                                        if (!StopWaiting().empty()) End(_onSet);
                                      }};
    ZORPlayerIDManager::instance()->GetPlayerIDForUsername(_asked, done);
  }
  void OnDuplicate() {
    if (const std::string name = StopWaiting(); !name.empty()) ShowError(Key::DUPLICATE_NICKNAME_MESSAGE, name);
  }
  void OnError() {
    const bool isOnline = engine::Device::reachability() != engine::Reachability::None;
    if (const std::string name = StopWaiting(); !name.empty())
      ShowError(isOnline ? Key::SERVER_ERROR_MESSAGE : Key::NO_INTERNET_ERROR_MESSAGE, name);
  }

  void ShowError(Key message, const std::string& name = "") {
    const ZORPrompt prompt{.title = Key::NICKNAME_ERROR_TITLE,
                           .text = message,
                           .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                           .button1 = {Key::CANCEL, ButtonColor::Grey},
                           .button2 = {Key::RETRY, ButtonColor::Blue}};
    const auto retry = [name] { Ask(name.empty() ? Names().nickname() : name, Key::NAME_PROMPT_DESCRIPTION); };
    const auto ui = ZAVUIManagerBase::instance();
    const auto box = ui->CreatePrompt(prompt, {this, &NicknameFlow::Cancel}, engine::Callback<>(this, retry));
    box->SetCancelAction({this, &NicknameFlow::Cancel});
    ui->ShowMessageBox(box);
  }

  void End(const engine::Callback<>& how) {
    const auto self = std::exchange(*current, nullptr);
    how();
  }

  engine::Callback<> _onSet, _onCancelled;
  std::string _asked;  // the name that was sent to the server; empty when no answer is expected
  uint32_t _loading = 0;
};

engine::PerGame<std::shared_ptr<NicknameFlow>> NicknameFlow::current;

using Address = engine::Ref<ZORPlatformStrings> ZORWinningDealsManagerBase::*;

engine::Ref<ZORPlatformStrings> Find(Address address) {
  const auto deals = Available<ZORPlayableWinningDealsManager>();
  if (deals && (*deals).*address) return (*deals).*address;
  const auto challenges = Available<ZORDailyChallengesManager>();
  return challenges ? (*challenges).*address : nullptr;
}

engine::Ref<ZORPlatformStrings> FindOrLog(Address address, const char* name) {
  const auto found = Find(address);
  if (!found) {
    ZORLogger::LogErrorFormat("Unable to find {0} asset on Winning Deals Manager or Daily Challenge Manager", name);
  }
  return found;
}

}  // namespace

void ZORNicknameConfig::Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled) {
  Show(std::move(argOnNicknameSet), std::move(argOnCancelled), Key::NAME_PROMPT_DESCRIPTION);
}

void ZORNicknameConfig::Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled,
                             LocKey::ZOR argDescription) {
  const auto& names = ZORGameManagerBase::instance()->nicknameManager;
  if (!names) return argOnCancelled();
  if (const auto last = *NicknameFlow::current) last->StopWaiting();
  *NicknameFlow::current = engine::Make<NicknameFlow>(std::move(argOnNicknameSet), std::move(argOnCancelled));
  NicknameFlow::Ask(names->nickname(), argDescription);
}

void ZORNicknameConfig::AttemptToSetNickname(const std::string& argNickname) {
  if (const auto flow = *NicknameFlow::current) flow->Attempt(argNickname);
}

void ZORNicknameConfig::OnNicknameCancelled() {
  if (const auto flow = *NicknameFlow::current) flow->Cancel();
}

engine::Ref<ZORPlatformStrings> ZORNicknameConfig::GetBaseURL() {
  return FindOrLog(&ZORWinningDealsManagerBase::baseURL, "Base URL");
}
engine::Ref<ZORPlatformStrings> ZORNicknameConfig::GetCreateAliasURL() {
  return FindOrLog(&ZORWinningDealsManagerBase::createAliasURL, "Create Alias URL");
}

bool ZORNicknameConfig::HasServer() {
  const auto has = [](Address address) {
    const auto strings = Find(address);
    return strings && !strings->platformValue().empty();
  };
  return has(&ZORWinningDealsManagerBase::baseURL) && has(&ZORWinningDealsManagerBase::createAliasURL);
}

}  // namespace ZOR

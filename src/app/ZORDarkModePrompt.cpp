#include "app/ZORDarkModePrompt.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* DARK_MODE_SHOWN_KEY = "DarkModeShown";

}  // namespace

bool ZORDarkModePrompt::IsNight() {
  const int32_t hour = ZORDateTime::Now().hour();
  return hour < 6 || hour > 19;
}

bool ZORDarkModePrompt::AttemptToShowDarkModeMessageBox(bool argIsDarkModeAvailable, bool argIsExistingUser) {
  if (ZORGameManagerBase::instance()->baseSettings().isDarkModeEnabled) {
    _hasShownDarkModePrompt = true;
    return false;
  }
  if (!argIsDarkModeAvailable || !argIsExistingUser || _hasShownDarkModePrompt || !IsNight()) return false;
  ShowDarkModeMessageBox();
  return true;
}

void ZORDarkModePrompt::ShowDarkModeMessageBox(engine::Callback<> onDismissed) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::DARK_MODE_POPUP_HEADER,
                                 .text = LocKey::ZOR::DARK_MODE_POPUP_BODY,
                                 .image = "Message Box Images/img_messagebox_dark_mode",
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey, "Close"},
                                 .button2 = {LocKey::ZOR::SETTINGS, ZORMessageBoxButtonColor::Blue, "Settings"},
                                 .popupName = "DarkModeEnable"};
  _hasShownDarkModePrompt = true;
  ShowWayToSwitch(kPrompt, onDismissed);
}

void ZORDarkModePrompt::ShowWayToSwitch(const ZORPrompt& prompt, const engine::Callback<>& onDismissed) {
  const auto ui = ZAVUIManager::instance();
  const auto openSettings = [ui, onDismissed] {
    ui->ReturnToSettingsMenu();
    for (const char* id : SETTINGS_IDS) {
      if (!ui->settingsMenu) break;
      for (const auto& row : ui->settingsMenu->GetAllListViewEntriesForID(id)) row->AddBadgeToButton(0);
    }
    onDismissed();
  };
  ui->ShowPrompt(prompt, onDismissed, {ui, openSettings})->SetCancelable(false);
}

void ZORDarkModePrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(DARK_MODE_SHOWN_KEY, _hasShownDarkModePrompt);
}

void ZORDarkModePrompt::LoadMyData(ZAVIStorageReader& reader) {
  _hasShownDarkModePrompt = reader.GetBool(DARK_MODE_SHOWN_KEY, false);
}

}  // namespace ZOR

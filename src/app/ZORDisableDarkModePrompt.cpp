#include "app/ZORDisableDarkModePrompt.h"

#include "app/ZORDarkModePrompt.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* DISABLE_DARK_MODE_SHOWN_KEY = "DisableDarkModeShown";

}  // namespace

bool ZORDisableDarkModePrompt::AttemptShowDisableDarkModeMessageBox(bool argIsDarkModeAvailable,
                                                                    bool argHasShownDarkModePrompt,
                                                                    bool argIsDarkModeEnabled) {
  if (!argIsDarkModeAvailable || !argHasShownDarkModePrompt || !argIsDarkModeEnabled || hasShownDisableDarkModePrompt ||
      ZORDarkModePrompt::IsNight()) {
    return false;
  }
  ShowDisableDarkModeMessageBox();
  return true;
}

void ZORDisableDarkModePrompt::ShowDisableDarkModeMessageBox(engine::Callback<> onDismissed) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::DISABLE_DARK_MODE_POPUP_HEADER,
                                 .text = LocKey::ZOR::DISABLE_DARK_MODE_POPUP_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_ChangeBackground_",
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey, "Close"},
                                 .button2 = {LocKey::ZOR::SETTINGS, ZORMessageBoxButtonColor::Blue, "Settings"},
                                 .popupName = "DarkModeDisable"};
  hasShownDisableDarkModePrompt = true;
  ZORDarkModePrompt::ShowWayToSwitch(kPrompt, onDismissed);
}

void ZORDisableDarkModePrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(DISABLE_DARK_MODE_SHOWN_KEY, hasShownDisableDarkModePrompt);
}

void ZORDisableDarkModePrompt::LoadMyData(ZAVIStorageReader& reader) {
  hasShownDisableDarkModePrompt = reader.GetBool(DISABLE_DARK_MODE_SHOWN_KEY, false);
}

}  // namespace ZOR

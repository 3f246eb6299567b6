#include "appearance/deckthemes/ZORDeckThemesPopup.h"

#include "app/ZORGameManagerBase.h"
#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;
using ButtonColor = ZORMessageBoxButtonColor;

constexpr const char* SHOWN_KEY = "Shown";

using Sounds = ZORDeckThemesAudioHooks;

void ShowBox(const engine::Ref<ZORMessageBoxController>& box, const char* popupName, ZORAudioHook Sounds::*sound) {
  box->SetBlueTheme(true);
  ZAVUIManagerBase::instance()->ShowMessageBoxWithoutDefaultAudio(box);
  ZORAnalyticsManager::FirePopupShownEvent(popupName);
  Sounds::Play(sound);
}

}  // namespace

bool ZORDeckThemesPopup::TryShow(const engine::Callback<>& onDismissed) {
  if (shown) return false;
  shown = true;
  Show(onDismissed);
  return true;
}

void ZORDeckThemesPopup::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetBool(SHOWN_KEY, shown);
}

void ZORDeckThemesPopup::LoadMyData(ZAVIStorageReader& argReader) {
  shown = argReader.GetBool(SHOWN_KEY, false);
}

void ZORDeckThemesNewFeaturePopup::Show(const engine::Callback<>& onDismissed) const {
  static const ZORPrompt kPrompt{.title = Key::DECK_THEMES_NEW_FEATURE_TITLE,
                                 .text = Key::DECK_THEMES_NEW_FEATURE_BODY,
                                 .image = "Message Box Images/img_messagebox_deckthemes",
                                 .button1 = {Key::AWESOME, ButtonColor::Green, "Continue"},
                                 .popupName = ZORAnalyticsKeys::DECK_THEMES_NEW_FEATURE_POPUP_NAME};
  const auto ui = ZAVUIManagerBase::instance();
  const auto box = ui->CreatePrompt(kPrompt, {ui, [] { Sounds::Play(&Sounds::newFeatureAwesomeButton); }});
  box->ChangeImageSizeUsingImageAspectRatio(1.1f, 1.0f);
  // Calls back only when the box has left the screen, since another screen may follow.
  box->SetOnDismissedCompleteAction(onDismissed);
  ShowBox(box, ZORAnalyticsKeys::DECK_THEMES_NEW_FEATURE_POPUP_NAME, &Sounds::newFeaturePopupShown);
}

void ZORDeckThemesEndOfContentPopup::Show(const engine::Callback<>& onDismissed) const {
  static const ZORPrompt kPrompt{.title = Key::CONGRATULATIONS,
                                 .image = "Message Box Images/img_messagebox_endofcontent",
                                 .button1 = {Key::CLOSE, ButtonColor::Blue, "Close"},
                                 .popupName = ZORAnalyticsKeys::POPUP_NAME_DECK_CONTENT_END};
  const auto ui = ZAVUIManagerBase::instance();
  const auto box = ui->CreatePrompt(kPrompt, {ui, [] { Sounds::Play(&Sounds::endOfContentCloseButton); }});
  box->SetMainText(
      ZORLocalization::Get(Key::DECK_THEMES_ENDCONTENTPOPUP_BODY, ZORGameManagerBase::instance()->GetAppTitle()));
  box->SetOnDismissedAction(onDismissed);
  ShowBox(box, ZORAnalyticsKeys::POPUP_NAME_DECK_CONTENT_END, &Sounds::endOfContentPopupShown);
}

}  // namespace ZOR

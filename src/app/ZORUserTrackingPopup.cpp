#include "app/ZORUserTrackingPopup.h"

#include <utility>

#include "app/ZORGameManagerBase.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* USER_TRACKING_PRE_POPUP_SHOWN_KEY = "UserTrackingPrePopupShown";
constexpr const char* AD_PARAMS_USER_TRACKING_PRE_POPUP_BODY_KEY = "UserTrackingPrePopupBody";

void Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace

bool ZORUserTrackingPopup::AttemptToShow(engine::Callback<> argOnDismissed, bool argShowPrePopup) {
  popupDismissedCallback = std::move(argOnDismissed);
  if (!ShouldShow()) return false;
  argShowPrePopup ? ShowPrePopup(false) : ShowPopup();
  return true;
}

void ZORUserTrackingPopup::ShowPrePopup(bool argShowOnOverlayCanvas) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::USER_TRACKING_PRE_POPUP_TITLE,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_AppIcon_",
                                 .button1 = {LocKey::ZOR::OK}};
  const auto ui = ZAVUIManager::instance();
  const auto box = ui->CreatePrompt(kPrompt, {this, [] { Log(ZORAnalyticsKeys::AD_USER_TRACKING_PRE_POPUP_CLICKED); }});
  box->SetMainText(GetPrePopupBody());
  box->SetCancelable(false);
  box->SetOnDismissedCompleteAction({this, &ZORUserTrackingPopup::ShowPopup});
  ui->ShowMessageBox(box);
  if (argShowOnOverlayCanvas) ui->MoveUIToOverlayCanvas(box->transform());
  Log(ZORAnalyticsKeys::AD_USER_TRACKING_PRE_POPUP_SHOWN);
}

std::string ZORUserTrackingPopup::GetPrePopupBody() {
  return ZORAdManager::GetAdParamString(AD_PARAMS_USER_TRACKING_PRE_POPUP_BODY_KEY,
                                        ZORLocalization::Get(LocKey::ZOR::USER_TRACKING_PRE_POPUP_DEFAULT_BODY,
                                                             ZORGameManagerBase::instance()->GetAppTitle()));
}

void ZORUserTrackingPopup::ShowPopup() {
  const auto ads = ZORAdManager::instance();
  ads->RegisterOnTrackingPopupCompleteCB({this, &ZORUserTrackingPopup::OnAnswered});
  ads->ShowTrackingPopup();
}

void ZORUserTrackingPopup::OnAnswered() {
  hasShownPopup = true;
  ZORAnalyticsManager::instance()->RefreshAdvertisingIDAsync(
      {this, [] { Log(ZORAnalyticsKeys::AD_USER_TRACKING_POPUP_COMPLETE); }});
  std::exchange(popupDismissedCallback, nullptr)();
}

void ZORUserTrackingPopup::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(USER_TRACKING_PRE_POPUP_SHOWN_KEY, hasShownPopup);
}

void ZORUserTrackingPopup::LoadMyData(ZAVIStorageReader& reader) {
  hasShownPopup = reader.GetBool(USER_TRACKING_PRE_POPUP_SHOWN_KEY, false);
}

}  // namespace ZOR

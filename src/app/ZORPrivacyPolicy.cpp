#include "app/ZORPrivacyPolicy.h"

#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* PRIVACY_POLICY_SHOWN_KEY = "PrivacyPolicyMessageShown_1";

}  // namespace

void ZORPrivacyPolicy::ShowPrivacyPolicyMessageBox(engine::Callback<> argOnDismissed) {
  static const ZORPrompt kNotice{.title = LocKey::ZOR::PRIVACY_POLICY_TITLE,
                                 .text = LocKey::ZOR::PRIVACY_POLICY_MAIN_TEXT,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Privacy_",
                                 .button1 = {LocKey::ZOR::OK}};
  const auto confirm = [this, argOnDismissed] {
    ZORAdManager::instance()->EnableDemographicAds(true);
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::PRIVACY_OK);
    hasShown = true;
    argOnDismissed();
  };
  ZAVUIManagerBase::instance()->ShowPrompt(kNotice, {this, confirm})->SetCancelable(false);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::PRIVACY_IMP);
}

void ZORPrivacyPolicy::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetBool(PRIVACY_POLICY_SHOWN_KEY, hasShown);
}

void ZORPrivacyPolicy::LoadMyData(ZAVIStorageReader& argReader) {
  hasShown = argReader.GetBool(PRIVACY_POLICY_SHOWN_KEY, false);
}

}  // namespace ZOR

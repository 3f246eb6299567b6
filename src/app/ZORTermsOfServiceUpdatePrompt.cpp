#include "app/ZORTermsOfServiceUpdatePrompt.h"

#include "app/ZORGameManagerBase.h"
#include "care/ZORLegalLinks.h"
#include "engine/core/Format.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* AD_PARAMS_TOS_UPDATE_PROMPT_VERSION_KEY = "TermsOfServiceUpdatePromptVersion";
constexpr const char* AD_PARAMS_TOS_UPDATE_PROMPT_MAIN_TEXT = "TermsOfServiceUpdatePromptMainText";
constexpr const char* CURRENT_UPDATE_PROMPT_VERSION = "CurrentUpdatePromptVersion";

constexpr const char* DEFAULT_UPDATE_PROMPT_VERSION = "CCPA_2020";  // with this version no new terms are announced
// The accepted version for new players, who accept the terms before the number of the current version is known.
constexpr const char* FRESH_INSTALL_UPDATE_PROMPT_VERSION = "FreshInstall";
constexpr const char* DEFAULT_UPDATE_PROMPT_MAIN_TEXT =
    "We've updated our {1} and {2} for {0}! Please review and \"Accept\" to continue";
constexpr const char* TEXT_LINK_TOS_STRING = "<link=\"TOS\"><color=blue><u>Terms of Service</u></color></link>";
constexpr const char* TEXT_LINK_PP_STRING = "<link=\"PP\"><color=blue><u>Privacy Policy</u></color></link>";

std::string AnnouncedVersion(const char* otherwise = DEFAULT_UPDATE_PROMPT_VERSION) {
  return ZORAdManager::GetAdParamString(AD_PARAMS_TOS_UPDATE_PROMPT_VERSION_KEY, otherwise);
}

}  // namespace

void ZORTermsOfServiceUpdatePrompt::OnFreshInstall() {
  currentUpdatePromptVersion = AnnouncedVersion(FRESH_INSTALL_UPDATE_PROMPT_VERSION);
}

void ZORTermsOfServiceUpdatePrompt::OnAdParamsReady() {
  if (ZORGameManagerBase::instance()->isFreshInstall()) currentUpdatePromptVersion = AnnouncedVersion();
}

bool ZORTermsOfServiceUpdatePrompt::ShouldShow() {
  latestUpdatePromptVersion = AnnouncedVersion();
  if (currentUpdatePromptVersion == FRESH_INSTALL_UPDATE_PROMPT_VERSION) {
    currentUpdatePromptVersion = latestUpdatePromptVersion;
  }
  return latestUpdatePromptVersion != currentUpdatePromptVersion &&
         latestUpdatePromptVersion != DEFAULT_UPDATE_PROMPT_VERSION;
}

bool ZORTermsOfServiceUpdatePrompt::AttemptToShow() {
  if (!ShouldShow()) return false;
  Show();
  return true;
}

void ZORTermsOfServiceUpdatePrompt::Show() {
  static const ZORPrompt kPrompt{.image = "Message Box Images/img_messagebox_happy_king",
                                 .button1 = {LocKey::ZOR::CONSENT_ACCEPT}};
  const std::string title = ZORGameManagerBase::instance()->GetAppTitle();
  const std::string text =
      ZORAdManager::GetAdParamString(AD_PARAMS_TOS_UPDATE_PROMPT_MAIN_TEXT, DEFAULT_UPDATE_PROMPT_MAIN_TEXT);
  const auto accept = [this] {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::PRIVACY_OK);
    currentUpdatePromptVersion = latestUpdatePromptVersion;
  };
  ZAVUIManagerBase::instance()
      ->ShowPrompt(kPrompt, {this, accept})
      ->SetTitle(title)
      .SetMainText(engine::Format(text, title, TEXT_LINK_TOS_STRING, TEXT_LINK_PP_STRING))
      .EnableTouchOnTextLinks(ZORLegalLinks::Actions())
      .SetCancelable(false);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::PRIVACY_IMP);
}

void ZORTermsOfServiceUpdatePrompt::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(CURRENT_UPDATE_PROMPT_VERSION, currentUpdatePromptVersion);
}

void ZORTermsOfServiceUpdatePrompt::LoadMyData(ZAVIStorageReader& argReader) {
  currentUpdatePromptVersion = argReader.GetString(CURRENT_UPDATE_PROMPT_VERSION, DEFAULT_UPDATE_PROMPT_VERSION);
}

}  // namespace ZOR

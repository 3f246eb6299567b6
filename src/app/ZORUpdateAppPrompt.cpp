#include "app/ZORUpdateAppPrompt.h"

#include "app/ZORGameManagerBase.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr int32_t MAX_PROMPT_COUNT = 3;
constexpr const char* AD_PARAMS_UPDATE_PROMPT_VERSION_KEY = "UpdatePromptVersionNumber";
constexpr const char* UPDATE_PROMPT_VERSION_KEY = "UpdatePromptVersionNumber";
constexpr const char* UPDATE_PROMPT_COUNT_KEY = "UpdatePromptCount";
constexpr const char* UPDATE_PROMPT_FUTURE_DATE_KEY = "UpdatePromptFutureDate";

}  // namespace

bool ZORUpdateAppPrompt::ShouldShow() {
  const int32_t announced = ZORAdManager::GetAdParamInt(AD_PARAMS_UPDATE_PROMPT_VERSION_KEY, 0);
  if (ZORUtil::AndroidGetVersionCode() >= announced) return false;
  if (currentUpdatePromptVersion < announced) {
    currentUpdatePromptVersion = announced;
    scheduledTime = {};
    timesPrompted = 0;
  }
  return timesPrompted < MAX_PROMPT_COUNT && ZORDateTime::UnlessFarAhead(scheduledTime) <= ZORDateTime::Now();
}

bool ZORUpdateAppPrompt::AttemptToShow() {
  if (!ShouldShow()) return false;
  Show();
  return true;
}

void ZORUpdateAppPrompt::Show() {
  static const ZORPrompt kPrompt{
      .title = LocKey::ZOR::UPDATE_APP_PROMPT_TITLE,
      .text = LocKey::Game::UPDATE_APP_PROMPT_MESSAGE,
      .image = ZORGameManagerBase::GetMessageBoxAppIcon(),
      .button1 = {LocKey::ZOR::UPDATE_APP_PROMPT_NO_BUTTON},
      .button2 = {LocKey::ZOR::UPDATE_APP_PROMPT_YES_BUTTON, ZORMessageBoxButtonColor::Green}};
  ZAVUIManagerBase::instance()
      ->ShowPrompt(kPrompt, {this, &ZORUpdateAppPrompt::OnLater}, {this, &ZORUpdateAppPrompt::OnUpdate})
      ->SetCancelAction({this, &ZORUpdateAppPrompt::OnLater});
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::NEW_UPDATE_PROMPT_SHOW);
}

void ZORUpdateAppPrompt::OnLater() {
  engine::CountUp(timesPrompted);
  scheduledTime = ZORDateTime::Today().AddDays(1);
}

void ZORUpdateAppPrompt::OnUpdate() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::NEW_UPDATE_PROMPT_CONFIRM);
  ZORGameManagerBase::instance()->LaunchAppStorePage();
  scheduledTime = {};
  timesPrompted = MAX_PROMPT_COUNT;
}

// The version is saved as a text such as "12.0", whose second part is always 0.
void ZORUpdateAppPrompt::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(UPDATE_PROMPT_VERSION_KEY, engine::Format("{0}.0", currentUpdatePromptVersion));
  argWriter.SetInt(UPDATE_PROMPT_COUNT_KEY, timesPrompted);
  argWriter.SetDateTime(UPDATE_PROMPT_FUTURE_DATE_KEY, scheduledTime);
}

void ZORUpdateAppPrompt::LoadMyData(ZAVIStorageReader& argReader) {
  const std::string version = argReader.GetString(UPDATE_PROMPT_VERSION_KEY, "0.0");
  currentUpdatePromptVersion = 0;
  engine::ParseWhole(version.substr(0, version.find('.')), currentUpdatePromptVersion);
  timesPrompted = argReader.GetInt(UPDATE_PROMPT_COUNT_KEY, 0);
  scheduledTime = argReader.GetDateTime(UPDATE_PROMPT_FUTURE_DATE_KEY, {});
}

}  // namespace ZOR

#include "care/ZORSurveyPrompter.h"

#include <algorithm>

#include "app/ZAVABTestManager.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr std::string_view LAST_SURVEY_URL_KEY = "LastSurveyUrl";
constexpr std::string_view LAST_SURVEY_VERSION_KEY = "LastSurveyVersion";
constexpr std::string_view LAST_SURVEY_PROMPT_TIME = "LastSurveyPromptTime";
constexpr std::string_view CURR_SURVEY_TIMES_PROMPTED = "CurrSurveyTimesPrompted";
constexpr std::string_view CURR_SURVEY_TAKEN = "CurrSurveyTaken";

bool Admits(const std::vector<std::string>& list, std::string_view value) {
  return list.empty() || std::find(list.begin(), list.end(), value) != list.end();
}

bool IsInRequiredTest(const ZORSurveyData& survey) {
  if (survey.requiredABTestName.empty()) return true;
  const auto test = ZAVABTestManager::instance()->GetTestByName(survey.requiredABTestName);
  if (!test || !test->IsUserInTest()) return false;
  const ZAVABTestBucket* bucket = test->GetBucket();
  return survey.requiredABTestBucketId == -1 || (bucket && bucket->id == survey.requiredABTestBucketId);
}

// The address of the survey. Empty when the survey isn't meant for the player's group in an A/B test.
std::string GetUrlForBucket(const ZORSurveyData& survey) {
  if (survey.requiredFirebaseBucketGroup.empty()) return survey.url;
  const std::string* bucket = survey.firebaseABTests.Find(survey.requiredFirebaseBucketGroup);
  const auto& names = survey.requiredFirebaseTestNames;
  const auto found = bucket ? std::ranges::find(names, *bucket) : names.end();
  if (found == names.end()) return {};
  const auto index = static_cast<size_t>(found - names.begin());
  const bool hasOwnPage = index < survey.firebaseOverrideUrls.size() && !survey.firebaseOverrideUrls[index].empty();
  return hasOwnPage ? survey.firebaseOverrideUrls[index] : survey.url;
}

std::vector<std::string> GetAdParamPieces(const char* name) {
  return engine::Split(ZORAdManager::GetAdParamString(name, ""), "{");
}

}  // namespace

// Reads the remote parameters about the survey. `firebaseABTests` stays empty, since the game has no such tests, so
// surveys that require a test reach nobody.
ZORSurveyData ZORSurveyData::FromAdParams() {
  ZORSurveyData survey;
  survey.url = ZORAdManager::GetAdParamString("surveyUrl", "");
  ZORUtil::ReplaceStringBuilderDataParameters(survey.url);
  survey.version = ZORAdManager::GetAdParamInt("surveyVersion", survey.version);
  survey.minDaysBetweenPrompts = ZORAdManager::GetAdParamInt("surveyMinDays", survey.minDaysBetweenPrompts);
  survey.maxPrompts = ZORAdManager::GetAdParamInt("surveyMaxPrompts", survey.maxPrompts);
  survey.validAppVersions = ZORAdManager::GetAdParamArray("surveyAppVersions");
  survey.isForExistingUsersOnly = ZORAdManager::GetAdParamBool("surveyExistingUsersOnly", false);
  survey.requiredABTestName = ZORAdManager::GetAdParamString("surveyABTestName", "");
  survey.requiredABTestBucketId = ZORAdManager::GetAdParamInt("surveyABTestBucketId", survey.requiredABTestBucketId);
  survey.requiredFirebaseBucketGroup = ZORAdManager::GetAdParamString("surveyFirebaseBucketGroup", "");
  survey.requiredFirebaseTestNames = GetAdParamPieces("surveyFirebaseTestNames");
  survey.firebaseOverrideUrls = GetAdParamPieces("surveyFirebaseOverrideUrls");
  for (std::string& url : survey.firebaseOverrideUrls) ZORUtil::ReplaceStringBuilderDataParameters(url);
  for (const std::string& platform : ZORAdManager::GetAdParamArray("surveyPlatforms")) {
    const std::string name = engine::ToLower(platform);
    if (name == "android" || name == "ios") survey.validPlatforms.push_back(name);
  }
  return survey;
}

bool ZORSurveyPrompter::AttemptToShowSurveyPrompt() {
  const ZORSurveyData survey = getSurvey();
  const std::string url = survey.url.empty() ? "" : GetUrlIfInvited(survey);
  if (url.empty()) return false;
  ShowSurveyPrompt(url);
  engine::CountUp(currSurveyTimesPrompted);
  lastSurveyPromptTime = ZORDateTime::Now();
  return true;
}

std::string ZORSurveyPrompter::GetUrlIfInvited(const ZORSurveyData& survey) {
  if (!ZORUtil::IsInternetAvailable()) return {};
  if (survey.url != lastSurveyUrl || survey.version != lastSurveyVersion) {
    lastSurveyUrl = survey.url;
    lastSurveyVersion = survey.version;
    currSurveyTaken = false;
    currSurveyTimesPrompted = 0;
  }
  const auto app = ZORGameManagerBase::instance();
  const engine::DateTime last =
      std::max(app->currVersionInstallDateTime(), ZORDateTime::UnlessFarAhead(lastSurveyPromptTime));
  const bool isInvited = !currSurveyTaken && engine::Device::facts().language == engine::SystemLanguage::English &&
                         currSurveyTimesPrompted < survey.maxPrompts &&
                         (ZORDateTime::Now() - last).totalDays() >= survey.minDaysBetweenPrompts &&
                         Admits(survey.validAppVersions, ZORUtil::versionFull()) &&
                         (!survey.isForExistingUsersOnly || app->isExistingUser()) && IsInRequiredTest(survey) &&
                         Admits(survey.validPlatforms, "android");
  return isInvited ? GetUrlForBucket(survey) : std::string();
}

void ZORSurveyPrompter::ShowSurveyPrompt(const std::string& url) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::SURVEY_PROMPT_TITLE,
                                 .text = LocKey::ZOR::SURVEY_PROMPT_TEXT,
                                 .image = "Message Box Images/img_messagebox_icon_survey_",
                                 .button1 = {LocKey::ZOR::NO_THANKS, ZORMessageBoxButtonColor::Red},
                                 .button2 = {LocKey::ZOR::TAKE_SURVEY, ZORMessageBoxButtonColor::Green}};
  const auto log = [](const char* event) { ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event); };
  const engine::Callback<> decline(this, [log] { log("SurveyNo"); });
  ZAVUIManagerBase::instance()
      ->ShowPrompt(kPrompt, decline,
                   {this,
                    [this, log, url] {
                      log("SurveyYes");
                      currSurveyTaken = true;
                      engine::Device::OpenLink(url);
                    }})
      ->SetCancelAction(decline);
  log("SurveyPrompt");
}

void ZORSurveyPrompter::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(LAST_SURVEY_URL_KEY, lastSurveyUrl);
  writer.SetInt(LAST_SURVEY_VERSION_KEY, lastSurveyVersion);
  writer.SetDateTime(LAST_SURVEY_PROMPT_TIME, lastSurveyPromptTime);
  writer.SetInt(CURR_SURVEY_TIMES_PROMPTED, currSurveyTimesPrompted);
  writer.SetBool(CURR_SURVEY_TAKEN, currSurveyTaken);
}

void ZORSurveyPrompter::LoadMyData(ZAVIStorageReader& reader) {
  lastSurveyUrl = reader.GetString(LAST_SURVEY_URL_KEY, "");
  lastSurveyVersion = reader.GetInt(LAST_SURVEY_VERSION_KEY, 0);
  lastSurveyPromptTime = reader.GetDateTime(LAST_SURVEY_PROMPT_TIME, {});
  currSurveyTimesPrompted = reader.GetInt(CURR_SURVEY_TIMES_PROMPTED, 0);
  currSurveyTaken = reader.GetBool(CURR_SURVEY_TAKEN, false);
}

}  // namespace ZOR

#include "care/ZORAppRater.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr std::string_view START_DATE_KEY = "AppRater_StartDate";
constexpr std::string_view NUM_PROMPTS_SHOWN_KEY = "AppRater_NumPromptsShown";
constexpr std::string_view LAST_PROMPT_SHOWN_DATE_KEY = "AppRater_LastPromptShownDate";
constexpr std::string_view DONT_SHOW_AGAIN_KEY = "AppRater_DontShowAgain";
constexpr std::string_view RATED_KEY = "AppRater_Rated";
constexpr double SECONDS_BETWEEN_REQUESTS = 30.0;

void Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace

ZORAppRater::ZORAppRater() {
  const auto app = ZORGameManagerBase::instance();
  _messageBoxConfig.mainText =
      ZORLocalization::Get(LocKey::ZOR::RATE_PROMPT_MESSAGE, app ? app->GetAppTitle() : std::string("Game"));
}

void ZORAppRater::SetupWithListOfPromptDays(int32_t argDaysBetweenPrompts, int32_t argDaysBetweenCycles,
                                            const std::vector<int32_t>& argPromptDays) {
  daysBetweenPrompts = argDaysBetweenPrompts;
  daysBetweenCycles = argDaysBetweenCycles;
  promptDaysList = argPromptDays;
}

// --- When the rating prompt is shown ---

void ZORAppRater::CheckForNewCycle(engine::DateTime now) {
  const bool wasShown = lastPromptShownDateTime != engine::DateTime();
  if (wasShown && (now - lastPromptShownDateTime).totalDays() >= daysBetweenCycles) Reset(now);
}

void ZORAppRater::Reset(engine::DateTime argStartDateTime) {
  startDateTime = argStartDateTime;
  lastPromptShownDateTime = {};
  numPromptsShown = 0;
  dontShowAgain = rated = false;
}

bool ZORAppRater::ShouldShowNow(engine::DateTime now) const {
  if (rated || dontShowAgain) return false;
  const int32_t days = (now - startDateTime).days();
  const auto stage =
      std::find_if(promptDaysList.rbegin(), promptDaysList.rend(), [days](int32_t day) { return days >= day; });
  if (stage == promptDaysList.rend() || *stage == -1) return false;
  if (numPromptsShown < 1) return true;
  return (lastPromptShownDateTime - startDateTime).days() < *stage &&
         (now - lastPromptShownDateTime).days() >= daysBetweenPrompts;
}

void ZORAppRater::PrepareRaterIfNeeded() {
  const engine::DateTime now = ZORDateTime::Now();
  CheckForNewCycle(now);
  if (ShouldShowNow(now)) PreloadGooglePlayReviewIfNeeded();
}

bool ZORAppRater::Show() {
  const engine::DateTime now = ZORDateTime::Now();
  CheckForNewCycle(now);
  if (!ShouldShowNow(now)) return false;
  lastPromptShownDateTime = now;
  engine::CountUp(numPromptsShown);
  onShowingCallback();
  Log("RateMessageShown");
  if (IsGoogleReviewsSupported()) {
    ShowReview();
  } else {
    ShowMessageBox();
  }
  return true;
}

// --- The store's sheet ---

bool ZORAppRater::IsGoogleReviewsSupported() const {
  return !ZORAdManager::GetAdParamBool("DisableGPReviewSDK", false) &&
         ZORUtil::GetAndroidSDKVersionInt() >= ANDROID_GOOGLE_REVIEW_VERSION;
}

void ZORAppRater::PreloadGooglePlayReviewIfNeeded() {
  const engine::DateTime now = ZORDateTime::UtcNow();
  if (!IsGoogleReviewsSupported() || loadedReview || isLoadingReview ||
      std::abs((now - lastRequest).totalSeconds()) <= SECONDS_BETWEEN_REQUESTS) {
    return;
  }
  lastRequest = now;
  isLoadingReview = true;
  engine::StoreReview::Request({this, &ZORAppRater::OnReviewReady});
}

void ZORAppRater::OnReviewReady(engine::StoreReviewError result) {
  isLoadingReview = false;
  loadedReview = result;
  if (std::exchange(isWaitingToShow, false)) ShowReview();
}

void ZORAppRater::ShowReview() {
  PreloadGooglePlayReviewIfNeeded();
  if (isLoadingReview) {
    isWaitingToShow = true;
    return;
  }
  if (!loadedReview) {
    ZORLogger::LogError("Google In-App rater request missing!. Running fallback.");
    return ShowMessageBox();
  }
  const auto request = *std::exchange(loadedReview, std::nullopt);
  if (request != engine::StoreReviewError::NoError) {
    ZORLogger::LogErrorFormat("Error requesting Google In-App Rater: {0}. Running fallback.", NameOf(request));
    return ShowMessageBox();
  }
  engine::StoreReview::Launch({this, [this](engine::StoreReviewError result) {
                                 if (result == engine::StoreReviewError::NoError) return;
                                 ZORLogger::LogErrorFormat(
                                     "Unable to Launch Google In-App Rater: {0}. Running fallback.", NameOf(result));
                                 ShowMessageBox();
                               }});
}

// --- The game's own box ---

void ZORAppRater::ShowMessageBox() {
  const auto textOr = [](const std::string& text, LocKey::ZOR usual) {
    return text.empty() ? ZORLocalization::Get(usual) : text;
  };
  const ZORAppRaterMessageBoxConfig& config = _messageBoxConfig;
  const auto ui = ZAVUIManagerBase::instance();
  messageBox = ui->CreateMessageBox();
  messageBox->SetTitle(textOr(config.titleText, LocKey::ZOR::RATE_PROMPT_TITLE))
      .SetMainText(config.mainText)
      .SetImage(config.imageName)
      .SetButton1(textOr(config.noButtonText, LocKey::ZOR::LATER), {this, &ZORAppRater::OnLater})
      .SetButton2(textOr(config.yesButtonText, LocKey::ZOR::RATE_PROMPT_YES_BUTTON), {this, &ZORAppRater::OnRate},
                  ZORMessageBoxButtonColor::Green)
      .SetCancelAction({this, &ZORAppRater::OnLater});
  if (config.hasDontRemindCheckBox) {
    messageBox->SetCheckBox(textOr(config.dontRemindCheckBoxText, LocKey::ZOR::RATE_PROMPT_DONT_SHOW_AGAIN), false);
  }
  ui->ShowMessageBox(messageBox);
}

void ZORAppRater::OnLater() {
  dontShowAgain = messageBox->IsChecked();
  Log(dontShowAgain ? "NoRate" : "Remind");
  onDismissedCallback();
}

void ZORAppRater::OnRate() {
  rated = true;
  Log("Rated");
  if (_messageBoxConfig.customRateAction) {
    _messageBoxConfig.customRateAction();
  } else {
    ZORGameManagerBase::instance()->LaunchAppStorePage();
  }
  onDismissedCallback();
}

// --- Saving ---

void ZORAppRater::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(START_DATE_KEY, startDateTime);
  writer.SetInt(NUM_PROMPTS_SHOWN_KEY, numPromptsShown);
  writer.SetDateTime(LAST_PROMPT_SHOWN_DATE_KEY, lastPromptShownDateTime);
  writer.SetBool(DONT_SHOW_AGAIN_KEY, dontShowAgain);
  writer.SetBool(RATED_KEY, rated);
}

void ZORAppRater::LoadMyData(ZAVIStorageReader& reader) {
  const engine::DateTime now = ZORDateTime::Now();
  startDateTime = ZORDateTime::UnlessFarAhead(reader.GetDateTime(START_DATE_KEY, now), now);
  numPromptsShown = reader.GetInt(NUM_PROMPTS_SHOWN_KEY, 0);
  lastPromptShownDateTime = ZORDateTime::UnlessFarAhead(reader.GetDateTime(LAST_PROMPT_SHOWN_DATE_KEY, {}));
  dontShowAgain = reader.GetBool(DONT_SHOW_AGAIN_KEY, false);
  rated = reader.GetBool(RATED_KEY, false);
}

}  // namespace ZOR

#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"

#include <algorithm>
#include <string>

#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORDateTime.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Prompt = ZORDailyChallengeNotificationPrompt;

constexpr int32_t MAX_NUM_TIMES_SHOWN = 3;
constexpr int32_t MIN_DAYS_BETWEEN_PROMPTS = 7;
constexpr std::string_view NUM_TIMES_DISPLAYED_KEY = "NumTimesDisplayed";
constexpr std::string_view LAST_TIME_DISPLAYED_KEY = "LastTimeDisplayed";
constexpr std::string_view EARLIEST_DISPLAY_DATE_KEY = "EarliestDisplayDate";

// "NotificationPrompt1DC" for the first time, with "Yes" for the answer.
void Log(int32_t time, const char* answer) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                "NotificationPrompt" + std::to_string(time) + "DC" + answer);
}

}  // namespace

bool Prompt::ShouldShow() const {
  const auto challenges = ZORDailyChallengesManager::instance();
  const engine::DateTime now = ZORDateTime::Now();
  return ZORNotificationManager::instance() && challenges && !challenges->notificationsEnabled() &&
         numTimesDisplayed < MAX_NUM_TIMES_SHOWN && now >= earliestDisplayDate &&
         now - lastTimeDisplayed >= engine::TimeSpan::FromDays(MIN_DAYS_BETWEEN_PROMPTS);
}

bool Prompt::AttemptToShow() {
  if (!ShouldShow()) return false;
  Show();
  return true;
}

void Prompt::Show() {
  using enum LocKey::ZOR;
  static const ZORPrompt kPrompt{.title = DAILY_CHALLENGE_NOTIFICATION_PROMPT_TITLE,
                                 .text = DAILY_CHALLENGE_NOTIFICATION_PROMPT_TEXT,
                                 .image = "Message Box Images/Img_Popup_Icon_ThumbsUp_",
                                 .button1 = {DAILY_CHALLENGE_NOTIFICATION_PROMPT_NO, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {DAILY_CHALLENGE_NOTIFICATION_PROMPT_YES, ZORMessageBoxButtonColor::Blue}};
  lastTimeDisplayed = ZORDateTime::Now();
  const int32_t time = ++numTimesDisplayed;
  Log(time, "");
  const auto onAnswered = [time](bool isOn) {
    if (isOn) {
      ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TURNED_ON_DAILY_NOTIFICATIONS,
                                    {{"Activation Type", "Intro"}});
    }
    Log(time, "Yes");
  };
  ZAVUIManager::instance()->ShowPrompt(
      kPrompt, nullptr, {this, [this, onAnswered] {
                           ZORDailyChallengesManager::instance()->EnableNotifications({this, onAnswered});
                         }});
}

void Prompt::ForbidPromptUntilDate(engine::DateTime allowedDate) {
  earliestDisplayDate = std::max(earliestDisplayDate, allowedDate);
}

void Prompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_TIMES_DISPLAYED_KEY, numTimesDisplayed);
  writer.SetDateTime(LAST_TIME_DISPLAYED_KEY, lastTimeDisplayed);
  writer.SetDateTime(EARLIEST_DISPLAY_DATE_KEY, earliestDisplayDate);
}

void Prompt::LoadMyData(ZAVIStorageReader& reader) {
  numTimesDisplayed = reader.GetInt(NUM_TIMES_DISPLAYED_KEY, 0);
  lastTimeDisplayed = reader.GetDateTime(LAST_TIME_DISPLAYED_KEY, {});
  earliestDisplayDate = reader.GetDateTime(EARLIEST_DISPLAY_DATE_KEY, {});
}

}  // namespace ZOR

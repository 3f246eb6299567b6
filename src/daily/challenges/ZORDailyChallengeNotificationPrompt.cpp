#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"

#include <string>

#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/ZORGoalsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

// The names are like "NotificationPrompt1DCYes": the prompt's first time, answered with yes.
void Log(int32_t time, const char* answer) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                "NotificationPrompt" + std::to_string(time) + "DC" + answer);
}

}  // namespace

ZORPrompt ZORDailyChallengeNotificationPrompt::prompt() const {
  using enum LocKey::ZOR;
  return {.title = DAILY_CHALLENGE_NOTIFICATION_PROMPT_TITLE,
          .text = ZORDailyChallengesManager::instance()->GetDailyChallengeNotificationPromptBodyText(),
          .image = "Message Box Images/Img_Popup_Icon_ThumbsUp_",
          .button1 = {DAILY_CHALLENGE_NOTIFICATION_PROMPT_NO, ZORMessageBoxButtonColor::Grey},
          .button2 = {DAILY_CHALLENGE_NOTIFICATION_PROMPT_YES, ZORMessageBoxButtonColor::Blue}};
}

bool ZORDailyChallengeNotificationPrompt::CanTurnOn() const {
  const auto challenges = ZORDailyChallengesManager::instance();
  return challenges && !challenges->notificationsEnabled();
}

void ZORDailyChallengeNotificationPrompt::OnShown(int32_t time) {
  Log(time, "");
  // The same question about goals waits until tomorrow.
  const auto goals = Available<ZORGoalsManager>();
  if (goals) goals->notificationPrompt()->ForbidPromptUntilDate(ZORDateTime::Now().AddDays(1));
}

void ZORDailyChallengeNotificationPrompt::OnAccepted(int32_t time) {
  const auto onAnswered = [time](bool isOn) {
    if (isOn) {
      ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TURNED_ON_DAILY_NOTIFICATIONS,
                                    {{"Activation Type", "Intro"}});
    }
    Log(time, "Yes");
  };
  ZORDailyChallengesManager::instance()->EnableNotifications({this, onAnswered});
}

}  // namespace ZOR

#include "goals/ZORDailyGoalsNotificationPrompt.h"

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "goals/ZORGoalsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

void Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace

ZORPrompt ZORDailyGoalsNotificationPrompt::prompt() const {
  using enum LocKey::ZOR;
  return {.title = GOAL_NOTIFICATION_PROMPT_TITLE,
          .text = GOAL_NOTIFICATION_PROMPT_TEXT,
          .image = "Message Box Images/Img_Popup_Icon_ThumbsUp_",
          .button1 = {GOAL_NOTIFICATION_PROMPT_NO, ZORMessageBoxButtonColor::Grey},
          .button2 = {GOAL_NOTIFICATION_PROMPT_YES, ZORMessageBoxButtonColor::Blue}};
}

bool ZORDailyGoalsNotificationPrompt::CanTurnOn() const {
  const auto goals = Available<ZORGoalsManager>();
  return goals && !goals->goalNotificationsEnabled();
}

void ZORDailyGoalsNotificationPrompt::OnShown(int32_t) {
  Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT);
  // The same question about daily challenges waits until tomorrow.
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (challenges) challenges->notificationPrompt()->ForbidPromptUntilDate(ZORDateTime::Now().AddDays(1));
}

void ZORDailyGoalsNotificationPrompt::OnDeclined() {
  Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT_NO);
}

void ZORDailyGoalsNotificationPrompt::OnAccepted(int32_t) {
  ZORGoalsManager::instance()->EnableDailyGoalNotifications({this, [](bool isAllowed) {
                                                               if (isAllowed) {
                                                                 Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT_YES);
                                                               }
                                                             }});
}

}  // namespace ZOR

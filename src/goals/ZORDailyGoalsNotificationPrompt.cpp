#include "goals/ZORDailyGoalsNotificationPrompt.h"

#include "foundation/ZORAvailable.h"
#include "goals/ZORGoalsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Prompt = ZORDailyGoalsNotificationPrompt;

void Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace

const ZORPrompt& Prompt::prompt() const {
  using enum LocKey::ZOR;
  static const ZORPrompt kPrompt{.title = GOAL_NOTIFICATION_PROMPT_TITLE,
                                 .text = GOAL_NOTIFICATION_PROMPT_TEXT,
                                 .image = "Message Box Images/Img_Popup_Icon_ThumbsUp_",
                                 .button1 = {GOAL_NOTIFICATION_PROMPT_NO, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {GOAL_NOTIFICATION_PROMPT_YES, ZORMessageBoxButtonColor::Blue}};
  return kPrompt;
}

bool Prompt::CanTurnOn() const {
  const auto goals = Available<ZORGoalsManager>();
  return goals && !goals->goalNotificationsEnabled();
}

void Prompt::OnShown(int32_t) {
  Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT);
}

void Prompt::OnDeclined() {
  Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT_NO);
}

void Prompt::OnAccepted(int32_t) {
  ZORGoalsManager::instance()->EnableDailyGoalNotifications({this, [](bool isAllowed) {
                                                               if (isAllowed) {
                                                                 Log(ZORAnalyticsKeys::GOALS_NOTIFICATION_PROMPT_YES);
                                                               }
                                                             }});
}

}  // namespace ZOR

#include "app/PendingLink.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "care/ZORNotificationManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using enum LocKey::ZOR;

constexpr const char* NOTIFICATION_FLAG = "isNewGoalsReminder";
constexpr int32_t NOTIFICATION_HOUR = 20;

struct Reminder {
  int32_t days;
  LocKey::ZOR body;
};
constexpr Reminder REMINDERS[] = {{1, GOAL_NOTIFICATION_D1_BODY},
                                  {2, GOAL_NOTIFICATION_D2_BODY},
                                  {3, GOAL_NOTIFICATION_D3_BODY},
                                  {7, GOAL_NOTIFICATION_D7_BODY},
                                  {30, GOAL_NOTIFICATION_D30_BODY}};

}  // namespace

void ZORGoalsManager::RegisterForReminders() {
  ZORNotificationManager::instance()->RegisterNotificationProvider(this);
  VerifyNotificationsEligibility();
}

void ZORGoalsManager::RegisterForReminderLinks() {
  ZORLinkManager::RegisterLinkHandler(
      this, LinkType::Notification, NOTIFICATION_FLAG,
      HandlingContext::InterruptStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived,
      LinkUsageLimit::Unlimited);
}

std::vector<ZORNotification> ZORGoalsManager::GetLocalNotificationsToSchedule() {
  if (!_goalNotificationsEnabled) return {};
  const auto manager = ZORNotificationManager::instance();
  const engine::DateTime today = _nextGoalRefreshTime.AddDays(-1).date();
  std::vector<ZORNotification> notifications;
  for (const auto& [days, body] : REMINDERS) {
    ZORNotification& reminder = notifications.emplace_back();
    reminder.requestCode = static_cast<int32_t>(ZORNotificationManager::newGoalsRequestCodes[notifications.size() - 1]);
    reminder.notificationChannelID = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_NEW_GOALS;
    reminder.title = ZORLocalization::Get(DAILY_CHALLENGE_NOTIFICATION_TITLE);
    reminder.body = ZORLocalization::Get(body, ZORGameManagerBase::instance()->GetAppTitle());
    reminder.fireDate = today.AddDays(days).AddHours(NOTIFICATION_HOUR);
    reminder.iconName = manager->DefaultSmallIconName();
    reminder.largeIconName = manager->DefaultIconName();
    reminder.userInfo = {{NOTIFICATION_FLAG, true},
                         {ZORNotification::ID_KEY, reminder.requestCode},
                         {ZORNotification::INTERVAL_KEY, days}};
  }
  return notifications;
}

// --- The player's setting ---

void ZORGoalsManager::SetGoalNotificationsEnabled(bool argEnabled) {
  if (argEnabled) {
    EnableDailyGoalNotifications(nullptr);
  } else {
    DoSetGoalNotificationsEnabled(false);
  }
}

void ZORGoalsManager::EnableDailyGoalNotifications(engine::Callback<bool> argOnAnswered) {
  ZORNotificationManager::instance()->RegisterForLocalNotifications(
      {this, [this, argOnAnswered](bool isAllowed) {
         if (!_goalNotificationsEnabled) {
           const engine::Callback<> enable{this, [this] { DoSetGoalNotificationsEnabled(true); }};
           isAllowed ? enable() : ZORNotificationManager::ShowOpenSettingsPrompt(enable);
         }
         argOnAnswered(isAllowed);
       }});
}

void ZORGoalsManager::DoSetGoalNotificationsEnabled(bool enabled) {
  _goalNotificationsEnabled = enabled;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                enabled ? ZORAnalyticsKeys::GOALS_NOTIFICATION_ON_FROM_SETTINGS_TOGGLE
                                        : ZORAnalyticsKeys::GOALS_NOTIFICATION_OFF_FROM_SETTINGS_TOGGLE);
  ZORNotificationManager::instance()->RefreshLocalNotifications();
}

// Switches reminders off if the player has taken back the phone's permission.
void ZORGoalsManager::VerifyNotificationsEligibility() {
  if (!_goalNotificationsEnabled || ZORNotificationManager::instance()->localNotificationsEnabled()) return;
  _goalNotificationsEnabled = false;
  ZORGameManagerBase::instance()->UpdateSettingsMenu();
}

// --- A tapped reminder ---

LinkStatus ZORGoalsManager::AttemptHandleLink(PendingLink&, HandlingContext) {
  const auto ui = ZAVUIManager::instance();
  if (const auto topmost = ui->GetTopmostUI()) {
    if (topmost.As<ZORGoalsController>()) return LinkStatus::Cancel;
    if (!topmost.As<ZORPlayMenuController>()) return LinkStatus::Wait;
  }
  const LinkStatus status = ui->CanDeepLinkToView();
  if (status != LinkStatus::Handle) return status;
  ui->DismissPlayMenu();
  ui->ShowGoalsUI(nullptr, false);
  return LinkStatus::Handle;
}

}  // namespace ZOR

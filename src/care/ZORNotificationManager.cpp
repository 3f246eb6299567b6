#include "care/ZORNotificationManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "care/ZORSmartNotificationScheduler.h"
#include "care/notifications/ZORNotificationReceivedHistoryArchive.h"
#include "care/notifications/ZORSmartNotificationSystemConfiguration.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

using Notifications = std::vector<ZORNotification>;

constexpr std::string_view REMINDER_POPUP_NAME = "GenericNotificationReminder";
constexpr int32_t COME_BACK_HOUR = 19;
constexpr std::string_view KEY_NOTIFICATION_RECEIVED_ARCHIVE_PREFIX = "NoteReceived_";

// Keeps one random notification of those that would come at the same time.
void PurgeSameDateTimeNotifications(Notifications& notifications) {
  ListExtensions::Shuffle(notifications);
  std::stable_sort(notifications.begin(), notifications.end(),
                   [](const auto& one, const auto& other) { return one.fireDate < other.fireDate; });
  const auto isSameTime = [](const auto& one, const auto& other) { return one.fireDate == other.fireDate; };
  notifications.erase(std::unique(notifications.begin(), notifications.end(), isSameTime), notifications.end());
}

}  // namespace

void ZORNotificationManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("showOSNotificationPromptAtFirstLaunch", _showOSNotificationPromptAtFirstLaunch);
  fields("optInRefreshNotificationsOnPause", optInRefreshNotificationsOnPause);
  fields("smartNotificationConfiguration", smartNotificationConfiguration);
}

void ZORNotificationManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  _smartNotificationsScheduler = MakeSmartNotificationScheduler(smartNotificationConfiguration);
}

void ZORNotificationManager::DoFirstUpdate() {
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORNotificationManager::OnAdParamsReady});
}

void ZORNotificationManager::OnAdParamsReady() {
  adParamsReady = true;
  RefreshLocalNotifications();
}

void ZORNotificationManager::OnAppPause() {
  if (ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) _smartNotificationsScheduler->OnAppPause();
  if (optInRefreshNotificationsOnPause) ClearAndRefresh();
}

void ZORNotificationManager::OnAppResume() {
  if (ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) _smartNotificationsScheduler->OnAppResume();
  ClearAndRefresh();
}

void ZORNotificationManager::ClearAndRefresh() {
  ClearAllLocalNotifications();
  RefreshLocalNotifications();
}

// --- Notifications scheduled on the device ---

void ZORNotificationManager::RegisterNotificationProvider(engine::Ref<ZAVINotificationProvider> argProvider) {
  if (std::find(notificationProviders.begin(), notificationProviders.end(), argProvider) ==
      notificationProviders.end()) {
    notificationProviders.push_back(argProvider);
  }
}

void ZORNotificationManager::UnRegisterNotificationProvider(engine::Ref<ZAVINotificationProvider> argProvider) {
  std::erase(notificationProviders, argProvider);
}

Notifications ZORNotificationManager::RefreshLocalNotifications() {
  CancelAllLocalNotifications();
  const Notifications scheduled = isStopped || !localNotificationsEnabled() ? Notifications() : ScheduleAll();
  if (notificationReceivedArchive) notificationReceivedArchive->OnDidScheduleLocalNotifications(scheduled);
  return scheduled;
}

Notifications ZORNotificationManager::ScheduleAll() {
  const auto append = [](Notifications& all, Notifications more) {
    std::move(more.begin(), more.end(), std::back_inserter(all));
  };
  Notifications wanted;
  for (const auto& provider : notificationProviders) {
    if (provider) append(wanted, provider->GetLocalNotificationsToSchedule());
  }
  const bool isSmart = ZORSmartNotificationScheduler::Static_IsCapabilityEnabled();
  if (!isSmart && usesSameDateTimeNotificationPurging()) PurgeSameDateTimeNotifications(wanted);
  Notifications own = isSmart ? Notifications() : std::exchange(wanted, {});
  append(own, ComeBackNotifications());
  for (const ZORNotification& notification : own) ScheduleLocalNotification(notification);
  if (isSmart) append(own, _smartNotificationsScheduler->ScheduleNotificationsFromAvailable(std::move(wanted)));
  return own;
}

void ZORNotificationManager::ScheduleLocalNotification(const ZORNotification& notification) {
  if (notification.fireDate < ZORDateTime::Now()) return;
  try {
    localNotificationService->ScheduleLocalNotification(notification);
  } catch (const std::exception& failure) {
    ZORLogger::LogErrorFormat("Failed to schedule notification: {0}", failure.what());
  }
}

void ZORNotificationManager::CancelAllLocalNotifications() {
  localNotificationService->CancelAllLocalNotifications();
}

void ZORNotificationManager::ClearAllLocalNotifications() {
  localNotificationService->ClearAllLocalNotifications();
}

void ZORNotificationManager::StopUntilNextStart() {
  isStopped = true;
  CancelAllLocalNotifications();
  ClearAllLocalNotifications();
}

void ZORNotificationManager::AddOnStartParameters(ZOREventParameters& argParameters) {
  if (notificationReceivedArchive) notificationReceivedArchive->AddOnStartParameters(argParameters);
  if (ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) _smartNotificationsScheduler->OnAppResume();
}

void ZORNotificationManager::SaveMyData(ZAVIStorageWriter& writer) {
  if (notificationReceivedArchive) {
    writer.SaveMyDataWithPrefix(*notificationReceivedArchive, KEY_NOTIFICATION_RECEIVED_ARCHIVE_PREFIX);
  }
  if (_smartNotificationsScheduler) _smartNotificationsScheduler->SaveMyData(writer);
}

void ZORNotificationManager::LoadMyData(ZAVIStorageReader& reader) {
  if (useNotificationReceivedTracking()) {
    notificationReceivedArchive = std::make_shared<ZORNotificationReceivedHistoryArchive>();
    reader.LoadMyDataWithPrefix(*notificationReceivedArchive, KEY_NOTIFICATION_RECEIVED_ARCHIVE_PREFIX);
  }
  if (_smartNotificationsScheduler) _smartNotificationsScheduler->LoadMyData(reader);
}

// --- Notifications for players who stay away ---

LocString ZORNotificationManager::androidComebackNotificationMessage1() const {
  return LocKey::ZOR::COME_BACK_NOTIFICATION_MESSAGE_1;
}
LocString ZORNotificationManager::androidComebackNotificationMessage2() const {
  return LocKey::ZOR::COME_BACK_NOTIFICATION_MESSAGE_2;
}
LocString ZORNotificationManager::androidComebackNotificationMessage3() const {
  return LocKey::ZOR::COME_BACK_NOTIFICATION_MESSAGE_3;
}

// The days are counted from the latest refresh, so these reminders only reach players who haven't opened the game for
// that long.
Notifications ZORNotificationManager::ComeBackNotifications() const {
  if (!adParamsReady || !ZORAdManager::GetAdParamBool("ComeBackNotificationsEnabled", true) ||
      !ShouldScheduleComeBackNotifications()) {
    return {};
  }
  struct Reminder {
    ZORRequestCodes code;
    const char* daysKey;
    int32_t days;
    LocString message;
  };
  const Reminder reminders[] = {
      {ZORRequestCodes::ComeBack_1, "ComeBackNotificationsDay1", 14, androidComebackNotificationMessage1()},
      {ZORRequestCodes::ComeBack_2, "ComeBackNotificationsDay2", 28, androidComebackNotificationMessage2()},
      {ZORRequestCodes::ComeBack_3, "ComeBackNotificationsDay3", 60, androidComebackNotificationMessage3()},
  };
  Notifications notifications;
  for (const auto& [code, daysKey, defaultDays, message] : reminders) {
    const int32_t days = ZORAdManager::GetAdParamInt(daysKey, defaultDays);
    ZORNotification& notification = notifications.emplace_back();
    notification.requestCode = static_cast<int32_t>(code);
    notification.notificationChannelID = NOTIFICATION_CHANNEL_ID_COME_BACK;
    notification.title = ZORGameManagerBase::instance()->GetAppTitleForNotifications();
    notification.body = message.Get();
    notification.fireDate = ZORDateTime::Today().AddDays(days).AddHours(COME_BACK_HOUR);
    notification.iconName = DefaultSmallIconName();
    notification.largeIconName = DefaultIconName();
    notification.userInfo = {{"comeBackNotificationDay", static_cast<int32_t>(notifications.size())},
                             {ZORNotification::ID_KEY, notification.requestCode},
                             {ZORNotification::INTERVAL_KEY, days}};
  }
  return notifications;
}

// --- Asking for the permission to notify ---

void ZORNotificationManager::SetPendingNotificationPermissionPrompt(std::string_view argKey,
                                                                    PermissionPrompt argPrompt) {
  pendingNotificationPrompts.insert_or_assign(std::string(argKey), std::move(argPrompt));
}

bool ZORNotificationManager::AttemptToShowPendingNotificationPermissionPrompt(std::string_view argKey) {
  const auto found = pendingNotificationPrompts.find(argKey);
  if (found == pendingNotificationPrompts.end()) return false;
  const PermissionPrompt prompt = std::move(found->second);
  pendingNotificationPrompts.erase(found);
  AttemptToShowGenericNotificationPermissionPrompt(prompt);
  return true;
}

bool ZORNotificationManager::AttemptToShowGenericNotificationPermissionPrompt(const PermissionPrompt& argPrompt) {
  if (AreChannelNotificationsEnabled(argPrompt.channelID)) return false;

  static const ZORPrompt kPrompt{.button1 = {LocKey::ZOR::NO_THANKS, ZORMessageBoxButtonColor::Grey, "Close"},
                                 .button2 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Green},
                                 .popupName = std::string(REMINDER_POPUP_NAME)};
  const auto box = ZAVUIManagerBase::instance()->CreatePrompt(kPrompt, nullptr,
                                                              {this, [this] { EnableFromPrompt(kPrompt.popupName); }});
  const auto either = [](const std::string& text, const std::string& otherwise) {
    return text.empty() ? otherwise : text;
  };
  box->SetTitle(either(argPrompt.title, ZORLocalization::Get(LocKey::ZOR::GREAT_JOB)));
  box->SetMainText(either(argPrompt.mainText, ZORLocalization::Get(LocKey::ZOR::ANDROID_COMEBACK_HOOK_PROMPT_BODY,
                                                                   ZORGameManagerBase::instance()->GetAppTitle())));
  box->SetImage(either(argPrompt.imagePath, ZORGameManagerBase::GetMessageBoxAppIcon()));
  ZAVUIManagerBase::instance()->ShowMessageBox(box, REMINDER_POPUP_NAME);
  argPrompt.onShown();
  return true;
}

void ZORNotificationManager::EnableFromPrompt(const std::string& argPopupName, engine::Callback<bool> argOnDone) {
  if (localNotificationsDenied() ||
      (localNotificationsEnabled() && !AreChannelNotificationsEnabled(NOTIFICATION_CHANNEL_ID_COME_BACK))) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::NOTIFICATIONS_GO_TO_OS_SETTINGS);
    ZORUtil::OpenAppNotificationsPage();
    return argOnDone(false);
  }
  ZORAnalyticsManager::FirePopupClickedEvent(argPopupName, "Enable");
  RegisterForLocalNotifications({this, [this, argOnDone](bool isAllowed) {
                                   if (isAllowed) RefreshLocalNotifications();
                                   ZORAnalyticsManager::LogEvent(
                                       AnalyticsServices::FlurryAndTD,
                                       isAllowed ? ZORAnalyticsKeys::CLICKED_ALLOW_OS_NOTIFICATION_PROMPT
                                                 : ZORAnalyticsKeys::CLICKED_DENY_OS_NOTIFICATION_PROMPT);
                                   argOnDone(isAllowed);
                                 }});
}

void ZORNotificationManager::ShowOpenSettingsPrompt(engine::Callback<> argOnAccepted,
                                                    engine::Callback<> argOnDeclined) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::ALLOW_NOTIFICATIONS_TITLE,
                                 .text = LocKey::ZOR::ALLOW_NOTIFICATIONS_MESSAGE,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                 .button1 = {LocKey::ZOR::NO_THANKS, ZORMessageBoxButtonColor::Red},
                                 .button2 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Green}};
  const auto app = ZORGameManagerBase::instance();
  const engine::Callback<> decline{app, [app, argOnDeclined] {
                                     app->UpdateSettingsMenu();
                                     argOnDeclined();
                                   }};
  ZAVUIManagerBase::instance()
      ->ShowPrompt(kPrompt, decline,
                   {app,
                    [argOnAccepted] {
                      argOnAccepted();
                      ZORUtil::OpenAppNotificationsPage();
                    }})
      ->SetCancelAction(decline);
}

}  // namespace ZOR

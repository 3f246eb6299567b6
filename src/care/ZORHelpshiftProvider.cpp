#include "care/ZORHelpshiftProvider.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORThreadManager.h"
#include "care/ZORHelpshiftConfig.h"
#include "care/ZORNotificationManager.h"
#include "engine/core/Text.h"
#include "engine/device/Notifications.h"
#include "engine/device/SupportChat.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Messages.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

ENGINE_MESSAGE(ZORHelpshiftProvider, didReceiveUnreadMessagesCount)
ENGINE_MESSAGE(ZORHelpshiftProvider, didReceiveInAppNotificationCount)
ENGINE_MESSAGE(ZORHelpshiftProvider, helpshiftSessionBegan)

namespace {

using engine::SupportChat;

// The first version of the phone's system that asks players to allow notifications.
constexpr int32_t ANDROID_NOTIFICATION_PERMISSION_VERSION = 33;

void LogClick(const char* type) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SUPPORT_CLICK, {{"Type", type}});
}

}  // namespace

void ZORHelpshiftProvider::Fields(engine::FieldVisitor& fields) {
  ZORSingletonBehaviour::Fields(fields);
  fields("config", config);
}

bool ZORHelpshiftProvider::DeviceMeetsOSRequirements() {
  return ZORUtil::GetAndroidSDKVersionInt() >= HELPSHIFT_MIN_ANDROID_SDK_VERSION;
}

void ZORHelpshiftProvider::OnStart() {
  if (!DeviceMeetsOSRequirements()) return;
  if (config && config->apiKey && config->domainName && config->appID) {
    SupportChat::Install(config->appID->value(), config->domainName->value(), GetConfigurationValues());
  } else {
    ZORLogger::LogError("ZORHelpshiftProvider needs app id");
  }
  SupportChat::listener({this, &ZORHelpshiftProvider::HandleHelpshiftEvent});
}

void ZORHelpshiftProvider::OnEnable() {
  if (const auto logic = ZORGameLogic::instance()) logic->onNewDeal += {this, &ZORHelpshiftProvider::OnNewDeal};
}

void ZORHelpshiftProvider::OnDisable() {
  if (const auto logic = ZORGameLogic::instance()) logic->onNewDeal -= {this, &ZORHelpshiftProvider::OnNewDeal};
}

engine::Json ZORHelpshiftProvider::GetConfigurationValues() const {
  return engine::Json::Object({{"notificationIcon", ZORNotificationManager::instance()->DefaultSmallIconName()},
                               {"notificationLargeIcon", "app_icon"},
                               {"enableInAppNotification", true},
                               {"enableContactUs", "ALWAYS"}});
}

engine::Json ZORHelpshiftProvider::GetCustomMetaData() const {
  engine::Json report = engine::Json::Object();
  if (serviceDataCenter) {
    for (const auto& [title, value] : serviceDataCenter->RetrieveHelpshiftData()) report.Set(title, value);
  }
  engine::Json options = GetConfigurationValues();
  options.Set("customMetadata", std::move(report));
  return options;
}

// --- The support screens ---

void ZORHelpshiftProvider::ShowFaqs() {
  if (!ZORUtil::IsDontKeepActivitiesEnabled()) LogClick("HelpshiftFAQ");
  ShowArticles("articles", "");
}
void ZORHelpshiftProvider::ShowFaqSection(const std::string& argSectionId) {
  ShowArticles("section", argSectionId);
}
void ZORHelpshiftProvider::ShowFaqPage(const std::string& argPublishId) {
  ShowArticles("article", argPublishId);
}

// With the phone's option "Don't keep activities", the phone would end the game while the player reads the articles.
void ZORHelpshiftProvider::ShowArticles(const std::string& screen, const std::string& id) {
  if (ZORUtil::IsDontKeepActivitiesEnabled()) return ZAVUIManager::instance()->ShowDisableDontKeepActivitiesPrompt();
  SupportChat::Show({screen, id, GetCustomMetaData()});
}

void ZORHelpshiftProvider::ContactUs() {
  LogClick("HelpshiftContactUs");
  SupportChat::Show({"conversation", "", GetCustomMetaData()});
}

// --- Replies ---

void ZORHelpshiftProvider::GetUnreadMessagesCount(engine::Callback<int32_t> argOnAnswered) {
  onNotificationCountFetched += std::move(argOnAnswered);
  if (DeviceMeetsOSRequirements()) {
    SupportChat::AskForUnreadMessages();
  } else {
    DidReceiveUnreadMessagesCount(0);
  }
}

void ZORHelpshiftProvider::DidReceiveUnreadMessagesCount(int32_t argCount) {
  std::exchange(onNotificationCountFetched, {}).Trigger(argCount);
}

void ZORHelpshiftProvider::didReceiveUnreadMessagesCount(const std::string& argCount) {
  int32_t count = 0;
  engine::ParseWhole(argCount, count);
  DidReceiveUnreadMessagesCount(count);
}

void ZORHelpshiftProvider::didReceiveInAppNotificationCount(const std::string& argCount) {
  int32_t count = 0;
  if (engine::ParseWhole(argCount, count)) ReceivedCustomerServiceResponseNotification(count);
}

void ZORHelpshiftProvider::HandleHelpshiftEvent(const std::string& argEventName, const engine::Json& argEventData) {
  ZORThreadManager::ExecuteOnMainThread(
      {this, [this, argEventName, argEventData] { HandleOnMainThread(argEventName, argEventData); }});
}

void ZORHelpshiftProvider::HandleOnMainThread(const std::string& event, const engine::Json& data) {
  if (event == "receivedUnreadMessageCount") {
    HandleUnreadMessageCount(data);
  } else if (event == "conversationStart") {
    hasStartedConversation = true;
  } else if (event == "helpshiftSessionStarted") {
    ViewedResponse();
  } else if (event == "helpshiftSessionEnded" && std::exchange(hasStartedConversation, false)) {
    AskForNotificationsAfterConversation();
  }
}

// The chat library may report the same count again. The player is told only when the count has changed.
void ZORHelpshiftProvider::HandleUnreadMessageCount(const engine::Json& data) {
  const engine::Json& value = data["count"];
  int32_t count = static_cast<int32_t>(value.AsWhole());
  if (value.kind() == engine::Json::Kind::Text && !engine::ParseWhole(value.AsText(), count)) {
    return DidReceiveUnreadMessagesCount(0);
  }
  DidReceiveUnreadMessagesCount(count);
  if (count > 0 && count != currentMessageCount) ReceivedCustomerServiceResponseNotification(count);
  currentMessageCount = count;
}

// --- Asking for notifications of replies ---

void ZORHelpshiftProvider::AskForNotificationsAfterConversation() {
  if (engine::Notifications::permission() == engine::NotificationPermission::NotRequested) {
    ShowAndroidNotificationPrompt();
  } else if (ZORNotificationManager::instance()->localNotificationsDenied()) {
    ZORNotificationManager::ShowOpenSettingsPrompt();
  }
}

void ZORHelpshiftProvider::ShowAndroidNotificationPrompt() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::ALLOW_NOTIFICATIONS_TITLE,
                                 .text = LocKey::ZOR::SUPPORT_ALLOW_NOTIFICATIONS_MESSAGE,
                                 .image = ZORGameManagerBase::GetMessageBoxAppIcon(),
                                 .button1 = {LocKey::ZOR::NO_THANKS, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Green}};
  if (ZORUtil::GetAndroidSDKVersionInt() < ANDROID_NOTIFICATION_PERMISSION_VERSION) return;
  const auto askPhone = [] {
    const auto notifications = ZORNotificationManager::instance();
    notifications->RegisterForLocalNotifications({notifications, [notifications](bool isAllowed) {
                                                    if (isAllowed) notifications->RefreshLocalNotifications();
                                                  }});
  };
  ZAVUIManager::instance()->ShowPrompt(kPrompt, nullptr, {this, askPhone});
}

}  // namespace ZOR

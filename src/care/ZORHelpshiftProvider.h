#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "care/ZORServiceDataCenter.h"
#include "engine/core/Callback.h"
#include "engine/core/Json.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

class ZORDealBase;
class ZORHelpshiftConfig;

// Customer support by chat: help articles, a conversation, and replies that players are told about between deals.
// In games without the chat library players write mails instead.
// This game doesn't use the class.
class ZORHelpshiftProvider : public ZORSingletonBehaviour<ZORHelpshiftProvider> {
 public:
  static constexpr int32_t HELPSHIFT_MIN_ANDROID_SDK_VERSION = 24;

  static bool DeviceMeetsOSRequirements();

  void ShowFaqs();
  void ShowFaqSection(const std::string& argSectionId);
  void ShowFaqPage(const std::string& argPublishId);
  void ContactUs();
  // The callback runs once, when the number is known.
  void GetUnreadMessagesCount(engine::Callback<int32_t> argOnAnswered = nullptr);

  // The phone's chat library calls these functions by name.
  void didReceiveUnreadMessagesCount(const std::string& argCount);
  void didReceiveInAppNotificationCount(const std::string& argCount);
  void helpshiftSessionBegan(const std::string&) { ViewedResponse(); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;

  // Called when there are new replies, and when the player has opened the conversation.
  virtual void ReceivedCustomerServiceResponseNotification(int32_t argMessageCount) = 0;
  virtual void ViewedResponse() = 0;

  virtual engine::Json GetConfigurationValues() const;
  // The configuration together with a new report about the device and the game.
  virtual engine::Json GetCustomMetaData() const;

  std::unique_ptr<ZORServiceDataCenter> serviceDataCenter;

 private:
  void ShowArticles(const std::string& screen, const std::string& id);
  void OnNewDeal(std::shared_ptr<ZORDealBase> deal, bool isReplay) { GetUnreadMessagesCount(); }
  void HandleHelpshiftEvent(const std::string& argEventName, const engine::Json& argEventData);
  void HandleOnMainThread(const std::string& event, const engine::Json& data);
  void HandleUnreadMessageCount(const engine::Json& data);
  void DidReceiveUnreadMessagesCount(int32_t argCount);
  void AskForNotificationsAfterConversation();
  void ShowAndroidNotificationPrompt();

  engine::Ref<ZORHelpshiftConfig> config;  // set in the scene
  int32_t currentMessageCount = 0;
  bool hasStartedConversation = false;
  engine::CallbackList<int32_t> onNotificationCountFetched;
};

}  // namespace ZOR

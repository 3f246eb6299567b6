#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/PendingLink.h"
#include "engine/device/Java.h"
#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

class ZORTimerBase;

// Attribution: which ad brought the player, and where its link leads in the game. Events wait until its library runs
// and knows the player.
class ZORAppsFlyerManager final : public engine::Component {
 public:
  void Initialize();
  bool isInitialized() const { return _isInitialized; }
  bool isStarted() const { return _isStarted; }
  void StopSDK();
  void LogEvent(std::string_view name, const ZOREventParameters& parameters);
  std::string GetAppsFlyerId() const;

  // What a link of the library asks for, as the link manager wants it. "c" is what the app's own links use, too.
  static ZORLinkParameters GetDeeplinkParameters(DeeplinkOpenType openType, ZORLinkParameters parameters);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  class Listener;
  struct Event {
    std::string name;
    ZOREventParameters parameters;
  };
  // Whether the library has answered where a link leads that was followed before the game was installed.
  enum class UdlOutcome { Pending, FoundWithDeepLink, NoDeepLink };

  void InitSDK();
  void SetCustomerIdAndStartSDK(const std::string& id);
  bool CanSendEvents() const;
  void Send(const Event& event) const;
  void SendQueuedEvents();

  void OnConversionDataReceived(const std::string& json);
  void OnConversionDataSuccess(const ZORLinkParameters& conversionData);
  void OnUnifiedDeepLinkReceived(const std::string& status, bool isDeferred, const std::string& json);
  void ProcessDeepLink(DeeplinkOpenType openType, ZORLinkParameters parameters) const;

  // Set in the scene: domains of the maker's own that lead to the library's links.
  std::vector<std::string> oneLinkBrandDomains;

  ZORPendingQueue<Event> appsFlyerEventQueue;
  bool hasInitStarted = false;
  bool _isInitialized = false;
  bool isUserIdSet = false;
  bool _isStarted = false;
  engine::Ref<ZORTimerBase> appsFlyerSDKStartTimer;
  UdlOutcome udlOutcome = UdlOutcome::Pending;
  bool gcdAlreadyProcessed = false;
};

}  // namespace ZOR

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

// Attribution: finds out which ad brought the player, and where the ad's link leads in the game. Events wait until the
// attribution library has started and knows the player's id.
class ZORAppsFlyerManager final : public engine::Component {
 public:
  void Initialize();
  bool isInitialized() const { return _isInitialized; }
  bool isStarted() const { return _isStarted; }
  void StopSDK();
  void LogEvent(std::string_view name, const ZOREventParameters& parameters);
  std::string GetAppsFlyerId() const;

  // Converts the parameters of a link for the link manager. The campaign gets the name "c", as in the app's own links.
  static ZORLinkParameters GetDeeplinkParameters(DeeplinkOpenType openType, ZORLinkParameters parameters);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  class Listener;
  struct Event {
    std::string name;
    ZOREventParameters parameters;
  };
  // Whether the library has found a link that the player tapped before the game was installed.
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

  // Set in the scene: domains of the maker whose links the AppsFlyer library must recognise.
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

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/PendingLink.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// Brings links to those who can follow them. A link comes from outside, from a notification that was tapped, or from
// another part of the game. It waits until whoever handles one of its keys has followed or dropped it, and is offered
// again at certain moments. A handler registers when it wakes, so that it also gets the link that launched the game:
//
//   ZORLinkManager::RegisterLinkHandler(this, LinkType::DeepLink, "welcomeback",
//                                       HandlingContext::AfterStartupPrompts | HandlingContext::LinkReceived,
//                                       LinkUsageLimit::OncePerSession);
class ZORLinkManager final : public ZORSingletonBehaviour<ZORLinkManager> {
 public:
  // What a link may say besides the keys of its handlers. Each attribution service has its own name for the source.
  static constexpr const char* LINK_SOURCE_KEY = "source";
  static constexpr const char* UA_SOURCE_KEY = "pid";
  static constexpr const char* UA_SOURCE_KEY_ANDROID = "media_source";
  static constexpr const char* UA_CAMPAIGN_KEY = "c";
  static constexpr const char* LAUNCH_URL_KEY = "link";  // the whole address

  // A key has one handler.
  static void RegisterLinkHandler(engine::Ref<ZAVILinkHandler> argHandler, LinkType argType,
                                  std::string_view argHandledKey, HandlingContext argContexts,
                                  LinkUsageLimit argUsageLimit);

  // --- Links that arrive. Each answers whether somebody handles a new one. ---

  // An address, or the query of one. Say before how it opened the app.
  bool OnDeepLinkReceived(const std::string& argUrl);
  bool OnDeepLinkReceived(const ZORLinkParameters& argParameters);
  // For a link that an ad held back until the game was installed.
  bool OnDeferredDeepLinkReceived(const std::string& argUrl);
  void SetDeeplinkOpenType(DeeplinkOpenType argOpenType) { _currentDeeplinkOpenType = argOpenType; }
  DeeplinkOpenType currentDeeplinkOpenType() const { return _currentDeeplinkOpenType; }
  bool OnNotificationReceived(const ZORLinkParameters& argParameters);
  // Any part of the game may lead the player to another one.
  bool TriggerInternalLink(std::string_view argHandlerKey, const std::string& argHandlerValue,
                           const ZORLinkParameters& argParameters = {});

  // --- Links that wait ---

  // Offers the waiting links to the handlers that want to be asked now. True when one was followed.
  bool AttemptHandleLink(HandlingContext argContext);
  void OnFirstUpdateFinished();
  // A link may have waited for that.
  void OnViewDismissed() { AttemptHandleLink(HandlingContext::ViewDismissed); }
  bool IsLinkPending(std::string_view argKey, std::string_view argValue) const;

  // The parameters of an address, or of a query alone. Those with an empty value after "=" are left out.
  static ZORLinkParameters ParseUrlQueryString(std::string_view argText);
  // Adds what attribution says of a link, under the names that analytics use.
  static ZOREventParameters ConvertAppsFlyerParamsForAnalytics(const ZORLinkParameters& argQueryParameters,
                                                               ZOREventParameters argAnalyticsParameters);
  // What a designer may have got wrong is logged.
  static bool ValidateLinkConfig(const LinkConfig& argConfig);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  bool TryAddPendingLink(const std::shared_ptr<PendingLink>& link);
  bool AddPendingLinks(const ZORLinkParameters& parameters, LinkType type);
  void OnLinkReady();
  // The phone has opened the game with it, and the attribution library reports it as well.
  bool IsReportedTwice(const ZORLinkParameters& parameters);

  // Set in the scene: handlers that don't register themselves.
  std::vector<LinkConfig> linkHandlers;

  std::vector<std::shared_ptr<PendingLink>> pendingLinks;
  std::vector<std::shared_ptr<PendingLink>> processedLinks;  // those that count once a session
  std::vector<std::string> openedAddresses;                  // with which the phone has opened the game
  bool hasFirstUpdateFinished = false;
  bool handlingLink = false;
  DeeplinkOpenType _currentDeeplinkOpenType = DeeplinkOpenType::Application;
};

}  // namespace ZOR

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/PendingLink.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// Brings links to the handlers that can follow them. A link comes from outside, from a tapped notification, or from
// another part of the game. Each link waits until its handler has followed or dropped it. Register a handler in OnWake,
// or the link that launched the game is missed:
//
//   ZORLinkManager::RegisterLinkHandler(this, LinkType::DeepLink, "welcomeback",
//                                       HandlingContext::AfterStartupPrompts | HandlingContext::LinkReceived,
//                                       LinkUsageLimit::OncePerSession);
class ZORLinkManager final : public ZORSingletonBehaviour<ZORLinkManager> {
 public:
  // Parameters of a link that say where it comes from. Each attribution service has its own name for the source.
  static constexpr const char* LINK_SOURCE_KEY = "source";
  static constexpr const char* UA_SOURCE_KEY = "pid";
  static constexpr const char* UA_SOURCE_KEY_ANDROID = "media_source";
  static constexpr const char* UA_CAMPAIGN_KEY = "c";
  static constexpr const char* LAUNCH_URL_KEY = "link";  // the whole address

  // Each key can have only one handler.
  static void RegisterLinkHandler(engine::Ref<ZAVILinkHandler> argHandler, LinkType argType,
                                  std::string_view argHandledKey, HandlingContext argContexts,
                                  LinkUsageLimit argUsageLimit);

  // --- Links that arrive. Each function returns whether a new link has a handler. ---

  // Takes a whole link or only its parameters. Call SetDeeplinkOpenType before.
  bool OnDeepLinkReceived(const std::string& argUrl);
  bool OnDeepLinkReceived(const ZORLinkParameters& argParameters);
  // Takes the link of an ad that the player tapped before the game was installed.
  bool OnDeferredDeepLinkReceived(const std::string& argUrl);
  void SetDeeplinkOpenType(DeeplinkOpenType argOpenType) { _currentDeeplinkOpenType = argOpenType; }
  DeeplinkOpenType currentDeeplinkOpenType() const { return _currentDeeplinkOpenType; }
  bool OnNotificationReceived(const ZORLinkParameters& argParameters);
  // Leads the player to another part of the game.
  bool TriggerInternalLink(std::string_view argHandlerKey, const std::string& argHandlerValue,
                           const ZORLinkParameters& argParameters = {});

  // --- Links that wait ---

  // Offers the waiting links to the handlers that can follow links in this context. Returns whether a link was
  // followed.
  bool AttemptHandleLink(HandlingContext argContext);
  void OnFirstUpdateFinished();
  // Some handlers follow links only when a view was closed.
  void OnViewDismissed() { AttemptHandleLink(HandlingContext::ViewDismissed); }
  bool IsLinkPending(std::string_view argKey, std::string_view argValue) const;

  // Reads the parameters of a link. A parameter with "=" but without a value is left out.
  static ZORLinkParameters ParseUrlQueryString(std::string_view argText);
  // Adds the parameters that attribution services put into a link, under the names that analytics use.
  static ZOREventParameters ConvertAppsFlyerParamsForAnalytics(const ZORLinkParameters& argQueryParameters,
                                                               ZOREventParameters argAnalyticsParameters);
  // Returns whether the configuration of a handler is valid, and logs its mistakes.
  static bool ValidateLinkConfig(const LinkConfig& argConfig);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  bool TryAddPendingLink(const std::shared_ptr<PendingLink>& link);
  bool AddPendingLinks(const ZORLinkParameters& parameters, LinkType type);
  void OnLinkReady();
  // Whether the attribution library reports a link with which the phone has already opened the game.
  bool IsReportedTwice(const ZORLinkParameters& parameters);

  // Set in the scene: handlers that don't register themselves.
  std::vector<LinkConfig> linkHandlers;

  std::vector<std::shared_ptr<PendingLink>> pendingLinks;
  // Followed links that may not be followed again in this session.
  std::vector<std::shared_ptr<PendingLink>> processedLinks;
  std::vector<std::string> openedAddresses;  // links with which the phone has opened the game
  bool hasFirstUpdateFinished = false;
  bool handlingLink = false;
  DeeplinkOpenType _currentDeeplinkOpenType = DeeplinkOpenType::Application;
};

}  // namespace ZOR

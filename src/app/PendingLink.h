#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "app/ZAVILinkHandler.h"
#include "engine/core/Ref.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Where a link comes from.
enum class LinkType : int32_t { DeepLink = 0, Notification = 1, Internal = 2 };
constexpr auto NamesOf(LinkType) {
  using E = LinkType;
  return engine::Names<E>({{"DeepLink", E::DeepLink}, {"Notification", E::Notification}, {"Internal", E::Internal}});
}

enum class LinkUsageLimit : int32_t { Unlimited = 0, OncePerSession = 1 };
constexpr auto NamesOf(LinkUsageLimit) {
  using E = LinkUsageLimit;
  return engine::Names<E>({{"Unlimited", E::Unlimited}, {"OncePerSession", E::OncePerSession}});
}

// How a deep link opened the app. A link is deferred if the player tapped it before the app was installed.
enum class DeeplinkOpenType : int32_t {
  None = 0,
  Application = 1,
  AppsFlyer_Deferred_GCD = 2,
  AppsFlyer_Deferred_UDL = 3,
  AppsFlyer_Direct = 4,
  GoogleAd = 5,
  InstallReferrer = 6,
};
constexpr auto NamesOf(DeeplinkOpenType) {
  using E = DeeplinkOpenType;
  return engine::Names<E>({{"None", E::None},
                           {"Application", E::Application},
                           {"AppsFlyer_Deferred_GCD", E::AppsFlyer_Deferred_GCD},
                           {"AppsFlyer_Deferred_UDL", E::AppsFlyer_Deferred_UDL},
                           {"AppsFlyer_Direct", E::AppsFlyer_Direct},
                           {"GoogleAd", E::GoogleAd},
                           {"InstallReferrer", E::InstallReferrer}});
}

// Which links a handler follows, and when it can follow them.
struct LinkConfig {
  engine::Ref<ZAVILinkHandler> linkHandler;
  LinkType type = LinkType::DeepLink;
  std::string handledLink;  // the name of the link's parameter, in lower case
  HandlingContext handledContexts{};
  LinkUsageLimit usageLimit = LinkUsageLimit::Unlimited;

  void Fields(engine::FieldVisitor& fields);
};

// The parameters of a link, by their names in lower case.
using ZORLinkParameters = ZORTypedEventParameters;

// A link that waits until its handler can follow it.
class PendingLink {
 public:
  PendingLink(LinkConfig argConfig, LinkType argType, DeeplinkOpenType argOpenType, ZORLinkParameters argParameters,
              ZOREventParameters argAnalyticsParameters);

  const LinkConfig& linkConfig() const { return _linkConfig; }
  LinkType linkType() const { return _linkType; }
  DeeplinkOpenType deeplinkOpenType() const { return _deeplinkOpenType; }
  bool isDeferredLink() const;

  // The parameter by which the handler was found, and its value.
  const std::string& handledKey() const { return _linkConfig.handledLink; }
  const std::string& handledValue() const { return GetParameter(handledKey()).AsText(); }
  // A JSON null when the link has no such parameter.
  const engine::Json& GetParameter(std::string_view key) const;
  const ZORLinkParameters& GetQueryParameters() const { return _queryParameters; }

  // What analytics get to know about the link when it is followed. A handler can add parameters.
  const ZOREventParameters& GetAnalyticsParameters() const { return _analyticsParameters; }
  void SetParameterValue(std::string_view key, const std::string& value);

  // Asks the handler to follow the link. When the handler throws for the second time, the link is dropped.
  LinkStatus Offer(HandlingContext argContext);

  // Two links are equal when they lead to the same place.
  bool operator==(const PendingLink& other) const {
    return handledKey() == other.handledKey() && handledValue() == other.handledValue();
  }

 private:
  LinkConfig _linkConfig;
  LinkType _linkType;
  DeeplinkOpenType _deeplinkOpenType;
  ZORLinkParameters _queryParameters;
  ZOREventParameters _analyticsParameters;
  bool _hasFailed = false;
};

}  // namespace ZOR

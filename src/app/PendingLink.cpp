#include "app/PendingLink.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

void LinkConfig::Fields(engine::FieldVisitor& fields) {
  fields("linkHandler", linkHandler);
  fields("type", type);
  fields("handledLink", handledLink);
  fields("handledContexts", handledContexts);
  fields("usageLimit", usageLimit);
}

PendingLink::PendingLink(LinkConfig argConfig, LinkType argType, DeeplinkOpenType argOpenType,
                         ZORLinkParameters argParameters, ZOREventParameters argAnalyticsParameters)
    : _linkConfig(std::move(argConfig)),
      _linkType(argType),
      _deeplinkOpenType(argOpenType),
      _queryParameters(std::move(argParameters)),
      _analyticsParameters(std::move(argAnalyticsParameters)) {}

bool PendingLink::isDeferredLink() const {
  using Type = DeeplinkOpenType;
  return _deeplinkOpenType == Type::AppsFlyer_Deferred_GCD || _deeplinkOpenType == Type::AppsFlyer_Deferred_UDL ||
         _deeplinkOpenType == Type::GoogleAd || _deeplinkOpenType == Type::InstallReferrer;
}

const engine::Json& PendingLink::GetParameter(std::string_view key) const {
  static const engine::Json NONE;
  const engine::Json* value = _queryParameters.Find(key);
  return value ? *value : NONE;
}

void PendingLink::SetParameterValue(std::string_view key, const std::string& value) {
  if (!value.empty()) _analyticsParameters[key] = value;
}

LinkStatus PendingLink::Offer(HandlingContext argContext) {
  if (!_linkConfig.linkHandler) return LinkStatus::Cancel;  // the handler was destroyed meanwhile
  try {
    return _linkConfig.linkHandler->AttemptHandleLink(*this, argContext);
  } catch (...) {
    ZORLogger::LogException("AttemptHandleLink", "The handler of the link " + handledKey() + " failed");
    return std::exchange(_hasFailed, true) ? LinkStatus::Cancel : LinkStatus::Wait;
  }
}

}  // namespace ZOR

#include "app/ZORLinkManager.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr const char* GAME_OBJECT_NAME = "LinkManager";

engine::PerGame<engine::Dictionary<std::string, LinkConfig>> linkHandlerDictionary;

std::string NameOf(const engine::Ref<ZAVILinkHandler>& handler) {
  const auto component = handler.As<engine::Component>();
  return component ? component->name() : std::string();
}

bool Has(HandlingContext contexts, HandlingContext one) {
  return (static_cast<int32_t>(contexts) & static_cast<int32_t>(one)) != 0;
}

ZORLinkParameters WithLowerKeys(const ZORLinkParameters& parameters) {
  ZORLinkParameters lower;
  for (const auto& [key, value] : parameters) lower[engine::ToLower(key)] = value;
  return lower;
}

// The part of an address between "?" and "#". A text that is no address is taken as a query.
std::string_view QueryOf(std::string_view text) {
  const size_t colon = text.find(':');
  const auto belongsToScheme = [](char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '+' || c == '-' ||
           c == '.';
  };
  if (colon == 0 || colon == std::string_view::npos ||
      !std::all_of(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(colon), belongsToScheme)) {
    return text;
  }
  const std::string_view address = text.substr(0, text.find('#'));
  const size_t mark = address.find('?');
  return mark == std::string_view::npos || mark + 1 == address.size() ? text : address.substr(mark + 1);
}

ZOREventParameters CreateAnalyticsParameters(const ZORLinkParameters& parameters, DeeplinkOpenType openType) {
  ZOREventParameters result{{ZORAnalyticsKeys::DEEP_LINK_TYPE_KEY, std::string(engine::NameOf(openType))}};
  result = ZORLinkManager::ConvertAppsFlyerParamsForAnalytics(parameters, std::move(result));
  // Takes the source from the first of these parameters that the link contains, even if its value is empty.
  for (const char* key :
       {ZORLinkManager::LINK_SOURCE_KEY, ZORLinkManager::UA_SOURCE_KEY, ZORLinkManager::UA_SOURCE_KEY_ANDROID}) {
    const engine::Json* source = parameters.Find(key);
    if (!source) continue;
    if (!source->AsText().empty()) result[ZORAnalyticsKeys::DEEP_LINK_SOURCE_KEY] = source->AsText();
    break;
  }
  const engine::Json* link = parameters.Find(ZORLinkManager::LAUNCH_URL_KEY);
  const std::string address = link && !link->AsText().empty() ? link->AsText() : engine::Device::launchAddress();
  if (!address.empty()) result[ZORAnalyticsKeys::DEEP_LINK_URL_KEY] = ZORGameManagerBase::WithoutSecrets(address);
  return result;
}

// Makes a link for each handler whose key is among the parameters. Deep links go to handlers of all types, other links
// only to handlers of their own type.
std::vector<std::shared_ptr<PendingLink>> LinksOf(const ZORLinkParameters& parameters, LinkType type,
                                                  DeeplinkOpenType openType) {
  std::vector<std::shared_ptr<PendingLink>> links;
  for (const auto& [key, config] : *linkHandlerDictionary) {
    if (!config.linkHandler || !parameters.Contains(key) || (type != LinkType::DeepLink && type != config.type)) {
      continue;
    }
    links.push_back(std::make_shared<PendingLink>(config, type, openType, parameters,
                                                  CreateAnalyticsParameters(parameters, openType)));
  }
  return links;
}

bool Contains(const std::vector<std::shared_ptr<PendingLink>>& links, const PendingLink& link) {
  return std::any_of(links.begin(), links.end(), [&link](const auto& one) { return *one == link; });
}

}  // namespace

ENGINE_COMPONENT(ZORLinkManager)

void ZORLinkManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonBehaviour::Fields(fields);
  fields("linkHandlers", linkHandlers);
}

void ZORLinkManager::OnWake() {
  ZORSingletonBehaviour::OnWake();
  object()->name(GAME_OBJECT_NAME);
  for (const LinkConfig& config : linkHandlers) {
    ValidateLinkConfig(config);
    RegisterLinkHandler(config.linkHandler, config.type, config.handledLink, config.handledContexts, config.usageLimit);
  }
}

// --- Handlers ---

void ZORLinkManager::RegisterLinkHandler(engine::Ref<ZAVILinkHandler> argHandler, LinkType argType,
                                         std::string_view argHandledKey, HandlingContext argContexts,
                                         LinkUsageLimit argUsageLimit) {
  const std::string key = engine::ToLower(argHandledKey);
  LinkConfig& config = (*linkHandlerDictionary)[key];
  if (config.linkHandler && config.linkHandler != argHandler) {
    ZORLogger::LogErrorFormat("Handler for link {0} is already registered to {1}", key, NameOf(config.linkHandler));
    return;
  }
  config = {argHandler, argType, key, argContexts, argUsageLimit};
  const auto manager = instance();
  if (manager && manager->hasFirstUpdateFinished) {
    ZORLogger::LogErrorFormat(
        "Link handler {0} was registered after the game had started. Links that launch the app won't reach it",
        NameOf(argHandler));
  }
}

bool ZORLinkManager::ValidateLinkConfig(const LinkConfig& argConfig) {
  const std::string name = NameOf(argConfig.linkHandler);
  const std::string& key = argConfig.handledLink;
  const std::string lowerKey = engine::ToLower(key);
  if (!argConfig.linkHandler) {
    ZORLogger::LogErrorFormat("Link handler for {0} is not assigned or does not implement ZAVILinkHandler", key);
  } else if (argConfig.handledContexts == HandlingContext{}) {
    ZORLogger::LogErrorFormat("No handling contexts configured for link handler {0}", name);
  } else if (key.empty()) {
    ZORLogger::LogErrorFormat("Missing handledLink for link handler {0}", name);
  } else if (key != lowerKey) {
    ZORLogger::LogErrorFormat("Link handler {0} must be lowercase", lowerKey);
  } else if (ZORGameManagerBase::IsLaunchUrlKey(key)) {
    ZORLogger::LogErrorFormat("Link handler {0} name is used elsewhere in launch URL handling", name);
  } else {
    return true;
  }
  return false;
}

// --- Links that arrive ---

ZORLinkParameters ZORLinkManager::ParseUrlQueryString(std::string_view argText) {
  ZORLinkParameters parameters;
  for (const std::string& piece : engine::Split(QueryOf(argText), "&")) {
    const std::vector<std::string> parts = engine::Split(piece, "=");
    if (parts[0].empty() || parts.size() > 2 || (parts.size() == 2 && parts[1].empty())) continue;
    parameters[engine::ToLower(engine::PercentDecode(parts[0]))] =
        parts.size() == 2 ? engine::PercentDecode(parts[1]) : std::string();
  }
  return parameters;
}

ZOREventParameters ZORLinkManager::ConvertAppsFlyerParamsForAnalytics(const ZORLinkParameters& argQueryParameters,
                                                                      ZOREventParameters argAnalyticsParameters) {
  static const ZOREventParameters NAMES = [] {
    ZOREventParameters names{{"adgroup_id", ZORAnalyticsKeys::DEEP_LINK_AF_ADGROUP_ID_KEY},
                             {"deep_link_value", ZORAnalyticsKeys::DEEP_LINK_VALUE_KEY}};
    for (int32_t i = 1; i <= 10; ++i) {
      names["deep_link_sub" + std::to_string(i)] = ZORAnalyticsKeys::DEEP_LINK_SUB_PREFIX_KEY + std::to_string(i);
    }
    return names;
  }();
  return ZORAnalyticsManager::ConvertParameters(argQueryParameters, NAMES, std::move(argAnalyticsParameters));
}

bool ZORLinkManager::OnDeepLinkReceived(const std::string& argUrl) {
  ZORLinkParameters parameters = ParseUrlQueryString(argUrl);
  parameters[LAUNCH_URL_KEY] = argUrl;
  return OnDeepLinkReceived(parameters);
}

bool ZORLinkManager::OnDeepLinkReceived(const ZORLinkParameters& argParameters) {
  const ZORLinkParameters parameters = WithLowerKeys(argParameters);
  if (IsReportedTwice(parameters)) return false;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::DL_OPEN,
                                CreateAnalyticsParameters(parameters, _currentDeeplinkOpenType));
  bool isAnyNew = false;
  for (const auto& link : LinksOf(parameters, LinkType::DeepLink, _currentDeeplinkOpenType)) {
    isAnyNew |= TryAddPendingLink(link);
  }
  if (isAnyNew) OnLinkReady();
  return isAnyNew;
}

bool ZORLinkManager::IsReportedTwice(const ZORLinkParameters& parameters) {
  const engine::Json* link = parameters.Find(LAUNCH_URL_KEY);
  if (!link || link->AsText().empty()) return false;
  const std::string address = engine::FormDecode(link->AsText());  // the link may arrive encoded
  if (_currentDeeplinkOpenType == DeeplinkOpenType::Application) openedAddresses.push_back(address);
  return _currentDeeplinkOpenType == DeeplinkOpenType::AppsFlyer_Direct &&
         std::ranges::find(openedAddresses, address) != openedAddresses.end();
}

bool ZORLinkManager::OnDeferredDeepLinkReceived(const std::string& argUrl) {
  SetDeeplinkOpenType(DeeplinkOpenType::GoogleAd);
  return OnDeepLinkReceived(argUrl);
}

bool ZORLinkManager::OnNotificationReceived(const ZORLinkParameters& argParameters) {
  return AddPendingLinks(argParameters, LinkType::Notification);
}

bool ZORLinkManager::TriggerInternalLink(std::string_view argHandlerKey, const std::string& argHandlerValue,
                                         const ZORLinkParameters& argParameters) {
  ZORLinkParameters parameters{{std::string(argHandlerKey), argHandlerValue}};
  for (const auto& [key, value] : argParameters) parameters[key] = value;
  return AddPendingLinks(parameters, LinkType::Internal);
}

bool ZORLinkManager::TryAddPendingLink(const std::shared_ptr<PendingLink>& link) {
  if (link->linkConfig().usageLimit == LinkUsageLimit::OncePerSession && Contains(processedLinks, *link)) return false;
  const auto same = std::find_if(pendingLinks.begin(), pendingLinks.end(),
                                 [&link](const std::shared_ptr<PendingLink>& one) { return *one == *link; });
  if (same == pendingLinks.end()) {
    pendingLinks.push_back(link);
    return true;
  }
  // The same link has arrived twice. Keeps the copy with more parameters.
  if (link->GetQueryParameters().size() > (*same)->GetQueryParameters().size()) *same = link;
  return false;
}

bool ZORLinkManager::AddPendingLinks(const ZORLinkParameters& parameters, LinkType type) {
  const auto links = LinksOf(WithLowerKeys(parameters), type, DeeplinkOpenType::Application);
  if (links.empty()) return false;
  pendingLinks.insert(pendingLinks.end(), links.begin(), links.end());
  OnLinkReady();
  return true;
}

void ZORLinkManager::OnLinkReady() {
  if (!hasFirstUpdateFinished) {
    AttemptHandleLink(HandlingContext::BeforeDoFirstUpdate);
  } else if (const auto timers = ZORTimerManager::instance()) {
    timers->StartFrameTimer(1, {this, [this] { AttemptHandleLink(HandlingContext::LinkReceived); }});
  }
}

// --- Links that wait ---

void ZORLinkManager::OnFirstUpdateFinished() {
  AttemptHandleLink(HandlingContext::DoFirstUpdateFinished);
  hasFirstUpdateFinished = true;
}

bool ZORLinkManager::AttemptHandleLink(HandlingContext argContext) {
  if (std::exchange(handlingLink, true)) return false;
  bool isAnyHandled = false;
  const std::vector<std::shared_ptr<PendingLink>> offered = pendingLinks;  // a copy, since a handler may add links
  for (const std::shared_ptr<PendingLink>& link : offered) {
    const LinkConfig& config = link->linkConfig();
    if (!Has(config.handledContexts, argContext)) continue;
    const LinkStatus status = link->Offer(argContext);
    if (status != LinkStatus::Handle && status != LinkStatus::Cancel) continue;
    std::erase(pendingLinks, link);
    if (config.usageLimit == LinkUsageLimit::OncePerSession) processedLinks.push_back(link);
    if (status == LinkStatus::Cancel) continue;
    isAnyHandled = true;
    engine::Guard("A link that was followed", [&link] {
      ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::DL_SUCCESS,
                                    link->GetAnalyticsParameters());
    });
  }
  handlingLink = false;
  return isAnyHandled;
}

bool ZORLinkManager::IsLinkPending(std::string_view argKey, std::string_view argValue) const {
  const std::string key = engine::ToLower(argKey);
  return std::any_of(pendingLinks.begin(), pendingLinks.end(), [&](const std::shared_ptr<PendingLink>& link) {
    return link->handledKey() == key && link->handledValue() == argValue;
  });
}

}  // namespace ZOR

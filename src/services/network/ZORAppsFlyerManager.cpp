#include "services/network/ZORAppsFlyerManager.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "care/ZORUserDataRightsFlags.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr const char* APPSFLYER_DEEP_LINK_VALUE = "deep_link_value";
constexpr const char* APPSFLYER_CAMPAIGN = "campaign";
constexpr const char* APPSFLYER_STATUS = "af_status";
constexpr const char* APPSFLYER_NON_ORGANIC = "Non-organic";
constexpr int32_t MIN_SECONDS_BETWEEN_SESSIONS = 30;
// At the first start the ad library needs some time to get the player's id.
constexpr float SDK_START_DELAY = 7.0f;

engine::JavaClass Library() {
  return engine::JavaClass("attribution.AttributionLibrary");
}

bool IsEnabled() {
  return ZORAnalyticsManager::instance()->AreAnalyticsServicesEnabled({AnalyticsServices::AppsFlyer});
}

// A parameter as text. Empty when it is missing.
std::string TextOf(const ZORLinkParameters& parameters, std::string_view key) {
  const engine::Json* value = parameters.Find(key);
  return value && !value->isNull() ? engine::Format("{0}", *value) : std::string();
}

bool ParseParameters(const std::string& json, ZORLinkParameters& parameters) {
  engine::Json document;
  if (!engine::Json::Parse(json, document) || document.kind() != engine::Json::Kind::Object) return false;
  for (const auto& [key, value] : document.members()) parameters[key] = value;
  return true;
}

}  // namespace

// Brings the answers of the attribution library to the main thread.
class ZORAppsFlyerManager::Listener final : public engine::JavaProxy {
 public:
  explicit Listener(engine::Ref<ZORAppsFlyerManager> manager)
      : JavaProxy("attribution.AttributionListener"), _manager(manager) {
    On("onConversionDataSuccess", &Listener::onConversionDataSuccess);
    On("onConversionDataFail", &Listener::onConversionDataFail);
    On("onDeepLinking", &Listener::onDeepLinking);
  }

 private:
  void onConversionDataSuccess(std::string json) {
    engine::Frame::OnMainThread({_manager, [manager = _manager, json] { manager->OnConversionDataReceived(json); }});
  }
  void onConversionDataFail(std::string) {}
  void onDeepLinking(std::string status, bool isDeferred, std::string json) {
    engine::Frame::OnMainThread({_manager, [manager = _manager, status, isDeferred, json] {
                                   manager->OnUnifiedDeepLinkReceived(status, isDeferred, json);
                                 }});
  }

  const engine::Ref<ZORAppsFlyerManager> _manager;
};

ENGINE_COMPONENT(ZORAppsFlyerManager)

void ZORAppsFlyerManager::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("oneLinkBrandDomains", oneLinkBrandDomains);
}

// --- Start ---

void ZORAppsFlyerManager::Initialize() {
  if (std::exchange(hasInitStarted, true)) return;
  if (ZORAnalyticsManager::instance()->appsFlyerKSIDEventSent()) return InitSDK();
  appsFlyerSDKStartTimer = ZORTimerManager::instance()->StartCountdownTimer(SDK_START_DELAY, {this, [this] {
                                                                                                if (IsEnabled())
                                                                                                  InitSDK();
                                                                                              }});
}

void ZORAppsFlyerManager::InitSDK() {
  Library().Call("init", QUARROW_ATTRIBUTION_KEY, ZORGameManagerBase::instance()->GetAppStoreID(),
                 engine::Make<Listener>(this));
  if (!oneLinkBrandDomains.empty()) Library().Call("setOneLinkCustomDomain", oneLinkBrandDomains);
  Library().Call("setMinTimeBetweenSessions", MIN_SECONDS_BETWEEN_SESSIONS);
  Library().Call("setSharingFilterForPartners", ZORUserDataRightsFlags::CCPA_HasUserOptedOut() ? "all" : "");
  _isInitialized = true;

  const auto ads = ZORAdManager::instance();
  const std::string id = ads->GetKSXID();
  if (id.empty() && ads->AreAdsEnabled()) {
    ads->onKSXIDCached += {this, &ZORAppsFlyerManager::SetCustomerIdAndStartSDK};
  } else {
    SetCustomerIdAndStartSDK(id);
  }
}

void ZORAppsFlyerManager::SetCustomerIdAndStartSDK(const std::string& id) {
  isUserIdSet = true;
  if (!id.empty()) {
    Library().Call("setCustomerUserId", id);
    ZORAdManager::instance()->onKSXIDCached -= {this, &ZORAppsFlyerManager::SetCustomerIdAndStartSDK};
  }
  if (!std::exchange(_isStarted, true)) Library().Call("start");
  SendQueuedEvents();
  if (!id.empty()) ZORAnalyticsManager::instance()->LogAppsFlyerOneTimeEventForKSID();
}

void ZORAppsFlyerManager::StopSDK() {
  if (const auto timer = std::exchange(appsFlyerSDKStartTimer, nullptr)) timer->Stop();
  // Otherwise the library would start again when the player's id arrives.
  ZORAdManager::instance()->onKSXIDCached -= {this, &ZORAppsFlyerManager::SetCustomerIdAndStartSDK};
  Library().Call("stop");
  _isStarted = false;
}

std::string ZORAppsFlyerManager::GetAppsFlyerId() const {
  return _isInitialized && IsEnabled() ? Library().Call<std::string>("getAppsFlyerUID") : "";
}

// --- Events ---

bool ZORAppsFlyerManager::CanSendEvents() const {
  return _isStarted && isUserIdSet && IsEnabled();
}

void ZORAppsFlyerManager::LogEvent(std::string_view name, const ZOREventParameters& parameters) {
  appsFlyerEventQueue.Add({std::string(name), parameters});
  SendQueuedEvents();
}

void ZORAppsFlyerManager::SendQueuedEvents() {
  if (!CanSendEvents()) return;
  appsFlyerEventQueue.SendAll([](const Event& event) {
    engine::Json parameters = engine::Json::Object();
    for (const auto& [key, value] : event.parameters) parameters.Set(key, value);
    Library().Call("logEvent", event.name, parameters.ToText());
  });
}

// --- The ad that brought the player ---

void ZORAppsFlyerManager::OnConversionDataReceived(const std::string& json) {
  ZORLinkParameters data;
  // An error here must not stop OnConversionDataSuccess below, which follows the ad's link.
  engine::Guard("Conversion data", [&] {
    if (ParseParameters(json, data)) {
      ZORAnalyticsManager::instance()->HandleAppsFlyerConversionData(
          TextOf(data, APPSFLYER_STATUS), TextOf(data, "media_source"), TextOf(data, APPSFLYER_CAMPAIGN));
    } else {
      ZORLogger::LogError("Failed to parse the conversion data");
    }
  });
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::GET_CONVERSION_DATA,
                                ZORLinkManager::ConvertAppsFlyerParamsForAnalytics(data, {}));
  OnConversionDataSuccess(data);
}

// --- Deep links ---

// A deferred deep link comes from the ad that led to the installation. The library reports such a link in two ways, and
// only the first report is handled.
void ZORAppsFlyerManager::OnConversionDataSuccess(const ZORLinkParameters& conversionData) {
  const bool isFirstLaunch = engine::ToLower(TextOf(conversionData, "is_first_launch")) == "true";
  const bool isBrought = engine::EqualsIgnoringCase(TextOf(conversionData, APPSFLYER_STATUS), APPSFLYER_NON_ORGANIC);
  if (!isFirstLaunch || !isBrought || udlOutcome == UdlOutcome::FoundWithDeepLink ||
      !conversionData.Contains(APPSFLYER_DEEP_LINK_VALUE)) {
    return;
  }
  gcdAlreadyProcessed = true;
  ProcessDeepLink(DeeplinkOpenType::AppsFlyer_Deferred_GCD, conversionData);
}

void ZORAppsFlyerManager::OnUnifiedDeepLinkReceived(const std::string& status, bool isDeferred,
                                                    const std::string& json) {
  ZORLinkParameters parameters;
  if (status != "FOUND" || !ParseParameters(json, parameters)) {
    if (status != "NOT_FOUND") ZORLogger::LogErrorFormat("A deep link failed: {0}", status);
    udlOutcome = UdlOutcome::NoDeepLink;
    return;
  }
  if (!isDeferred) return ProcessDeepLink(DeeplinkOpenType::AppsFlyer_Direct, std::move(parameters));
  if (gcdAlreadyProcessed) return;
  udlOutcome =
      TextOf(parameters, APPSFLYER_DEEP_LINK_VALUE).empty() ? UdlOutcome::NoDeepLink : UdlOutcome::FoundWithDeepLink;
  ProcessDeepLink(DeeplinkOpenType::AppsFlyer_Deferred_UDL, std::move(parameters));
}

void ZORAppsFlyerManager::ProcessDeepLink(DeeplinkOpenType openType, ZORLinkParameters parameters) const {
  const auto links = ZORLinkManager::instance();
  links->SetDeeplinkOpenType(openType);
  links->OnDeepLinkReceived(GetDeeplinkParameters(openType, std::move(parameters)));
}

ZORLinkParameters ZORAppsFlyerManager::GetDeeplinkParameters(DeeplinkOpenType openType, ZORLinkParameters parameters) {
  // A link that opens the game keeps its parameters without a value. A link from before the installation loses them.
  const bool isDirect = openType == DeeplinkOpenType::AppsFlyer_Direct;
  if (isDirect) {
    if (!parameters.Contains(ZORLinkManager::LAUNCH_URL_KEY)) ZORLogger::LogWarning("No valid link");
    for (const auto& [key, value] :
         ZORLinkManager::ParseUrlQueryString(TextOf(parameters, ZORLinkManager::LAUNCH_URL_KEY))) {
      parameters.Add(key, value);
    }
  }
  ZORLinkParameters result;
  for (const auto& [key, value] : parameters) {
    if (std::string text = TextOf(parameters, key); isDirect || !text.empty()) result[key] = std::move(text);
  }
  for (const char* key : {APPSFLYER_DEEP_LINK_VALUE, APPSFLYER_CAMPAIGN}) {
    const std::string value = TextOf(parameters, key);
    if (value.empty()) continue;
    result[ZORLinkManager::UA_CAMPAIGN_KEY] = value;
    break;
  }
  return result;
}

}  // namespace ZOR

#include "services/network/ZORAnalyticsManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Messages.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoGameList.h"
#include "services/network/KSESManager.h"
#include "services/network/TreasureDataManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAppsFlyerManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "services/network/ZORFirebaseAnalyticsManager.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"

namespace ZOR {

namespace {

constexpr const char* EVENT_NAME_KEY = "td_session_event";
constexpr std::string_view PARAMETER_PREFIX = "parameter_";
constexpr const char* NO_ADVERTISING_ID = "00000000-0000-0000-0000-000000000000";
constexpr const char* SESSION_CHANGED_COUNTER_KEY = "session_changed_counter_key";
constexpr float EXPENSIVE_EVENTS_DELAY = 1.5f;

bool Shares(AnalyticsServices services, AnalyticsServices other) {
  return (static_cast<int32_t>(services) & static_cast<int32_t>(other)) != 0;
}

AnalyticsServices Without(AnalyticsServices services, AnalyticsServices other) {
  return static_cast<AnalyticsServices>(static_cast<int32_t>(services) & ~static_cast<int32_t>(other));
}

// Prepares an event for TreasureData. Each key begins with "parameter_", and the event's name is one more value.
template <class Parameters>
ZORTypedEventParameters ForPipeline(std::string_view eventName, const Parameters& parameters) {
  ZORTypedEventParameters event;
  for (const auto& [key, value] : parameters) {
    event[key.starts_with(PARAMETER_PREFIX) ? key : std::string(PARAMETER_PREFIX) + key] = value;
  }
  event[EVENT_NAME_KEY] = eventName;
  return event;
}

template <class Parameters>
ZORTypedEventParameters Typed(const Parameters& parameters) {
  ZORTypedEventParameters typed;
  for (const auto& [key, value] : parameters) typed[key] = value;
  return typed;
}

std::string TextOf(const engine::Json& value) {
  return value.isNull() ? std::string() : engine::Format("{0}", value);
}

ZOREventParameters WithMissing(ZOREventParameters parameters, const ZOREventParameters& additional) {
  for (const auto& [key, value] : additional) parameters.Add(key, value);
  return parameters;
}

void LogToCrashReporter(std::string_view eventName) {
  ZORFirebaseCrashlyticsHandler::Log("[Analytics] " + std::string(eventName));
}

// Adds the names in a remote parameter, which are separated by commas.
void AppendNames(const char* key, std::vector<std::string>& names) {
  for (const std::string& name :
       engine::Split(ZORAdManager::GetAdParamString(key, ""), ",", engine::EmptyParts::Drop)) {
    names.emplace_back(engine::Trim(name));
  }
}

}  // namespace

engine::PerGame<engine::Callback<std::string_view, AnalyticsServices, const ZORTypedEventParameters&>>
    ZORAnalyticsManager::OnAnalyticsEventLogged;

ENGINE_COMPONENT(ZORAnalyticsManager)
ENGINE_MESSAGE(ZORAnalyticsManager, OnDeviceAdvertisingId)

void ZORAnalyticsManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("treasureDataManager", treasureDataManager);
  fields("firebaseAnalyticsManager", firebaseAnalyticsManager);
  fields("appsFlyerManager", appsFlyerManager);
  fields("defaultBlockedAnalyticsEvents", defaultBlockedAnalyticsEvents);
}

// --- Events ---

void ZORAnalyticsManager::LogEvent(AnalyticsServices argServices, std::string_view argEventName,
                                   const ZOREventParameters& argParameters) {
  const auto manager = instance();
  if (!manager || manager->ShouldFilterOutEvent(argEventName)) return;
  if (Shares(argServices, AnalyticsServices::TreasureData)) {
    manager->LogTreasureDataEvent(ForPipeline(argEventName, argParameters));
  }
  if (Shares(argServices, AnalyticsServices::Firebase)) {
    manager->LogFirebaseAnalyticsEvent(argEventName, Typed(argParameters));
  }
  if (Shares(argServices, AnalyticsServices::AppsFlyer)) manager->LogAppsFlyerEvent(argEventName, argParameters);
  LogToCrashReporter(argEventName);
}

void ZORAnalyticsManager::LogDealEvent(std::string_view argEventName, const ZOREventParameters& argParameters) {
  const bool isForFirebase = instance() && instance()->shouldSendFirebaseDealEvents();
  LogEvent(isForFirebase ? AnalyticsServices::FirebaseAndTD : AnalyticsServices::TreasureData, argEventName,
           argParameters);
}

// If argServices doesn't contain Flurry, the event isn't checked against the list of blocked events and never goes to
// AppsFlyer.
void ZORAnalyticsManager::LogEventWithTypedParameters(AnalyticsServices argServices, std::string_view argEventName,
                                                      const ZORTypedEventParameters& argParameters) {
  const auto manager = instance();
  if (!manager) return;
  if (Shares(argServices, AnalyticsServices::TreasureData) && manager->IsEnabled(AnalyticsServices::TreasureData)) {
    manager->LogTreasureDataEvent(ForPipeline(argEventName, argParameters));
    argServices = Without(argServices, AnalyticsServices::TreasureData);
  }
  if (Shares(argServices, AnalyticsServices::Firebase)) {
    manager->LogFirebaseAnalyticsEvent(argEventName, argParameters);
  }
  if (!Shares(argServices, AnalyticsServices::Flurry)) return LogToCrashReporter(argEventName);

  ZOREventParameters texts;
  for (const auto& [key, value] : argParameters) texts[key] = TextOf(value);
  LogEvent(Without(argServices, AnalyticsServices::Firebase), argEventName, texts);
}

void ZORAnalyticsManager::LogTreasureDataEvent(ZORTypedEventParameters argParameters) {
  if (!IsEnabled(AnalyticsServices::TreasureData) || !treasureDataManager) return;
  try {
    treasureDataManager->LogEvent(argParameters);
    if (const engine::Json* name = argParameters.Find(EVENT_NAME_KEY)) {
      (*OnAnalyticsEventLogged)(name->AsText(), AnalyticsServices::TreasureData, argParameters);
    }
    CountSession();
  } catch (...) {
    ZORLogger::LogException("LogTreasureDataEvent", "An event was lost");
  }
}

// Counts a session at its first event.
void ZORAnalyticsManager::CountSession() {
  const std::string session = KSESManager::instance()->GetKSESSessionID();
  if (session.empty() || session == lastKnownSessionID) return;
  lastKnownSessionID = session;
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::Sessions, ++sessionHasChangedCounter);
}

void ZORAnalyticsManager::LogFirebaseAnalyticsEvent(std::string_view argEventName,
                                                    const ZORTypedEventParameters& argParameters) {
  if (!IsEnabled(AnalyticsServices::Firebase) || !firebaseAnalyticsManager) return;
  try {
    firebaseAnalyticsManager->LogEvent(argEventName, argParameters);
  } catch (...) {
    ZORLogger::LogException("LogFirebaseAnalyticsEvent", "An event was lost");
  }
}

void ZORAnalyticsManager::LogAppsFlyerEvent(std::string_view argEventName, const ZOREventParameters& argParameters) {
  if (!IsEnabled(AnalyticsServices::AppsFlyer) || !appsFlyerManager) return;
  try {
    appsFlyerManager->LogEvent(argEventName, argParameters);
    (*OnAnalyticsEventLogged)(argEventName, AnalyticsServices::AppsFlyer, Typed(argParameters));
  } catch (...) {
    ZORLogger::LogException("LogAppsFlyerEvent", "An event was lost");
  }
}

bool ZORAnalyticsManager::ShouldFilterOutEvent(std::string_view argEventName) const {
  const auto contains = [argEventName](const std::vector<std::string>& names) {
    return std::find(names.begin(), names.end(), argEventName) != names.end();
  };
  return contains(remoteBlockedAnalyticsEvents) ||
         (contains(defaultBlockedAnalyticsEvents) && !contains(remoteAllowedAnalyticsEvents));
}

ZOREventParameters ZORAnalyticsManager::GetPopupShownParams(std::string_view argPopupName) const {
  ZOREventParameters parameters = {{ZORAnalyticsKeys::POPUP_NAME_PARAM_KEY, std::string(argPopupName)}};
  const auto jigsaws = Available<ZORJigsawEventsManager>();
  if (jigsaws && argPopupName == ZORAnalyticsKeys::JIGSAW_EVENT_FIRST_PROMPT) {
    return WithMissing(std::move(parameters), jigsaws->CreateJigsawAnalyticsParams());
  }
  return parameters;
}

ZOREventParameters ZORAnalyticsManager::GetPopupClickedParams(std::string_view argPopupName,
                                                              std::string_view argOptionName) const {
  ZOREventParameters parameters = GetPopupShownParams(argPopupName);
  parameters.Add(ZORAnalyticsKeys::POPUP_OPTION_PARAM_KEY, std::string(argOptionName));
  return parameters;
}

void ZORAnalyticsManager::FirePopupShownEvent(std::string_view argPopupName) {
  const auto manager = instance();
  if (!manager) return;
  LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::POPUP_SHOWN, manager->GetPopupShownParams(argPopupName));
}

void ZORAnalyticsManager::FirePopupShownEvent(std::string_view argPopupName,
                                              const ZOREventParameters& argAdditionalParameters) {
  const auto manager = instance();
  if (!manager) return;
  LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::POPUP_SHOWN,
           WithMissing(manager->GetPopupShownParams(argPopupName), argAdditionalParameters));
}

void ZORAnalyticsManager::FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName) {
  const auto manager = instance();
  if (!manager) return;
  LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::POPUP_CLICKED,
           manager->GetPopupClickedParams(argPopupName, argOptionName));
}

void ZORAnalyticsManager::FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName,
                                                const ZOREventParameters& argAdditionalParameters) {
  const auto manager = instance();
  if (!manager) return;
  LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::POPUP_CLICKED,
           WithMissing(manager->GetPopupClickedParams(argPopupName, argOptionName), argAdditionalParameters));
}

// --- Services ---

void ZORAnalyticsManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  _conversionAnalytics = CreateConversionAnalytics();
}

std::unique_ptr<ZORConversionValueAnalytics> ZORAnalyticsManager::CreateConversionAnalytics() const {
  return std::make_unique<ZORConversionValueAnalytics>();
}

bool ZORAnalyticsManager::IsEnabled(AnalyticsServices service) const {
  return Shares(enabledServices, service);
}

void ZORAnalyticsManager::Disable(AnalyticsServices service) {
  enabledServices = Without(enabledServices, service);
}

bool ZORAnalyticsManager::AreAnalyticsServicesEnabled(std::initializer_list<AnalyticsServices> argServices) const {
  return argServices.size() > 0 && std::all_of(argServices.begin(), argServices.end(),
                                               [this](AnalyticsServices service) { return IsEnabled(service); });
}

void ZORAnalyticsManager::DoFirstUpdate() {
  RequestAdvertisingID({this, &ZORAnalyticsManager::InitializeSDKManagers});
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORAnalyticsManager::OnAdParamsReady});
  ZORCrossPromoGameList::SendInstalledGameCheckEvent();
}

void ZORAnalyticsManager::InitializeSDKManagers() {
  if (!appsFlyerEnabled || !appsFlyerManager) {
    Disable(AnalyticsServices::AppsFlyer);
  } else {
    appsFlyerManager->Initialize();
  }

  if (!treasureDataEnabled || !treasureDataManager) {
    treasureDataManager = nullptr;
    Disable(AnalyticsServices::TreasureData);
  }
  if (IsEnabled(AnalyticsServices::TreasureData)) {
    treasureDataManager->SetAnalyticsTrafficEnabled(treasureDataTrafficEnabled);
    treasureDataManager->Initialize({this, &ZORAnalyticsManager::PopulatePlayerData});
  }

  if (!firebaseAnalyticsEnabled || !firebaseAnalyticsManager) {
    Disable(AnalyticsServices::Firebase);
  } else {
    firebaseAnalyticsManager->Initialize();
  }
  DelegateExtensions::InvokeAndClear(onSDKsInitialized);
}

void ZORAnalyticsManager::OnAdParamsReady() {
  struct RemoteSwitch {
    const char* key;
    bool ZORAnalyticsManager::*value;
    AnalyticsServices service;
  };
  static constexpr RemoteSwitch SWITCHES[] = {
      {"treasuredata", &ZORAnalyticsManager::treasureDataEnabled, AnalyticsServices::TreasureData},
      {"TDAnalyticsTrafficEnabled", &ZORAnalyticsManager::treasureDataTrafficEnabled, AnalyticsServices::None},
      {"firebaseAnalytics", &ZORAnalyticsManager::firebaseAnalyticsEnabled, AnalyticsServices::Firebase},
      {"appsflyer", &ZORAnalyticsManager::appsFlyerEnabled, AnalyticsServices::AppsFlyer},
  };
  for (const RemoteSwitch& one : SWITCHES) {
    this->*one.value = ZORAdManager::GetAdParamBool(one.key, true);
    if (!(this->*one.value)) Disable(one.service);
  }
  EHMIEventFlags = ZORAdManager::GetAdParamString("KochavaEHMI", "");
  AppendNames("RemoteAnalyticsAllowed", remoteAllowedAnalyticsEvents);
  AppendNames("RemoteAnalyticsBlocked", remoteBlockedAnalyticsEvents);
}

void ZORAnalyticsManager::SendQueuedEvents() {
  if (IsEnabled(AnalyticsServices::TreasureData)) SendExpensiveEventsImmediate();
}

void ZORAnalyticsManager::SendExpensiveEventsImmediate() {
  if (treasureDataManager) treasureDataManager->SendQueuedEvents();
}

void ZORAnalyticsManager::StartSendingExpensiveEvents() {
  if (!treasureDataManager) return;
  treasureDataManager->ResetFlushTimeTo(EXPENSIVE_EVENTS_DELAY);
  treasureDataManager->enabled(true);
}

void ZORAnalyticsManager::StopSendingExpensiveEvents() {
  if (treasureDataManager) treasureDataManager->enabled(false);
}

void ZORAnalyticsManager::OnAppPause() {
  LogToCrashReporter("App was paused");
}

void ZORAnalyticsManager::OnAppResume() {
  if (treasureDataManager) treasureDataManager->SendQueuedEvents();
  LogToCrashReporter("App was resumed");
}

// --- Ids of the player and the device ---

void ZORAnalyticsManager::RequestAdvertisingID(engine::Callback<> argOnReady) {
  onAdvertisingInfoReady.Unsubscribe(argOnReady);
  onAdvertisingInfoReady.Subscribe(std::move(argOnReady));
  engine::JavaClass(ZORUtil::ZOR_ANDROID_NATIVE_UTILS_CLASS).Call("RequestDeviceAdvertisingId");
}

void ZORAnalyticsManager::RefreshAdvertisingIDAsync(engine::Callback<> argOnReady) {
  onAdvertisingInfoReady.Clear();
  RequestAdvertisingID(std::move(argOnReady));
}

void ZORAnalyticsManager::OnDeviceAdvertisingId(const std::string& argId) {
  _advertisingTrackingLimited =
      engine::JavaClass(ZORUtil::ZOR_ANDROID_NATIVE_UTILS_CLASS).Call<bool>("IsLimitAdTrackingEnabled");
  _advertisingID = argId.empty() ? NO_ADVERTISING_ID : argId;
  isAdvertisingIDReady = true;
  DelegateExtensions::InvokeAndClear(onAdvertisingInfoReady);
}

void ZORAnalyticsManager::AddCallbackForAdvertisingIdFetched(engine::Callback<> argOnReady) {
  if (isAdvertisingIDReady) {
    argOnReady();
  } else {
    onSDKsInitialized += std::move(argOnReady);
  }
}

bool ZORAnalyticsManager::TreasureDataIsInitialized() const {
  return treasureDataManager && treasureDataManager->IsInitialized();
}

std::string ZORAnalyticsManager::GetFirebaseAnalyticsID() const {
  return firebaseAnalyticsManager ? firebaseAnalyticsManager->instanceId() : std::string();
}

std::string ZORAnalyticsManager::GetAppsFlyerId() const {
  return appsFlyerManager ? appsFlyerManager->GetAppsFlyerId() : std::string();
}

bool ZORAnalyticsManager::IsAppsFlyerInitialized() const {
  return appsFlyerManager && appsFlyerManager->isInitialized();
}

bool ZORAnalyticsManager::IsAppsFlyerStarted() const {
  return appsFlyerManager && appsFlyerManager->isStarted();
}

void ZORAnalyticsManager::StopAppsFlyerSDK() {
  if (appsFlyerManager) appsFlyerManager->StopSDK();
}

void ZORAnalyticsManager::LogAppsFlyerOneTimeEventForKSID() {
  if (std::exchange(_appsFlyerKSIDEventSent, true)) return;
  LogAppsFlyerEvent("KSID_Set");
}

void ZORAnalyticsManager::HandleAppsFlyerConversionData(const std::string& status, const std::string& mediaSource,
                                                        const std::string& campaign) {
  appsFlyerStatus = status;
  appsFlyerMediaSource = mediaSource;
  appsFlyerCampaign = campaign;
  ZORAdManager::SetUASource(mediaSource);
  hasReceivedAppsFlyerConversionData = true;
  DelegateExtensions::InvokeAndClear(onAppsFlyerConversionDataReceived);
  ZORGameManagerBase::instance()->SavePreferences({.force = true});
}

void ZORAnalyticsManager::RegisterOnAppsFlyerConversionDataReceivedCB(engine::Callback<> argCallback) {
  if (hasReceivedAppsFlyerConversionData) return argCallback();
  onAppsFlyerConversionDataReceived.Unsubscribe(argCallback);
  onAppsFlyerConversionDataReceived.Subscribe(std::move(argCallback));
}

std::string ZORAnalyticsManager::GetConnectionType() {
  switch (engine::Device::reachability()) {
    case engine::Reachability::None:
      return "notreachable";
    case engine::Reachability::Carrier:
      return "mobile";
    case engine::Reachability::LocalNetwork:
      return "wireless";
  }
  return {};
}

ZOREventParameters ZORAnalyticsManager::ConvertParameters(const ZORTypedEventParameters& argSource,
                                                          const ZOREventParameters& argConversionKeys,
                                                          ZOREventParameters argResult) {
  for (const auto& [sourceKey, targetKey] : argConversionKeys) {
    const engine::Json* value = argSource.Find(sourceKey);
    const std::string text = value ? TextOf(*value) : std::string();
    if (!text.empty()) argResult[targetKey] = text;
  }
  return argResult;
}

// --- Saving ---

void ZORAnalyticsManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetBool("TreasureDataEnabled", treasureDataEnabled);
  argWriter.SetBool("TreasureDataTrafficEnabled", treasureDataTrafficEnabled);
  if (treasureDataManager) treasureDataManager->SaveData();
  argWriter.SetBool("FirebaseAnalyticsEnabled", firebaseAnalyticsEnabled);
  argWriter.SetBool("AppsFlyerEnabled", appsFlyerEnabled);
  argWriter.SetBool("KSID_Sent_Key", _appsFlyerKSIDEventSent);
  argWriter.SetString("appsflyer_status", appsFlyerStatus);
  argWriter.SetString("appsflyer_media_source", appsFlyerMediaSource);
  argWriter.SetString("appsflyer_campaign", appsFlyerCampaign);
  argWriter.SetBool("appsflyer_conversion_data_received", hasReceivedAppsFlyerConversionData);
  SaveMilestones(argWriter);
  argWriter.SetInt(SESSION_CHANGED_COUNTER_KEY, sessionHasChangedCounter);
  _conversionAnalytics->SaveMyData(argWriter);
  argWriter.SetString("ua_campaign", uaCampaign);
  argWriter.SetString("ua_source", uaSource);
}

void ZORAnalyticsManager::LoadMyData(ZAVIStorageReader& argReader) {
  treasureDataEnabled = argReader.GetBool("TreasureDataEnabled", true);
  treasureDataTrafficEnabled = argReader.GetBool("TreasureDataTrafficEnabled", true);
  if (treasureDataManager) treasureDataManager->LoadData();
  firebaseAnalyticsEnabled = argReader.GetBool("FirebaseAnalyticsEnabled", true);
  appsFlyerEnabled = argReader.GetBool("AppsFlyerEnabled", true);
  _appsFlyerKSIDEventSent = argReader.GetBool("KSID_Sent_Key", false);
  appsFlyerStatus = argReader.GetString("appsflyer_status", "");
  appsFlyerMediaSource = argReader.GetString("appsflyer_media_source", "");
  appsFlyerCampaign = argReader.GetString("appsflyer_campaign", "");
  hasReceivedAppsFlyerConversionData = argReader.GetBool("appsflyer_conversion_data_received", false);
  LoadMilestones(argReader);
  sessionHasChangedCounter = argReader.GetInt(SESSION_CHANGED_COUNTER_KEY, 0);
  _conversionAnalytics->LoadMyData(argReader);
  uaCampaign = argReader.GetString("ua_campaign", uaCampaign);
  uaSource = argReader.GetString("ua_source", uaSource);
}

}  // namespace ZOR

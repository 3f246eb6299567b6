#include "services/network/ZORFirebaseAnalyticsManager.h"

#include <stdexcept>

#include "care/ZORUserDataRightsFlags.h"
#include "engine/device/Java.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseHandler.h"

namespace ZOR {

namespace {

constexpr size_t LONGEST_NAME = 40;

engine::JavaClass Library() {
  return engine::JavaClass("reporting.Analytics");
}

bool IsLetter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

bool IsTaken(const engine::Json& value) {
  using Kind = engine::Json::Kind;
  const Kind kind = value.kind();
  return kind == Kind::Null || kind == Kind::Text || kind == Kind::Whole || kind == Kind::Fraction;
}

}  // namespace

ENGINE_COMPONENT(ZORFirebaseAnalyticsManager)

void ZORFirebaseAnalyticsManager::Initialize() {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    OnFirebaseInitialized();
  } else {
    ZORFirebaseHandler::AddOnFirebaseInitializedListener({this, &ZORFirebaseAnalyticsManager::OnFirebaseInitialized});
  }
}

void ZORFirebaseAnalyticsManager::OnFirebaseInitialized() {
  const bool isEnabled = ZORAnalyticsManager::instance()->AreAnalyticsServicesEnabled({AnalyticsServices::Firebase});
  Library().Call("setCollectionEnabled", isEnabled);
  Library().Call("setConsent", isEnabled && !ZORUserDataRightsFlags::CCPA_HasUserOptedOut());
  if (!isEnabled) return;
  _instanceId = Library().Call<std::string>("getInstanceId");
  SendQueuedEvents();
}

std::string ZORFirebaseAnalyticsManager::SanitizeFirebaseEventName(std::string_view name) {
  if (name.empty() || name.size() > LONGEST_NAME || !IsLetter(name[0])) return {};
  std::string clean(name);
  std::replace(clean.begin(), clean.end(), ' ', '_');
  const bool isClean =
      std::all_of(clean.begin(), clean.end(), [](char c) { return IsLetter(c) || (c >= '0' && c <= '9') || c == '_'; });
  return isClean ? clean : std::string();
}

void ZORFirebaseAnalyticsManager::LogEvent(std::string_view name, const ZORTypedEventParameters& parameters) {
  std::string cleanName = SanitizeFirebaseEventName(name);
  if (cleanName.empty()) return;
  engine::Json event = engine::Json::Object();
  for (const auto& [key, value] : parameters) {
    const std::string cleanKey = SanitizeFirebaseEventName(key);
    if (cleanKey.empty()) continue;
    if (!IsTaken(value)) throw std::invalid_argument(engine::Format("{0}: {1} is unexpected", key, value));
    event.Set(cleanKey, value);
  }
  firebaseAnalyticsEventQueue.Add({std::move(cleanName), std::move(event)});
  SendQueuedEvents();
}

void ZORFirebaseAnalyticsManager::SendQueuedEvents() {
  if (!ZORFirebaseHandler::isFirebaseInitialized()) return;
  firebaseAnalyticsEventQueue.SendAll(
      [](const Event& event) { Library().Call("logEvent", event.name, event.parameters.ToText()); });
}

}  // namespace ZOR

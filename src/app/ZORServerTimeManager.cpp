#include "app/ZORServerTimeManager.h"

#include <optional>
#include <string_view>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

namespace {

// If the server hasn't answered after this time, the device's clock is used, since players may be waiting.
constexpr int32_t TIME_OUT_SECONDS = 5;

// Reads the seconds since 1970 from an answer such as "<string>1709640000</string>".
std::optional<engine::DateTime> ReadTime(std::string_view body) {
  constexpr std::string_view START = "<string>";
  const size_t start = body.find(START);
  if (start == std::string_view::npos) return {};
  const std::string_view rest = body.substr(start + START.size());
  const size_t length = rest.find("</string>");
  int64_t seconds = 0;
  if (length == std::string_view::npos || !engine::ParseWhole(rest.substr(0, length), seconds)) return {};
  const engine::DateTime time = engine::DateTime::FromUnixSeconds(static_cast<double>(seconds));
  if (time.ToUnixSeconds() != seconds) return {};  // the number is too large for a date
  return time;
}

}  // namespace

ENGINE_COMPONENT(ZORServerTimeManager)

void ZORServerTimeManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields.Needs("baseURL", baseURL);
  fields.Needs("getTimeURL", getTimeURL);
}

void ZORServerTimeManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  FetchLatestTimeIfNeeded();
}

engine::DateTime ZORServerTimeManager::currentTime() const {
  if (!hasEverReceivedServerTime()) return ZORDateTime::Now();
  return serverTime.AddSeconds(engine::Clock::realtimeSinceStartup() - lastServerRequestTime).ToLocalTime();
}

engine::DateTime ZORServerTimeManager::Now() {
  return instance() ? instance()->currentTime() : ZORDateTime::Now();
}

engine::DateTime ZORServerTimeManager::lastServerTime() const {
  return hasEverReceivedServerTime() ? serverTime.ToLocalTime() : engine::DateTime();
}

void ZORServerTimeManager::FetchLatestTime(TimeRequestCompleted argOnCompleted) {
  lastKnownServerTimeRequestTimeThisSession = engine::Clock::realtimeSinceStartup();
  const std::string address = baseURL ? baseURL->platformValue() : "";
  if (address.empty()) return DelegateExtensions::InvokeNullCheck(argOnCompleted, lastServerTime(), false);
  areThereActiveRequestForServerTime = true;
  ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::GET, address, getTimeURL ? getTimeURL->platformValue() : "",
      {this,
       [this, argOnCompleted](const ZAVRESTResponse& response) {
         HandleResponse(response);
         DelegateExtensions::InvokeNullCheck(argOnCompleted, lastServerTime(), internalLastRequestSucceeded);
       }},
      {}, TIME_OUT_SECONDS);
}

void ZORServerTimeManager::HandleResponse(const ZAVRESTResponse& response) {
  areThereActiveRequestForServerTime = false;
  std::optional<engine::DateTime> time;
  if (response.responseStatus == ZORResponseStatus::Completed) time = ReadTime(response.content);
  internalLastRequestSucceeded = _lastRequestTrusted = time.has_value();
  if (!time) return;
  serverTime = *time;
  lastServerRequestTime = engine::Clock::realtimeSinceStartup();
}

void ZORServerTimeManager::FetchLatestTimeIfNeeded() {
  if (!internalLastRequestSucceeded) FetchLatestTime();
}

void ZORServerTimeManager::PerformTimeDependentAction(TimeRequestCompleted argAction) {
  if (internalLastRequestSucceeded) return argAction(lastServerTime(), true);
  FetchLatestTime({this, [argAction](engine::DateTime time, bool hasSucceeded) {
                     argAction(hasSucceeded ? time : engine::DateTime(), hasSucceeded);
                   }});
}

bool ZORServerTimeManager::HasEnoughTimePassedSinceLastServerTimeRequest(int32_t argRequiredMinutes) const {
  const double seconds = engine::Clock::realtimeSinceStartup() - lastKnownServerTimeRequestTimeThisSession;
  return !areThereActiveRequestForServerTime && seconds / 60.0 >= argRequiredMinutes;
}

void ZORServerTimeManager::OnResume() {
  _lastRequestTrusted = false;
  FetchLatestTime();
}

}  // namespace ZOR

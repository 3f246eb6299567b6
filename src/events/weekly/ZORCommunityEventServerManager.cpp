#include "events/weekly/ZORCommunityEventServerManager.h"

#include "engine/core/Format.h"
#include "engine/core/Json.h"
#include "engine/scene/Fields.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZAVRESTResponse.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {
namespace {

constexpr const char* REQUEST_FORMAT_VERSION = "0";

std::string FormatDate(engine::DateTime date) {
  return engine::Format("{0:D4}-{1:D2}-{2:D2}", date.year(), date.month(), date.day());
}

// The total of all players, or -1 when the answer doesn't contain it.
int32_t GetStatValue(const engine::Json& content, int32_t statistic) {
  for (const engine::Json& stat : content["payload"]["event_obj"]["stats"].items()) {
    if (stat["stat_id"].AsWhole(-1) == statistic) return static_cast<int32_t>(stat["value"].AsWhole(-1));
  }
  return -1;
}

}  // namespace

bool ZORCommunityEventServerConfiguration::HasServer() const {
  return baseURL && !baseURL->platformValue().empty();
}

void ZORCommunityEventServerConfiguration::Fields(engine::FieldVisitor& fields) {
  fields("baseURL", baseURL);
  fields("requestUrl", requestUrl);
  fields("gameId", gameId);
  fields("timeOutSeconds", timeOutSeconds);
  fields("requestFailureRetrySeconds", requestFailureRetrySeconds);
  fields("minimumRequestCycleSeconds", minimumRequestCycleSeconds);
}

// --- When to ask the server ---

void ZORCommunityEventServerManager::DoUpdateCycleServerRequest() {
  const RequestType type =
      didMakeAtLeastOneUpdateValuesRequest ? RequestType::UpdateValuesEveryCycle : RequestType::UpdateValuesAtStartup;
  if (activeEvent && CheckIfShouldMakeRequest(type)) SendRequestToServer(type, 0);
}

void ZORCommunityEventServerManager::PostStatsToCommunity(int32_t wins) {
  if (activeEvent && CheckIfShouldMakeRequest(RequestType::PostStats)) {
    SendRequestToServer(RequestType::PostStats, wins);
  }
}

// Called in each frame, so the cheap checks come first.
bool ZORCommunityEventServerManager::CheckIfShouldMakeRequest(RequestType type) const {
  using Status = ZORTimedEventStatus;
  const Status status = activeEvent->currentEventStatus();
  if (type == RequestType::PostStats) return status == Status::Playable && ZORUtil::IsInternetAvailable();
  if (status < Status::Playable || isUpdateValuesRequestActive) return false;
  if (type == RequestType::UpdateValuesEveryCycle) {
    const int32_t pause = didLastUpdateValuesTimeout ? configuration.requestFailureRetrySeconds
                                                     : configuration.minimumRequestCycleSeconds;
    const double since = (ZORDateTime::Now() - activeEvent->lastRequestTime).totalSeconds();
    if (since >= 0.0 && since < pause) return false;  // negative after the clock was set back
  }
  return ZORUtil::IsInternetAvailable();
}

// --- Asking the server ---

void ZORCommunityEventServerManager::SendRequestToServer(RequestType type, int32_t wins) {
  const ZORCommunityEventDefinition& event = activeEvent->eventDefinition();
  ZORNetworkingManager::Query query = {{"v", REQUEST_FORMAT_VERSION},
                                       {"g", std::to_string(configuration.gameId)},
                                       {"e", std::to_string(event.serverEventId)},
                                       {"p", event.usesSharedPlatform ? "both" : "android"},
                                       {"sd", FormatDate(event.startDate)},
                                       {"ed", FormatDate(event.endDate)},
                                       {"s[0]", std::to_string(static_cast<int32_t>(event.goalType))},
                                       {"sv[0]", std::to_string(wins)}};
  query["signature"] =
      ZORUtil::CalcServerSignatureFromDictionary(query, ZORUtil::SignedText::ValuesOnly, QUARROW_COMMUNITY_SALT);
  if (type != RequestType::PostStats) isUpdateValuesRequestActive = didMakeAtLeastOneUpdateValuesRequest = true;
  activeEvent->lastRequestTime = ZORDateTime::Now();
  ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::GET, configuration.baseURL->platformValue(),
      configuration.requestUrl ? configuration.requestUrl->platformValue() : "",
      {this,
       [this, type, asked = activeEvent](const ZAVRESTResponse& response) { ParseResponse(type, response, asked); }},
      query, configuration.timeOutSeconds);
}

void ZORCommunityEventServerManager::ParseResponse(RequestType type, const ZAVRESTResponse& response,
                                                   const engine::Ref<Data>& event) {
  const bool isUpdate = type != RequestType::PostStats;
  if (isUpdate) isUpdateValuesRequestActive = false;
  if (response.responseStatus != ZORResponseStatus::Completed) {
    if (isUpdate && response.responseStatus == ZORResponseStatus::TimedOut) didLastUpdateValuesTimeout = true;
    return;
  }
  didLastUpdateValuesTimeout = false;
  engine::Json content;
  std::string error;
  if (!engine::Json::Parse(response.content, content, &error)) {
    return ZORLogger::LogErrorFormat("Community Event | Unable to deserialize server JSON: {0}", error);
  }
  if (!event || event != activeEvent) return;
  const int32_t total = GetStatValue(content, static_cast<int32_t>(event->eventDefinition().goalType));
  if (total >= 0) event->SetCommunityValue(total);
}

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

class ZAVRESTResponse;
class ZORCommunityEventData;
class ZORPlatformStrings;

// Where the service of community events is, and how often it is asked. Without an address there are no such events.
struct ZORCommunityEventServerConfiguration {
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> requestUrl;
  int32_t gameId = 1;
  int32_t timeOutSeconds = 5;
  int32_t requestFailureRetrySeconds = 300;
  int32_t minimumRequestCycleSeconds = 3600;

  bool HasServer() const;
  void Fields(engine::FieldVisitor& fields);
};

// Tells the service of the player's wins, and hears from it what all players have reached. A win that can't be told is
// not told later.
class ZORCommunityEventServerManager final : public engine::Object {
 public:
  using Data = ZORCommunityEventData;

  explicit ZORCommunityEventServerManager(const ZORCommunityEventServerConfiguration& configuration)
      : configuration(configuration) {}

  // The event for which wins count, or null. Answers that come for another event are ignored.
  void SetActiveEvent(engine::Ref<Data> event) { activeEvent = event; }
  // At the start, and from then on once in a while.
  void DoUpdateCycleServerRequest();
  void PostStatsToCommunity(int32_t wins);

 private:
  enum class RequestType : int32_t { UpdateValuesAtStartup = 0, UpdateValuesEveryCycle = 1, PostStats = 2 };

  bool CheckIfShouldMakeRequest(RequestType type) const;
  void SendRequestToServer(RequestType type, int32_t wins);
  void ParseResponse(RequestType type, const ZAVRESTResponse& response, const engine::Ref<Data>& event);

  const ZORCommunityEventServerConfiguration configuration;
  engine::Ref<Data> activeEvent;
  bool didMakeAtLeastOneUpdateValuesRequest = false;
  bool didLastUpdateValuesTimeout = false;
  bool isUpdateValuesRequestActive = false;
};

}  // namespace ZOR

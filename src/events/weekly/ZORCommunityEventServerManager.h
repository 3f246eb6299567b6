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

// The address of the server for community events, and how often the server is asked. Without an address there are no
// community events.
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

// Tells the server of the player's wins, and asks for the total of all players. A win that can't be sent at once is
// never sent.
class ZORCommunityEventServerManager final : public engine::Object {
 public:
  using Data = ZORCommunityEventData;

  explicit ZORCommunityEventServerManager(const ZORCommunityEventServerConfiguration& configuration)
      : configuration(configuration) {}

  // The event for which wins count, or null. The server's answers for other events are ignored.
  void SetActiveEvent(engine::Ref<Data> event) { activeEvent = event; }
  // Asks for the total of all players when the game starts, and then from time to time.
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

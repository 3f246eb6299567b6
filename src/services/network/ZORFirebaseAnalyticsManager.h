#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

// Events for the service that also takes crash reports. They wait until its library is ready.
class ZORFirebaseAnalyticsManager final : public engine::Component {
 public:
  void Initialize();
  // Throws for a value of a kind that the service doesn't take. It drops what has a name that it doesn't take.
  void LogEvent(std::string_view name, const ZORTypedEventParameters& parameters);
  const std::string& instanceId() const { return _instanceId; }  // empty until it is known

  // As the service wants the names of events and parameters; empty for one that it refuses.
  static std::string SanitizeFirebaseEventName(std::string_view name);

 private:
  struct Event {
    std::string name;
    engine::Json parameters;
  };

  void OnFirebaseInitialized();
  void SendQueuedEvents();

  ZORPendingQueue<Event> firebaseAnalyticsEventQueue;
  std::string _instanceId;
};

}  // namespace ZOR

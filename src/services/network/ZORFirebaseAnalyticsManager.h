#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

// Sends events to Firebase. Events wait until its library is ready.
class ZORFirebaseAnalyticsManager final : public engine::Component {
 public:
  void Initialize();
  // Throws when a value has a type that Firebase doesn't accept. Events and parameters with invalid names are dropped.
  void LogEvent(std::string_view name, const ZORTypedEventParameters& parameters);
  const std::string& instanceId() const { return _instanceId; }  // empty until the library is ready

  // The name of an event or parameter in a form that Firebase accepts. Empty for an invalid name.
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

#pragma once

#include <string>

#include "engine/core/Json.h"
#include "engine/core/Ref.h"
#include "engine/device/Java.h"

namespace ZOR {

// Sends events to the maker's event service, through a library on the phone that collects and uploads them.
class KSESManager final : public engine::Object {
 public:
  static engine::Ref<KSESManager> instance();
  static bool isInitialized();
  // The country of the device's internet address; empty when it isn't known.
  static std::string GetCountryISOCode();

  // Call this once in each run. Without analytics the service only provides the ids and the country.
  void Initialize(const std::string& applicationName, bool analyticsEnabled);
  bool AnalyticsCurrentlyEnabled() const { return _isInitialized && analyticsEnabled; }
  void AddEvent(const engine::Json& event);
  // Uploads new events and those that the last run may have left.
  void UploadEvents();

  // The player's id in all apps of the maker, and the id of the session. Both are empty until the service knows them.
  std::string GetKSID() const;
  std::string GetKSESSessionID() const;

 private:
  class Listener;

  bool _isInitialized = false;
  bool analyticsEnabled = false;
  std::string cachedKSID;
  engine::JavaObject control;
};

}  // namespace ZOR

#pragma once

#include <string>

#include "engine/core/Json.h"
#include "engine/core/Ref.h"
#include "engine/device/Java.h"

namespace ZOR {

// The client of the maker's event service: a library on the phone, which collects events and uploads them by itself.
class KSESManager final : public engine::Object {
 public:
  static engine::Ref<KSESManager> instance();
  static bool isInitialized();
  // Of the address from which the device reached the service; empty when it isn't known.
  static std::string GetCountryISOCode();

  // Once a run. Without analytics the service only tells the ids and the country.
  void Initialize(const std::string& applicationName, bool analyticsEnabled);
  bool AnalyticsCurrentlyEnabled() const { return _isInitialized && analyticsEnabled; }
  void AddEvent(const engine::Json& event);
  // If there are new ones, or some may be left from the last run.
  void UploadEvents();

  // The player's id across the maker's apps, and that of the session; empty while the service has none.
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

#pragma once

#include <string>

#include "engine/core/Ref.h"

namespace ZOR {

// The client of the maker's event service.
class KSESManager : public engine::Object {
 public:
  static engine::Ref<KSESManager> instance() { return nullptr; }
  static bool isInitialized() { return false; }
  // Of the address from which the device reached the service; empty when it isn't known.
  static std::string GetCountryISOCode() { return {}; }

  virtual std::string GetKSESSessionID() const = 0;
  virtual void Initialize(const std::string& applicationName, bool analyticsEnabled) = 0;
};

}  // namespace ZOR

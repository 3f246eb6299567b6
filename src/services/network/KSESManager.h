#pragma once

#include <string>

namespace ZOR {

// The client of the maker's event service.
class KSESManager {
 public:
  static bool isInitialized() { return false; }
  // Of the address from which the device reached the service; empty when it isn't known.
  static std::string GetCountryISOCode() { return {}; }
};

}  // namespace ZOR

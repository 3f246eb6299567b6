#pragma once

#include <string>

namespace ZOR {

// The id that the apps of one maker share on a device, for analytics. Initialize requests the id from the phone, which
// may never answer. IsAvailable tells whether the id has arrived.
class AndroidAppSetIdProvider {
 public:
  static void Initialize();

  static bool IsAvailable();
  static const std::string& AppSetId();
  static const std::string& Scope();  // "SCOPE_APP", "SCOPE_DEVELOPER" or "UNKNOWN"
};

}  // namespace ZOR

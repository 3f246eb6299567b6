#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace ZOR {

// The crash reporter. It gets a log, exceptions that didn't end the game, and values that are added to every report.
// Everything waits until its library is ready.
class ZORFirebaseCrashlyticsHandler {
 public:
  static void Log(std::string_view argMessage);
  static void LogException(const std::exception_ptr& argException);
  static void SetCustomKey(const std::string& argKey, const std::string& argValue);

  // Call this when the library is ready.
  static void OnFirebaseInitialized();
};

}  // namespace ZOR

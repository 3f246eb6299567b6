#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace ZOR {

// The crash reporter: its log, its reports of what didn't end the game, and what it should know of every crash. What
// arrives before it is ready waits for it.
class ZORFirebaseCrashlyticsHandler {
 public:
  static void Log(std::string_view argMessage);
  static void LogException(const std::exception_ptr& argException);
  static void SetCustomKey(const std::string& argKey, const std::string& argValue);

  // It is ready.
  static void OnFirebaseInitialized();
};

}  // namespace ZOR

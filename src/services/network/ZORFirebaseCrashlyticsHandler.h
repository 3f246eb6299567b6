#pragma once

#include <exception>
#include <string_view>

namespace ZOR {

// The crash reporter's log and its reports of what didn't end the game. What arrives before the reporter is ready waits
// for it.
class ZORFirebaseCrashlyticsHandler {
 public:
  static void Log(std::string_view argMessage);
  static void LogException(const std::exception_ptr& argException);
};

}  // namespace ZOR

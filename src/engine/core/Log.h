#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/Callback.h"

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Writes a line to the console and triggers LogLines.
void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) {
  Log(LogLevel::Info, text);
}
inline void LogWarning(std::string_view text) {
  Log(LogLevel::Warning, text);
}
inline void LogError(std::string_view text) {
  Log(LogLevel::Error, text);
}

// Triggered with every logged line. Tests use it to look for messages that should or should not appear.
CallbackList<LogLevel, const std::string&>& LogLines();

// The name of a type as code writes it.
std::string TypeNameOf(const std::type_info& type);

struct ExceptionText {
  std::string type;
  std::string message;
};
ExceptionText TextOf(const std::exception_ptr& exception);
// Type and message of an exception, for logs.
std::string Describe(const std::exception_ptr& exception);
void LogException(std::string_view where, const std::exception_ptr& exception);

// Runs work that may throw. An exception is logged together with the text `where`, and makes the function return false.
template <class Work>
bool Guard(std::string_view where, Work&& work) {
  try {
    work();
    return true;
  } catch (...) {
    LogException(where, std::current_exception());
    return false;
  }
}

}  // namespace engine

#pragma once

#include <exception>
#include <mutex>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/Format.h"

namespace ZOR {

// The listeners of one kind of log line. They may be added and removed on any thread.
template <class... Args>
class ZORLogListeners {
 public:
  ZORLogListeners& operator+=(engine::Callback<Args...> listener) {
    const std::lock_guard guard(lock);
    list += std::move(listener);
    return *this;
  }
  ZORLogListeners& operator-=(const engine::Callback<Args...>& listener) {
    const std::lock_guard guard(lock);
    list -= listener;
    return *this;
  }
  void Trigger(Args... args) const {
    std::unique_lock guard(lock);
    const auto listeners = list.listeners();
    guard.unlock();
    for (const auto& listener : listeners) listener(args...);
  }
  void Clear() {
    const std::lock_guard guard(lock);
    list.Clear();
  }

 private:
  mutable std::mutex lock;
  engine::CallbackList<Args...> list;
};

// Logs errors, warnings and exceptions. Errors go to the console and to the crash reporter's log, warnings only to that
// log, and exceptions are also sent as crash reports.
class ZORLogger {
 public:
  static void LogError(std::string_view argMessage);
  template <class... Args>
  static void LogErrorFormat(std::string_view argFormat, const Args&... args) {
    LogError(engine::Format(argFormat, args...));
  }
  // Logs an error and also sends it as a crash report.
  template <class... Args>
  static void LogErrorFormatAsException(std::string_view argFormat, const Args&... args) {
    LogErrorAsException(engine::Format(argFormat, args...));
  }
  template <class... Args>
  static void LogErrorFormatAsExceptionWithCurrentStackTrace(std::string_view argFormat, const Args&... args) {
    LogErrorAsException(engine::Format(argFormat, args...) + "\n" + CurrentStackTrace());
  }
  static void LogWarning(std::string_view argMessage);

  // Reports the exception that a catch block has caught: LogException("LoadFailed", "Could not read the tips").
  // Exceptions that are nested in it are logged one by one.
  static void LogException(const std::exception_ptr& argException = std::current_exception());
  static void LogException(std::string_view argName, std::string_view argReason,
                           const std::exception_ptr& argException = std::current_exception());
  // Reports a failure without an exception; the message stands in the exception's place.
  static void LogException(std::string_view argName, std::string_view argReason, std::string_view argMessage);
  static void ReportException(std::string_view argName, std::string_view argReason,
                              const std::exception_ptr& argException);

  static void LogToCrashReporter(std::string_view argMessage);
  static void LogToCrashReporterCustomException(std::string_view argMessage);

  // Triggered for each line or exception that is logged.
  static ZORLogListeners<const std::string&>& onErrorLogged();
  static ZORLogListeners<const std::string&>& onWarningLogged();
  static ZORLogListeners<const std::exception_ptr&>& onExceptionLogged();

 private:
  static void LogErrorAsException(const std::string& text);
  static std::string CurrentStackTrace();
};

// An exception that was caught, together with the name and reason that were passed to ZORLogger::LogException.
class KSException : public std::exception {
 public:
  KSException(std::string_view argName, std::string_view argReason, std::exception_ptr argOriginal);
  const char* what() const noexcept override { return _message.c_str(); }
  const std::exception_ptr& originalException() const { return _originalException; }

 private:
  std::string _message;
  std::exception_ptr _originalException;
};

}  // namespace ZOR

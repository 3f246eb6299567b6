#include "foundation/ZORLogger.h"

#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"

namespace ZOR {

namespace {

constexpr int kMostBreadcrumbs = 10;

// The exception that is nested in another one, or null.
std::exception_ptr InnerOf(const std::exception_ptr& exception) {
  try {
    std::rethrow_exception(exception);
  } catch (const std::nested_exception& outer) {
    return outer.nested_ptr();
  } catch (...) {
    return nullptr;
  }
}

}  // namespace

ZORLogListeners<const std::string&>& ZORLogger::onErrorLogged() {
  static engine::PerGame<ZORLogListeners<const std::string&>> listeners;
  return *listeners;
}

ZORLogListeners<const std::string&>& ZORLogger::onWarningLogged() {
  static engine::PerGame<ZORLogListeners<const std::string&>> listeners;
  return *listeners;
}

ZORLogListeners<const std::exception_ptr&>& ZORLogger::onExceptionLogged() {
  static engine::PerGame<ZORLogListeners<const std::exception_ptr&>> listeners;
  return *listeners;
}

void ZORLogger::LogError(std::string_view argMessage) {
  engine::LogError(argMessage);
  const std::string line = "[KSError] " + std::string(argMessage);
  LogToCrashReporter(line);
  onErrorLogged().Trigger(line);
}

void ZORLogger::LogErrorAsException(const std::string& text) {
  LogError(text);
  LogToCrashReporterCustomException("[KSError] " + text);
}

std::string ZORLogger::CurrentStackTrace() {
  void* calls[48];
  const int count = backtrace(calls, static_cast<int>(std::size(calls)));
  const std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(calls, count), std::free);
  std::string text;
  for (int i = 1; names && i < count; ++i) text.append(names.get()[i]).append("\n");
  return text;
}

void ZORLogger::LogWarning(std::string_view argMessage) {
  LogToCrashReporter("[Warning] " + std::string(argMessage));
  onWarningLogged().Trigger(std::string(argMessage));
}

void ZORLogger::LogException(const std::exception_ptr& argException) {
  const engine::ExceptionText text = engine::TextOf(argException);
  LogException(text.type, text.message, argException);
}

void ZORLogger::LogException(std::string_view argName, std::string_view argReason, std::string_view argMessage) {
  LogException(argName, argReason, std::make_exception_ptr(std::runtime_error(std::string(argMessage))));
}

void ZORLogger::LogException(std::string_view argName, std::string_view argReason,
                             const std::exception_ptr& argException) {
  if (!argException) return LogException(argName, argReason, std::string_view());

  std::exception_ptr current = argException;
  for (int i = 0; i < kMostBreadcrumbs; ++i) {
    const std::exception_ptr inner = InnerOf(current);
    if (!inner) break;
    const engine::ExceptionText outerText = engine::TextOf(current);
    const engine::ExceptionText innerText = engine::TextOf(inner);
    const std::string breadcrumb =
        engine::Format("[KSException] {0} : {1}\n{2} : {3}\n----------\nInnerException of: {2}:\n{4} : {5}", argName,
                       argReason, outerText.type, outerText.message, innerText.type, innerText.message);
    LogToCrashReporter(breadcrumb);
    LogError(breadcrumb);
    current = inner;
  }

  const engine::ExceptionText text = engine::TextOf(argException);
  ReportException(engine::Format("{0} : {1}", argName, argReason), engine::Format("{0} : {1}", text.type, text.message),
                  std::make_exception_ptr(KSException(argName, argReason, argException)));
}

void ZORLogger::ReportException(std::string_view argName, std::string_view argReason,
                                const std::exception_ptr& argException) {
  LogErrorFormat("[KSException] {0}:\n{1}", argName, argReason);
  ZORFirebaseCrashlyticsHandler::LogException(argException);
  onExceptionLogged().Trigger(argException);
}

void ZORLogger::LogToCrashReporter(std::string_view argMessage) {
  ZORFirebaseCrashlyticsHandler::Log(argMessage);
}

void ZORLogger::LogToCrashReporterCustomException(std::string_view argMessage) {
  ZORFirebaseCrashlyticsHandler::LogException(std::make_exception_ptr(std::runtime_error(std::string(argMessage))));
}

KSException::KSException(std::string_view argName, std::string_view argReason, std::exception_ptr argOriginal)
    : _originalException(std::move(argOriginal)) {
  const engine::ExceptionText original = engine::TextOf(_originalException);
  _message = engine::Format("{0} : {1} : {2} : {3}", original.type, original.message, argName, argReason);
}

}  // namespace ZOR

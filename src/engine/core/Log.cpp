#include "engine/core/Log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>

#include "engine/core/LoggedExceptions.h"
#include "engine/core/PerGame.h"

namespace engine {

namespace {

std::recursive_mutex& LogLock() {
  static std::recursive_mutex lock;
  return lock;
}

}  // namespace

std::string TypeNameOf(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                    std::free);
  return name ? name.get() : type.name();
}

CallbackList<LogLevel, const std::string&>& LogLines() {
  static PerGame<CallbackList<LogLevel, const std::string&>> lines;
  return *lines;
}

void Log(LogLevel level, std::string_view text) {
  static constexpr const char* kMarks[] = {"", "warning: ", "error: "};
  const std::lock_guard guard(LogLock());
  const std::string line(text);
  std::fprintf(stderr, "%s%s\n", kMarks[static_cast<int>(level)], line.c_str());
  LogLines().Trigger(level, line);
}

ExceptionText TextOf(const std::exception_ptr& exception) {
  if (!exception) return {"no exception", ""};
  try {
    std::rethrow_exception(exception);
  } catch (const std::exception& e) {
    return {TypeNameOf(typeid(e)), e.what()};
  } catch (...) {
    const std::type_info* type = abi::__cxa_current_exception_type();
    return {type ? TypeNameOf(*type) : "unknown exception", ""};
  }
}

std::string Describe(const std::exception_ptr& exception) {
  const ExceptionText text = TextOf(exception);
  return text.message.empty() ? text.type : text.type + ": " + text.message;
}

void LogException(std::string_view where, const std::exception_ptr& exception) {
  LogError(std::string(where) + ": " + Describe(exception));
  const std::lock_guard guard(LogLock());
  LoggedExceptions().Trigger(std::string(where), exception);
}

CallbackList<const std::string&, const std::exception_ptr&>& LoggedExceptions() {
  static PerGame<CallbackList<const std::string&, const std::exception_ptr&>> listeners;
  return *listeners;
}

void ThrowMissingReference(const std::type_info& type) {
  throw MissingReference("Missing " + TypeNameOf(type));
}

}  // namespace engine

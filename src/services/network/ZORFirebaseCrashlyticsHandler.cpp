#include "services/network/ZORFirebaseCrashlyticsHandler.h"

#include <deque>

#include "engine/core/Dictionary.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Reports.h"
#include "services/network/ZORFirebaseHandler.h"

namespace ZOR {

namespace {

constexpr const char* SERVICE = "Crashlytics";

struct Pending {
  std::deque<std::string> messages;
  std::deque<std::exception_ptr> exceptions;
  engine::Dictionary<std::string, std::string> customKeys;
};
engine::PerGame<Pending> pending;

// Where the reporter never gets ready, only the latest ones matter.
template <class T>
void Keep(std::deque<T>& waiting, T latest) {
  constexpr size_t MOST_WAITING = 300;
  waiting.push_back(std::move(latest));
  if (waiting.size() > MOST_WAITING) waiting.pop_front();
}

}  // namespace

void ZORFirebaseCrashlyticsHandler::Log(std::string_view argMessage) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    engine::Reports::Send(SERVICE, "Log", argMessage);
  } else {
    Keep(pending->messages, std::string(argMessage));
  }
}

void ZORFirebaseCrashlyticsHandler::LogException(const std::exception_ptr& argException) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    engine::Reports::Send(SERVICE, "LogException", engine::Describe(argException));
  } else {
    Keep(pending->exceptions, argException);
  }
}

void ZORFirebaseCrashlyticsHandler::SetCustomKey(const std::string& argKey, const std::string& argValue) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    engine::Reports::Send(SERVICE, "SetCustomKey", engine::Json::Object({{argKey, argValue}}));
  } else {
    pending->customKeys[argKey] = argValue;
  }
}

void ZORFirebaseCrashlyticsHandler::OnFirebaseInitialized() {
  engine::Reports::Send(SERVICE, "SetCrashCollectionEnabled", true);
  const Pending waiting = std::exchange(*pending, {});
  for (const std::string& message : waiting.messages) Log(message);
  for (const std::exception_ptr& exception : waiting.exceptions) LogException(exception);
  for (const auto& [key, value] : waiting.customKeys) SetCustomKey(key, value);
}

}  // namespace ZOR

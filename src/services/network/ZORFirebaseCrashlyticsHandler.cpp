#include "services/network/ZORFirebaseCrashlyticsHandler.h"

#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Reports.h"
#include "services/network/ZORFirebaseHandler.h"

namespace ZOR {

namespace {

constexpr const char* SERVICE = "Crashlytics";

struct Pending {
  std::vector<std::string> messages;
  std::vector<std::exception_ptr> exceptions;
  engine::Dictionary<std::string, std::string> customKeys;
};
engine::PerGame<Pending> pending;

}  // namespace

void ZORFirebaseCrashlyticsHandler::Log(std::string_view argMessage) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    engine::Reports::Send(SERVICE, "Log", argMessage);
  } else {
    pending->messages.emplace_back(argMessage);
  }
}

void ZORFirebaseCrashlyticsHandler::LogException(const std::exception_ptr& argException) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    engine::Reports::Send(SERVICE, "LogException", engine::Describe(argException));
  } else {
    pending->exceptions.push_back(argException);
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

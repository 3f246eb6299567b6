#include "services/network/ZORFirebaseCrashlyticsHandler.h"

#include "engine/core/Dictionary.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Java.h"
#include "services/network/ZORFirebaseHandler.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

namespace {

struct Pending {
  ZORPendingQueue<std::string> messages;
  ZORPendingQueue<std::exception_ptr> exceptions;
  engine::Dictionary<std::string, std::string> customKeys;
};
engine::PerGame<Pending> pending;

engine::JavaClass Library() {
  return engine::JavaClass("reporting.CrashReporter");
}

}  // namespace

void ZORFirebaseCrashlyticsHandler::Log(std::string_view argMessage) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    Library().Call("log", std::string(argMessage));
  } else {
    pending->messages.Add(std::string(argMessage));
  }
}

void ZORFirebaseCrashlyticsHandler::LogException(const std::exception_ptr& argException) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    Library().Call("recordException", engine::Describe(argException));
  } else {
    pending->exceptions.Add(argException);
  }
}

void ZORFirebaseCrashlyticsHandler::SetCustomKey(const std::string& argKey, const std::string& argValue) {
  if (ZORFirebaseHandler::isFirebaseInitialized()) {
    Library().Call("setCustomKey", argKey, argValue);
  } else {
    pending->customKeys[argKey] = argValue;
  }
}

void ZORFirebaseCrashlyticsHandler::OnFirebaseInitialized() {
  Library().Call("setCollectionEnabled", true);
  pending->messages.SendAll(Log);
  pending->exceptions.SendAll(LogException);
  for (const auto& [key, value] : std::exchange(pending->customKeys, {})) SetCustomKey(key, value);
}

}  // namespace ZOR

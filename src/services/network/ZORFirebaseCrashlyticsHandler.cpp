#include "services/network/ZORFirebaseCrashlyticsHandler.h"

#include <string>
#include <vector>

#include "engine/core/PerGame.h"

namespace ZOR {

namespace {

struct Pending {
  std::vector<std::string> messages;
  std::vector<std::exception_ptr> exceptions;
};
engine::PerGame<Pending> pending;

}  // namespace

void ZORFirebaseCrashlyticsHandler::Log(std::string_view argMessage) {
  pending->messages.emplace_back(argMessage);
}

void ZORFirebaseCrashlyticsHandler::LogException(const std::exception_ptr& argException) {
  pending->exceptions.push_back(argException);
}

}  // namespace ZOR

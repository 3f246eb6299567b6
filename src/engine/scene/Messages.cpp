#include "engine/scene/Messages.h"

#include <map>

namespace engine {

namespace {

std::multimap<std::string, Messages::Handler, std::less<>>& Offers() {
  static std::multimap<std::string, Messages::Handler, std::less<>> offers;
  return offers;
}

}  // namespace

bool Messages::Offer(std::string_view operation, Handler handler) {
  Offers().emplace(operation, handler);
  return true;
}

bool Messages::Deliver(Component& component, std::string_view operation, const std::string& text) {
  const auto [first, last] = Offers().equal_range(operation);
  for (auto offer = first; offer != last; ++offer) {
    if (offer->second(component, text)) return true;
  }
  return false;
}

}  // namespace engine

#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace engine {

// Calls an operation of a component by its name, with a text as the argument. The phone's Java code calls the game in
// this way. A class offers an operation once, in its source file:
//
//   ENGINE_MESSAGE(ZORThreadManager, OnDeepLink)      // void OnDeepLink(const std::string& text)
class Messages {
 public:
  using Handler = bool (*)(Component& component, const std::string& text);
  static bool Offer(std::string_view operation, Handler handler);
  // False when the component has no such operation.
  static bool Deliver(Component& component, std::string_view operation, const std::string& text);
};

}  // namespace engine

#define ENGINE_MESSAGE(TYPE, OPERATION)                                                                   \
  [[maybe_unused]] static const bool kOffers##TYPE##OPERATION =                                           \
      ::engine::Messages::Offer(#OPERATION, [](::engine::Component& component, const std::string& text) { \
        auto* target = dynamic_cast<TYPE*>(&component);                                                   \
        if (target) target->OPERATION(text);                                                              \
        return target != nullptr;                                                                         \
      });

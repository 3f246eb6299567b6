#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

class PendingLink;

// The moments at which a link can be followed. All values are flags.
enum class HandlingContext : int32_t {
  BeforeDoFirstUpdate = 1,
  InterruptStartupPrompts = 2,
  AfterStartupPrompts = 4,
  ViewDismissed = 8,
  LinkReceived = 16,
  DoFirstUpdateFinished = 32,
};
constexpr auto NamesOf(HandlingContext) {
  using E = HandlingContext;
  return engine::Names<E>({{"BeforeDoFirstUpdate", E::BeforeDoFirstUpdate},
                           {"InterruptStartupPrompts", E::InterruptStartupPrompts},
                           {"AfterStartupPrompts", E::AfterStartupPrompts},
                           {"ViewDismissed", E::ViewDismissed},
                           {"LinkReceived", E::LinkReceived},
                           {"DoFirstUpdateFinished", E::DoFirstUpdateFinished}});
}
constexpr HandlingContext operator|(HandlingContext a, HandlingContext b) {
  return static_cast<HandlingContext>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

enum class LinkStatus : int32_t {
  Wait = 0,    // the handler can't follow the link yet and must be asked again
  Handle = 1,  // the link was followed
  Cancel = 2,  // the link will never be followed
};

// Follows the links that contain its key; see ZORLinkManager::RegisterLinkHandler.
class ZAVILinkHandler {
 public:
  virtual ~ZAVILinkHandler() = default;
  virtual LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) = 0;
};

}  // namespace ZOR

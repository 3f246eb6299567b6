#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

class PendingLink;

// Moments at which a link may be followed. Flags.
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
  Wait = 0,    // ask again later
  Handle = 1,  // followed
  Cancel = 2,  // will never be
};

// Follows the links that carry its key; see RegisterLinkHandler of ZORLinkManager.
class ZAVILinkHandler {
 public:
  virtual ~ZAVILinkHandler() = default;
  virtual LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) = 0;
};

}  // namespace ZOR

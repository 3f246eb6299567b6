#pragma once

#include <cstdint>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Moments at which a link may be followed. Flags.
enum class HandlingContext : int32_t {
  BeforeDoFirstUpdate = 1,
  InterruptStartupPrompts = 2,
  AfterStartupPrompts = 4,
  ViewDismissed = 8,
  LinkReceived = 16,
  DoFirstUpdateFinished = 32,
};

// Opens what a link that launched the app leads to.
class ZORLinkManager : public ZORSingletonManagerBehaviour<ZORLinkManager> {
 public:
  // Offers the links that wait to those who can follow them. True when one was followed.
  virtual bool AttemptHandleLink(HandlingContext argContext) = 0;
  virtual void OnFirstUpdateFinished() = 0;
  // A link may have waited for that.
  virtual void OnViewDismissed() = 0;
};

}  // namespace ZOR

#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Looks of cards that the player wins one by one.
class ZORDeckThemesManager : public ZORSingletonManagerBehaviour<ZORDeckThemesManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  static bool IsFeatureEnabled() { return false; }
  // The results screen has something of them to show.
  virtual bool HasPendingUnlocks() const = 0;
  virtual bool AnyPendingProgressToShow() const = 0;
  // Runs once that has been shown.
  virtual void pendingActionAfterResultsScreenDeckThemeFlow(engine::Callback<> action) = 0;
};

}  // namespace ZOR

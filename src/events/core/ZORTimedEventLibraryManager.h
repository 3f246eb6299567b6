#pragma once

#include "foundation/ZORSingletonBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Everything that only lasts for a while.
class ZORTimedEventLibraryManager : public ZORSingletonBehaviour<ZORTimedEventLibraryManager> {
 public:
  virtual void UpdateActiveEventStatusIfNeeded() = 0;
  virtual void OnGameWon() = 0;
  virtual bool WillOverrideUpcomingResultsScreenWindowInAudio() const = 0;
  virtual bool ShowStartupPrompts() = 0;
  virtual bool ShowPromptForDeal() = 0;
  virtual bool ShowAfterGamePrompts() = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
};

}  // namespace ZOR

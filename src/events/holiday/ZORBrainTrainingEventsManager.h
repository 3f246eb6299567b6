#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Small games beside the cards.
class ZORBrainTrainingEventsManager : public ZORSingletonManagerBehaviour<ZORBrainTrainingEventsManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool IsPlayingEventDeal() const = 0;
  virtual bool IsMiniGameActive() const = 0;
  virtual bool IsEventActive() const = 0;
  virtual void ShowEventPage(const std::string& argOpenedFrom) = 0;
  virtual void OnEventGameDealt() = 0;
  virtual void OnEventDealReset() = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
};

}  // namespace ZOR

#pragma once

#include "events/travel/ZORJourneyManagerBase.h"

namespace ZOR {

// Manages the weekly journey that awards badges.
class ZORTravelEventsManager final
    : public ZORSingletonManagerBehaviour<ZORTravelEventsManager, ZORJourneyManagerBase> {
 public:
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "TravelEvents"; }
  void RestoreWeeks(int32_t weeks, int32_t weeksOffset) { RestoreEventWeeks(weeks, weeksOffset, CompleteEvent); }

 protected:
  const Words& words() const override;
  // Each level gets a random objective from the event's list.
  Objective GetDealObjective() const override;
};

}  // namespace ZOR

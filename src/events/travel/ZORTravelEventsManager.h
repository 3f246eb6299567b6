#pragma once

#include "events/travel/ZORJourneyManagerBase.h"

namespace ZOR {

// A journey from place to place, from Tuesday to Friday, which pays in badges.
class ZORTravelEventsManager final
    : public ZORSingletonManagerBehaviour<ZORTravelEventsManager, ZORJourneyManagerBase> {
 public:
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "TravelEvents"; }
  void RestoreWeeks(int32_t weeks, int32_t weeksOffset) { RestoreEventWeeks(weeks, weeksOffset, CompleteEvent); }

 protected:
  const Words& words() const override;
  // Each level draws any objective of the list.
  Objective GetDealObjective() const override;
};

}  // namespace ZOR

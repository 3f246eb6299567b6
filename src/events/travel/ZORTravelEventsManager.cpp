#include "events/travel/ZORTravelEventsManager.h"

#include "cards/ZORDealBaseType.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTravelEventsManager)

const ZORTravelEventsManager::Words& ZORTravelEventsManager::words() const {
  using Templates = ZORLazyLoadingDefinitions;
  static const Words WORDS = JourneyWords({.dealType = ZORDealBaseType::TravelEvent,
                                           .map = &Templates::travelEventSagaMapWorldSpacePath,
                                           .mapScreen = &Templates::travelEventSagaMapUIScreenPath,
                                           .eventType = "TravelEvent",
                                           .statistics = "travel",
                                           .restoreKey = "travel",
                                           .offeredReward = "free_travel_event_deals"});
  return WORDS;
}

ZORTravelEventsManager::Objective ZORTravelEventsManager::GetDealObjective() const {
  const auto list = GetActiveObjectives(allDealObjectives);
  return list ? WithGoal(list->DrawObjective()) : nullptr;
}

}  // namespace ZOR

#include "events/travel/ZORTravelEventsManager.h"

#include "cards/ZORDealBaseType.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

using Manager = ZORTravelEventsManager;

ENGINE_COMPONENT(ZORTravelEventsManager)

const Manager::Words& Manager::words() const {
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

Manager::Objective Manager::GetDealObjective() const {
  const auto list = travelEventObjectives.LoadFromResources<ZOREventObjectiveScheduledCollection>();
  return list ? WithGoal(list->DrawObjective()) : nullptr;
}

}  // namespace ZOR

#include "events/travel/ZORTravelEventsManager.h"

#include "cards/ZORDealBaseType.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

using Manager = ZORTravelEventsManager;

ENGINE_COMPONENT(ZORTravelEventsManager)

ZORDealBaseType Manager::GetEventDealType() const {
  return ZORDealBaseType::TravelEvent;
}

const Manager::Words& Manager::words() const {
  static const Words WORDS = JourneyWords("TravelEvent", "travel", "travel", "free_travel_event_deals");
  return WORDS;
}

const ZORStringBackedAsset& Manager::mapTemplate() const {
  return ZAVUIManagerBase::instance()->prefabDefs().travelEventSagaMapWorldSpacePath;
}

const ZORStringBackedAsset& Manager::mapScreenTemplate() const {
  return ZAVUIManagerBase::instance()->prefabDefs().travelEventSagaMapUIScreenPath;
}

Manager::Objective Manager::GetDealObjective() const {
  const auto list = travelEventObjectives.LoadFromResources<ZOREventObjectiveScheduledCollection>();
  return list ? WithGoal(list->DrawObjective()) : nullptr;
}

}  // namespace ZOR

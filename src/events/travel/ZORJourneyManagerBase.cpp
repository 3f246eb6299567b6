#include "events/travel/ZORJourneyManagerBase.h"

#include "engine/audio/AudioClip.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventDealObjective.h"
#include "events/travel/ZORTravelEventDefinition.h"

namespace ZOR {

using Base = ZORJourneyManagerBase;

void Base::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields.Needs("travelEventObjectives", travelEventObjectives);
}

Base::MapConfig Base::CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  const auto event = activeEvent();
  const auto place = event->eventDefinition().As<ZORJourneyDefinition>();
  const auto look = place->GetMapLook();
  const auto config = engine::Make<ZORJourneyMapConfigData>(map, definitions, look->path, &event->blockerDefinition(),
                                                            event->GetNumberOfLevelsInEvent());
  config->look = look;
  config->place = place;
  return config;
}

std::shared_ptr<engine::AudioClip> Base::GetMapMusic() const {
  return activeEvent()->eventDefinition().As<ZORJourneyDefinition>()->GetMapMusic();
}

Base::Objective Base::CreateDealObjective() const {
  return engine::Make<ZOREventDealObjective>();
}

Base::Objective Base::Play(const Objective& original) const {
  return original ? original->Clone(GoalFinder()) : nullptr;
}

ZOREventParameters Base::GetTravelEventsRVTreasureData() const {
  if (!activeEvent()) return {};
  return {{"parameter_current_event", GetEventNameForAnalytics()},
          {"parameter_current_event_type", words().eventType},
          {"parameter_objective_event_deal_number", std::to_string(GetEventDealNumberForAnalytics())}};
}

}  // namespace ZOR

#include "events/travel/ZORJourneyManagerBase.h"

#include "engine/audio/AudioClip.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventDealObjective.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

void ZORJourneyManagerBase::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields.Needs("travelEventObjectives", allDealObjectives);
}

ZORJourneyManagerBase::MapConfig ZORJourneyManagerBase::CreateSagaMapConfigData(
    Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  return engine::Make<ZORJourneyMapConfigData>(map, definitions, *activeEvent());
}

ZORJourneyManagerBase::Words ZORJourneyManagerBase::JourneyWords(Words own) {
  using enum LocKey::ZOR;
  own.promptPrefix = "TravelEvent";
  own.levelStartLocation = "travel_event_level_start";
  own.blockerLocation = "travel_event_more_deals_prompt";
  own.blockerPicture = "Img_Popup_Icon_MessageBox_city_constructionblocker";
  own.beginTitle = TRAVEL_EVENTS_BEGIN_PROMPT_HEADER;
  own.beginText = TRAVEL_EVENTS_BEGIN_PROMPT_BODY;
  own.endingSoonTitle = TRAVEL_EVENTS_ENDING_SOON_PROMPT_HEADER;
  own.endingSoonText = TRAVEL_EVENTS_ENDING_SOON_PROMPT_BODY;
  own.endedTitle = TRAVEL_EVENTS_ENDED_PROMPT_HEADER;
  own.endedText = TRAVEL_EVENTS_ENDED_PROMPT_BODY;
  own.notNow = TRAVEL_EVENTS_NOT_NOW_BUTTON;
  own.playLevel = TRAVEL_EVENTS_PLAY_LEVEL_X;
  own.unlockPath = TRAVEL_EVENTS_SAGA_MAP_UNLOCK_PATH_BUTTON;
  own.isCompleted = TRAVEL_EVENTS_COMPLETED_SAGAMAP_BUTTON;
  own.blockerText = TRAVEL_EVENTS_COME_BACK_TOMORROW_OR_WATCH_RV;
  own.unlockNow = TRAVEL_EVENTS_BLOCKER_POPUP_UNLOCK_NOW_BUTTON;
  return own;
}

std::shared_ptr<engine::AudioClip> ZORJourneyManagerBase::GetMapMusic() const {
  return activeEvent()->eventDefinition().As<ZORJourneyDefinition>()->GetMapMusic();
}

}  // namespace ZOR

#include "events/travel/ZORJourneyManagerBase.h"

#include "engine/audio/AudioClip.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventDealObjective.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

using Base = ZORJourneyManagerBase;

void Base::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields.Needs("travelEventObjectives", travelEventObjectives);
}

Base::MapConfig Base::CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  return engine::Make<ZORJourneyMapConfigData>(map, definitions, *activeEvent());
}

Base::Words Base::JourneyWords(std::string eventType, std::string statistics, std::string restoreKey,
                               std::string offeredReward) {
  using enum LocKey::ZOR;
  return {.eventType = std::move(eventType),
          .promptPrefix = "TravelEvent",
          .statistics = std::move(statistics),
          .restoreKey = std::move(restoreKey),
          .offeredReward = std::move(offeredReward),
          .levelStartLocation = "travel_event_level_start",
          .blockerLocation = "travel_event_more_deals_prompt",
          .blockerPicture = "Img_Popup_Icon_MessageBox_city_constructionblocker",
          .beginTitle = TRAVEL_EVENTS_BEGIN_PROMPT_HEADER,
          .beginText = TRAVEL_EVENTS_BEGIN_PROMPT_BODY,
          .endingSoonTitle = TRAVEL_EVENTS_ENDING_SOON_PROMPT_HEADER,
          .endingSoonText = TRAVEL_EVENTS_ENDING_SOON_PROMPT_BODY,
          .endedTitle = TRAVEL_EVENTS_ENDED_PROMPT_HEADER,
          .endedText = TRAVEL_EVENTS_ENDED_PROMPT_BODY,
          .notNow = TRAVEL_EVENTS_NOT_NOW_BUTTON,
          .playLevel = TRAVEL_EVENTS_PLAY_LEVEL_X,
          .unlockPath = TRAVEL_EVENTS_SAGA_MAP_UNLOCK_PATH_BUTTON,
          .isCompleted = TRAVEL_EVENTS_COMPLETED_SAGAMAP_BUTTON,
          .blockerText = TRAVEL_EVENTS_COME_BACK_TOMORROW_OR_WATCH_RV,
          .unlockNow = TRAVEL_EVENTS_BLOCKER_POPUP_UNLOCK_NOW_BUTTON};
}

std::shared_ptr<engine::AudioClip> Base::GetMapMusic() const {
  return activeEvent()->eventDefinition().As<ZORJourneyDefinition>()->GetMapMusic();
}

}  // namespace ZOR

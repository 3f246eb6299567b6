#include "events/travel/ZORTravelEventsManager.h"

#include "cards/ZORDealBaseType.h"
#include "engine/core/Random.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Manager = ZORTravelEventsManager;

ENGINE_COMPONENT(ZORTravelEventsManager)

ZORDealBaseType Manager::GetEventDealType() const {
  return ZORDealBaseType::TravelEvent;
}

const Manager::Words& Manager::words() const {
  using enum LocKey::ZOR;
  static const Words WORDS{.eventType = "TravelEvent",
                           .promptPrefix = "TravelEvent",
                           .statistics = "travel",
                           .restoreKey = "travel",
                           .offeredReward = "free_travel_event_deals",
                           .levelStartLocation = "travel_event_level_start",
                           .blockerLocation = "travel_event_more_deals_prompt",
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
  return WORDS;
}

const ZORStringBackedAsset& Manager::mapTemplate() const {
  return ZAVUIManager::instance()->prefabDefs().travelEventSagaMapWorldSpacePath;
}

const ZORStringBackedAsset& Manager::mapScreenTemplate() const {
  return ZAVUIManager::instance()->prefabDefs().travelEventSagaMapUIScreenPath;
}

Manager::Objective Manager::GetDealObjective() const {
  const auto list = travelEventObjectives.LoadFromResources<ZOREventObjectiveScheduledCollection>();
  if (!list) return nullptr;
  const auto all = list->GetObjectives();
  return all.empty() ? nullptr : Play(all[engine::Random::General().Next(0, static_cast<int32_t>(all.size()))]);
}

}  // namespace ZOR

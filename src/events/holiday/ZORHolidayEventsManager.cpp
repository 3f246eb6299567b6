#include "events/holiday/ZORHolidayEventsManager.h"

#include "cards/ZORDealBaseType.h"
#include "engine/scene/Fields.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/sagamap/ZORSagaMapLook.h"
#include "goals/ZORObjectiveGoal.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

class ZORHolidayEventsSagaMapConfigData final : public ZORSagaMapLookConfigData {
 public:
  using ZORSagaMapLookConfigData::ZORSagaMapLookConfigData;
  std::string GetSettingsEntryPoint() const override { return "HolidaySagaMap"; }
};

}  // namespace

ENGINE_COMPONENT(ZORHolidayEventsManager)

void ZORHolidayEventsManager::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields("dealsToDecorationNodeStatus", dealsToDecorationNodeStatus);
  fields("challengeLevelIndexes", challengeLevelIndexes);
  fields.Needs("allDealObjectives", allDealObjectives);
  fields.Needs("easyDealObjectives", easyDealObjectives);
  fields.Needs("challengeDealObjectives", challengeDealObjectives);
  fields("objectivesBetweenDuplicates", objectivesBetweenDuplicates);
  fields("objectiveGroups", objectiveGroups);
}

void ZORHolidayEventsManager::ObjectiveGroup::Fields(engine::FieldVisitor& fields) {
  fields("objectives", objectives);
}

const ZORHolidayEventsManager::Words& ZORHolidayEventsManager::words() const {
  using enum LocKey::ZOR;
  using Templates = ZORLazyLoadingDefinitions;
  static const Words WORDS{.dealType = ZORDealBaseType::HolidayEvent,
                           .map = &Templates::holidayEventSagaMapWorldSpacePath,
                           .mapScreen = &Templates::holidayEventSagaMapUIScreenPath,
                           .eventType = "HolidayEvent",
                           .promptPrefix = "HolidayEvent",
                           .statistics = "holiday",
                           .restoreKey = "holiday",
                           .offeredReward = "free_holiday_event_deals",
                           .levelStartLocation = "holiday_event_level_start",
                           .blockerLocation = "holiday_event_more_deals_prompt",
                           .beginTitle = HOLIDAY_EVENTS_BEGIN_PROMPT_HEADER,
                           .beginText = HOLIDAY_EVENTS_BEGIN_POMPT_BODY,
                           .endingSoonTitle = HOLIDAY_EVENTS_ENDING_SOON_PROMPT_HEADER,
                           .endingSoonText = HOLIDAY_EVENTS_ENDING_SOON_PROMPT_BODY,
                           .endedTitle = HOLIDAY_EVENTS_ENDED_PROMPT_HEADER,
                           .endedText = HOLIDAY_EVENTS_ENDED_PROMPT_BODY,
                           .notNow = HOLIDAY_EVENTS_NOT_NOW_BUTTON,
                           .playLevel = HOLIDAY_EVENTS_PLAY_LEVEL_X,
                           .unlockPath = HOLIDAY_EVENTS_SAGA_MAP_UNLOCK_PATH_BUTTON,
                           .isCompleted = HOLIDAY_EVENTS_COMPLETED_SAGAMAP_BUTTON,
                           .blockerText = HOLIDAY_EVENTS_COME_BACK_TOMORROW_OR_WATCH_RV,
                           .unlockNow = HOLIDAY_EVENTS_BLOCKER_POPUP_UNLOCK_NOW_BUTTON,
                           .leadsOnAfterEnd = true};
  return WORDS;
}

// --- The holiday ---

engine::Ref<ZORHolidayEventInstance> ZORHolidayEventsManager::activeHoliday() const {
  return static_cast<ZORHolidayEventInstance*>(activeEvent().get());
}

std::shared_ptr<ZORHolidayEventInstance> ZORHolidayEventsManager::WithSpecialLevels(
    std::shared_ptr<ZORHolidayEventInstance> holiday) const {
  holiday->SetSpecialLevels(dealsToDecorationNodeStatus, challengeLevelIndexes);
  return holiday;
}

ZORHolidayEventsManager::Event ZORHolidayEventsManager::CreateEventInstance(
    engine::Ref<ZOREventDefinitionSO> definition) const {
  return WithLevels(WithSpecialLevels(engine::Make<ZORHolidayEventInstance>(definition)));
}

ZORHolidayEventsManager::Event ZORHolidayEventsManager::CreateEventInstance(
    ZOREventInstance::FindDefinition findDefinition) const {
  return WithLevels(WithSpecialLevels(engine::Make<ZORHolidayEventInstance>(std::move(findDefinition))));
}

bool ZORHolidayEventsManager::IsChallengeLevel(int32_t level) const {
  const auto holiday = activeHoliday();
  return holiday && holiday->IsChallengeLevel(level);
}

// --- The map ---

ZORHolidayEventsManager::MapConfig ZORHolidayEventsManager::CreateSagaMapConfigData(
    Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  const auto holiday = activeHoliday();
  const auto look = holiday->eventDefinition().As<ZORHolidayEventDefinition>()->GetMapLook();
  const auto config = engine::Make<ZORHolidayEventsSagaMapConfigData>(map, definitions, look, *holiday);
  config->pictureLevels = holiday->decorationLevels();
  config->challengeLevels = holiday->challengeLevels();
  return config;
}

// --- Prompts and analytics ---

bool ZORHolidayEventsManager::CanShowEventEndingSoonPrompt() const {
  return ZORSagaMapEventManagerBase::CanShowEventEndingSoonPrompt() && activeHoliday()->HasEventBeenAttempted();
}

void ZORHolidayEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  ZORSagaMapEventManagerBase::PopulatePlayerData(argParameters);
  if (!activeHoliday()) return;
  argParameters.Remove("stat_total_holiday_deals_completed");  // replaced by the next line
  argParameters["stat_total_holiday_event_deals_completed"] = GetNumDealsCompleted();
  if (!IsPlayingEventDeal()) return;
  const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
  argParameters.Add("parameter_is_objective_event_tutorial_deal", IsTutorialActive());
  argParameters["parameter_deal_objective_type"] = goal ? goal->GetNameForAnalytics() : "";
  argParameters["parameter_deal_objective_details"] = goal ? goal->GetGoalDisplayDescription(true) : "";
}

ZORTypedEventParameters ZORHolidayEventsManager::GetHolidayEventsRVTreasureData() const {
  ZORTypedEventParameters data = GetRVTreasureData();
  if (!data.empty()) data["parameter_is_objective_event_tutorial_deal"] = IsTutorialActive();
  return data;
}

}  // namespace ZOR

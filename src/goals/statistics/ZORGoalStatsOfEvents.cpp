#include "goals/statistics/ZORGoalStatsOfEvents.h"

#include "cards/ZORDealBase.h"
#include "engine/assets/DefinitionType.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"

namespace ZOR {

namespace {

constexpr const char* EVENT_INDEX_WHEN_GIVEN_GOAL = "EventIndexWhenGivenGoal";
// Only the second goal of a day can ask for a deal of an event.
constexpr int32_t SLOT = 1;

template <class Events>
std::optional<int32_t> WeekOf() {
  const auto events = Available<Events>();
  return events ? std::optional(events->GetCurrentWeekIndex()) : std::nullopt;
}

// Returns nothing when the player has completed the event, or when the event ends before midnight.
template <class Events>
std::optional<int32_t> WeekOfPlayableEvent() {
  const auto events = Available<Events>();
  if (!events || !events->IsEventInProgress()) return std::nullopt;
  const bool lastsAllDay = events->activeEvent()->GetEventEndTime() >= ZORDateTime::Today().AddDays(1);
  return lastsAllDay ? std::optional(events->GetCurrentWeekIndex()) : std::nullopt;
}

}  // namespace

ENGINE_DEFINITION(ZORGoalStatWinHolidayEventGame)
ENGINE_DEFINITION(ZORGoalStatWinTravelEventGame)
ENGINE_DEFINITION(ZORGoalStatWinWeeklyEventGame)

bool ZORGoalStatWinEventGame::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  return deal && deal->IsOfKind(dealType());
}

bool ZORGoalStatWinEventGame::RequirementsForAllowingGoalMet() {
  const std::optional<int32_t> week = CurrentWeek();
  if (!week) {
    hasGivenGoal = false;
    eventIdWhenGivenGoal = -1;
    return false;
  }
  if (*week != eventIdWhenGivenGoal) {
    if (eventIdWhenGivenGoal != -1 && IsGoalOfToday()) existingGoalFromPreviousEvent = true;
    eventIdWhenGivenGoal = *week;
    hasGivenGoal = false;
    return true;
  }
  if (IsGoalOfToday() && !existingGoalFromPreviousEvent) {
    hasGivenGoal = true;
  } else {
    existingGoalFromPreviousEvent = false;
  }
  return !hasGivenGoal;
}

bool ZORGoalStatWinEventGame::IsGoalOfToday() const {
  const auto goals = Available<ZORGoalsManager>();
  const auto goal = goals ? goals->GetActiveGoalAtIndex(SLOT) : nullptr;
  return goal && !goal->stats.empty() && goal->stats.front()->name() == name();
}

bool ZORGoalStatWinEventGame::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {.dealType = dealType()};
  return true;
}

void ZORGoalStatWinEventGame::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(givenKey(), hasGivenGoal);
  writer.SetInt(EVENT_INDEX_WHEN_GIVEN_GOAL, eventIdWhenGivenGoal);
}

void ZORGoalStatWinEventGame::LoadMyData(ZAVIStorageReader& reader) {
  hasGivenGoal = reader.GetBool(givenKey(), false);
  eventIdWhenGivenGoal = reader.GetInt(EVENT_INDEX_WHEN_GIVEN_GOAL, 0);
}

std::optional<int32_t> ZORGoalStatWinHolidayEventGame::CurrentWeek() const {
  return WeekOfPlayableEvent<ZORHolidayEventsManager>();
}

std::optional<int32_t> ZORGoalStatWinTravelEventGame::CurrentWeek() const {
  return WeekOfPlayableEvent<ZORTravelEventsManager>();
}

std::optional<int32_t> ZORGoalStatWinWeeklyEventGame::CurrentWeek() const {
  return WeekOf<ZORWeeklyEventsManager>();
}

}  // namespace ZOR

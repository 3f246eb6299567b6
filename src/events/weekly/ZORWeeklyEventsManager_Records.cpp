#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Format.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventsRewardCollectionData.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORRestoreSalt.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORObjectiveGoal.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORConversionValueAnalytics.h"

namespace ZOR {
namespace {

using WeekArchive = ZORWeeklyEventsWeekArchive;
using Blocker = ZORSagaMapBlockerDefinition;

constexpr ZORRestoreSalt RESTORE_MD5_SALT{"WeeklyEvents", 14};
constexpr int32_t NUM_DAYS_IN_WEEK = 7;

// Other editions of the game read these keys, so the keys don't follow the pattern of other events.
constexpr const char* DEALS_COMPLETED_KEY = "WeeklyEventDealsCompleted";
constexpr const char* STARTED_KEY = "WeeklyEventStarted";
constexpr const char* REFRESH_KEY = "WeeklyEventRefresh";
constexpr const char* DEALS_IN_EVENT_KEY = "DealsInCurrentlyWeeklyEvent";
constexpr const char* BADGE_LEVELS_KEY = "EventBadgeLevels";
constexpr const char* DECORATION_LEVELS_KEY = "EventDecorationLevels";
constexpr const char* BLOCKER_DISTANCE_KEY = "saga_map_blocker_level_distance";
constexpr const char* NUM_WEEK_ARCHIVES_KEY = "ZORWeeklyEventsArchiveNumWeekArchives";
// In spite of their names, the first two keys are true until the prompt has been shown.
constexpr const char* NEW_EVENT_POPUP_KEY = "HasShownNewEventPopupForCurrWeeklyEvent";
constexpr const char* END_EVENT_POPUP_KEY = "HasShownEndEventPopupForCurrWeeklyEvent";
constexpr const char* ENDING_SOON_POPUP_KEY = "HasShownEndingSoonPopupForCurrentEvent";

constexpr const char* ENDING_SOON_PRIORITY_KEY = "EndingSoonPopupHighPriority";
constexpr const char* DELAYED_START_KEY = "DelayStartDateForNewUsers";
constexpr const char* DELAY_PASSED_KEY = "DelayStartHasPassed";
constexpr const char* DELAY_PASSED_ELSEWHERE_KEY = "CompletedWeeklyEventsDelayedPeriod";
constexpr const char* TUTORIAL_END_KEY = "TutorialEndDate";
constexpr const char* PACE_KEY = "PaceOfPrevWeeklyEvent";
constexpr const char* TWICE_PREVIOUS_PACE_KEY = "PaceOfTwicePrevWeeklyEvent";
constexpr const char* NEXT_OBJECTIVE_PREFIX = "ZORWeeklyEventsManager.NextDealObjective.";

// Moves a time back to the start of its Sunday, since events of older versions began at other hours and on other
// weekdays.
engine::DateTime OnRefreshGrid(engine::DateTime time) {
  return time.AddDays(-static_cast<int32_t>(time.dayOfWeek())).AddHours(-time.hour());
}

ZORWeeklyEventType TypeOf(const ZOREventRewardsStatus& status) {
  return static_cast<const ZORWeeklyEventRewardsStatus&>(status).eventType;
}

}  // namespace

// --- For analytics ---

ObjectiveEventStatus ZORWeeklyEventsManager::GetCurrentEventStatus() const {
  const int32_t level = highestUnlockedLevel();
  if (level == 2) return ObjectiveEventStatus::STARTED;
  if (eventCompleted()) return ObjectiveEventStatus::COMPLETE;
  return level >= 3 ? ObjectiveEventStatus::MIDWAY : ObjectiveEventStatus::NONE;
}

void ZORWeeklyEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  ZORTypedEventParameters& data = argParameters;
  const bool isTutorialActive = IsTutorialActive(GetEventDealNumberForAnalytics() - 1);
  if (IsPlayingEventDeal() || IsEventViewDisplayed()) {
    data.Add("parameter_current_event", GetEventNameForAnalytics());
    data.Add("parameter_current_event_type", words().eventType);
    data.Add("parameter_objective_event_deal_number", GetEventDealNumberForAnalytics());
    data.Add("parameter_is_objective_event_tutorial_deal", isTutorialActive);
    data.Add("parameter_rv_watched_current_session", ZORAdManager::instance()->rvsWatchedInCurrentSession());
    const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
    data["parameter_deal_objective_type"] = goal ? goal->GetNameForAnalytics() : "";
    data["parameter_current_event_week"] = engine::Format("Week {0}", GetCurrentWeekIndex());
    data["parameter_deal_objective_details"] = goal ? goal->GetGoalDisplayDescription(true) : "";
    data["parameter_objective_event_deals_available"] = GetNumDealsAvailable();
  }
  data["stat_totalobjectiveeventscompleted"] =
      eventArchiveCollection().GetTotalNumCompletedEvents() + (event->IsEventCompleted() ? 1 : 0);
  data["stat_badges"] = GetNumRewardsEarned();
  data["stat_totalobjectivedealscompleted"] = GetNumDealsCompleted();
  data["parameter_objective_event_status"] = std::string(engine::NameOf(GetCurrentEventStatus()));
  data.Add("parameter_num_objectives_in_event", event->GetNumberOfLevelsInEvent());
  if (IsPlayingEventDeal()) data["parameter_is_weekly_event_tutorial_deal"] = isTutorialActive;
  const auto completedInWeekBefore = [&](int32_t weeks) {
    const engine::DateTime start = event->GetEventStartTime().AddDays(-NUM_DAYS_IN_WEEK * weeks);
    const auto archives = eventArchiveCollection().GetEventArchives();
    const auto week = std::ranges::find_if(archives, [&](const auto& one) { return one->startTime == start; });
    return std::to_string(week == archives.end() ? 0 : (*week)->eventProgress);
  };
  data["parameter_last_one_event_objs_completed"] = completedInWeekBefore(1);
  data["parameter_last_two_event_objs_completed"] = completedInWeekBefore(2);
}

ZORTypedEventParameters ZORWeeklyEventsManager::GetWeeklyEventsRVTreasureData() const {
  ZORTypedEventParameters data = GetRVTreasureData();
  if (data.empty()) return data;
  data["parameter_objective_event_deal_number"] = GetCurrentWeekIndex();
  data["parameter_is_objective_event_tutorial_deal"] = IsTutorialActive(GetEventDealNumberForAnalytics() - 1);
  return data;
}

void ZORWeeklyEventsManager::LogRewardEarnedAnalytics() const {
  std::vector<ZOREventsRewardCollectionData> rewards;
  AddRewardCollectionData(rewards);
  int32_t badges = 0;
  for (const auto& reward : rewards) badges += reward.rewardsStatus->GetCurrentRewardStatusValue();
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::EventsBadgeEarned, badges);
}

void ZORWeeklyEventsManager::AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode,
                                                                  const std::string& argHash) {
  if (!RESTORE_MD5_SALT.Accepts(argCode, argHash,
                                "Weekly events badge collection restore hash code does not match. Param = {0}.")) {
    return;
  }
  RestorePastEvents({{words().restoreKey, argCode}}, words().restoreKey, [](ZOREventInstance& week) {
    CompleteEvent(week);
    week.rewardsStatus()->SetNewlyEarned(true);  // so that the player notices the badges
  });
}

// --- Past weeks and the active event ---

std::vector<WeekArchive> ZORWeeklyEventsManager::GetWeekArchives() const {
  ZOREventArchiveCollection::Archives archives = eventArchiveCollection().GetEventArchives();
  if (const Event& event = ZOREventManagerBase::activeEvent())
    archives.push_back(engine::Make<ZOREventArchive>(*event));
  std::vector<WeekArchive> weeks;
  for (const auto& archive : archives) {
    const ZOREventRewardsStatus& status = *archive->rewardsStatus;
    if (archive->eventProgress == 0 && !status.IsRewardEarned()) continue;  // the player didn't play in this week
    WeekArchive& week = weeks.emplace_back();
    week.definitionId = ZOREventSchedule::GetWeekIndexForDate(archive->startTime) - 1;
    week.startDate = archive->startTime;
    week.endDate = archive->endTime.AddSeconds(-1);
    week.badgeEarnedStatus = static_cast<ZORWeeklyEventBadgeStatus>(status.GetCurrentRewardStatusValue());
    week.viewed = !status.IsNewlyEarned();
    week.dealsCompleted = archive->eventProgress;
    week.eventType = TypeOf(status);
    week.hasBeenCompleted = archive->eventCompleted;
  }
  return weeks;
}

std::shared_ptr<ZOREventArchive> ZORWeeklyEventsManager::CreateArchive(const WeekArchive& week) const {
  const auto status = engine::Make<ZORWeeklyEventRewardsStatus>();
  status->SetCurrentRewardStatusValue(static_cast<int32_t>(week.badgeEarnedStatus));
  status->SetNewlyEarned(status->IsRewardEarned() && !week.viewed);
  status->eventType = week.eventType;
  const auto archive = engine::Make<ZOREventArchive>(status);
  const auto definition = GetEventDefinitionByDate(week.startDate);
  archive->eventDefinitionId = definition ? definition->definitionId() : week.definitionId + 1;
  archive->startTime = week.startDate;
  archive->endTime = week.endDate.AddSeconds(1);
  archive->eventCompleted = week.hasBeenCompleted;
  archive->eventProgress = week.dealsCompleted;
  return archive;
}

void ZORWeeklyEventsManager::SaveProgress(ZAVIStorageWriter& writer) const {
  const auto event = activeEvent();
  const engine::DateTime end =
      event ? event->GetEventEndTime() : schedule().GetNextPeriod(GetLatestDateTimeEver()).start;
  writer.SetLong(REFRESH_KEY, end.ticks());
  writer.SetInt(DEALS_COMPLETED_KEY, event ? event->GetEventProgress() : 0);
  if (event) writer.SetInt(DEALS_IN_EVENT_KEY, event->GetNumberOfLevelsInEvent());
  std::vector<WeekArchive> weeks = GetWeekArchives();
  for (size_t i = 0; i < weeks.size(); i++) writer.SaveMyDataWithPrefix(weeks[i], std::to_string(i));
  writer.SetInt(NUM_WEEK_ARCHIVES_KEY, static_cast<int32_t>(weeks.size()));
}

void ZORWeeklyEventsManager::SaveEvents(ZAVIStorageWriter& writer) const {
  SaveProgress(writer);
  const Event& last = expiredEvent();
  writer.SetBool(END_EVENT_POPUP_KEY,
                 last && last->HasEventBeenAttempted() && !last->IsEventCompleted() && !last->HasSeenEventEndedPopup());
  const auto event = activeEvent();
  if (!event) return;
  writer.SetBool(STARTED_KEY, event->HasEventBeenAttempted());
  writer.SetBool(NEW_EVENT_POPUP_KEY, !event->HasSeenEventStartedPopup());
  writer.SetBool(ENDING_SOON_POPUP_KEY, event->HasSeenEventEndingSoonPopup());
  writer.SetString(BADGE_LEVELS_KEY, ZORSagaMapEventInstance::FormatStringFromListOfLevels(event->badgeLevels()));
  writer.SetString(DECORATION_LEVELS_KEY,
                   ZORSagaMapEventInstance::FormatStringFromListOfLevels(dealsToDecorationNodeStatus));
  const Blocker& blocker = event->blockerDefinition();
  writer.SetInt(BLOCKER_DISTANCE_KEY, blocker.blockerLevelsDistance);
  writer.SetInt(Blocker::BLOCKER_TIMER_STATE, static_cast<int32_t>(blocker.blockerTimerState()));
  writer.SetDateTime(Blocker::BLOCKER_UNBLOCK_TIME, blocker.blockerUnblockTime());
}

ZORWeeklyEventsManager::SavedEvents ZORWeeklyEventsManager::ReadEvents(ZAVIStorageReader& reader) const {
  SavedEvents events;
  const int32_t numWeeks = reader.GetInt(NUM_WEEK_ARCHIVES_KEY, 0);
  for (int32_t i = 0; i < numWeeks; i++) {
    const std::string prefix = std::to_string(i);
    if (!reader.HasKey(prefix + WeekArchive::START_DATE_KEY)) break;  // the saved count is damaged
    WeekArchive week;
    reader.LoadMyDataWithPrefix(week, prefix);
    events.archives.push_back(CreateArchive(week));
  }
  if (!reader.HasKey(REFRESH_KEY)) return events;
  const engine::DateTime end = OnRefreshGrid(engine::DateTime::FromTicks(reader.GetLong(REFRESH_KEY, 0)));
  const ZOREventSchedule::Period week{end.AddDays(-NUM_DAYS_IN_WEEK), end};
  const auto findArchive = [&](const ZOREventInstance& event) {
    return std::ranges::find_if(events.archives, [&](const auto& archive) { return archive->IsSameEvent(event); });
  };
  events.active = ReadActiveEvent(reader, week);
  if (events.active) {
    const auto own = findArchive(*events.active);
    if (own != events.archives.end()) {
      events.active->SetRewardsStatus((*own)->rewardsStatus);
      events.archives.erase(own);
    }
  }
  if (!reader.GetBool(END_EVENT_POPUP_KEY, false)) return events;
  events.expired = MakeEvent({week.start.AddDays(-NUM_DAYS_IN_WEEK), week.start});
  if (!events.expired) return events;
  events.expired->MarkEventAttempted();
  const auto own = findArchive(*events.expired);
  if (own != events.archives.end()) events.expired->SetEventProgress((*own)->eventProgress);
  return events;
}

ZORWeeklyEventsManager::Event ZORWeeklyEventsManager::ReadActiveEvent(ZAVIStorageReader& reader,
                                                                      const ZOREventSchedule::Period& week) const {
  const Event made = MakeEvent(week);
  if (!made) return nullptr;
  auto& event = static_cast<ZORSagaMapEventInstance&>(*made);
  const auto blocker = engine::Make<Blocker>(event.blockerDefinition());
  blocker->blockerLevelsDistance = reader.GetInt(BLOCKER_DISTANCE_KEY, blocker->blockerLevelsDistance);
  blocker->SetBlockerState(static_cast<ZORSagaMapBlockerState>(reader.GetInt(Blocker::BLOCKER_TIMER_STATE, 0)));
  blocker->SetBlockerUnblockTime(reader.GetDateTime(Blocker::BLOCKER_UNBLOCK_TIME, {}));
  const std::string badgeLevels = reader.GetString(BADGE_LEVELS_KEY, {});
  event.SetLevels(std::max(reader.GetInt(DEALS_IN_EVENT_KEY, event.GetNumberOfLevelsInEvent()), 1),
                  badgeLevels.empty() ? event.badgeLevels()
                                      : ZORSagaMapEventInstance::FormatListOfLevelsFromString(badgeLevels, ','),
                  blocker);
  event.SetEventProgress(reader.GetInt(DEALS_COMPLETED_KEY, 0));
  event.UpdateBlockerLevel();
  if (event.HasMadeProgressInEvent() || reader.GetBool(STARTED_KEY, false)) event.MarkEventAttempted();
  if (!reader.GetBool(NEW_EVENT_POPUP_KEY, true)) event.MarkEventStartedPopupSeen();
  if (reader.GetBool(ENDING_SOON_POPUP_KEY, false)) event.MarkEventEndingSoonPopupSeen();
  return made;
}

// --- Saving and loading ---

ZORWeeklyEventsManager::SavedNames ZORWeeklyEventsManager::savedNames() const {
  return {"ZORWeeklyEventsManager.CurrentDealObjective.", "NumReplaysCurrentObjective", "ActiveEventObjectiveType"};
}

// Other editions of the game read the next objective from here. This game finds the next objective by its level.
void ZORWeeklyEventsManager::SaveNextObjective(ZAVIStorageWriter& writer) const {
  const auto event = activeEvent();
  const int32_t dealIndex = event && currentDealObjective() ? GetEventDealNumberForAnalytics() : 0;
  if (dealIndex < 1 || dealIndex >= event->GetNumberOfLevelsInEvent()) return;
  if (const Objective next = WithGoal(GetListedObjective(dealIndex)))
    writer.SaveMyDataWithPrefix(*next, NEXT_OBJECTIVE_PREFIX);
}

void ZORWeeklyEventsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSagaMapEventManagerBase::SaveMyData(writer);
  writer.SetBool(ENDING_SOON_PRIORITY_KEY, endingSoonPopupHighPriority);
  writer.SetDateTime(DELAYED_START_KEY, delayedStartDate);
  writer.SetBool(DELAY_PASSED_KEY, delayedStartHasPassed || delayedStartDate <= ZORDateTime::Now());
  writer.SetLong(TUTORIAL_END_KEY, tutorialEndDate.ticks());
  writer.SetFloat(PACE_KEY, paceOfPrevEvent);
  writer.SetFloat(TWICE_PREVIOUS_PACE_KEY, paceOfTwicePrevEvent);
  SaveNextObjective(writer);
}

void ZORWeeklyEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  // tutorialEndDate must be loaded first, since the objectives of the levels depend on it.
  tutorialEndDate = ZORDateTime::UnlessFarAhead(engine::DateTime::FromTicks(reader.GetLong(TUTORIAL_END_KEY, 0)));
  ZORSagaMapEventManagerBase::LoadMyData(reader);
  endingSoonPopupHighPriority = reader.GetBool(ENDING_SOON_PRIORITY_KEY, false);
  delayedStartDate = ZORDateTime::UnlessFarAhead(
      reader.GetDateTime(DELAYED_START_KEY, ZORGameManagerBase::instance()->freshInstallDateTime()));
  delayedStartHasPassed = reader.GetBool(DELAY_PASSED_KEY, false);
  paceOfPrevEvent = reader.GetFloat(PACE_KEY, -1.0f);
  paceOfTwicePrevEvent = reader.GetFloat(TWICE_PREVIOUS_PACE_KEY, -1.0f);
}

void ZORWeeklyEventsManager::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const int32_t level = highestUnlockedLevel();
  ZORSagaMapEventManagerBase::MergeNewDataFromCloud(newData, previousData);
  if (highestUnlockedLevel() > level && IsEventInProgress()) TakeOverObjective(newData);
  delayedStartHasPassed |= newData.GetBool(DELAY_PASSED_ELSEWHERE_KEY, false);
}

// Saves what the game's edition without ads can take over. Prompts and barriers are left out, since that edition has
// its own.
void ZORWeeklyEventsManager::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  SaveProgress(writer);
  if (currentDealObjective()) writer.SaveMyDataWithPrefix(*currentDealObjective(), savedNames().objectivePrefix);
  SaveNextObjective(writer);
}

}  // namespace ZOR

#include "cards/ZORDealBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORObjectiveGoal.h"

namespace ZOR {
namespace {

constexpr const char* HAS_MIGRATED_FROM_WEEKLY_EVENTS_KEY = "HasMigratedFromWeeklyEvents";
constexpr const char* TUTORIALS_ARE_ACTIVE_KEY = "TutorialsAreActive";
constexpr const char* TUTORIAL_STARTED_DEFINITION_ID_KEY = "TutorialStartedDefinitionID";

}  // namespace

void ZORHolidayEventsManager::DoFirstUpdate() {
  ZORSagaMapEventManagerBase::DoFirstUpdate();
  MigrateDataFromWeeklyEvents();
}

// Games without an events hub have weekly events, which use the same maps. When such a game gets the hub, the badges of
// weekly events become badges of holidays.
void ZORHolidayEventsManager::MigrateDataFromWeeklyEvents() {
  const auto weekly = ZORWeeklyEventsManager::instance().As<ZOREventManagerBase>();
  if (!weekly || hasMigratedFromWeeklyEvents) return;
  hasMigratedFromWeeklyEvents = true;
  const ZOREventArchiveCollection& past = weekly->eventArchiveCollection();
  for (const auto& week : past.GetEventArchives()) TakeOver(*week);
  const Event& last = weekly->activeEvent();
  const bool knowsEvents = past.GetTotalProgress() > 0 || (last && last->HasMadeProgressInEvent());
  if (knowsEvents) tutorialsAreActive = false;
  const auto sundayOf = [this](const ZOREventInstance& event) {
    return schedule().GetSundayOf(event.GetEventStartTime());
  };
  if (last && activeEvent() && sundayOf(*last) == sundayOf(*activeEvent())) {
    MigrateActiveEventDataFromWeeklyEvents(*last);
  } else if (last) {
    TakeOver(ZOREventArchive(*last));
  }
  const auto hub = Available<ZOREventsHubManager>();
  if (hub && knowsEvents) hub->RemoveEventLockoutForNewUsers();
  ReplaceWeeklyEventsDeal();
}

void ZORHolidayEventsManager::TakeOver(const ZOREventArchive& week) {
  const Event holiday = MakeEvent({week.startTime, week.endTime});
  if (!holiday) return;
  holiday->SetEventProgress(week.eventCompleted ? holiday->GetNumberOfLevelsInEvent() : week.eventProgress);
  holiday->rewardsStatus()->MergeFrom(*week.rewardsStatus);
  const auto* badges = dynamic_cast<const ZORWeeklyEventRewardsStatus*>(week.rewardsStatus.get());
  static_cast<ZORHolidayEventRewardsStatus&>(*holiday->rewardsStatus()).useLegacyTravelBadge =
      badges && badges->eventType == ZORWeeklyEventType::TRAVEL;
  RecordEventArchive(*holiday);
}

void ZORHolidayEventsManager::MigrateActiveEventDataFromWeeklyEvents(const ZOREventInstance& week) {
  const auto holiday = activeHoliday();
  holiday->SetEventProgress(week.GetEventProgress());
  holiday->rewardsStatus()->MergeFrom(*week.rewardsStatus());
  holiday->MarkEventStartedPopupSeen();
  if (week.HasMadeProgressInEvent()) holiday->MarkEventAttempted();
  // The current objective belongs to the first level, which the player has already won.
  if (const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr) {
    goal->currentGoalState(ZORGoal::GoalState::Awarded);
  }
  if (!holiday->IsEventCompleted()) AssignNextDealObjective();
}

// If the player is in a weekly event's deal, deals another one. A holiday event doesn't know the objective of the old
// deal.
void ZORHolidayEventsManager::ReplaceWeeklyEventsDeal() {
  const auto logic = ZORGameLogic::instance();
  const auto deal = logic->currDealBase();
  if (!deal || deal->type() != ZORDealBaseType::WeeklyEvent) return;
  logic->SetDontShowNextInterstitial();
  _hasReplacedWeeklyEventsDealAfterMigration = true;
  if (IsEventInProgress()) {
    DealNextEventGame();
  } else {
    logic->DealNewRandomGame();
  }
}

// --- Saving ---

void ZORHolidayEventsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSagaMapEventManagerBase::SaveMyData(writer);
  const std::string kind = EVENTS_TYPE_PREFIX();
  writer.SetBool(kind + HAS_MIGRATED_FROM_WEEKLY_EVENTS_KEY, hasMigratedFromWeeklyEvents);
  writer.SetBool(kind + TUTORIALS_ARE_ACTIVE_KEY, tutorialsAreActive);
  writer.SetInt(kind + TUTORIAL_STARTED_DEFINITION_ID_KEY, tutorialStartedDefinitionID);
}

void ZORHolidayEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORSagaMapEventManagerBase::LoadMyData(reader);
  ClassifyObjective();
  const std::string kind = EVENTS_TYPE_PREFIX();
  hasMigratedFromWeeklyEvents = reader.GetBool(kind + HAS_MIGRATED_FROM_WEEKLY_EVENTS_KEY, false);
  tutorialsAreActive = reader.GetBool(kind + TUTORIALS_ARE_ACTIVE_KEY, true);
  tutorialStartedDefinitionID = reader.GetInt(kind + TUTORIAL_STARTED_DEFINITION_ID_KEY, -1);
}

// Saved games of older versions don't say whether an objective is a challenge.
void ZORHolidayEventsManager::ClassifyObjective() {
  using Objective = ZORHolidayEventDealObjective;
  const auto objective = std::static_pointer_cast<Objective>(currentDealObjective());
  if (!objective || objective->objectiveInfo() != Objective::Unknown) return;
  objective->objectiveInfo(IsChallengeLevel(GetEventDealNumberForAnalytics()) ? Objective::Challenge
                                                                              : Objective::Normal);
}

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "events/holiday/ZORHolidayEventDealObjective.h"
#include "events/holiday/ZORHolidayEventInstance.h"
#include "events/holiday/ZORHolidayEventRewardsStatus.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"

namespace ZOR {

enum class ZORObjectiveHeaderElementsObjectiveHeaderType : int32_t;

// Manages the weekly holiday, with its forty levels, five badges and five pictures.
class ZORHolidayEventsManager final
    : public ZORSingletonManagerBehaviour<ZORHolidayEventsManager, ZORSagaMapEventManagerBase> {
 public:
  using HeaderType = ZORObjectiveHeaderElementsObjectiveHeaderType;

  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "HolidayEvents"; }
  engine::Ref<ZORHolidayEventInstance> activeHoliday() const;  // null when no holiday is active
  bool IsChallengeLevel(int32_t level) const;

  // Whether the deal in play has replaced a deal that the player had begun in a weekly event.
  bool hasReplacedWeeklyEventsDealAfterMigration() const { return _hasReplacedWeeklyEventsDealAfterMigration; }
  void hasReplacedWeeklyEventsDealAfterMigration(bool hasReplaced) {
    _hasReplacedWeeklyEventsDealAfterMigration = hasReplaced;
  }

  // --- Objectives: ZORHolidayEventsManager_Objectives.cpp ---

  // Whether the player is still learning what objectives are.
  bool IsTutorialActive() const { return tutorialsAreActive; }
  void OnEventGameDealt() override;
  void OnDealComplete() override;
  // The number of the card layout in which the objective is played, or -1. For games with several layouts.
  int32_t GetCurrentDealLayout() const;
  bool IsPlayingChallengeLevel() const;
  HeaderType GetHeaderTypeForCurrentObjective() const;
  void PlayObjectiveHeaderIntroInAudio() override;
  void PlayObjectiveHeaderIntroUpAudio() override;
  void PlayObjectiveVictorySound() override;
  // Only objectives that were reached are celebrated.
  bool ShouldShowObjectiveWinningSequence() const override { return !HasMissedObjective(); }

  // --- Prompts and analytics ---

  bool CanShowEventEndingSoonPrompt() const override;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  ZORTypedEventParameters GetHolidayEventsRVTreasureData() const;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  const Words& words() const override;
  engine::DateTime dateFeatureIntroduced() const override { return {2022, 1, 1}; }
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;

  Event CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const override;
  Event CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const override;
  std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const override {
    return engine::Make<ZORHolidayEventRewardsStatus>();
  }

  void HandleEventStarted(const Event& event) override;
  Objective GetDealObjective() const override;
  // An objective that is easy to reach.
  Objective GetAlternativeDealObjective() const override;
  Objective GetReplacement(const ZORDealObjectiveBase& objective) const override {
    return GetReplacementByDealNumber(objective);
  }
  Objective CreateDealObjective() const override { return engine::Make<ZORHolidayEventDealObjective>(); }

 private:
  // The ids of goals that are much alike. A challenge avoids the goals of nearby levels, and goals like them.
  struct ObjectiveGroup {
    std::vector<int32_t> objectives;
    void Fields(engine::FieldVisitor& fields);
  };

  std::shared_ptr<ZORHolidayEventInstance> WithSpecialLevels(std::shared_ptr<ZORHolidayEventInstance> holiday) const;
  const ZORHolidayEventDealObjective* CurrentObjective() const;

  // --- Taking over weekly events: ZORHolidayEventsManager_Migration.cpp ---
  void MigrateDataFromWeeklyEvents();
  void TakeOver(const ZOREventArchive& week);
  void MigrateActiveEventDataFromWeeklyEvents(const ZOREventInstance& week);
  void ReplaceWeeklyEventsDeal();
  void ClassifyObjective();

  Objective GetScheduledObjective(int32_t level) const;
  Objective GetChallengeObjective(int32_t level) const;
  bool AreAlike(int32_t goalId, int32_t otherGoalId) const;
  Objective Prepare(const Objective& listed, int32_t info) const;

  // Set in the scene.
  std::vector<int32_t> dealsToDecorationNodeStatus;
  std::vector<int32_t> challengeLevelIndexes;
  ObjectiveLists easyDealObjectives;
  ObjectiveLists challengeDealObjectives;
  int32_t objectivesBetweenDuplicates = 3;
  std::vector<ObjectiveGroup> objectiveGroups;

  bool tutorialsAreActive = true;
  int32_t tutorialStartedDefinitionID = -1;  // the first holiday that the player has played
  bool hasMigratedFromWeeklyEvents = false;
  bool _hasReplacedWeeklyEventsDealAfterMigration = false;
};

}  // namespace ZOR

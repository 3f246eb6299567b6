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

// A holiday each week, from Sunday to Sunday: forty levels, five badges, and five pictures on the way.
class ZORHolidayEventsManager final
    : public ZORSingletonManagerBehaviour<ZORHolidayEventsManager, ZORSagaMapEventManagerBase> {
 public:
  using HeaderType = ZORObjectiveHeaderElementsObjectiveHeaderType;

  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "HolidayEvents"; }
  engine::Ref<ZORHolidayEventInstance> activeHoliday() const;  // missing without one
  bool IsChallengeLevel(int32_t level) const;

  // The deal in play has replaced one that the player had begun in a weekly event.
  bool hasReplacedWeeklyEventsDealAfterMigration() const { return _hasReplacedWeeklyEventsDealAfterMigration; }
  void hasReplacedWeeklyEventsDealAfterMigration(bool hasReplaced) {
    _hasReplacedWeeklyEventsDealAfterMigration = hasReplaced;
  }

  // --- In play: ZORHolidayEventsManager_Objectives.cpp ---

  // The player still learns what objectives are.
  bool IsTutorialActive() const { return tutorialsAreActive; }
  void OnEventGameDealt() override;
  void OnDealComplete() override;
  // In games with several layouts of cards: the one that the objective is played in, -1 for none.
  int32_t GetCurrentDealLayout() const;
  bool IsPlayingChallengeLevel() const;
  HeaderType GetHeaderTypeForCurrentObjective() const;
  void PlayObjectiveHeaderIntroInAudio() override;
  void PlayObjectiveHeaderIntroUpAudio() override;
  void PlayObjectiveVictorySound() override;
  // An objective that the player has missed isn't celebrated.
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
  // Something that hardly anybody misses.
  Objective GetAlternativeDealObjective() const override;
  Objective GetReplacement(const ZORDealObjectiveBase& objective) const override {
    return GetReplacementByDealNumber(objective);
  }
  Objective CreateDealObjective() const override { return engine::Make<ZORHolidayEventDealObjective>(); }

 private:
  // Goals that feel alike, by their ids. A goal without such a group is alike to itself alone.
  struct ObjectiveGroup {
    std::vector<int32_t> objectives;
    void Fields(engine::FieldVisitor& fields);
  };

  std::shared_ptr<ZORHolidayEventInstance> WithSpecialLevels(std::shared_ptr<ZORHolidayEventInstance> holiday) const;
  const ZORHolidayEventDealObjective* CurrentObjective() const;

  // --- What weekly events were: ZORHolidayEventsManager_Migration.cpp ---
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
  int32_t tutorialStartedDefinitionID = -1;  // of the first holiday that was played
  bool hasMigratedFromWeeklyEvents = false;
  bool _hasReplacedWeeklyEventsDealAfterMigration = false;
};

}  // namespace ZOR

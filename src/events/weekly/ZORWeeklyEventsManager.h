#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "events/weekly/ZORWeeklyEventsWeekArchive.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZOREventsPromptController;

// How long a new player has objectives that show what weekly events are.
enum class ZORWeeklyEventsManagerTutorialType : int32_t {
  Date = 0,    // to the end of the first week
  Length = 1,  // for as many levels as there are
};
constexpr auto NamesOf(ZORWeeklyEventsManagerTutorialType) {
  using T = ZORWeeklyEventsManagerTutorialType;
  return engine::Names<T>({{"Date", T::Date}, {"Length", T::Length}});
}

// For analytics, which know it by its name.
enum class ObjectiveEventStatus : int32_t { NONE = 0, STARTED = 1, MIDWAY = 2, COMPLETE = 3 };
constexpr auto NamesOf(ObjectiveEventStatus) {
  using S = ObjectiveEventStatus;
  return engine::Names<S>(
      {{"NONE", S::NONE}, {"STARTED", S::STARTED}, {"MIDWAY", S::MIDWAY}, {"COMPLETE", S::COMPLETE}});
}

// The holidays of games without an events hub: a map a week, from Sunday to Sunday, with its own button on the table.
class ZORWeeklyEventsManager final
    : public ZORSingletonManagerBehaviour<ZORWeeklyEventsManager, ZORSagaMapEventManagerBase> {
 public:
  using TutorialType = ZORWeeklyEventsManagerTutorialType;

  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }
  bool IsFeatureEnabled() const override;  // without a hub

  std::string EVENTS_TYPE_PREFIX() const override { return "WeeklyEvents"; }
  bool eventCompleted() const { return !IsEventInProgress(); }
  ObjectiveEventStatus GetCurrentEventStatus() const;

  // When the next week's event takes the place of this one.
  engine::CallbackList<> OnEventRefreshed;
  // To be called when the lists of objectives have changed. The event can begin anew with them.
  void ReInitializeWeeklyEventObjectivesWithNewData(bool forceRefreshEvent);

  // --- Its levels ---

  // Whether the level of this index, from 0, belongs to the tutorial.
  bool IsTutorialActive(int32_t argDealIndex) const;
  void OnEventGameDealt() override;
  void OnDealComplete() override;

  // --- New players get to know the game first ---

  bool ShouldWeeklyEventsBeDelayed() const;
  void ForceDelayedStartHasPassed() { delayedStartHasPassed = true; }
  bool IsEventSuppressed() const override;
  bool CanShowNewEventPrompt() const override;
  bool CanShowEventEndingSoonPrompt() const override;
  bool AttemptToShowStartupPrompt() override;
  bool AttemptToShowEndEventPrompt() { return AttemptToShowEventExpiredPrompt(); }
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // --- On the table, and what opens from there ---

  bool ShouldShowPlayfieldButton() const;
  std::shared_ptr<engine::Texture> GetBadgeTexture() const;  // missing without an event
  void ShowWeeklyEventsPopup();                              // the map
  void ShowWeeklyEventsBadgeScreen();

  // --- What others ask, and what is saved: ZORWeeklyEventsManager_Records.cpp ---

  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  // What analytics hear of an offer that is made while a deal of the event is in play.
  ZORTypedEventParameters GetWeeklyEventsRVTreasureData() const;
  void LogRewardEarnedAnalytics() const;
  // From a link of customer support, which gives back the badges of so many weeks.
  void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash);
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;

  void DoFirstUpdate() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

  const Words& words() const override;
  engine::DateTime dateFeatureIntroduced() const override { return {2022, 1, 1}; }
  std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const override {
    return engine::Make<ZORWeeklyEventRewardsStatus>();
  }
  // An internal link comes when progress from another device has ended the deal in play. The player is told why.
  void HandleLink(const PendingLink& link) override;
  bool TellsOfLastLevelWonElsewhere() const override { return true; }
  LocKey::ZOR ProgressSyncButton() const override;
  bool DoPromptsFollowTheEvents() const override { return true; }
  void HandleEventStarted(const Event& event) override;
  void HandleEventExpired(const Event& event) override;

  // --- Its map ---
  const ZORStringBackedAsset& mapTemplate() const override { return sagaMapWorldSpaceController; }
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  std::string GetTimeLeftText(const ZOREventInstance& event) const override;
  ZOREventBadgeLook GetEarnedBadgeLook() const override;
  engine::DateTime GetNextUnblockTime() const override;
  bool OpensBarriersWithoutVideo() const override { return true; }
  void LeadToDeal() override { ShowWeeklyEventsPopup(); }
  void TravelToMap(bool unlocksNextLevel) override;
  // Without a hub this opens the badges, or the play menu between two deals.
  void ShowHub(bool withRewards) override;
  void ShowCompletedEvent() override;

  Objective GetDealObjective() const override;
  // An easy objective, with a deal that this week doesn't have.
  Objective GetAlternativeDealObjective() const override;
  Objective GetReplacement(const ZORDealObjectiveBase& objective) const override {
    return GetReplacementByDealNumber(objective);
  }
  std::string failedPopupName() const override;
  std::string softFailPopupName() const override;
  std::string outOfReachPopupName() const override;

  SavedNames savedNames() const override;
  void SaveEvents(ZAVIStorageWriter& writer) const override;
  SavedEvents ReadEvents(ZAVIStorageReader& reader) const override;

 private:
  std::vector<Objective> GetTutorialObjectives() const;
  Objective GetListedObjective(int32_t dealIndex) const;
  void DelayWeeklyEventsOnFreshInstall();
  void CreatePlayfieldButton();
  void HandlePlayfieldButtonPressed();
  void UpdateWeeklyEventPromptInfo();
  void RecordPaceOfCurrentEvent(const ZOREventInstance& event);

  void SaveProgress(ZAVIStorageWriter& writer) const;
  void SaveNextObjective(ZAVIStorageWriter& writer) const;
  std::vector<ZORWeeklyEventsWeekArchive> GetWeekArchives() const;
  std::shared_ptr<ZOREventArchive> CreateArchive(const ZORWeeklyEventsWeekArchive& week) const;
  Event ReadActiveEvent(ZAVIStorageReader& reader, const ZOREventSchedule::Period& week) const;

  // Set in the scene.
  ZORStringBackedAsset sagaMapWorldSpaceController;
  ObjectiveLists easyDealObjectives;
  ObjectiveLists tutorialDealObjectives;  // may be missing
  TutorialType tutorialType = TutorialType::Length;
  std::vector<int32_t> dealsToDecorationNodeStatus;
  bool useOldEventLockout = false;  // new players wait for the next week, whenever that is

  engine::DateTime tutorialEndDate;  // none before the first deal
  engine::DateTime delayedStartDate;
  bool delayedStartHasPassed = false;
  bool endingSoonPopupHighPriority = false;  // the player has opened the event before being invited to it
  // How many levels were won in the last two events, and how early.
  float paceOfPrevEvent = -1.0f;
  float paceOfTwicePrevEvent = -1.0f;
  engine::Ref<ZOREventsPromptController> promptOfLastEvent;  // still open when the week ended
};

}  // namespace ZOR

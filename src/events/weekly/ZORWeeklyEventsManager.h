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

// How long new players get objectives that explain weekly events.
enum class ZORWeeklyEventsManagerTutorialType : int32_t {
  Date = 0,    // until the end of the first week
  Length = 1,  // for as many levels as there are such objectives
};
constexpr auto NamesOf(ZORWeeklyEventsManagerTutorialType) {
  using T = ZORWeeklyEventsManagerTutorialType;
  return engine::Names<T>({{"Date", T::Date}, {"Length", T::Length}});
}

// The player's progress in the event, as analytics name it.
enum class ObjectiveEventStatus : int32_t { NONE = 0, STARTED = 1, MIDWAY = 2, COMPLETE = 3 };
constexpr auto NamesOf(ObjectiveEventStatus) {
  using S = ObjectiveEventStatus;
  return engine::Names<S>(
      {{"NONE", S::NONE}, {"STARTED", S::STARTED}, {"MIDWAY", S::MIDWAY}, {"COMPLETE", S::COMPLETE}});
}

// Manages the weekly events of games that have no screen for all events (ZOREventsHubManager). Each event has a map,
// and a button on the table opens the map.
// This game doesn't use the class.
class ZORWeeklyEventsManager final
    : public ZORSingletonManagerBehaviour<ZORWeeklyEventsManager, ZORSagaMapEventManagerBase> {
 public:
  using TutorialType = ZORWeeklyEventsManagerTutorialType;

  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }
  bool IsFeatureEnabled() const override;  // true in games without ZOREventsHubManager

  std::string EVENTS_TYPE_PREFIX() const override { return "WeeklyEvents"; }
  bool eventCompleted() const { return !IsEventInProgress(); }
  ObjectiveEventStatus GetCurrentEventStatus() const;

  // Called when a new event has begun.
  engine::CallbackList<> OnEventRefreshed;
  // Must be called when the lists of objectives have changed. forceRefreshEvent starts the event again.
  void ReInitializeWeeklyEventObjectivesWithNewData(bool forceRefreshEvent);

  // --- Levels ---

  // Whether a level belongs to the tutorial. The first level has the index 0.
  bool IsTutorialActive(int32_t argDealIndex) const;
  void OnEventGameDealt() override;
  void OnDealComplete() override;

  // --- New players have to wait for their first event ---

  bool ShouldWeeklyEventsBeDelayed() const;
  void ForceDelayedStartHasPassed() { delayedStartHasPassed = true; }
  bool IsEventSuppressed() const override;
  bool CanShowNewEventPrompt() const override;
  bool CanShowEventEndingSoonPrompt() const override;
  bool AttemptToShowStartupPrompt() override;
  bool AttemptToShowEndEventPrompt() { return AttemptToShowEventExpiredPrompt(); }
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // --- The button on the table, and the screens behind it ---

  bool ShouldShowPlayfieldButton() const;
  std::shared_ptr<engine::Texture> GetBadgeTexture() const;  // null when no event is active
  void ShowWeeklyEventsPopup();                              // opens the map
  void ShowWeeklyEventsBadgeScreen();

  // --- Analytics and saving: ZORWeeklyEventsManager_Records.cpp ---

  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  // Values for analytics that are sent with a video offer.
  ZORTypedEventParameters GetWeeklyEventsRVTreasureData() const;
  void LogRewardEarnedAnalytics() const;
  // Gives back the badges of past weeks. Called for a link from customer support.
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
  // The game sends itself an internal link when progress from another device has ended the deal in play. A popup then
  // tells the player why.
  void HandleLink(const PendingLink& link) override;
  bool TellsOfLastLevelWonElsewhere() const override { return true; }
  LocKey::ZOR ProgressSyncButton() const override;
  bool DoPromptsFollowTheEvents() const override { return true; }
  void HandleEventStarted(const Event& event) override;
  void HandleEventExpired(const Event& event) override;

  // --- The map ---
  const ZORStringBackedAsset& mapTemplate() const override { return sagaMapWorldSpaceController; }
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  std::string GetTimeLeftText(const ZOREventInstance& event) const override;
  ZOREventBadgeLook GetEarnedBadgeLook() const override;
  engine::DateTime GetNextUnblockTime() const override;
  bool OpensBarriersWithoutVideo() const override { return true; }
  void LeadToDeal() override { ShowWeeklyEventsPopup(); }
  void TravelToMap(bool unlocksNextLevel) override;
  // Games with weekly events have no screen for all events, so this opens the badges or the play menu.
  void ShowHub(bool withRewards) override;
  void ShowCompletedEvent() override;

  Objective GetDealObjective() const override;
  // An easy objective, with a deal that isn't used in this week.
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
  // Whether new players get weekly events from the next Sunday on, instead of seven days after the installation.
  bool useOldEventLockout = false;

  engine::DateTime tutorialEndDate;  // the zero date until the first deal
  engine::DateTime delayedStartDate;
  bool delayedStartHasPassed = false;
  // Whether the player has opened the event during the days in which new players have to wait. Such a player is also
  // told when the event ends soon.
  bool endingSoonPopupHighPriority = false;
  // How fast the player won levels in the last event and in the event before. -1 when there was no such event.
  float paceOfPrevEvent = -1.0f;
  float paceOfTwicePrevEvent = -1.0f;
  engine::Ref<ZOREventsPromptController> promptOfLastEvent;  // the prompt that was open when the last event ended
};

}  // namespace ZOR

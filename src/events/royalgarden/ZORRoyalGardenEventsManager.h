#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/core/ZOREventManagerOf.h"
#include "events/core/ZORSupplyEventManagerBase.h"
#include "events/royalgarden/ZORRoyalGardenEventInstance.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORRoyalGardenDefinition;
class ZORRoyalGardenMiniGame;
class ZORRoyalGardenScreen;
class ZORRoyalGardenScreenAnimationParameters;

// The weekend's garden event. Won deals bring watering cans, and each can clears a cell in which flowers may be hidden.
// This manager hands out the cans and opens and closes the garden.
class ZORRoyalGardenEventsManager
    : public ZOREventManagerOf<ZORRoyalGardenEventsManager, ZORRoyalGardenEventInstance, ZORSupplyEventManagerBase> {
 public:
  bool HasActiveEvent() const { return static_cast<bool>(activeEvent()); }
  const ZORRoyalGardenDefinition& royalGardenDefinition() const;
  const ZORRoyalGardenScreenAnimationParameters& screenAnimationParams() const;
  int32_t startingWateringCans() const { return _startingWateringCans; }

  // --- Cans: ZORRoyalGardenEventsManager_Cans.cpp ---

  void OnDealComplete() override;
  // The number of cans that a win brings. The same number of extra cans follows.
  int32_t GetWateringCansAwardedForDeal() const;
  int32_t GetNumExtraWateringCansToAward() const { return GetWateringCansAwardedForDeal(); }
  int32_t GetCurrentWateringCanCount() const;
  bool IsAwardedWateringCansPending() const { return wateringCansPendingNotification > 0; }
  int32_t NumberOfAwardedWateringCansPending() const { return wateringCansPendingNotification; }
  void ClearWateringCansPendingNotification() { wateringCansPendingNotification = 0; }
  // Called when the player waters a cell. Takes one can from the player, or returns false if there is none.
  bool SpendWateringCan();
  // Only players who take part in the garden event see the won cans fly.
  bool IsUserEngagedInEvent() const override;
  bool ShouldShowRoyalGardenWinningSequence(bool isResultsScreen) const {
    return ShouldShowWinningSequence(isResultsScreen);
  }
  void AddWinningSequences(WinningSequences& sequences) override;
  bool IsRoyalGardenWateringCansEarnedSequencePlaying() const;
  // When a new deal begins, a toast can remind the player of unused cans.
  bool ShouldShowRoyalGardenToast() const;
  void ShowPlayfieldButtonToast();
  void ShowToastForNewDeal() override { ShowPlayfieldButtonToast(); }

  // --- The results: the garden has a part of its own among them ---

  void ConfigureResultsScreen(ZORResultsController& results) override;
  // Other games show the garden in the middle of the results.
  bool ConfigureResultsCenterpiece(ZORResultsController& results) override;
  bool ShouldShowRoyalGardenResultsScreen() const { return false; }  // never in this game
  // Never in this game: each win brings the extra cans anyway.
  bool ShouldShowExtraCansPopup() const { return false; }
  int32_t GetNumExtraWateringCansToAwardForRV() const { return GetWateringCansAwardedForDeal(); }
  bool ShouldShowRVForExtraWateringCans() const { return false; }  // never in this game
  int32_t unusedWateringCans() const { return GetCurrentWateringCanCount(); }
  std::shared_ptr<engine::Sprite> finishedBadgeSprite() const;

  // --- The garden: ZORRoyalGardenEventsManager_Garden.cpp ---

  void ShowRoyalGardenScreen(const std::string& argEntryPoint);
  enum class WayOut : uint8_t { EventsHub, Table };
  void DismissRoyalGardenScreen(WayOut wayOut);
  void LeaveCompletedEvent();  // also shows the event's rewards
  void ShowEventView(const std::string& argEntryPoint) override { ShowRoyalGardenScreen(argEntryPoint); }
  bool IsEventViewDisplayed() const override;
  void HandleEventSelected() override;
  engine::Ref<ZORRoyalGardenScreen> GetGameScreen() const;  // null while the garden is closed
  // Makes a new garden at the start of an event, and when the current garden is finished.
  void PrepareToShow();
  void OnBoardWonImmediate();
  bool IsCurrentGardenCompleted() const;
  void OnDealPlayNow();
  std::string GetGardenUIPlayButtonText() const;
  bool IsBackToTheDeal() const;  // whether the play button leads back to the deal in play

  void HandleEventBoardViewed() { hasViewedRoyalGardenScreen = hasViewedActiveEvent = true; }
  // A pointer shows new players which cell to water first.
  bool ShouldShowRoyalGardenPointerFTUE() const;
  void OnFTUEEnded() { hasRoyalGardenPointerDismissed = true; }

  bool AttemptToShowStartupPrompt() override;
  bool CanShowNewFeaturePopup() const;
  bool AttemptToShowNewFeaturePopup();

  // --- Analytics, customer support and other devices: ZORRoyalGardenEventsManager_Records.cpp ---

  int32_t GetNumGardensCompleted() const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;

  // --- The manager's life ---

  bool hasViewedRoyalGardenScreen = false;
  bool hasSeenRoyalGardenFTUE = false;
  bool hasRoyalGardenPointerDismissed = false;
  bool hasSeenEarnedCansAnimation = false;
  bool shouldShowRoyalGardenNewFeaturePopup = true;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string EVENTS_TYPE_PREFIX() const override { return "RoyalGardensEvents"; }
  std::string FEATURE_ENABLED_KEY() const override { return "RoyalGardenEnabled"; }
  std::string LATEST_DATE_TIME_EVER_KEY() const override { return "RoyalGardensLatestDateTimeEver"; }
  engine::DateTime dateFeatureIntroduced() const override { return {2025, 5, 22}; }
  std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const override;
  bool IsSupplyPending() const override { return IsAwardedWateringCansPending(); }
  void ClearPendingSupply() override { ClearWateringCansPendingNotification(); }
  bool HasEverOpenedBoard() const override { return hasViewedRoyalGardenScreen; }
  void CloseBoard() override { DismissRoyalGardenScreen(WayOut::EventsHub); }
  // Without the prefix, this key would be the same as a key of the jigsaw event.
  std::string viewedActiveEventKey() const override {
    return EVENTS_TYPE_PREFIX() + ZORSupplyEventManagerBase::viewedActiveEventKey();
  }
  std::string promptEntryPoint() const override { return "RoyalGardenStartedPopup"; }
  std::vector<Switch> savedSwitches() override;
  void HandleEventStarted(const Event& event) override;
  void ShowCloudSavePopup() override;
  void OnWake() override;

 private:
  void ConfigureRoyalGardenResults(ZORResultsController& results);

  // Set in the scene.
  engine::Ref<ZORRoyalGardenDefinition> _royalGardenDefinition;
  engine::Ref<ZORRoyalGardenScreenAnimationParameters> _screenAnimationParams;
  int32_t _startingWateringCans = 5;
  int32_t defaultWateringCansAwardedPerDeal = 3;

  std::shared_ptr<ZORRoyalGardenMiniGame> royalGardenGame;
  int32_t wateringCansPendingNotification = 0;  // the cans of the last win
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "events/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/core/ZOREventManagerOf.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORBrainTrainingAnimationConfig;
class ZORBrainTrainingEventPageController;
class ZORBrainTrainingMemory;
class ZORBrainTrainingPointsController;
class ZORCard;
class ZORMiniGameMemoryData;
class ZORMusicProviderBaseSO;
struct ZORMusicTrack;

// In the Brain Training event, complete rows in ordinary deals and pairs in a memory game bring points, and points
// bring badges. This manager hands out the points, and opens the event's page and the memory game.
class ZORBrainTrainingEventsManager
    : public ZOREventManagerOf<ZORBrainTrainingEventsManager, ZORBrainTrainingEventInstance>,
      public virtual ZAVINotificationProvider {
 public:
  using Side = ZORBrainTrainingEventInstance::Side;

  bool IsEventActive() const { return static_cast<bool>(activeEvent()); }

  // --- Points: ZORBrainTrainingEventsManager_Points.cpp ---

  // True while the player plays an ordinary deal whose rows can bring points. False once the player has seen the last
  // badge.
  bool IsPlayingEventDeal() const override;
  // Called when a row is complete for the first time in its deal. False if the player has enough points of the card
  // game.
  bool AttemptToAwardCardPoint();
  // A point flies from the card that completed the row to the events' button.
  void AnimateCardPointAwarded(glm::vec2 argCanvasPosition, bool argWasAwarded);
  bool IsAnimatingBrainTrainingCardPoints() const;
  bool AttemptToAwardMiniGamePoints(int32_t argPoints);
  void OnEventGameDealt();
  void OnEventDealReset() { _cardPointsCollectedInCurrentDeal = 0; }
  int32_t cardPointsCollectedInCurrentDeal() const { return _cardPointsCollectedInCurrentDeal; }
  // Whether to recommend the memory game, because the player has enough points of the card game.
  bool ShouldShowPlayMiniGameToast() const;
  void ShowPlayfieldButtonToast();
  void ResetPlayfieldButtonToastTimer() { numDealsUntilNextToastShown = 0; }

  // --- The page and the memory game: ZORBrainTrainingEventsManager_Page.cpp ---

  // Where the back button of the event's page leads.
  enum class WayOut : uint8_t { EventsHub, Table };
  void ShowEventPage(const std::string& argOpenedFrom, WayOut wayOut = WayOut::EventsHub);
  // Does the same as the page's back button.
  void LeaveEventPage();
  void ShowEventView(const std::string& argEntryPoint) override { ShowEventPage(argEntryPoint); }
  bool IsEventViewDisplayed() const override;
  void HandleEventSelected() override;
  void OnPlayMiniGameButtonPressed(const std::string& argEntryPoint);
  void OnCardGameButtonPressed();
  // The results show a button that leads to the event's page.
  bool ConfigureResultsCenterpiece(ZORResultsController& results) override;
  void ShowFTUEOverlay(bool argFirstViewing);
  bool ShouldShowFTUEOverlay() const { return !hasViewedFTUEOverlay; }
  bool IsMiniGameActive() const;
  const std::shared_ptr<ZORBrainTrainingMemory>& GetMiniGame() const { return memory; }
  const std::string& lastKnownEntryPoint() const { return _lastKnownEntryPoint; }

  bool AttemptToShowStartupPrompt() override;
  void NewEventPromptPlayNowPressed() override;
  bool AttemptToShowEventExpiredPrompt() override;

  // Null if no event is on. The music is calm until the player has points.
  const ZORMusicTrack* GetMusicTrack() const;

  const ZORBrainTrainingAnimationConfig& animationConfig() const;

  // --- Analytics, customer support and reminders: ZORBrainTrainingEventsManager_Records.cpp ---

  int32_t GetNumMiniGamesCompleted() const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) override;
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;

  // --- The manager's life ---

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void ResetPlayerAccountData() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string EVENTS_TYPE_PREFIX() const override { return "BrainTrainingEvents"; }
  std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const override;
  void HandleEventStarted(const Event& event) override;
  bool CloseExpiredEvent(const Event& event) override;
  void OnWake() override;

 private:
  void RegisterForReminderLinks();
  static bool DoesDealBringPoints();
  void AfterAward();
  void ExplainPoints();
  void DismissEventPage(bool animated);
  void OnEventPageDismissed();
  void OnCardsMatched(const engine::Ref<ZORCard>& first, const engine::Ref<ZORCard>& second);
  void LeaveMiniGame();
  void OnMiniGameDismissed();
  void HandleScreenSizeChanged();
  void UpdateMusic();
  void ReportPressed(const char* event) const;

  // Set in the scene.
  engine::Ref<ZORBrainTrainingAnimationConfig> _animationConfig;
  engine::Ref<ZORBrainTrainingPointsController> _pointsController;
  engine::Ref<ZORMiniGameMemoryData> memoryData;
  engine::Ref<ZORMusicProviderBaseSO> musicProvider;
  int32_t cardPointEarnedPerAward = 1;
  int32_t numDealsBetweenPlayMiniGameToast = 2;

  std::shared_ptr<ZORBrainTrainingMemory> memory;
  engine::Ref<ZORBrainTrainingEventPageController> eventPageController;  // null while the page is closed
  WayOut pageWayOut = WayOut::EventsHub;  // also kept during the memory game, which leads back to the page
  std::string _lastKnownEntryPoint;
  int32_t _cardPointsCollectedInCurrentDeal = 0;
  int32_t numDealsUntilNextToastShown = 0;
  bool hasViewedFTUEOverlay = false;
  bool isFirstPointToExplain = false;  // whether to explain the player's first point when it lands
  bool hasMusicBegun = false;          // whether music has played since the page opened
  bool isMusicOn = false;
};

}  // namespace ZOR

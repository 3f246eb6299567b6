#pragma once

#include "engine/core/Dictionary.h"
#include "events/travel/ZORJourneyManagerBase.h"

namespace ZOR {

class ZORCardStack;
class ZORTouchCardGroup;
class ZORDealObjectiveStatFindTravelTokens;
class ZORTravelSouvenirAirplane;
class ZORTravelSouvenirCardToken;
class ZORTravelSouvenirEventsHubSagaMapScreenController;

// A journey with a souvenir from each place, from Friday to Tuesday. A plane brings the player to the map and to the
// first deal. Each souvenir comes from a shop on the way, into a scrapbook.
class ZORTravelSouvenirEventsManager final
    : public ZORSingletonManagerBehaviour<ZORTravelSouvenirEventsManager, ZORJourneyManagerBase> {
 public:
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "TravelSouvenirEvents"; }
  std::string noMoreMovesPopupName() const override { return {}; }  // analytics don't hear of its check box

  // The plane is on its way.
  bool IsTransitionPlaying() const { return static_cast<bool>(airplane); }
  bool ShouldHidePlayfieldButton() const override { return IsTransitionPlaying() || IsEventViewDisplayed(); }
  // The hub stays until the plane has covered it.
  bool ShouldDismissEventsHubOnEventSelected() const override { return false; }

  // Whether shops stand still and show what they sell.
  virtual bool disableShopNodeAnimations() const { return false; }

  // For testers of the objectives: "Year 3/Week 12/Deal 7".
  std::string GetCurrentDealSchedule() const;

  // Once, for players who know the game from before these journeys.
  bool AttemptToShowSouvenirNewFeaturePopup();

  void PlayObjectiveHeaderIntroInAudio() override;
  void PlayObjectiveHeaderIntroUpAudio() override;
  // An objective that the player has missed isn't celebrated. Else the celebration waits until the last token has
  // arrived.
  bool ShouldShowObjectiveWinningSequence() const override { return !HasMissedObjective(); }
  float GetObjectiveWinningSequenceDelay() const override;
  void PlayObjectiveVictorySound() override;

  // --- Tokens on cards: ZORTravelSouvenirEventsManager_Tokens.cpp ---

  void OnDealDealt() override;
  void OnCardsDragStarted(const ZORTouchCardGroup& argCards);
  // Keeps some tokens for the next deal of the event.
  void RemoveAllTokens();
  // Whether the stack's top card holds a token.
  bool IsTopCardToken(const ZORCardStack& stack) const;
  int32_t GetNumTokenAnimationsInProgress() const;

  // --- Records ---

  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  const Words& words() const override;
  // Where journeys are switched off, one that the player has begun still goes on to its end.
  bool ShouldEnableFeature() const override { return isEnabledByDefault || HasUserStartedActiveEvent(); }
  std::string FEATURE_ENABLED_KEY() const override { return "TravelSouvenirEventsEnabled"; }
  bool CountsEngagementByWins() const override { return false; }
  // A link comes when progress from another device has ended the deal in play. The player is told why.
  void HandleLink(const PendingLink& link) override;
  std::string softFailPopupName() const override { return words().promptPrefix + "TryAgain_NoMoreMove"; }

  // The objective for the event's week and the player's level. The alternative comes from the same level of another
  // week.
  Objective GetDealObjective() const override;
  Objective GetAlternativeDealObjective() const override;
  Objective GetReplacement(const ZORDealObjectiveBase& objective) const override;

  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  void OnMapOpened(int32_t shownLevel) override;
  void ShowBadgeEarned(const engine::Callback<>& onCompleted) override;
  bool CloseWhatLiesOverMap() override;
  void ShowPlayButton() override;

  void BeginDeal() override;
  void TravelToMap(bool unlocksNextLevel) override;
  engine::DateTime dateFeatureIntroduced() const override { return {2024, 1, 1}; }
  void RestoreWeeksBeforeFeature(int32_t weeks, int32_t weeksOffset) override;
  bool IsLeadingOn() const override { return IsTransitionPlaying() || ZORJourneyManagerBase::IsLeadingOn(); }

 private:
  static constexpr float AIRPLANE_TRANSITION_GAME_WON_DELAY = 0.25f;
  static constexpr size_t TOKEN_POOL_CAPACITY = 5;

  // Touches count again when the plane has arrived, even if the event is over by then.
  void StartAirplaneTransition(float delay, const engine::Callback<>& arrive);
  engine::Ref<ZORTravelSouvenirEventsHubSagaMapScreenController> screen() const;
  void ShowScrapbook(const engine::Callback<>& onDismissed);
  void OnScrapbookShown();
  void SetCloudsAtNextNode(int32_t level);

  std::shared_ptr<ZORDealObjectiveStatFindTravelTokens> GetTokenStat() const;
  engine::Ref<ZORTravelSouvenirCardToken> TakeToken();
  void OnTokenRevealed(int32_t card, int32_t tokensFound, int32_t totalTokens);
  void OnTokenHidden(int32_t card, int32_t tokensFound, int32_t totalTokens);
  void OnTokenAnimationComplete();
  void OnTokensArrived();
  void CancelTokenAnimations();
  void BringBackToolbar();

  engine::Dictionary<int32_t, engine::Ref<ZORTravelSouvenirCardToken>> cardTokenInstances;  // by their cards' numbers
  std::vector<engine::Ref<ZORTravelSouvenirCardToken>> cardTokenPool;
  engine::Ref<ZORTravelSouvenirAirplane> airplane;  // while it flies
  // Set in the scene.
  bool isEnabledByDefault = true;
  float gameWonDelay = 0.0f;   // from the last token's landing, or the last move, to the celebration
  bool isSouvenirDue = false;  // from the win until it is in the collection
  bool shouldSeeTravelSouvenirNewFeaturePrompt = false;
};

}  // namespace ZOR

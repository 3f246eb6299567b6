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

// Manages the weekly journey that awards souvenirs. A plane brings the player to the map and to the first deal. The
// souvenirs come from shops along the road and are kept in a scrapbook.
class ZORTravelSouvenirEventsManager final
    : public ZORSingletonManagerBehaviour<ZORTravelSouvenirEventsManager, ZORJourneyManagerBase> {
 public:
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }

  std::string EVENTS_TYPE_PREFIX() const override { return "TravelSouvenirEvents"; }
  // Without a name, the popup's check box isn't reported to analytics.
  std::string noMoreMovesPopupName() const override { return {}; }

  // Whether the plane is flying.
  bool IsTransitionPlaying() const { return static_cast<bool>(airplane); }
  bool ShouldHidePlayfieldButton() const override { return IsTransitionPlaying() || IsEventViewDisplayed(); }
  // The hub stays open until the plane has covered it.
  bool ShouldDismissEventsHubOnEventSelected() const override { return false; }

  // Whether the shops on the map show their next souvenir instead of playing animations.
  virtual bool disableShopNodeAnimations() const { return false; }  // never in this game

  // Helps to find the current objective in its file, as in "Year 3/Week 12/Deal 7".
  std::string GetCurrentDealSchedule() const;

  // Introduces journeys with souvenirs, once, to players who had the game before these journeys existed.
  bool AttemptToShowSouvenirNewFeaturePopup();

  void PlayObjectiveHeaderIntroInAudio() override;
  void PlayObjectiveHeaderIntroUpAudio() override;
  // Only objectives that were reached are celebrated. The celebration waits until the last token has arrived at the
  // header.
  bool ShouldShowObjectiveWinningSequence() const override { return !HasMissedObjective(); }
  float GetObjectiveWinningSequenceDelay() const override;
  void PlayObjectiveVictorySound() override;

  // --- Tokens on cards: ZORTravelSouvenirEventsManager_Tokens.cpp ---

  void OnDealDealt() override;
  void OnCardsDragStarted(const ZORTouchCardGroup& argCards);
  // Takes the tokens off the cards. A few tokens are kept for the next deal of the event.
  void RemoveAllTokens();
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
  // If the event is switched off, players who have begun it can still play it to its end.
  bool ShouldEnableFeature() const override { return isEnabledByDefault || HasUserStartedActiveEvent(); }
  std::string FEATURE_ENABLED_KEY() const override { return "TravelSouvenirEventsEnabled"; }
  bool CountsEngagementByWins() const override { return false; }
  // The game sends itself this link when progress from another device has ended the deal in play. The player is then
  // told why the deal is over.
  void HandleLink(const PendingLink& link) override;
  std::string softFailPopupName() const override { return words().promptPrefix + "TryAgain_NoMoreMove"; }

  // The objective for the event's week and the player's level. The alternative belongs to the same level of another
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

  // Lets the plane fly, and then calls arrive. If the event has ended meanwhile, arrive isn't called.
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

  // The token on each card. The keys are the cards' numbers.
  engine::Dictionary<int32_t, engine::Ref<ZORTravelSouvenirCardToken>> cardTokenInstances;
  std::vector<engine::Ref<ZORTravelSouvenirCardToken>> cardTokenPool;
  engine::Ref<ZORTravelSouvenirAirplane> airplane;  // missing unless the plane is flying
  // Set in the scene.
  bool isEnabledByDefault = true;
  float gameWonDelay = 0.0f;   // in seconds, before a win is celebrated
  bool isSouvenirDue = false;  // true until the new souvenir is in the collection
  bool shouldSeeTravelSouvenirNewFeaturePrompt = false;
};

}  // namespace ZOR

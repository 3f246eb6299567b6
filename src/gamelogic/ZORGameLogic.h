#pragma once

#include <array>
#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "cards/ZORDealBaseType.h"
#include "cards/ZORLooks.h"
#include "daily/ZORDailyChallengeResults.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORTimerBase.h"
#include "foundation/ZORTuple.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "gamelogic/ZORMoveData.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Material;
}

namespace ZOR {

class ZAVIDealEventManager;
class ZAVIObjectiveEventManager;
class ZAVIWinningSequence;
class ZORBackgroundDefinition;
class ZORCard;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;
class ZORCardShadowDefinition;
class ZORCardStack;
class ZORCardStackBackgroundDefinition;
class ZORCustomizationOptions;
class ZORDealBase;
class ZORDealReplayer;
class ZORDeck;
class ZORGameLogicState;
class ZORGameWonExpResult;
class ZORGameWonResult;
class ZORHintManager;
class ZORHoldUndoBehavior;
class ZORLocalLeaderboardResult;
class ZORMessageBoxController;
class ZORMultiplayerGhostMatchReplayer;
struct ZORDealDescription;
struct ZORMultiplayerGhostMatch;
struct ZORMultiplayerGhostMatches;
class ZORPlayfield;
class ZORPositionTweener;
class ZORResourceDefinition;
class ZORResultsController;
class ZORStatistics;
class ZORTouchCardGroup;
class ZORWinningAnimations;
class ZORWinningAnimationsList;
class ZORWinningDealsManagerBase;
class ZORWinningSequenceQueue;
struct ZORCardArt;
struct ZORWinningAnimationRects;
enum class LeaderboardImages : int32_t;
enum class ZORCardRank : int32_t;
enum class ZORCardSide : int32_t;
enum class ZORCardSuit : int32_t;
enum class ZORDealBaseType : int32_t;
enum class ZORVictoryExperienceAnimationClipType : int32_t;

// Manages a deal from its choice to its results: dealing, moves, hints, wins and losses. This class knows no rules.
// Each game derives its own logic, which adds the rules, the board and the screens. The section headings below name the
// source files of their functions.
//
// While a solution is shown, functions about the deal in play describe the shown deal instead of the player's deal. So
// don't store the result of logicStateBase().
class ZORGameLogic : public engine::Component,
                     public virtual ZAVIUpdatable,
                     public virtual ZAVISaveable,
                     public virtual ZAVICloudSaveable,
                     public virtual ZAVICloudSaveableAccountResettable {
 public:
  enum class State : int32_t {
    Normal = 0,   // cards may be played
    Dealing = 1,  // the next deal is being prepared, or its cards fly onto the table
  };
  using DealEntryPoint = ZORGameLogicDealEntryPoint;
  using OnMoveAttempted = engine::Callback<>;

  ZORGameLogic();
  // Missing until the game's scene is loaded.
  static engine::Ref<ZORGameLogic> instance();

  // --- The parts of a game ---

  virtual std::span<const ZORCardSuit> supportedSuits() const = 0;
  virtual std::span<const ZORCardRank> supportedRanks() const;
  virtual engine::Ref<ZORPlayfield> playfieldBase() const = 0;
  virtual engine::Ref<ZORHintManager> hintManagerBase() const = 0;  // missing until the first update
  virtual engine::Ref<ZORStatistics> statisticsBase() const = 0;    // missing until the saved game is loaded
  virtual ZORGameLogicState& playerLogicStateBase() const = 0;
  virtual ZORGameLogicState& replayLogicStateBase() const = 0;
  // Moves refer to a stack by its index in this list.
  virtual const std::vector<engine::Ref<ZORCardStack>>& allStacks() const;
  engine::Ref<ZORDeck> deck() const;

  // --- The deal in play: ZORGameLogic.cpp ---

  ZORGameLogicState& logicStateBase() const {
    return IsGameBeingReplayed() ? replayLogicStateBase() : playerLogicStateBase();
  }
  // Goals count only what the player does, not the moves of a shown solution.
  const ZORGameLogicState& GetLogicStateForGoal() const { return playerLogicStateBase(); }
  // Null before the first move.
  const ZORMoveData* GetLastMoveMadeData() const;

  std::shared_ptr<ZORDealBase> currDealBase() const;
  std::string currDealDescription() const;
  const std::string& previousDealDescription() const;
  int32_t totalMovesMade() const;         // each undo counts as a move
  int32_t totalMovesMadeNoUndos() const;  // without moves that were undone
  int32_t totalUndosUsed() const;
  float gameplayTime() const;  // seconds
  // Null unless the latest deal was won.
  const std::shared_ptr<ZORGameWonResult>& gameWonResultBase() const { return _gameWonResultBase; }

  engine::Ref<ZAVIDealEventManager> GetEventWithDealsOfType(ZORDealBaseType type) const;
  // Missing for ordinary deals.
  engine::Ref<ZAVIDealEventManager> GetEventOfCurrentDeal() const;

  State gameState() const { return _gameState; }
  virtual bool IsGameInProgress() const;
  virtual bool IsCurrGameReplay() const;
  virtual bool IsGameBeingReplayed() const;  // true while a solution is shown
  virtual bool IsPlayingMultiplayerMatch() const { return multiplayerReplayer != nullptr; }  // never in this game
  virtual bool IsSpecialGameDealt() const { return IsGameBeingReplayed() || IsPlayingMultiplayerMatch(); }
  virtual std::string FormatSuitToTMPLabel(ZORCardSuit argSuit) const;

  std::shared_ptr<ZORDealReplayer> replayer;
  std::shared_ptr<ZORMultiplayerGhostMatchReplayer> multiplayerReplayer;  // null in this game: it has no matches

  // --- Frames, the clock, the screen: ZORGameLogic.cpp ---

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  // Loads the pictures of the cards and creates the deck.
  virtual void ResetGame();
  virtual void HandleScreenSizeChanged();
  // Must be called when the table gets more or less space on the screen.
  void UpdateLayout() { HandleScreenSizeChanged(); }
  virtual bool CanCardsBeTouchedRightNow() const;
  virtual void UpdateGameTimeLabel(bool forceUpdate) = 0;

  virtual void StartGameplayTimerIfNeeded();
  virtual void PauseGameplayTimerIfNeeded();
  // Rounds the deal's time up to a whole second when the player returns to the table.
  virtual void AdjustGameplayTimerForResumedFocus();
  virtual void OnPause();
  virtual void OnResume();

  // --- Looks of cards and table: ZORGameLogic_Visuals.cpp ---

  // The scene sets playCustomizationOptions and hintGlowMaterial.
  engine::Ref<ZORCustomizationOptions> playCustomizationOptions;
  std::shared_ptr<engine::Material> hintGlowMaterial;

  const ZORLooks& looks() const { return _looks; }
  // The looks that the player gets back after dark mode, or when a sponsor's look expires.
  const ZORLooks& lastSavedLooks() const { return _lastSavedLooks; }
  engine::Ref<ZORCardFaceDefinition> currentCardFace() const { return _looks.cardFace; }
  engine::Ref<ZORCardBackDefinition> currentCardBack() const { return _looks.cardBack; }
  engine::Ref<ZORCardShadowDefinition> currentCardShadow() const { return _currentCardShadow; }
  engine::Ref<ZORBackgroundDefinition> currentBackground() const { return _looks.background; }
  engine::Ref<ZORCardStackBackgroundDefinition> currentCardSpot() const { return _currentCardSpot; }
  bool darkModeAvailable() const;

  // The cards keep their old look until the new pictures are loaded.
  virtual void ChangeCardVisuals(engine::Ref<ZORCardFaceDefinition> argNewFace,
                                 engine::Ref<ZORCardBackDefinition> argNewBack, bool forceReload);
  virtual void ChangeCardShadow(engine::Ref<ZORCardShadowDefinition> newShadow);
  virtual engine::Ref<ZORCardBackDefinition> GetCurrentCardBackForPlayfield() const { return _looks.cardBack; }
  virtual void ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground);
  virtual void ApplyGivenBackgroundToPlayfield(engine::Ref<ZORBackgroundDefinition> newBackground);
  // Fades to the new background within two seconds.
  virtual void TransitionBackground(engine::Ref<ZORBackgroundDefinition> newBackground);
  void ChangeToRandomBackground();
  void ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> newCardSpot);
  void ReportAnalyticsForVisuals() const;
  virtual void BringCardGroupToFront(const ZORTouchCardGroup& cardGroup);

  engine::CallbackList<engine::Ref<ZORCard>> onCardFlipped;

  // --- Moves, undo and hints: ZORGameLogic_Moves.cpp ---

  // Makes the move if the rules allow it. The callback runs when the move was refused or when the card has landed.
  virtual void HandleMoveMade(const ZORMoveData& argMoveMade, OnMoveAttempted argOnMoveCB = nullptr,
                              bool countAsMove = true);
  virtual bool CanMoveBeMade(const ZORMoveData& argMoveToMake) const = 0;
  bool debugAllowAllMoves() const { return allowAllMoves; }

  virtual void PerformUndo() { CheckHoldUndoMessage(); }
  // Undoes the last move even while a row that this move completed is still celebrated.
  virtual void PerformUndoAtOnce() { PerformUndo(); }
  // Says how fast moves are undone while the undo button is held. If missing, each click undoes one move.
  engine::Ref<ZORHoldUndoBehavior> holdUndoBehavior;
  void StartHoldUndoBehavior();
  void StopHoldUndoBehavior();
  bool isPerformingHoldUndo() const { return _isPerformingHoldUndo; }
  virtual void PerformHints();

  // --- Auto-complete: ZORGameLogic_AutoComplete.cpp ---

  // True when the game can play the rest of the deal by itself.
  virtual bool IsGameReadyForAutoComplete() const { return false; }  // never in this game: it has no auto-complete
  virtual bool AttemptToShowAutoCompletePopUp();
  virtual void StartAutoComplete();
  virtual void StopAutoComplete();
  // Cancels delayed effects of earlier moves, such as celebrations. Must be called when the cards leave the table.
  virtual void CallOffPendingSteps() {}
  bool isAutoCompleteRunning() const { return _isAutoCompleteRunning; }
  bool declinedAutoComplete() const { return _declinedAutoComplete; }
  virtual void SetDeclinedAutoComplete(bool argDeclinedAutoComplete);
  virtual void RevalidateAutoComplete();

  // --- Dealing: ZORGameLogic_Dealing.cpp ---

  // Deals the next game of the kind that the player is playing.
  virtual void DealNextGame() = 0;
  virtual void DealNewRandomGame() = 0;
  // All other functions that deal cards call this function. If IsDealAtStake(), the deal in play counts as lost, unless
  // the new deal has the same cards.
  virtual void DealGame(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);
  // Deals the same cards again. fromSMHTW is true if the player has just watched the solution.
  void DealReplay() { DealReplay(false); }
  virtual void DealReplay(bool fromSMHTW);
  void FinishDealAnimationImmediately();
  // Runs for each deal of the player, but not for a shown solution. The flag is true if the deal is a replay.
  engine::CallbackList<std::shared_ptr<ZORDealBase>, bool> onNewDeal;
  // Runs for each win, before the game is saved. Features subscribe here if their order doesn't matter.
  engine::CallbackList<std::shared_ptr<ZORDealBase>, const ZORGameWonResult&> onNewWin;
  // Runs once for each deal that counts as lost. Tutorial deals never count as lost.
  engine::CallbackList<std::shared_ptr<ZORDealBase>> onNewLoss;

  // These functions say where the player started the next deal, for analytics, and whether an ad may come first.
  void SetLastKnownEntryPoint(std::string argEntryPoint) { pendingDealEntryPoint = std::move(argEntryPoint); }
  void SetDontShowNextInterstitial() { dontShowNextInterstitialAd = true; }
  void ResetDontShowNextInterstitial() { dontShowNextInterstitialAd = false; }
  bool ShouldShowNextInterstitial() const { return !dontShowNextInterstitialAd; }
  // Returns a function that gives the seconds between two ads, or null if the ad library decides. Null in this game.
  virtual engine::Function<int32_t()> GetTimeBetweenAdsOverride() { return nullptr; }
  virtual bool IsPlayfieldBannerAdFeatureSupported() const;
  int32_t GetRandomSeedFromAdParams() const;

  virtual void ShakeCard(engine::Ref<ZORCard> card, bool playSound);
  virtual void PulseCard(engine::Ref<ZORCard> card);
  void FlipAllCards(const std::vector<engine::Ref<ZORCard>>& cards, ZORCardSide side, bool animate);

  // --- Showing a solution: ZORGameLogic_Replay.cpp ---

  void ReplaySolutionForCurentDeal();
  // Shows how the given deal is won. The player's progress in the deal in play is lost.
  virtual void ReplaySolutionForDeal(std::shared_ptr<ZORDealBase> argDealToReplay);
  virtual void StopReplay();
  virtual void ShowSpecialEventPlayfieldUI(bool argIsVisible) {}

  // --- Getting a certain deal: ZORGameLogic_DealSources.cpp ---

  void DealGameForDealDescriptions(const std::vector<ZORDealDescription>& dealDescriptions);
  virtual void DealGameForDealDescription(const ZORDealDescription& dealDescription);
  virtual bool DealMatchesDescription(const ZORDealBase& deal, const ZORDealDescription& dealDescription) const;
  // True if the deal that the description asks for is in play. Never true for random deals.
  bool IsInPlay(const ZORDealDescription& dealDescription) const;

  // The callbacks receive true if a deal was dealt. They don't run if the player stops waiting for the server.
  virtual void DealDailyChallenge(engine::DateTime challengeDay, engine::Callback<bool> callback = nullptr);
  virtual void DealDailyChallengeAfterRV(engine::DateTime challengeDay, const std::string& rvEntryPoint,
                                         engine::Callback<bool> callback);
  // Deals the challenge of the next day that isn't won. If there is none, deals an ordinary game, and the callback
  // receives false.
  virtual void DealNextDailyChallenge(engine::DateTime argCurrentDailyChallengeDate,
                                      engine::Callback<bool> callback = nullptr);
  // The description contains a date or "Today". Without either, the latest challenge that isn't won is dealt.
  virtual void DealDailyChallengeBasedOnDescriptionDate(const ZORDealDescription& dealDescription,
                                                        bool replayLatestIfAllComplete);
  // Deals one of the server's deals, which all have a solution. If there is none, deals a random game.
  virtual void DealNewWinningGame();
  virtual void DealWinningGame(int32_t gameId, engine::Callback<bool> onFinished, bool cancellable);

  // These functions deal the next game of an event. Games that have special events override the empty functions.
  virtual void DealGameForSpecialEvent() {}
  virtual void DealClassicGameForSpecialEvent() {}
  virtual void DealHolidayEventGame() { DealEventGame(ZORDealBaseType::HolidayEvent); }
  virtual void DealTravelEventGame() { DealEventGame(ZORDealBaseType::TravelEvent); }
  virtual void DealTravelSouvenirEventGame() { DealEventGame(ZORDealBaseType::TravelSouvenirEvent); }
  virtual void DealWeeklyEventGame() { DealEventGame(ZORDealBaseType::WeeklyEvent); }
  // Opens the events hub if the event has no next deal.
  void DealEventGame(ZORDealBaseType type);

  virtual void RequestMultiplayerMatch();
  virtual void OnMultiplayerMatchEnded();
  virtual void OnMultiplayerEnded();
  // Returns a recording of the deal in play, for other players to race against. Null without a deal.
  virtual std::shared_ptr<ZORMultiplayerGhostMatch> GetGhostMatchFromCurrentGame() const;

  // --- Out of moves, and lost deals: ZORGameLogic_Losing.cpp ---

  virtual bool IsOutOfMoves() const = 0;
  virtual bool HasGameBeenWon() const = 0;
  virtual int32_t CalculateGameScore() = 0;
  // Replaces a check that is already scheduled.
  void ScheduleOutOfMovesCheck(float delay);
  void CancelOutOfMovesCheckTimer();
  // Offers another deal if no moves are left. Returns true if the message is shown.
  virtual bool AttemptToShowOutOfMovesMessage();
  virtual void LoseGame(bool argIsReplay);
  // Returns true if the deal in play counts as lost when another deal begins. Ordinary deals count from the first move
  // on, deals of events from the start. Tutorial deals never count, nor do deals that were won or lost before.
  bool IsDealAtStake() const;
  virtual void OnMultiplayerMatchForfeited(bool argSilent);

  // --- Won deals: ZORGameLogic_Winning.cpp ---

  // True while cards still fly after the winning move.
  virtual bool IsWaitingOnAnimationForGameWon() const = 0;
  // Also true after a restart, if the game was killed before it could record the win.
  virtual bool IsWinPending() const { return IsWaitingOnAnimationForGameWon(); }
  virtual void OnGameWon();
  virtual bool ShouldGlowPlayButton() const { return false; }
  virtual bool HasWinningDealLeaderboards(const ZORDealBase& argDeal) const;
  // How the last game ended, like "Won: 5400". Shown to customer support.
  const std::string& lastGameScoreInfo() const { return _lastGameScoreInfo; }
  // Empty unless the latest deal was won.
  engine::DateTime currGameWonDateTime() const { return _currGameWonDateTime; }
  bool wasDebugWin() const { return _wasDebugWin; }
  void wasDebugWin(bool wasDebugWin) { _wasDebugWin = wasDebugWin; }

  // --- The steps after a win: ZORGameLogic_WinningSteps.cpp ---

  using WinningSequences = std::vector<std::shared_ptr<ZAVIWinningSequence>>;
  using WinningSequenceHandler = engine::Callback<ZAVIWinningSequence&>;

  std::shared_ptr<ZORWinningSequenceQueue> winningSequencesQueue;
  engine::Ref<ZORWinningAnimationsList> winningAnimationsList;  // set in the scene
  std::shared_ptr<ZORWinningAnimations> winningAnimations;      // null until the saved game is loaded

  // Prepares the animation that celebrates the next win.
  void CacheWinningAnimation();
  // Plays the given steps at the end of a game. Steps that are still playing are dropped.
  void QueueWinningSequences(const WinningSequences& argSequencesToPlay, engine::Callback<> argOnComplete);
  void QueueWinningSequences(const WinningSequences& argSequencesToPlay, engine::Callback<> argOnComplete,
                             WinningSequenceHandler argOnStart, WinningSequenceHandler argOnEnd);
  virtual bool IsDoingWinningSequence() const;
  // Skips the current step of the celebration. Called when the player taps, or when the screen size changes.
  virtual void CancelWinningAnimations();
  // Called by a tap in place of CancelWinningAnimations() if IsTapToSkipWinAnimEnabled(). Returns true if the tap
  // counts as a skip.
  bool AttemptToSkipEndGameAnimations();
  void AdvancePuzzlePieceAwardSequence(bool isScreenSizeChange);
  void ForceCancelWinningSequences(bool showPlayMenu);
  void UpdatePlayMenuOpenedDate();

  // Whether players can collect winning animations, and whether a popup tells them about each new animation. Never in
  // this game: any of the animations can play from the first win on.
  virtual bool IsCollectingWinningAnimations() const { return false; }
  virtual bool ShouldShowWinningAnimationPopup() const { return false; }
  // Tells players once that they can collect winning animations. Returns true if the message is shown.
  bool CheckForAnimationCollectionPopupOnGameWon();
  virtual void PrepareCardsForWinningAnimationPreview();
  virtual void ResetCardsAfterWinningAnimationPreview();
  // Unlocks as many packs of winning animations as a link from customer support says.
  void AttemptWinningAnimPackRestoreFromUrl(const std::string& argRestorePacks, const std::string& argRestoreHash);

  virtual void OnTouch(glm::vec3 touchWorldCoord);
  virtual void OnTouchStarted(glm::vec3 touchWorldCoord);
  virtual void OnTouchEnded(glm::vec3 touchWorldCoord);

  // --- Results: ZORGameLogic_Results.cpp ---

  // Called when the player leaves the results, or after a win without results.
  virtual void OnEndGameFlowFinished();
  bool haveResultsCheckedPrompts() const { return _haveResultsCheckedPrompts; }
  virtual void OnResultsScreenMenuButtonPressed();
  virtual void OnResultScreenNewDealButtonPressed();
  virtual void OnResultScreenDailyNextButtonPressed();
  virtual void OnResultScreenCalendarButtonPressed();
  virtual void OnResultScreenDoneButtonPressed() { OnEndGameFlowFinished(); }

  // --- Prompts, and player data for analytics: ZORGameLogic_Prompts.cpp ---

  void RunPostWinPrompts();
  virtual std::string GetShuffleTypeString(const ZORDealBase& argDeal) const;
  virtual std::string GetGameModeTypeString(const ZORDealBase* argDeal) const;
  virtual void PopulatePlayerData(ZORTypedEventParameters& playerDataDictionary);

  // --- Saving: ZORGameLogic_Saving.cpp ---

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;

  // True if the saved background or card back wasn't found, so that the default one is used.
  bool revertedBgToDefault() const { return _revertedBgToDefault; }
  bool revertedCardBackToDefault() const { return _revertedCardBackToDefault; }
  // These functions remember the cards and the background that the player has chosen, and bring them back later.
  void CacheCurrentCustomizationOptions();
  void RestoreCachedCustomizationOptions();
  // True if the look was made from the player's own picture and its files are gone.
  static bool IsCustomDefinitionMissingFiles(engine::Ref<ZORResourceDefinition> argDefinition);

  void Fields(engine::FieldVisitor& fields) override;

  // Chooses the animation that shows the experience points of a win.
  static ZORVictoryExperienceAnimationClipType GetWinningSequenceClip(const ZORGameWonExpResult& expResult);

 protected:
  // Turns one of the game's numbered deals into a deal of an event. Null if there is no deal with this number.
  virtual std::shared_ptr<ZORDealBase> CreateEventDeal(ZORDealBaseType type, int32_t number) const { return nullptr; }

  // Games override the functions below. An override first calls the version of this class, if there is one.

  // --- Frames, the clock, the screen ---

  void OnStart() override;
  using engine::Component::OnPause;
  virtual void LoadForLayout(engine::Callback<bool> argOnConfigured);
  virtual void OnInitialCardConfigure(bool argWereCardsConfigured);

  // --- Looks ---

  virtual void ConfigureCardLoader();
  virtual void HandleCardAtlasChanged();

  // --- Moves and undo ---

  // Also records undos, with countAsMove = false.
  virtual void RecordMoveMade(const ZORMoveData& argMoveMade, bool countAsMove = true);
  virtual void RecordMoveMadeAnalytics(const ZORMoveData& argMoveMade, bool countAsMove);
  virtual void PerformMoveMade(const ZORMoveData& argMoveToMake, OnMoveAttempted argAttemptedCB);
  virtual void OnMoveCannotBePerformed(const ZORMoveData& argAttempedMove, OnMoveAttempted argAttempedCB) {}
  // Tells players who undo move by move that they can hold the button.
  virtual void CheckHoldUndoMessage();
  virtual void UpdateUndoButton(ZORTimeVals timeVals);

  // --- Auto-complete ---

  virtual void OnAutoCompleteReady();
  // Called regularly while isAutoCompleteRunning(). Games make their next move here.
  virtual void AdvanceAutoComplete();

  // --- Dealing, in the order of the steps ---

  struct AdForDeal {
    bool shouldShow = false;
    std::string argAdSuppressionReason;  // for analytics
  };

  virtual bool CanNewGameBeDealt(const ZORDealBase& argNewDeal) const { return true; }  // always in this game
  virtual void PrepareGameLogicForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);
  virtual void SetGameState(State newState) { _gameState = newState; }
  virtual void PrepareUIForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) = 0;
  virtual void PreparePlayfieldForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);
  virtual AdForDeal ShouldShowAdForDeal(const ZORDealBase& argDeal, bool argIsReplay);
  virtual void ResumeDealAfterAd();
  // While true, a deal waits after its ad until the game calls ResumeDeal.
  bool delayResumeDeal = false;
  virtual void ResumeDeal();
  // Games let the cards fly to their places here, and call HandleDealFinished() afterwards.
  virtual void AnimateCardsIntoDealPosition();
  virtual float GetDealAnimationFailSafeDuration() const { return FAIL_SAFE_TIMER_DURATION; }
  virtual std::shared_ptr<ZORPositionTweener> AnimateCardIntoPosition(engine::Ref<ZORCard> card, float zDepth,
                                                                      bool showFront, float duration, float startDelay);
  // Does nothing unless cards are being dealt.
  virtual void HandleDealFinished();

  virtual bool bringCardToFrontOnInvalidMoveShake() const { return true; }  // always in this game
  virtual ZORIntTuple GetRandomSeedDefaultRange() const { return {0, 100000}; }
  bool DoesDeviceMeetMemoryFeatureThreshold() const;

  virtual void CreateReplayer();
  virtual void OnReplayCompleted(bool argReplayWasStopped);
  virtual void OnReplayCompleteNewDeal() {}
  virtual void OnReplayCompleteRedeal();

  // --- Analytics of deals: ZORGameLogic_Analytics.cpp ---

  virtual ZOREventParameters GameDealtAnalyticsParameters(const ZORDealBase& argDeal, bool isReplay) const;
  // argResults is null for a lost game.
  virtual ZOREventParameters GameEndAnalyticsParameters(const ZORDealBase& argDeal,
                                                        const ZORGameWonResult* argResults) const;
  virtual ZOREventParameters GetParamsForGameWonAnalyticEvent(const ZORDealBase& argCompletedDeal,
                                                              const ZORGameWonResult& argResults) const;
  virtual void LogAnalyticsForNewDeal(const ZORDealBase& argDeal, bool argIsReplay);
  virtual void AddCustomTreasureDataDealParameters(ZOREventParameters& argEventParams, const ZORDealBase& argDeal,
                                                   bool argIsReplay) const;
  virtual void AddCustomTreasureDataEndGameParameters(ZOREventParameters& argEventParams, const ZORDealBase& argDeal,
                                                      const ZORGameWonResult* argResults) const;
  virtual void LogStatisticsForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);

  // --- Getting a certain deal ---

  virtual void LoadChallengeForDay(engine::DateTime challengeDay,
                                   engine::Callback<std::shared_ptr<ZORDealBase>> onChallengeLoadedCB,
                                   engine::Callback<> onChallengeLoadFailedCB);
  // Offers a random deal instead of the daily challenge.
  virtual void OnLoadDailyChallengeFailed(engine::Callback<bool> onHandledCallback = nullptr);
  virtual void OnMultiplayerMatchRequestCompleted(std::shared_ptr<ZORMultiplayerGhostMatches> argMatches);
  virtual void DoStartMultiplayerMatch(std::shared_ptr<ZORMultiplayerGhostMatches> argMatches) {}

  // --- Out of moves, and lost deals ---

  void CheckOutOfMoves();
  virtual void OnOutOfMoves();
  virtual bool ShouldShowOutOfMovesMessage() const;
  virtual bool ShouldShowOutOfMovesMessageForDeal(const ZORDealBase& argDeal) const;
  virtual void ShowOutOfMovesMessage() { ShowOutOfMovesMessageWithGameOverYesAction(nullptr, nullptr); }
  void ShowOutOfMovesMessageWithGameOverYesAction(engine::Callback<> gameOverYesAction,
                                                  engine::Callback<> onDismissCallback);
  virtual bool CanUserDisableOutOfMovesDetection() const { return false; }
  float outOfMovesDelay = 5.0f;  // seconds between finding no more moves and the message

  virtual bool CanGameBeLost(const ZORGameLogicState& argState) const;
  virtual void OnGameLost();
  virtual void AddCustomGameLostParams(ZOREventParameters& eventParams) const {}
  virtual void HandleDataForGameLost() { EndDeal(); }

  // --- Won deals, in the order of the steps ---

  virtual bool ShouldDoWinningSequence() const;
  virtual bool ShouldPlayVictorySoundImmediately() const { return true; }  // always in this game
  virtual void PlayVictorySound();
  virtual void HandleDataForGameWon() { EndDeal(); }
  // Games record the win in their statistics here.
  virtual std::shared_ptr<ZORGameWonResult> GetGameWonResults(std::shared_ptr<ZORDealBase> argCompletedDeal) = 0;
  virtual bool ShouldLogStatisticsOnGameWon() const { return true; }  // always in this game
  virtual void UpdateWinningDealLeaderboardOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                                     const std::shared_ptr<ZORGameWonResult>& argResults);
  virtual engine::Ref<ZORWinningDealsManagerBase> GetWinningDealManagerForDeal(const ZORDealBase& argDeal) const;
  virtual void UpdateLocalLeaderboardsOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                                const std::shared_ptr<ZORGameWonResult>& argResults) {}
  virtual ZORDailyChallengeResults GetGameWonDailyChallengeResults(const ZORDealBase& argCompletedDeal,
                                                                   const ZORGameWonResult& argResults);
  virtual ZORDailyChallengeStatus GetDailyChallengeStatusForResult(const ZORDealBase& argCompletedDeal,
                                                                   const ZORGameWonResult& argResults) const;
  virtual bool ShouldAttemptToAwardPuzzlePieces() const;  // never in this game: it has no collection of puzzles
  virtual void HandleGameWonForAdditionalGameFeatures() {}
  virtual bool ShouldReportGameWonEvent() const { return true; }  // always in this game
  virtual void ReportGameWonAnalytics(const ZORDealBase& argCompletedDeal, const ZORGameWonResult& argResults,
                                      const ZORDailyChallengeResults& argDailyChallengeResults);
  void ReportMilestoneGameWonEvents() const;
  virtual bool ShouldReportMilestoneGameWonEvents() const { return true; }  // always in this game
  virtual void ReportGameWonAnalyticConversionEvent() const;
  virtual bool ShouldReportNewDealsOrSolutions(const ZORGameLogicState& argGameLogicState) const;
  virtual int32_t GetUserSolutionLength(const ZORGameLogicState& argGameLogicState) const;
  virtual void ReportNewDealOrSolution(const ZORGameLogicState& argGameLogicState,
                                       const ZORGameWonResult& argGameWonResult) = 0;
  virtual bool ShouldSendDealCollectionReportOnReplay() const { return true; }  // always in this game
  virtual void SendDealCollectionReport(bool argGameWon, const ZORDealBase& argDeal) {}
  virtual void HandleUIForGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                  const std::shared_ptr<ZORGameWonResult>& argResults,
                                  const ZORDailyChallengeResults& argDailyChallengeResults);

  // --- The steps after a win ---

  virtual void QueueWinningSequences(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                     const ZORDailyChallengeResults& argDailyChallengeStatus);
  // The list may contain null, which is ignored.
  virtual WinningSequences GetWinningSequences(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                               const std::shared_ptr<ZORGameWonResult>& argGameWonResult,
                                               const ZORDailyChallengeResults& argDailyChallengeStatus,
                                               bool skipGoalAnimations);
  virtual WinningSequences GetProgressionWinningSequences(
      const std::shared_ptr<ZORGameWonExpResult>& argExpResults,
      const std::shared_ptr<ZAVIWinningSequence>& argVictorySequence);
  virtual WinningSequences GetFeaturesWinningSequences(const ZORDailyChallengeResults& argDailyChallengeStatus);
  virtual bool ShouldShowDailyStreakWinningSequence() const;
  // Creates the step that shows the text of a win.
  std::shared_ptr<ZAVIWinningSequence> ConfigureVictorySequenceInstance(const std::string& argHeaderText,
                                                                        const std::string& argSubheaderText,
                                                                        bool argGotNewRecord,
                                                                        const std::string& animCollectionName = {},
                                                                        float animCollectionDelay = 0.0f);
  virtual void OnWinningSequenceStarted(ZAVIWinningSequence& argSequence) {}
  virtual void OnWinningSequenceEnded(ZAVIWinningSequence& argSequence);
  virtual void OnWinningSequencesCompleted();
  virtual bool ShouldSkipResultsScreen() const { return false; }  // never in this game

  virtual std::string GetGameWonMessage(bool forCongratsScreen, const ZORGameWonResult& argResult) const = 0;
  virtual std::string GetLeaderboardRankMessage(const ZORGameWonResult& argResult,
                                                const ZORDealBase& argCompletedDeal) const = 0;
  static std::string GetLocalLeaderboardRankMessage(
      const std::vector<std::shared_ptr<ZORLocalLeaderboardResult>>& argLeaderboardResults);
  // True for a new personal best, unless the win also has a place on a leaderboard.
  static bool ShouldShowPersonalBest(const ZORGameWonResult& argGameWonResult);
  virtual std::string GetVictoryHeader(const ZORGameWonResult& argGameWonResult) const;
  virtual std::string GetVictorySubHeader(const ZORDealBase& argCompletedDeal,
                                          const ZORGameWonResult& argGameWonResult) const;
  virtual std::string GetQuickVictoryHeader(const ZORDealBase& argCompletedDeal,
                                            const ZORGameWonResult& argGameWonResult) const;
  virtual std::string GetQuickVictorySubHeader(const ZORDealBase& argCompletedDeal,
                                               const ZORGameWonResult& argGameWonResult) const;
  virtual bool ShouldUseAlternateVictoryColor(const ZORGameWonResult& argGameWonResult) const;

  // --- Results ---

  // The label of a button and what a click does. A button without a label isn't shown.
  using ResultButton = ZORTuple<std::string, engine::Callback<>>;

  // Shows the results, or the map if the deal belongs to an event.
  virtual void ShowCongrats(const std::shared_ptr<ZORGameWonResult>& result);
  virtual std::array<ResultButton, 2> GetResultScreenButtonConfigs(const ZORDealBase& argCompletedDeal);
  virtual void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResultsScreen) = 0;
  virtual void OnCongratsScreenShown();
  // The results screen starts its animations only after a call with true, once it has opened.
  void SetResultsAfterGamePromptCheck(bool argIsChecked) { _haveResultsCheckedPrompts = argIsChecked; }

  // --- Prompts ---

  virtual void OnResultsScreenSkipped(bool showPlayMenu);
  // These functions return true if a prompt is shown.
  virtual bool ShowPromptForDeal(bool didShowAd);
  virtual bool CheckForEndGamePrompts();
  virtual bool CheckForNicknamePromptOnGameWon();
  virtual bool ShowAfterGamePrompts();
  virtual bool AttemptToShowFeatureIntroPrompts();
  virtual int32_t GetNumGamesWonRequiredForAndroidNotificationPrompt() const { return 10; }
  void ShowAndroidNotificationPromptIfNeeded();

  // --- Saving ---

  void CompletePendingWin();  // for a win whose last card still flies
  virtual void SaveCustomizationData(ZAVIStorageWriter& writer);
  // Saves the deal in play. Each game overrides this function to save its board, too.
  virtual void SaveGameInProgress(ZAVIStorageWriter& writer);
  virtual void LoadCustomizationData(ZAVIStorageReader& reader);
  // LoadMyData calls LoadGameInProgress, LoadDeal and LoadStatistics in this order.
  virtual void LoadGameInProgress(ZAVIStorageReader& reader) = 0;
  virtual void LoadDeal(ZAVIStorageReader& reader) = 0;  // the deal is saved under CURR_DEAL_PREFIX_KEY
  virtual void LoadStatistics(ZAVIStorageReader& reader) = 0;
  // Lays out the cards of the saved game. Returns false if there is none.
  virtual bool ResumeSavedGame() = 0;
  virtual int32_t GetDefaultCardFaceId() const;
  virtual int32_t GetDefaultBackgroundId() const { return DEFAULT_BACKGROUND_ID; }

  static constexpr const char* LAST_GAME_INFO_WON = "Won";
  static constexpr const char* LAST_GAME_INFO_LOST = "lost";
  static constexpr const char* CURR_DEAL_PREFIX_KEY = "CurrDeal";
  static constexpr float FAIL_SAFE_TIMER_DURATION = 2.0f;
  static constexpr int32_t DEFAULT_PHONE_FACE_ID = 6;
  static constexpr int32_t DEFAULT_TABLET_FACE_ID = 1;
  static constexpr int32_t DEFAULT_BACKGROUND_ID = 0;
  static constexpr ZORRestoreSalt WINNING_ANIM_PACKS_RESTORE_MD5_SALT{"WinningAnimPacks", 14};

  ZORLooks _looks;
  engine::Ref<ZORCardShadowDefinition> _currentCardShadow;
  engine::Ref<ZORCardStackBackgroundDefinition> _currentCardSpot;
  std::string _lastGameScoreInfo;
  std::string pendingDealEntryPoint;
  bool dontShowNextInterstitialAd = false;
  bool currReplayFromSMHTW = false;

 private:
  friend class ZORMultiplayerGhostMatchReplayer;  // prepares the celebration of a match

  ZORCardArt GetCardArt() const;
  void RebuildDeckVisuals();
  void CountHoldUndoPrompt();

  void CountLastDeal(const ZORDealBase& next);
  void TellOfNewDeal();
  void AskForAd(const std::shared_ptr<ZORDealBase>& deal, bool isReplay);
  template <class Work>
  engine::Callback<> DuringThisDeal(Work work);
  void OnAdShowStartedBeforeDeal();
  void ResumeDealAfterNoAd(const std::string& reasonForNoAd);
  void PlayShuffleSound(engine::Callback<> onComplete);
  void CancelDealAnimationFailSafeTimer();
  void LogDealAfterDailyChallenge(ZORDealBaseType type) const;

  void StartOutOfMovesTimer(float seconds, engine::Callback<> onComplete);
  engine::Ref<ZORMessageBoxController> CreateOutOfMovesMessage(engine::Callback<> gameOverYesAction,
                                                               engine::Callback<> onDismissCallback);
  engine::Ref<ZORMessageBoxController> CreateGameOverMessage(engine::Callback<> onYes, engine::Callback<> onNo);
  void CheckForLostGame(const ZORGameLogicState& argState, bool argIsReplayingSameDeal);
  void TellOfLoss(bool isReplayingSameDeal);
  bool ShouldSendDealCollectionReport() const;

  void TakeGameWonResult();
  void RecordWin();
  void EndDeal();
  engine::Ref<ZAVIObjectiveEventManager> GetEventThatOwnsWin() const;
  bool DidUserBeatSolutionMoves(const ZORGameLogicState& argGameLogicState) const;

  void CreateWinningAnimations();
  void AddVictorySequences(WinningSequences& sequences, const std::shared_ptr<ZORDealBase>& deal,
                           const ZORGameWonResult& result);
  std::string GetLeaderboardMessage(const ZORDealBase& deal, const ZORGameWonResult& result) const;
  void ShowResultsOrSkipThem();
  ZORWinningAnimationRects GetWinningAnimationRects() const;
  void AddGoalWinningSequences(WinningSequences& argSequences);
  void DropWinningSequences();
  void LogSkippedStep(const ZAVIWinningSequence& step) const;
  void ShowResults(const ZORGameWonResult& result);
  void AskWithResults();
  LeaderboardImages ConfigureResultsCenterpiece(const ZORGameWonResult& result, ZORResultsController& results);
  void DealAfterResults();
  void DealFutureChallengeAfterResults();
  void UpdateTapToSkipDate();
  void RecordTapToSkip();
  int32_t GetDailyTapToSkips();

  void UpdateDarkModeSettingState();
  std::vector<engine::Ref<ZAVICloudSaveable>> GetCloudSaveables() const;

  // --- The screen and looks ---

  double lastResizeTime = -1.0;  // in unscaled seconds
  ZORLooks _lastSavedLooks;
  bool _revertedBgToDefault = false;
  bool _revertedCardBackToDefault = false;

  // --- Moves and undo ---

  engine::DateTime lastMoveTime;  // empty before the first move of a deal
  bool allowAllMoves = false;     // set in the scene, for testing
  float holdUndoTimeUntilNextTrigger = 0.0f;
  float holdUndoTotalTime = -1.0f;  // negative while the undo button isn't held
  bool _isPerformingHoldUndo = false;
  int32_t numIndividualUndosPerformInRow = 0;
  int32_t numHoldUndoPromptsShown = 0;
  bool holdUndoPromptedThisSession = false;

  // --- Auto-complete ---

  engine::Ref<ZORTimerBase> autoCompleteMoveTimer;
  bool _isAutoCompleteRunning = false;
  bool _declinedAutoComplete = false;

  // --- Dealing, and running out of moves ---

  State _gameState = State::Normal;
  int32_t numDealsPrepared = 0;  // tells late callbacks whether their deal is still in play
  bool animateDealNextUpdate = false;
  bool cardsWaitingToAnimate = false;
  engine::Ref<ZORTimerBase> dealAnimationFailSafeTimer;
  engine::Ref<ZORTimerBase> outOfMovesCheckTimer;
  ZORDealBaseType analyticsComparisonDealType{};  // the type of the previous deal, for analytics

  // --- Won deals, and the steps after a win ---

  std::shared_ptr<ZORGameWonResult> _gameWonResultBase;
  ZORDailyChallengeResults dailyChallengeResults;
  engine::DateTime _currGameWonDateTime;
  bool _wasDebugWin = false;
  std::shared_ptr<ZAVIWinningSequence> victorySequenceInstance;  // shows the text of the latest win
  bool showingCollectionPopupFlag = false;
  int32_t tapToSkipDailyUses = 0;
  engine::DateTime lastTapToSkipTime;

  // --- Results and prompts ---

  bool _haveResultsCheckedPrompts = true;
  bool showedAfterGamePrompt = false;
  engine::DateTime lastPlayMenuOpenedDate;
};

}  // namespace ZOR

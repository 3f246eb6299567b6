#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "gamelogic/ZORGameLogic.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

class QuarrowDeal;
class QuarrowGameLogicState;
class QuarrowGameState;
class QuarrowHintManager;
class QuarrowMiniShuffleButtonController;
class QuarrowPlayfield;
class QuarrowScore;
class QuarrowStatistics;
class QuarrowTableauCardStack;
class ZORCountupTimer;
class ZORPlatformStrings;
class ZORTweenerBase;

// Applies the rules of QuarrowBoard to the table and shows the player the effects. The base class leads from one deal
// to the next and calls the functions that are overridden here. The section headings below name the source files of
// their functions.
class QuarrowGameLogic final : public ZORGameLogic {
 public:
  // How a completed row is celebrated. Each deal uses the next animation in this list.
  enum class RowCompleteAnimation : int32_t {
    SequentialCardFlip = 0,
    SequentialScaleWipe = 1,
    SequentialBounceWipe = 2,
    SequentialTwirl = 3,
    TotalNumOfAnimationTypes = 4,
  };

  static constexpr int32_t QUARROW_LAYOUT_ID = 1;
  static constexpr std::string_view DEAL_DESCRIPTION_HARD_MODE = "HardMode";
  // These types mark the start and the end of a mini-shuffle in the list of moves. Only the start counts as a move.
  static constexpr int32_t MOVE_TYPE_MINI_SHUFFLE_START = 1;
  static constexpr int32_t MOVE_TYPE_MINI_SHUFFLE_END = 2;
  static constexpr float CARD_MOVE_TRAVEL_TIME = 0.25f;
  static constexpr engine::Color CARD_HIGHLIGHT_COLOR{1.0f, 1.0f, 1.0f, 1.0f};  // for cards that can still be moved
  static constexpr engine::Color CARD_SHADED_COLOR{0.5f, 0.5f, 0.5f, 1.0f};     // for locked cards

  QuarrowGameLogic();
  ~QuarrowGameLogic() override;

  engine::Ref<QuarrowPlayfield> playfield() const { return _playfield; }
  const std::shared_ptr<QuarrowHintManager>& hintManager() const { return _hintManager; }
  const std::shared_ptr<QuarrowStatistics>& stats() const { return _stats; }
  // Returns the state of the player's deal, or of a shown solution. Don't store the result, since it may change.
  QuarrowGameLogicState& logicState() const;
  // Null before the first deal.
  const std::shared_ptr<QuarrowDeal>& currDeal() const;
  // Null before the first deal.
  const QuarrowScore* score() const { return _score.get(); }
  int32_t numGamesEverStarted() const;

  // --- Rules and moves: QuarrowGameLogic_Moves.cpp ---

  QuarrowBoard GetBoard() const;
  // Missing if there is no such cell.
  engine::Ref<QuarrowTableauCardStack> GetTableau(int32_t row, int32_t column) const;
  bool AreAllAcesInPosition() const { return GetBoard().AreAllAcesInPosition(); }
  int32_t GetNumSuitsComplete() const { return GetBoard().GetNumSuitsComplete(); }
  int32_t GetNumLockedCards(QuarrowLoneAces loneAces) const { return GetBoard().GetNumLockedCards(loneAces); }

  // Cards wiggle to show that they can be moved. After a tap on a card that can't move, movable cards of the same rank
  // wiggle. If a card is dropped on a gap where it doesn't fit, the fitting cards wiggle.
  void WiggleCardsWithValidMovesAndOfRank(ZORCardRank rank);
  void WiggleCardsForGap(int32_t gap);

  // --- Dealing: QuarrowGameLogic_Dealing.cpp ---

  bool IsTutorialDeal() const;
  void DealHardModeGame();
  // Deals the numbered deal that follows the last one.
  void DealNumberedGame();
  // gameId goes from 1 to 10000. The callback receives true if the deal was dealt. With isDealingForGoal, the deal
  // doesn't count among the numbers that the player plays in order.
  void DealNumberedGame(int32_t gameId, engine::Callback<bool> onFinished = nullptr, bool isDealingForGoal = false);
  // Deals a stored deal, for example one that was saved by SaveMyDataWithPrefix. It counts as a new deal. Deals of
  // events can't be dealt by this function.
  void DealAgain(std::shared_ptr<ZORDealBase> deal);
  // True if the last deal that the player chose was a numbered deal.
  bool lastDealNumbered() const { return _lastDealNumbered; }
  int32_t numberedDealsPlayedInOrder() const { return _numberedDealsPlayedInOrder; }
  int32_t numberedDealsPlayedInOrderStreak() const { return _numberedDealsPlayedInOrderStreak; }

  // --- Mini-shuffle: QuarrowGameLogic_MiniShuffle.cpp ---

  static constexpr int32_t GetMaxMiniShufflesAllowed() { return 1; }
  int32_t GetNumMiniShufflesUsed() const { return numMiniShufflesUsed; }
  bool IsMiniShuffleAnimating() const { return miniShuffleAnimation != nullptr; }
  bool CanPerformMiniShuffle() const;
  // The callback runs after the mini-shuffle, or at once if no mini-shuffle is possible.
  void AttemptToPerformMiniShuffle(engine::Callback<> onComplete = nullptr, bool overrideMovesAvailCheck = false);
  void PerformMiniShuffle(engine::Callback<> onComplete = nullptr);

  // --- First steps, hard mode: QuarrowGameLogic_Tutorial.cpp ---

  // True until a new player sees the explanation of the game.
  bool waitingForHowToPlayToShow() const { return _waitingForHowToPlayToShow; }
  // Skips the remaining tutorial deals.
  void UpdateTutorialDealToExitTutorial();
  void UpdateTutorialOnHardModeEnabledChanged(bool hardModeEnabled);
  void ResetTutorialToBeginning();
  bool IsFirstTutorialDeal() const;
  bool HasFinishedInitialTutorial() const;

  // --- End of a deal: QuarrowGameLogic_End.cpp ---

  // True if the deal is won, but cards are still moving. The celebration starts when the cards have stopped.
  bool gameWonPendingAnim() const { return _gameWonPendingAnim; }
  // Shows an ad after the player has given up a deal, and then the menu for the next deal.
  void DisplayGameLostAd();
  // Clears what a deal has left on the empty table: sparks, the signs in gaps, and the enabled mini-shuffle button.
  void ClearMarksOfDeal();

  // --- Analytics and reports: QuarrowGameLogic_Analytics.cpp ---

  // The address of the server that collects finished deals. The scene sets it; without an address nothing is sent.
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> dealCollectionURL;

  // --- Saving and looks: QuarrowGameLogic_Saving.cpp ---

  bool IsUsing4ColorDeck() const;

  // --- Functions that the framework needs ---

  std::span<const ZORCardSuit> supportedSuits() const override;
  engine::Ref<ZORPlayfield> playfieldBase() const override;
  engine::Ref<ZORHintManager> hintManagerBase() const override;
  engine::Ref<ZORStatistics> statisticsBase() const override;
  ZORGameLogicState& playerLogicStateBase() const override;
  ZORGameLogicState& replayLogicStateBase() const override;

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void HandleScreenSizeChanged() override;
  bool CanCardsBeTouchedRightNow() const override;
  void UpdateGameTimeLabel(bool forceUpdate) override;

  bool CanMoveBeMade(const ZORMoveData& argMoveToMake) const override;
  void PerformUndo() override;
  void PerformUndoAtOnce() override;
  void ShakeCard(engine::Ref<ZORCard> card, bool playSound) override;
  std::string FormatSuitToTMPLabel(ZORCardSuit argSuit) const override;

  void DealNextGame() override;
  void DealNewRandomGame() override;
  void DealGame(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) override;
  void ReplaySolutionForDeal(std::shared_ptr<ZORDealBase> argDealToReplay) override;
  void DealGameForDealDescription(const ZORDealDescription& dealDescription) override;
  bool IsPlayfieldBannerAdFeatureSupported() const override;

  bool HasGameBeenWon() const override { return GetBoard().HasGameBeenWon(); }
  bool IsOutOfMoves() const override;
  int32_t CalculateGameScore() override;
  void LoseGame(bool argIsReplay) override;
  bool IsWaitingOnAnimationForGameWon() const override { return _gameWonPendingAnim; }
  bool IsWinPending() const override;
  void OnGameWon() override;
  bool ShouldGlowPlayButton() const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::shared_ptr<ZORDealBase> CreateEventDeal(ZORDealBaseType type, int32_t number) const override;
  void OnInitialCardConfigure(bool argWereCardsConfigured) override;

  void RecordMoveMade(const ZORMoveData& argMoveMade, bool countAsMove = true) override;
  void PerformMoveMade(const ZORMoveData& argMoveToMake, OnMoveAttempted argAttemptedCB) override;
  void OnMoveCannotBePerformed(const ZORMoveData& argAttempedMove, OnMoveAttempted argAttempedCB) override;
  void OnOutOfMoves() override;
  bool CanUserDisableOutOfMovesDetection() const override { return true; }

  void PrepareGameLogicForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) override;
  void PrepareUIForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) override;
  void PreparePlayfieldForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) override;
  AdForDeal ShouldShowAdForDeal(const ZORDealBase& argDeal, bool argIsReplay) override;
  using ZORGameLogic::AnimateCardIntoPosition;
  void AnimateCardsIntoDealPosition() override;
  void HandleDealFinished() override;

  void OnGameLost() override;
  void HandleDataForGameLost() override;

  ZOREventParameters GameDealtAnalyticsParameters(const ZORDealBase& argDeal, bool isReplay) const override;
  ZOREventParameters GameEndAnalyticsParameters(const ZORDealBase& argDeal,
                                                const ZORGameWonResult* argResults) const override;
  void AddCustomTreasureDataEndGameParameters(ZOREventParameters& argEventParams, const ZORDealBase& argDeal,
                                              const ZORGameWonResult* argResults) const override;
  void SendDealCollectionReport(bool argGameWon, const ZORDealBase& argDeal) override;

  void HandleDataForGameWon() override;
  std::shared_ptr<ZORGameWonResult> GetGameWonResults(std::shared_ptr<ZORDealBase> argCompletedDeal) override;
  void HandleUIForGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                          const std::shared_ptr<ZORGameWonResult>& argResults,
                          const ZORDailyChallengeResults& argDailyChallengeResults) override;
  engine::Ref<ZORWinningDealsManagerBase> GetWinningDealManagerForDeal(const ZORDealBase& argDeal) const override;
  void UpdateLocalLeaderboardsOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                        const std::shared_ptr<ZORGameWonResult>& argResults) override;
  ZORDailyChallengeStatus GetDailyChallengeStatusForResult(const ZORDealBase& argCompletedDeal,
                                                           const ZORGameWonResult& argResults) const override;
  int32_t GetUserSolutionLength(const ZORGameLogicState& argGameLogicState) const override;
  // This game doesn't report new deals or solutions.
  void ReportNewDealOrSolution(const ZORGameLogicState&, const ZORGameWonResult&) override {}
  void PlayVictorySound() override;
  WinningSequences GetWinningSequences(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                       const std::shared_ptr<ZORGameWonResult>& argGameWonResult,
                                       const ZORDailyChallengeResults& argDailyChallengeStatus,
                                       bool skipGoalAnimations) override;
  void OnWinningSequenceStarted(ZAVIWinningSequence& argSequence) override;
  void OnWinningSequencesCompleted() override;
  std::string GetVictoryHeader(const ZORGameWonResult& argGameWonResult) const override;
  std::string GetVictorySubHeader(const ZORDealBase& argCompletedDeal,
                                  const ZORGameWonResult& argGameWonResult) const override;
  bool ShouldUseAlternateVictoryColor(const ZORGameWonResult& argGameWonResult) const override;
  std::string GetGameWonMessage(bool forCongratsScreen, const ZORGameWonResult& argResult) const override;
  std::string GetLeaderboardRankMessage(const ZORGameWonResult& argResult,
                                        const ZORDealBase& argCompletedDeal) const override;
  std::array<ResultButton, 2> GetResultScreenButtonConfigs(const ZORDealBase& argCompletedDeal) override;
  void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResultsScreen) override;
  bool ShowPromptForDeal(bool didShowAd) override;
  bool ShowAfterGamePrompts() override;

  void CreateReplayer() override;
  void OnReplayCompleted(bool argReplayWasStopped) override;
  void OnReplayCompleteNewDeal() override;

  void SaveGameInProgress(ZAVIStorageWriter& writer) override;
  void LoadGameInProgress(ZAVIStorageReader& reader) override;
  void LoadDeal(ZAVIStorageReader& reader) override;
  void LoadStatistics(ZAVIStorageReader& reader) override;
  bool ResumeSavedGame() override;
  int32_t GetDefaultCardFaceId() const override;

 private:
  using Cell = QuarrowTableauCardStack;

  enum class Direction : uint8_t { Forward, Back };
  // Whether a completed row earns a point in a Brain Training event. TooLate means that the event or its points have
  // run out.
  enum class RowPoint : uint8_t { None, Awarded, TooLate };
  // A flying card, with the board before and after its move.
  struct Flight {
    engine::Ref<ZORCard> card;
    engine::Ref<Cell> from, to;
    Direction direction;
    QuarrowBoard before, after;
    // Null unless the move completes a row. The object exists until the celebration of the row ends or is cancelled.
    std::shared_ptr<engine::Object> rowComplete;
    RowPoint point = RowPoint::None;
  };

  void FinishRowCompleteAnimation();
  // Cancels all delayed callbacks of this deal, which are bound to dealScope.
  void CallOffPendingSteps() override;
  QuarrowMiniShuffleButtonController& miniShuffleButton() const;
  engine::Ref<Cell> GetCell(int32_t index) const;  // missing if there is no such cell
  static bool IsAnimationReduced();

  // --- Rules and moves ---

  void MoveCardBetweenStacks(engine::Ref<Cell> from, engine::Ref<Cell> to, Direction direction,
                             engine::Callback<> onLanded);
  void OnCardLanded(const Flight& flight);
  RowPoint AwardPointForRows(int32_t rows);
  void OnRowCompleted(const Flight& flight);
  void PlayCardMoveSound();
  bool UndoLastMove();
  bool UndoSingleMove(const ZORMoveData& move);
  ZORMoveData UndoOf(const ZORMoveData& move) const;

  // Returns the cells where another card may fit after a move: the cell that the card left, and the cells to the right
  // of both cells of the move.
  std::vector<engine::Ref<Cell>> GetGapsToUpdate(const Flight& flight) const;
  void UpdateTableauHighlighting(const Cell& cell);
  void UpdateCardHighlighting();
  void LightUpRows();
  void RemoveCardHighlighting();
  void UpdateAllGapImages(bool animate);
  void HideAllGapImages(bool animate);
  void UpdateHintButtonState();
  void RefreshMiniShuffleButtonState();

  // --- Animations: QuarrowGameLogic_Animations.cpp ---

  void AnimateCardMoveBetweenStacks(ZORCard& card, const Cell& to, engine::Callback<> onLanded);
  std::shared_ptr<ZORPositionTweener> AnimateCardIntoPosition(ZORCard& card, glm::vec3 position, float duration,
                                                              float startDelay);
  void DelayGameWonForTween(std::shared_ptr<ZORTweenerBase> tween);
  void AnimateCardsLocking(int32_t row, int32_t firstColumn, int32_t count, engine::Callback<> onShaded);
  void EmitSuitParticle(ZORCardSuit suit, glm::vec3 position);
  void PerformRowCompleteAnimation(int32_t row, engine::Callback<> onComplete);
  void CardFlipRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete);
  void ScaleWipeRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete);
  void BounceWipeRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete);
  void TwirlRowCompleteAnimation(ZORCard& card, int32_t column, engine::Callback<> onComplete);

  // --- Dealing ---

  bool ShouldGiveTutorialDeal() const;
  void DealTutorialGame();
  void DealHardModeTutorialGame();
  void FinishDealingNumberedGame(int32_t gameId, std::shared_ptr<ZORDealBase> deal,
                                 const engine::Callback<bool>& onFinished, bool isDealingForGoal);
  void PrepareUIForEmptyTable();
  void AnimateFlipAllFaceUp();
  void FlipThenHideCard(ZORCard& card, const Cell& cell);
  void SetUIForNoGameInProgress();

  // --- Mini-shuffle ---

  void ShowMiniShuffleWarningMessageBox(engine::Callback<> onComplete);
  void UndoMiniShuffle();
  std::vector<engine::Ref<Cell>> GatherCards(const std::vector<ZORMoveData>& moves);
  void WaitForMiniShuffle(float seconds, std::function<void()> nextStep);
  void OnMiniShuffleAnimated();
  void UpdateMiniShufflesUsed(int32_t increment);

  // --- First steps, hard mode ---

  void ShowFTUEOnStartupIfNeeded();
  void ShowFTUETutorialView();
  void StartPageTimer();
  void LogPageTime(const char* event);
  bool ShouldShowHardModePopup() const;
  void ShowHardModePopup();
  void ShowHardModeFollowupPopup(engine::Callback<bool> onHardModeFollowupDone);
  void HardModeFollowupChoiceMade(bool keepHardModeEnabled, engine::Callback<bool> onHardModeFollowupDone);
  void ShowHardModeDonePopup(engine::Callback<> onDismissedAction);

  // --- Analytics and reports ---

  ZOREventParameters GameBaseAnalyticsParameters(const ZORDealBase& deal) const;
  void AddTutorialNumberToEventParamsIfNeeded(ZOREventParameters& parameters, int32_t number) const;

  // --- End of a deal ---

  // True if the words after the win praise it for needing no mini-shuffle. A new best or a place on a leaderboard is
  // praised instead.
  bool IsPerfectWin(const ZORGameWonResult& result) const;
  void ResetPlayfield();
  int32_t GetBoardScore();
  void UpdateGameLabels();
  void UpdateGameScoreLabel(int32_t score);

  // --- Saving ---

  template <class Visit>
  void VisitSavedValues(Visit visit);
  void DropSavedGame();
  void ResumeFrom(const QuarrowGameState& saved);
  void BeginDealAnew();

  // Set in the scene.
  engine::Ref<QuarrowPlayfield> _playfield;

  std::shared_ptr<QuarrowHintManager> _hintManager;
  std::shared_ptr<QuarrowStatistics> _stats;
  std::unique_ptr<QuarrowGameLogicState> _playerLogicState;
  std::unique_ptr<QuarrowGameLogicState> _replayLogicState;
  std::unique_ptr<QuarrowGameState> savedGameState;
  std::unique_ptr<QuarrowScore> _score;
  std::shared_ptr<engine::Object> dealScope = engine::Make<engine::Object>();

  int32_t numMiniShufflesUsed = 0;
  int32_t numMiniShufflesAttempted = 0;  // includes mini-shuffles that were undone
  std::shared_ptr<engine::Object> miniShuffleAnimation;

  RowCompleteAnimation currentRowCompleteAnimation = RowCompleteAnimation::SequentialCardFlip;
  engine::Ref<engine::Object> rowCompleteAnimation;  // missing if no row is being celebrated
  bool _gameWonPendingAnim = false;
  std::vector<std::shared_ptr<ZORTweenerBase>> gameWonPendingTweeners;
  int32_t gameWonPendingFrameCount = 0;

  int32_t currentDealStartingScore = 0;
  int32_t prevGameplayTimerSeconds = -1;  // the seconds that the label shows

  bool _lastDealNumbered = false;
  int32_t _numberedDealsPlayedInOrder = 0;
  int32_t _numberedDealsPlayedInOrderStreak = 0;
  int32_t numberedDealsPlayedInOrderCurrentStreak = 0;

  int32_t nextTutorialDealIndex = 0;  // counts the tutorial deals, then the easy deals after them
  bool needsToSeeHardModePopup = true;
  bool needsToSeeHardModeFollowupPopup = false;
  bool needsToTryHardModeTutorialDeal = true;
  bool _waitingForHowToPlayToShow = false;
  std::shared_ptr<ZORCountupTimer> ftueTimer;
  bool hasReadPage1 = false;
  bool hasReadPage2 = false;

  bool newUserShouldShowPlayfieldBannerAd = false;
};

}  // namespace ZOR

#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "cards/ZORDeck.h"
#include "daily/ZORDailyChallengeStatus.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "quarrow/QuarrowAudioHooks.h"
#include "quarrow/QuarrowAudioManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowDealReplayer.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameWonResults.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowLocalLeaderboardType.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowScore.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/ads/ZORAdManager.h"
#include "tween/ZORTweenerBase.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"
#include "winning/ZORVictoryAnimationSequence.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

constexpr int32_t QUIET_FRAMES_BEFORE_WIN = 4;
constexpr float SECONDS_UNTIL_BUTTON_IS_PRAISED = 0.7f;

}  // namespace

// --- A win ---

void QuarrowGameLogic::DoUpdate(ZORTimeVals timeVals) {
  ZORGameLogic::DoUpdate(timeVals);
  if (!IsGameInProgress()) _gameWonPendingAnim = false;  // the deal was lost, as when an event's objective fails
  if (!_gameWonPendingAnim || ZORLoadingScreenController::isLoadingScreenVisible()) return;
  const bool isMoving = std::any_of(gameWonPendingTweeners.begin(), gameWonPendingTweeners.end(),
                                    [](const auto& tween) { return tween->tweenRunning(); });
  gameWonPendingFrameCount = isMoving ? 0 : gameWonPendingFrameCount + 1;
  if (gameWonPendingFrameCount < QUIET_FRAMES_BEFORE_WIN) return;
  // The win isn't celebrated before the points for Brain Training have landed. Meanwhile the deal's clock is paused.
  const auto training = Available<ZORBrainTrainingEventsManager>();
  if (training && training->IsAnimatingBrainTrainingCardPoints()) return PauseGameplayTimerIfNeeded();
  gameWonPendingFrameCount = 0;
  OnGameWon();
}

void QuarrowGameLogic::OnGameWon() {
  _score->AdjustScoreForGameWon(logicState().movesMade);
  const auto numberedDeals = QuarrowNumberedDealsManager::instance();
  if (numberedDeals && currDeal()->type() == ZORDealBase::Type::Numbered) {
    engine::Guard("MarkDealAsWon", [&] { numberedDeals->MarkDealAsWon(currDeal()->gameId()); });
  }
  ZORGameLogic::OnGameWon();
  _lastGameScoreInfo = engine::Format("Won: {0}", _score->value());
}

void QuarrowGameLogic::HandleDataForGameWon() {
  ZORGameLogic::HandleDataForGameWon();
  _gameWonPendingAnim = false;
}

std::shared_ptr<ZORGameWonResult> QuarrowGameLogic::GetGameWonResults(std::shared_ptr<ZORDealBase> argCompletedDeal) {
  return _stats->UpdateGameWonStatistics(std::move(argCompletedDeal), logicState());
}

engine::Ref<ZORWinningDealsManagerBase> QuarrowGameLogic::GetWinningDealManagerForDeal(
    const ZORDealBase& argDeal) const {
  if (argDeal.type() == ZORDealBase::Type::Numbered) return QuarrowNumberedDealsManager::instance();
  return ZORGameLogic::GetWinningDealManagerForDeal(argDeal);
}

ZORDailyChallengeStatus QuarrowGameLogic::GetDailyChallengeStatusForResult(const ZORDealBase& argCompletedDeal,
                                                                           const ZORGameWonResult& argResults) const {
  using enum ZORDailyChallengeStatus;
  const auto status = ZORGameLogic::GetDailyChallengeStatusForResult(argCompletedDeal, argResults);
  const auto* const results = dynamic_cast<const QuarrowGameWonResults*>(&argResults);
  if (!results || results->numMiniDealsUsed() > 0) return status;
  return IsCompletedOnTime(status) ? CompletedOnTimePerfect : CompletedLatePerfect;
}

// Normal and hard mode have separate leaderboards.
void QuarrowGameLogic::UpdateLocalLeaderboardsOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                                        const std::shared_ptr<ZORGameWonResult>& argResults) {
  const auto leaderboards = Available<ZORLocalLeaderboardsManager>();
  if (!leaderboards || argCompletedDeal->type() == ZORDealBaseType::Tutorial) return;
  const auto* deal = dynamic_cast<const QuarrowDeal*>(argCompletedDeal.get());
  argResults->localLeaderboardResults = leaderboards->UpdateLeaderboardsForGameWonResult(
      static_cast<int32_t>(LeaderboardTypeOf(deal && deal->hardModeEnabled())), *argResults);
}

void QuarrowGameLogic::HandleUIForGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                          const std::shared_ptr<ZORGameWonResult>& argResults,
                                          const ZORDailyChallengeResults& argDailyChallengeResults) {
  ZORGameLogic::HandleUIForGameWon(argCompletedDeal, argResults, argDailyChallengeResults);
  const auto ui = QuarrowUIManager::gameInstance();
  ui->UpdateAutoCompleteToolbarButtonVisibility();
  ui->SetUIButtonInteraction(false);
  RefreshMiniShuffleButtonState();
  UpdateGameScoreLabel(argResults->score());
}

// A win without a mini-shuffle has a sound of its own.
void QuarrowGameLogic::PlayVictorySound() {
  if (numMiniShufflesUsed > 0) {
    ZORGameLogic::PlayVictorySound();
  } else {
    QuarrowAudioManager::gameInstance()->audioHooks()->perfectVictorySound.Play();
  }
}

bool QuarrowGameLogic::IsPerfectWin(const ZORGameWonResult& result) const {
  const auto& leaderboards = result.winningDealLeaderboardResults;
  return numMiniShufflesUsed == 0 && !(leaderboards && leaderboards->newBestOnLeaderboards) &&
         result.localLeaderboardResults.empty() && !ShouldShowPersonalBest(result);
}

std::string QuarrowGameLogic::GetVictoryHeader(const ZORGameWonResult& argGameWonResult) const {
  return IsPerfectWin(argGameWonResult) ? ZORLocalization::Get(LocKey::Game::NO_SHUFFLES_WIN_HEADER)
                                        : ZORGameLogic::GetVictoryHeader(argGameWonResult);
}

std::string QuarrowGameLogic::GetVictorySubHeader(const ZORDealBase& argCompletedDeal,
                                                  const ZORGameWonResult& argGameWonResult) const {
  return IsPerfectWin(argGameWonResult) ? ZORLocalization::Get(LocKey::Game::NO_SHUFFLES_WIN_SUBHEADER)
                                        : ZORGameLogic::GetVictorySubHeader(argCompletedDeal, argGameWonResult);
}

bool QuarrowGameLogic::ShouldUseAlternateVictoryColor(const ZORGameWonResult& argGameWonResult) const {
  return IsPerfectWin(argGameWonResult) || ZORGameLogic::ShouldUseAlternateVictoryColor(argGameWonResult);
}

// After a tutorial deal, only the text of the win is shown.
ZORGameLogic::WinningSequences QuarrowGameLogic::GetWinningSequences(
    const std::shared_ptr<ZORDealBase>& argCompletedDeal, const std::shared_ptr<ZORGameWonResult>& argGameWonResult,
    const ZORDailyChallengeResults& argDailyChallengeStatus, bool skipGoalAnimations) {
  if (!IsTutorialDeal()) {
    return ZORGameLogic::GetWinningSequences(argCompletedDeal, argGameWonResult, argDailyChallengeStatus,
                                             skipGoalAnimations);
  }
  return {ConfigureVictorySequenceInstance(GetVictoryHeader(*argGameWonResult),
                                           GetVictorySubHeader(*argCompletedDeal, *argGameWonResult),
                                           ShouldUseAlternateVictoryColor(*argGameWonResult))};
}

void QuarrowGameLogic::OnWinningSequenceStarted(ZAVIWinningSequence& argSequence) {
  // While the text of the win appears, the cards light up and the pictures in the gaps disappear.
  const bool areWords = dynamic_cast<ZORVictoryAnimationSequence*>(&argSequence);
  const bool areWordsQuick = dynamic_cast<ZORQuickVictoryAnimationSequence*>(&argSequence);
  const bool doCardsCelebrate = dynamic_cast<ZORWinningAnimationBase*>(&argSequence);
  if (areWords || areWordsQuick) LightUpRows();
  if (doCardsCelebrate) RemoveCardHighlighting();
  if (areWords || areWordsQuick || doCardsCelebrate) HideAllGapImages(true);
  if (!areWords || numMiniShufflesUsed > 0) return;
  const auto praiseButton = [this, words = engine::Ref(&argSequence)] {
    if (words == winningSequencesQueue->currWinningSequence().get()) {
      miniShuffleButton().PerformMiniShufflePerfectWinAnimation();
    }
  };
  ZORTimerManager::instance()->StartCountdownTimer(SECONDS_UNTIL_BUTTON_IS_PRAISED, {this, praiseButton});
}

void QuarrowGameLogic::OnWinningSequencesCompleted() {
  if (!IsTutorialDeal()) {
    ZORGameLogic::OnWinningSequencesCompleted();
    HideAllGapImages(true);
    return;
  }
  // A tutorial deal has no results screen. The next deal begins at once.
  winningSequencesQueue->CancelAllSequences(false);
  deck()->SetCardsVisiblity(false);
  OnEndGameFlowFinished();
  SetDontShowNextInterstitial();
  DealNextGame();
}

bool QuarrowGameLogic::ShouldGlowPlayButton() const {
  return gameState() == State::Normal && (!IsGameInProgress() || IsOutOfMoves()) && !IsDoingWinningSequence();
}

bool QuarrowGameLogic::ShowPromptForDeal(bool didShowAd) {
  return !IsSpecialGameDealt() && ZORGameLogic::ShowPromptForDeal(didShowAd);
}

bool QuarrowGameLogic::ShowAfterGamePrompts() {
  if (ZORGameLogic::ShowAfterGamePrompts()) return true;
  if (!ShouldShowHardModePopup()) return false;
  ShowHardModePopup();
  return true;
}

// --- A solution that was shown ---

void QuarrowGameLogic::CreateReplayer() {
  replayer = engine::Make<QuarrowDealReplayer>(*this);
}

void QuarrowGameLogic::ReplaySolutionForDeal(std::shared_ptr<ZORDealBase> argDealToReplay) {
  if (const auto deal = std::dynamic_pointer_cast<QuarrowDeal>(argDealToReplay)) deal->FindSolutionIfNeeded();
  ZORGameLogic::ReplaySolutionForDeal(argDealToReplay);
}

// Leaves an empty table when the replay of a solution has ended.
void QuarrowGameLogic::OnReplayCompleted(bool argReplayWasStopped) {
  CallOffPendingSteps();
  _hintManager->ClearHints();
  numMiniShufflesUsed = 0;
  SetUIForNoGameInProgress();
  ZORGameLogic::OnReplayCompleted(argReplayWasStopped);
  // These calls come last. Until the base function has ended the replay, they would still show the replayed deal.
  ClearMarksOfDeal();
  QuarrowUIManager::gameInstance()->ShowDealBasedUI();
  UpdateGameTimeLabel(true);
}

void QuarrowGameLogic::OnReplayCompleteNewDeal() {
  QuarrowUIManager::gameInstance()->ShowPlayMenu();
}

// --- A deal that isn't won ---

void QuarrowGameLogic::OnGameLost() {
  const auto numberedDeals = QuarrowNumberedDealsManager::instance();
  if (numberedDeals && currDeal()->type() == ZORDealBase::Type::Numbered) {
    numberedDeals->MarkDealAsDealt(currDeal()->gameId());
  }
  ZORGameLogic::OnGameLost();
  _lastGameScoreInfo = engine::Format("Lost: {0}", _score->value());
}

void QuarrowGameLogic::HandleDataForGameLost() {
  ZORGameLogic::HandleDataForGameLost();
  logicState().ResetToBeginning();
}

void QuarrowGameLogic::LoseGame(bool argIsReplay) {
  ZORGameLogic::LoseGame(argIsReplay);
  QuarrowUIManager::gameInstance()->DismissResultsUI();
  ResetPlayfield();
}

void QuarrowGameLogic::ResetPlayfield() {
  CallOffPendingSteps();
  _hintManager->ClearHints();
  _playfield->ClearAllStacks();
  currentDealStartingScore = GetBoardScore();
  ClearMarksOfDeal();
  PrepareUIForEmptyTable();
}

void QuarrowGameLogic::ClearMarksOfDeal() {
  _playfield->ClearSparks();
  RemoveCardHighlighting();
  HideAllGapImages(false);
  RefreshMiniShuffleButtonState();
}

void QuarrowGameLogic::DisplayGameLostAd() {
  // After the ad, the player can choose the next deal.
  const bool wasDaily = currDeal() && currDeal()->type() == ZORDealBase::Type::Daily;
  const engine::Callback<> goOn(this, [wasDaily] {
    const auto ui = QuarrowUIManager::gameInstance();
    if (wasDaily) {
      ui->ShowDailyChallengesUI();
    } else {
      ui->ShowPlayMenu();
    }
  });
  if (IsTutorialDeal() || !ShouldShowNextInterstitial() || IsSpecialGameDealt()) return goOn();
  ZORGameManagerBase::instance()->androidWindowInsets = ZORUtil::GetAndroidWindowInsets();
  const engine::Callback<> onAdStarted(this, [] { QuarrowUIManager::gameInstance()->DismissAllViewsImmediately(); });
  ZORAdManager::instance()->DisplayAd(onAdStarted, goOn, goOn, GetTimeBetweenAdsOverride());
}

// --- Score, moves and time ---

int32_t QuarrowGameLogic::CalculateGameScore() {
  return gameState() == State::Dealing ? 0 : GetBoardScore();
}

int32_t QuarrowGameLogic::GetBoardScore() {
  if (!_score) return 0;
  const QuarrowBoard board = GetBoard();
  _score->UpdateScore(board.GetNumLockedCards(QuarrowLoneAces::Locked), board.GetNumSuitsComplete());
  return _score->value();
}

void QuarrowGameLogic::UpdateGameLabels() {
  UpdateGameScoreLabel(CalculateGameScore());
  QuarrowUIManager::gameInstance()->inGameHeader->SetMovesText(std::to_string(logicState().movesMade));
}

// Shows 0 until the score is higher than at the start of the deal.
void QuarrowGameLogic::UpdateGameScoreLabel(int32_t score) {
  const int32_t shown = score > currentDealStartingScore ? score : 0;
  QuarrowUIManager::gameInstance()->inGameHeader->SetScoreText(LocalizationExtensions::ToDelimitedString(shown));
}

void QuarrowGameLogic::UpdateGameTimeLabel(bool forceUpdate) {
  const int32_t seconds = engine::FloorToInt(gameplayTime());
  if (seconds == prevGameplayTimerSeconds && !forceUpdate) return;
  prevGameplayTimerSeconds = seconds;
  QuarrowUIManager::gameInstance()->inGameHeader->SetTimeText(ZORLocalization::ToTimeString(seconds));
}

// A mini-shuffle counts as one move.
int32_t QuarrowGameLogic::GetUserSolutionLength(const ZORGameLogicState& argGameLogicState) const {
  int32_t length = 0;
  bool isInMiniShuffle = false;
  for (const ZORMoveData& move : argGameLogicState.moveDataStack) {
    if (!isInMiniShuffle) ++length;
    if (move.type == MOVE_TYPE_MINI_SHUFFLE_START) isInMiniShuffle = true;
    if (move.type == MOVE_TYPE_MINI_SHUFFLE_END) isInMiniShuffle = false;
  }
  return length;
}

bool QuarrowGameLogic::IsPlayfieldBannerAdFeatureSupported() const {
  return newUserShouldShowPlayfieldBannerAd && ZORGameLogic::IsPlayfieldBannerAdFeatureSupported();
}

}  // namespace ZOR

#include "cards/atlas/ZORCardDefinition.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimers.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameState.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowScore.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

// The card faces with four colours. Phones use the modern face, and tablets use the standard face.
constexpr int32_t FOUR_COLOR_MODERN_CARD_FACE_ID = 7;
constexpr int32_t FOUR_COLOR_STANDARD_CARD_FACE_ID = 8;

}  // namespace

// Calls "visit" with the key, the field and the default of each value that this class saves.
template <class Visit>
void QuarrowGameLogic::VisitSavedValues(Visit visit) {
  visit("NextTutorialDealIndex", nextTutorialDealIndex, 0);
  visit("NeedsToSeeHardModePopup", needsToSeeHardModePopup, true);
  visit("NeedsToSeeHardModeFollowupPopup", needsToSeeHardModeFollowupPopup, false);
  visit("NeedsToTryHardModeTutorialDeal", needsToTryHardModeTutorialDeal, true);
  visit("numMiniShufflesUsed", numMiniShufflesUsed, 0);
  visit("numMiniShufflesAttempted", numMiniShufflesAttempted, 0);
  visit("currentDealStartingScore", currentDealStartingScore, 0);
  visit("currentRowCompleteAnimation", currentRowCompleteAnimation, RowCompleteAnimation::SequentialCardFlip);
  visit("lastDealWasNumbered", _lastDealNumbered, false);
  visit("GamesPlayedInOrder", _numberedDealsPlayedInOrder, 0);
  visit("DealsPlayedInOrderStreak", _numberedDealsPlayedInOrderStreak, 0);
  visit("DealsPlayedInOrderCurrentStreak", numberedDealsPlayedInOrderCurrentStreak, 0);
  visit("NewUserShouldShowPlayfieldBannerAd", newUserShouldShowPlayfieldBannerAd, false);
}

void QuarrowGameLogic::SaveMyData(ZAVIStorageWriter& writer) {
  ZORGameLogic::SaveMyData(writer);
  VisitSavedValues([&writer](const char* key, auto value, auto) {
    if constexpr (std::is_same_v<decltype(value), bool>) {
      writer.SetBool(key, value);
    } else {
      writer.SetInt(key, static_cast<int32_t>(value));
    }
  });
}

void QuarrowGameLogic::LoadMyData(ZAVIStorageReader& reader) {
  ZORGameLogic::LoadMyData(reader);
  winningAnimations->sortCardsAceToKing = true;
  VisitSavedValues([&reader](const char* key, auto& value, auto otherwise) {
    if constexpr (std::is_same_v<decltype(otherwise), bool>) {
      value = reader.GetBool(key, otherwise);
    } else {
      value = decltype(otherwise){std::max(0, reader.GetInt(key, static_cast<int32_t>(otherwise)))};
    }
  });
  numMiniShufflesUsed = std::min(numMiniShufflesUsed, GetMaxMiniShufflesAllowed());
  if (currentRowCompleteAnimation >= RowCompleteAnimation::TotalNumOfAnimationTypes) {
    currentRowCompleteAnimation = RowCompleteAnimation::SequentialCardFlip;
  }
}

// --- The game in progress ---

void QuarrowGameLogic::SaveGameInProgress(ZAVIStorageWriter& writer) {
  ZORGameLogic::SaveGameInProgress(writer);
  if (!_playerLogicState->gameInProgress || IsSpecialGameDealt()) return;
  if (savedGameState) {
    // The loaded game isn't on the table yet, so its data is saved unchanged.
    savedGameState->SaveMyData(writer);
  } else {
    QuarrowGameState state;
    state.layoutId = _playfield->currLayoutId();
    state.PopulateFromCurrentGame(*_playfield, *_playerLogicState);
    state.SaveMyData(writer);
  }
  _playerLogicState->SaveMyData(writer);
  _score->SaveMyData(writer);
}

void QuarrowGameLogic::LoadGameInProgress(ZAVIStorageReader& reader) {
  _playerLogicState->LoadMyData(reader);
  savedGameState = nullptr;
  if (!_playerLogicState->gameInProgress) return;
  savedGameState = std::make_unique<QuarrowGameState>();
  savedGameState->LoadMyData(reader);
}

void QuarrowGameLogic::LoadDeal(ZAVIStorageReader& reader) {
  const auto deal = engine::Make<QuarrowDeal>();
  reader.LoadMyDataWithPrefix(*deal, CURR_DEAL_PREFIX_KEY);
  if (!deal->IsValidDeal()) return DropSavedGame();
  logicState().currDeal = deal;
  if (!_playerLogicState->gameInProgress) return;
  _score = std::make_unique<QuarrowScore>(_playerLogicState->gameplayTimer);
  _score->LoadMyData(reader);
}

void QuarrowGameLogic::DropSavedGame() {
  savedGameState = nullptr;
  _playerLogicState->gameInProgress = false;
}

void QuarrowGameLogic::LoadStatistics(ZAVIStorageReader& reader) {
  _stats = QuarrowStatistics::CreateStatisticsManager();
  _stats->LoadMyData(reader);
}

bool QuarrowGameLogic::ResumeSavedGame() {
  if (!IsGameInProgress() || !savedGameState) return false;
  std::unique_ptr<QuarrowGameState> saved = std::move(savedGameState);
  if (saved->loadingError() || !saved->LoadCardsIntoStacks(*_playfield)) {
    ZORLogger::LogError("Error loading saved game cards into stacks");
    BeginDealAnew();
    saved = std::make_unique<QuarrowGameState>();
  }
  ResumeFrom(*saved);
  RefreshMiniShuffleButtonState();
  UpdateAllGapImages(false);
  return true;
}

bool QuarrowGameLogic::IsWinPending() const {
  return IsGameInProgress() && (_gameWonPendingAnim || (savedGameState && savedGameState->GetBoard().HasGameBeenWon()));
}

// Deals the same cards again when the saved table is damaged. The statistics don't count this as a new deal.
void QuarrowGameLogic::BeginDealAnew() {
  const std::shared_ptr<QuarrowDeal> deal = currDeal();
  const bool isReplay = IsCurrGameReplay();
  PrepareGameLogicForNewDeal(deal, isReplay);
  PreparePlayfieldForNewDeal(deal, isReplay);
  FinishDealAnimationImmediately();
}

// Continues the saved game, whose cards already lie in their cells.
void QuarrowGameLogic::ResumeFrom(const QuarrowGameState& saved) {
  _playfield->PositionAllCards();
  logicState().moveDataStack = saved.movesStack;
  logicState().totalMovesDataStack = saved.totalMovesStack;
  _gameWonPendingAnim = HasGameBeenWon();  // true if the app was closed while the last card still flew
  UpdateHintButtonState();
  const auto ui = QuarrowUIManager::gameInstance();
  ui->ShowDealBasedUI();
  CheckOutOfMoves();
  UpdateCardHighlighting();
  UpdateGameTimeLabel(true);
  UpdateGameLabels();
  if (_gameWonPendingAnim) ui->SetUIButtonInteraction(false);
  _hintManager->ScheduleAutoHints();
  ui->ShowDailyChallengeToast();
  AdjustGameplayTimerForResumedFocus();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::GAME_RESUMED);
}

// --- Looks ---

int32_t QuarrowGameLogic::GetDefaultCardFaceId() const {
  return QuarrowUIManager::gameInstance()->isTablet() ? FOUR_COLOR_STANDARD_CARD_FACE_ID
                                                      : FOUR_COLOR_MODERN_CARD_FACE_ID;
}

bool QuarrowGameLogic::IsUsing4ColorDeck() const {
  return currentCardFace() && currentCardFace()->is4ColorCardFace;
}

}  // namespace ZOR

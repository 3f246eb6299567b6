#include "cards/ZORCard.h"
#include "engine/core/Numbers.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORMoveData.h"
#include "quarrow/QuarrowAudioManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowInputManager.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowPlayfieldPositioner.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {

using Cell = QuarrowTableauCardStack;

namespace {

// The cards gather in one place, rest there a moment, and come back one after another.
constexpr float GATHERED_SECONDS = 0.1f;
constexpr float CARD_STEP_SECONDS = 0.075f;

float TravelTime(bool isReduced) {
  return isReduced ? 0.0f : QuarrowGameLogic::CARD_MOVE_TRAVEL_TIME;
}

}  // namespace

// --- Whether a mini-shuffle is possible ---

bool QuarrowGameLogic::CanPerformMiniShuffle() const {
  return IsGameInProgress() && gameState() != State::Dealing && numMiniShufflesUsed < GetMaxMiniShufflesAllowed();
}

void QuarrowGameLogic::AttemptToPerformMiniShuffle(engine::Callback<> onComplete, bool overrideMovesAvailCheck) {
  if (rowCompleteAnimation || IsMiniShuffleAnimating()) return onComplete();
  // Warns new players who could still make a move, since there is only one mini-shuffle in a deal.
  const bool isHasty = IsFirstTutorialDeal() && !overrideMovesAvailCheck && !GetUsefulMovesList(GetBoard()).empty();
  if (isHasty && CanPerformMiniShuffle()) {
    ShowMiniShuffleWarningMessageBox(std::move(onComplete));
  } else {
    PerformMiniShuffle(std::move(onComplete));
  }
}

void QuarrowGameLogic::ShowMiniShuffleWarningMessageBox(engine::Callback<> onComplete) {
  const auto ui = QuarrowUIManager::gameInstance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::Game::MINI_SHUFFLE_WARNING_TITLE))
      .SetMainText(ZORLocalization::Get(LocKey::Game::MINI_SHUFFLE_WARNING_MESSAGE))
      .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Zaror_Uzav_")
      .SetButton1(ZORLocalization::Get(LocKey::ZOR::CANCEL), onComplete, ZORMessageBoxButtonColor::Grey)
      .SetCancelAction(onComplete)
      .SetButton2(ZORLocalization::Get(LocKey::Game::MINI_SHUFFLE_WARNING_CONFIRM),
                  {this, [this, onComplete] { AttemptToPerformMiniShuffle(onComplete, true); }});
  ui->ShowMessageBox(box);
}

// --- The mini-shuffle ---

void QuarrowGameLogic::PerformMiniShuffle(engine::Callback<> onComplete) {
  if (!CanPerformMiniShuffle() || _gameWonPendingAnim) return onComplete();
  const std::shared_ptr<QuarrowDeal> deal = currDeal();
  const QuarrowBoard board = GetBoard();
  std::vector<QuarrowCard> order = GetMiniShuffleCards(board);
  if (!deal->PerformCustomMiniShuffle(numMiniShufflesUsed, order)) {
    ListExtensions::Shuffle(order, deal->GetMiniShuffleSeed(numMiniShufflesUsed));
  }
  std::vector<ZORMoveData> moves;
  for (const QuarrowMove& move : GetMiniShuffleMoves(board, order)) {
    moves.push_back(
        {.fromStackIdx = move.from, .toStackIdx = move.to, .numCards = 1, .gameplayTimestamp = gameplayTime()});
  }

  RecordMoveMade({.type = MOVE_TYPE_MINI_SHUFFLE_START, .gameplayTimestamp = gameplayTime()}, true);
  const std::vector<engine::Ref<Cell>> filled = GatherCards(moves);
  RecordMoveMade({.type = MOVE_TYPE_MINI_SHUFFLE_END, .gameplayTimestamp = gameplayTime()}, false);
  QuarrowAudioManager::gameInstance()->PlayMiniShuffleBoardClearSound();

  WaitForMiniShuffle(TravelTime(IsAnimationReduced()) + GATHERED_SECONDS, [this, filled, onComplete] {
    const float travelTime = TravelTime(IsAnimationReduced());
    float delay = 0.0f;
    for (const engine::Ref<Cell>& cell : filled) {
      // If the device is turned while the game shows how a deal is won, the next move comes at once and may have
      // emptied the cell.
      if (const auto card = cell->GetTopCard()) {
        AnimateCardIntoPosition(*card, cell->GetPositionForCardIndex(0), travelTime, delay);
      }
      delay += CARD_STEP_SECONDS;
    }
    QuarrowAudioManager::gameInstance()->PlayMiniShuffleCardDealSound(static_cast<int32_t>(filled.size()));
    WaitForMiniShuffle(delay + travelTime + GATHERED_SECONDS, [this, onComplete] {
      OnMiniShuffleAnimated();
      onComplete();
    });
  });
  UpdateCardHighlighting();
  UpdateGameLabels();
  UpdateMiniShufflesUsed(1);
  engine::CountUp(numMiniShufflesAttempted);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::SHUFFLE_USED);
}

void QuarrowGameLogic::UndoMiniShuffle() {
  std::vector<ZORMoveData>& done = logicState().moveDataStack;
  std::vector<ZORMoveData> moves;
  for (bool isWhole = false; !done.empty() && !isWhole; done.pop_back()) {
    isWhole = done.back().type == MOVE_TYPE_MINI_SHUFFLE_START;
    if (!isWhole) moves.push_back(UndoOf(done.back()));
  }

  RecordMoveMade({.type = MOVE_TYPE_MINI_SHUFFLE_END, .isUndo = true, .gameplayTimestamp = gameplayTime()}, false);
  const std::vector<engine::Ref<Cell>> filled = GatherCards(moves);
  RecordMoveMade({.type = MOVE_TYPE_MINI_SHUFFLE_START, .isUndo = true, .gameplayTimestamp = gameplayTime()}, false);

  WaitForMiniShuffle(TravelTime(IsAnimationReduced()) + GATHERED_SECONDS, [this, filled] {
    const float travelTime = TravelTime(IsAnimationReduced());
    for (const engine::Ref<Cell>& cell : filled) {
      if (const auto card = cell->GetTopCard()) {
        AnimateCardIntoPosition(*card, cell->GetPositionForCardIndex(0), travelTime, 0.0f);
      }
    }
    WaitForMiniShuffle(travelTime, [this] { OnMiniShuffleAnimated(); });
  });
  UpdateMiniShufflesUsed(-1);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::SHUFFLE_UNDO);
}

// Assigns the cards to their new cells at once, while the player sees them fly to one point. Returns the filled cells.
std::vector<engine::Ref<Cell>> QuarrowGameLogic::GatherCards(const std::vector<ZORMoveData>& moves) {
  // Puts back a card that the player still holds. Otherwise the card could be dropped during the mini-shuffle.
  QuarrowInputManager::gameInstance()->CancelTouchingCardGroup();
  // All cards leave their cells first, since a card may move to another card's old cell.
  std::vector<std::pair<engine::Ref<ZORCard>, engine::Ref<Cell>>> cards;
  for (const ZORMoveData& move : moves) {
    const engine::Ref<Cell> from = GetCell(move.fromStackIdx), to = GetCell(move.toStackIdx);
    if (!from || !to || from->IsEmpty()) continue;  // the move comes from a damaged saved game
    cards.emplace_back(from->GetTopCard(), to);
    from->RemoveAllCards();
    ZORGameLogic::RecordMoveMade(move, false);
  }
  const glm::vec3 gatheringPoint = _playfield->positioner()->GetDealStartingPosition();
  std::vector<engine::Ref<Cell>> filled;
  for (const auto& [card, to] : cards) {
    to->AddAlways(card, true);
    AnimateCardIntoPosition(*card, gatheringPoint, TravelTime(IsAnimationReduced()), 0.0f);
    filled.push_back(to);
  }
  HideAllGapImages(true);
  return filled;
}

void QuarrowGameLogic::WaitForMiniShuffle(float seconds, std::function<void()> nextStep) {
  miniShuffleAnimation = engine::Make<engine::Object>();
  ZORTimerManager::instance()->StartCountdownTimer(seconds, {miniShuffleAnimation, std::move(nextStep)});
}

void QuarrowGameLogic::OnMiniShuffleAnimated() {
  miniShuffleAnimation = nullptr;
  _hintManager->ScheduleAutoHints();
  UpdateAllGapImages(true);
}

void QuarrowGameLogic::UpdateMiniShufflesUsed(int32_t increment) {
  numMiniShufflesUsed = std::clamp(numMiniShufflesUsed + increment, 0, GetMaxMiniShufflesAllowed());
  RefreshMiniShuffleButtonState();
}

}  // namespace ZOR

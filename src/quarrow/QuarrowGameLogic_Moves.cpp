#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDeck.h"
#include "cards/effects/ZORSuitParticleSystem.h"
#include "engine/core/Numbers.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORMoveData.h"
#include "quarrow/QuarrowAudioHooks.h"
#include "quarrow/QuarrowAudioManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowInputManager.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZORTweenManager.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"

namespace ZOR {

using Cell = QuarrowTableauCardStack;

namespace {

constexpr float OUT_OF_MOVES_CHECK_DELAY = 3.0f;
constexpr float FRAME_LIMIT_CARD_PARTICLE_TIME = 1.75f;
constexpr float LIGHT_UP_SECONDS = 0.2f;
constexpr float LIGHT_UP_STEP = 0.05f;

// Stops all animations that would still change the card's shade.
void SetShade(ZORCard& card, const engine::Color& shade) {
  card.StopHorizColorWipeAnimation(false);
  const engine::Ref<engine::Mesh> mesh = card.cardComponents().filter->sharedMesh();
  ZORTweenManager::instance()->RemoveTweenersForTarget(mesh, false, false);
  card.SetVertexColor(shade);
}

}  // namespace

// --- The board ---

QuarrowBoard QuarrowGameLogic::GetBoard() const {
  return _playfield->GetBoard();
}

engine::Ref<Cell> QuarrowGameLogic::GetTableau(int32_t row, int32_t column) const {
  const bool isOnBoard = row >= 0 && row < QuarrowBoard::kRows && column >= 0 && column < QuarrowBoard::kColumns;
  return isOnBoard ? GetCell(QuarrowBoard::Cell(row, column)) : nullptr;
}

// --- A move ---

bool QuarrowGameLogic::CanMoveBeMade(const ZORMoveData& argMoveToMake) const {
  if (argMoveToMake.numCards == 0) {
    ZORLogger::LogError("Logic is trying to move zero cards");
    return false;
  }
  const engine::Ref<Cell> from = GetCell(argMoveToMake.fromStackIdx);
  const engine::Ref<Cell> to = GetCell(argMoveToMake.toStackIdx);
  if (!from || !to || from->IsEmpty()) return false;
  return debugAllowAllMoves() || (from->CanRemove(from->GetTopCard()) && to->CanAdd(from->GetTopCard()));
}

void QuarrowGameLogic::OnMoveCannotBePerformed(const ZORMoveData& argAttemptedMove, engine::Callback<> argAttemptedCB) {
  ZORGameLogic::OnMoveCannotBePerformed(argAttemptedMove, argAttemptedCB);
  argAttemptedCB();
}

void QuarrowGameLogic::RecordMoveMade(const ZORMoveData& argMoveMade, bool countAsMove) {
  ZORGameLogic::RecordMoveMade(argMoveMade, countAsMove);
  UpdateHintButtonState();
  _hintManager->ClearHints();
  _hintManager->ScheduleAutoHints();
}

void QuarrowGameLogic::PerformMoveMade(const ZORMoveData& argMoveToMake, engine::Callback<> argAttemptedCB) {
  ZORGameLogic::PerformMoveMade(argMoveToMake, argAttemptedCB);
  MoveCardBetweenStacks(GetCell(argMoveToMake.fromStackIdx), GetCell(argMoveToMake.toStackIdx), Direction::Forward,
                        std::move(argAttemptedCB));
  PlayCardMoveSound();
  UpdateGameLabels();
  ZORGameManagerBase::instance()->ResetFrameRateLimiterTimer(FRAME_LIMIT_CARD_PARTICLE_TIME);
  ScheduleOutOfMovesCheck(OUT_OF_MOVES_CHECK_DELAY);
}

void QuarrowGameLogic::PlayCardMoveSound() {
  const auto audio = QuarrowAudioManager::gameInstance();
  if (QuarrowInputManager::gameInstance()->IsDraggingCardGroup()) {
    audio->audioHooks()->dropCardSound.Play();
  } else {
    audio->PlayCardFlingSound();
  }
}

// The card belongs to its new cell at once. The shades of the cards and the pictures in the gaps change when the card
// has landed.
void QuarrowGameLogic::MoveCardBetweenStacks(engine::Ref<Cell> from, engine::Ref<Cell> to, Direction direction,
                                             engine::Callback<> onLanded) {
  const engine::Ref<ZORCard> card = from->GetTopCard();
  Flight flight{.card = card, .from = from, .to = to, .direction = direction, .before = GetBoard()};
  from->RemoveAlways(card, true);
  to->AddAlways(card, false);
  card->SetVisibility(true, true);
  flight.after = GetBoard();

  if (HasGameBeenWon() && !IsSpecialGameDealt()) {
    _gameWonPendingAnim = true;
    gameWonPendingTweeners.clear();
    QuarrowUIManager::gameInstance()->SetUIButtonInteraction(false);
  }
  if (CanPerformMiniShuffle() && !_gameWonPendingAnim && GetUsefulMovesList(flight.after).empty()) {
    miniShuffleButton().StartMiniShuffleButtonFlashing();
  }
  for (const engine::Ref<Cell>& cell : GetGapsToUpdate(flight)) {
    if (cell != from) cell->HideGapImageIfUpdateRequired(true);
  }

  const int32_t rowsBefore = flight.before.GetNumSuitsComplete(), rowsAfter = flight.after.GetNumSuitsComplete();
  if (rowsAfter > rowsBefore) {
    logicState().HandleSuitLockedIn(rowsBefore, card->suit());
    flight.rowComplete = engine::Make<engine::Object>();
    rowCompleteAnimation = flight.rowComplete;
    flight.point = AwardPointForRows(rowsAfter);
  } else if (rowsAfter < rowsBefore) {
    logicState().HandleSuitLockedIn(rowsBefore - 1, ZORCard::Suit::None);
  }
  AnimateCardMoveBetweenStacks(*card, *to, {dealScope, [this, flight, onLanded] {
                                              OnCardLanded(flight);
                                              onLanded();  // must come last, since this callback may clear the table
                                            }});
}

std::vector<engine::Ref<Cell>> QuarrowGameLogic::GetGapsToUpdate(const Flight& flight) const {
  std::vector<engine::Ref<Cell>> cells = {flight.from};
  for (const engine::Ref<Cell>& cell : {flight.from, flight.to}) {
    if (const engine::Ref<Cell> right = GetTableau(cell->row(), cell->column() + 1)) cells.push_back(right);
  }
  return cells;
}

void QuarrowGameLogic::OnCardLanded(const Flight& flight) {
  const auto updateGaps = [this, flight] {
    for (const engine::Ref<Cell>& cell : GetGapsToUpdate(flight)) cell->UpdateGapImage(true);
  };
  flight.to->UpdateGapImage(false);
  // The card was moved again before it landed.
  if (flight.to->GetTopCard() != flight.card) return updateGaps();

  const bool isForward = flight.direction == Direction::Forward;
  const int32_t row = flight.to->row();
  const int32_t lockedBefore = flight.before.GetNumLockedCardsInRow(row);
  const int32_t newlyLocked = flight.after.GetNumLockedCardsInRow(row) - lockedBefore;
  if (newlyLocked > 0 || (isForward && flight.card->rank() == ZORCard::Rank::Ace && flight.to->column() == 0)) {
    EmitSuitParticle(flight.card->suit(), flight.to->transform()->position());
  }
  if (newlyLocked > 0) {
    AnimateCardsLocking(row, lockedBefore, newlyLocked, {dealScope, updateGaps});
    QuarrowAudioManager::gameInstance()->PlayCardLockSound();
  } else {
    updateGaps();
  }
  if (isForward && flight.after.AreAllAcesInPosition() && !flight.before.AreAllAcesInPosition()) {
    // Once the last Ace is in place, the Aces that are alone in their rows are locked, too.
    for (int32_t other = 0; other < QuarrowBoard::kRows; ++other) {
      if (other != row && flight.after.GetRunLength(other) == 1) AnimateCardsLocking(other, 0, 1, nullptr);
    }
  }
  if (flight.rowComplete) OnRowCompleted(flight);
}

// In the brain-training event, a complete row brings a point. The point is awarded at once, so that it is saved
// together with the row, but the player sees it only when the card has landed.
QuarrowGameLogic::RowPoint QuarrowGameLogic::AwardPointForRows(int32_t rows) {
  if (IsGameBeingReplayed() || !logicState().HandleRowsComplete(rows)) return RowPoint::None;
  const auto training = Available<ZORBrainTrainingEventsManager>();
  if (!training || !training->IsPlayingEventDeal()) return RowPoint::None;
  return training->AttemptToAwardCardPoint() ? RowPoint::Awarded : RowPoint::TooLate;
}

void QuarrowGameLogic::OnRowCompleted(const Flight& flight) {
  if (flight.point != RowPoint::None) {
    ZORBrainTrainingEventsManager::instance()->AnimateCardPointAwarded(
        QuarrowUIManager::gameInstance()->WorldToUISpace(flight.to->transform()->position()),
        flight.point == RowPoint::Awarded);
  }
  QuarrowAudioManager::gameInstance()->PlayRowCompleteSound(flight.after.GetNumSuitsComplete() - 1);
  const int32_t completedRow = flight.to->row();
  // Players can't undo moves while rowComplete exists. The callback keeps rowComplete until the celebration ends.
  PerformRowCompleteAnimation(completedRow, {dealScope, [held = flight.rowComplete]() mutable { held = nullptr; }});
  if (!flight.after.HasGameBeenWon()) return;
  for (int32_t row = 0; row < QuarrowBoard::kRows; ++row) {
    if (row != completedRow) PerformRowCompleteAnimation(row, nullptr);
  }
}

// --- Undo ---

void QuarrowGameLogic::PerformUndo() {
  const bool isBusy = _gameWonPendingAnim || IsMiniShuffleAnimating() || rowCompleteAnimation;
  if (gameState() != State::Normal || !IsGameInProgress() || isBusy || !UndoLastMove()) return;
  QuarrowAudioManager::gameInstance()->audioHooks()->undoSound.Play();
  QuarrowUIManager::gameInstance()->StopPlayButtonGlow();
  UpdateCardHighlighting();
  UpdateGameLabels();
  engine::CountUp(logicState().undosUsed);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::TOOLBAR_UNDO);
}

void QuarrowGameLogic::PerformUndoAtOnce() {
  if (rowCompleteAnimation) {
    _playfield->PositionAllCards();
    FinishRowCompleteAnimation();
  }
  PerformUndo();
}

bool QuarrowGameLogic::UndoLastMove() {
  std::vector<ZORMoveData>& moves = logicState().moveDataStack;
  while (!moves.empty()) {
    const ZORMoveData move = moves.back();
    moves.pop_back();
    if (move.type == MOVE_TYPE_MINI_SHUFFLE_END) {
      UndoMiniShuffle();
      return true;
    }
    if (UndoSingleMove(move)) return true;
  }
  return false;
}

// Returns false if the move doesn't fit the table, which can happen with a damaged saved game.
bool QuarrowGameLogic::UndoSingleMove(const ZORMoveData& move) {
  const engine::Ref<Cell> from = GetCell(move.fromStackIdx), to = GetCell(move.toStackIdx);
  if (!from || !to || !from->IsEmpty() || to->IsEmpty()) return false;
  // Removes the card's sparks, which would otherwise stay around the gap.
  const auto burst = _playfield->GetParticleSystemForSuit(to->GetTopCard()->suit(), IsUsing4ColorDeck());
  if (burst) burst->Clear();
  MoveCardBetweenStacks(to, from, Direction::Back, nullptr);
  RecordMoveMade(UndoOf(move), false);
  return true;
}

ZORMoveData QuarrowGameLogic::UndoOf(const ZORMoveData& move) const {
  return {.fromStackIdx = move.toStackIdx,
          .toStackIdx = move.fromStackIdx,
          .numCards = move.numCards,
          .isUndo = true,
          .gameplayTimestamp = gameplayTime()};
}

// --- Out of moves ---

bool QuarrowGameLogic::IsOutOfMoves() const {
  return IsGameInProgress() && gameState() == State::Normal && !_gameWonPendingAnim && numMiniShufflesUsed > 0 &&
         GetUsefulMovesList(GetBoard()).empty();
}

void QuarrowGameLogic::OnOutOfMoves() {
  ZORGameLogic::OnOutOfMoves();
  const auto ui = QuarrowUIManager::gameInstance();
  ui->SetToolbarShowing(true);
  ui->StartPlayButtonGlow();
  if (_hintManager->ShouldShowTutorialAutoHints()) _hintManager->ShowTutorialNoMoreMovesHint();
}

// --- Shades, gap guides and buttons ---

void QuarrowGameLogic::UpdateTableauHighlighting(const Cell& cell) {
  if (cell.IsEmpty()) return;
  const bool isLocked = cell.IsLocked(QuarrowLoneAces::Movable);
  SetShade(*cell.GetTopCard(), isLocked ? CARD_SHADED_COLOR : CARD_HIGHLIGHT_COLOR);
}

void QuarrowGameLogic::UpdateCardHighlighting() {
  if (!IsGameInProgress()) return;
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) UpdateTableauHighlighting(*cell);
}

// Brightens all cards from left to right while the text of a win appears.
void QuarrowGameLogic::LightUpRows() {
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) {
    if (cell->IsEmpty()) continue;
    ZORCard& card = *cell->GetTopCard();
    card.StartHorizColorWipeAnimation(card.GetLeftVertexColor(), CARD_HIGHLIGHT_COLOR, LIGHT_UP_SECONDS,
                                      LIGHT_UP_STEP * static_cast<float>(cell->column()));
  }
}

void QuarrowGameLogic::RemoveCardHighlighting() {
  for (const engine::Ref<ZORCard>& card : deck()->myCards()) SetShade(*card, CARD_HIGHLIGHT_COLOR);
}

void QuarrowGameLogic::UpdateAllGapImages(bool animate) {
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) cell->UpdateGapImage(animate);
}

void QuarrowGameLogic::HideAllGapImages(bool animate) {
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) cell->HideGapImage(animate);
}

void QuarrowGameLogic::UpdateHintButtonState() {
  const bool canUndo = !isAutoCompleteRunning() && IsGameInProgress() && !logicState().moveDataStack.empty();
  QuarrowUIManager::gameInstance()->SetToolBarButtonInteraction(ZORToolbarButtons::Undo, canUndo);
}

void QuarrowGameLogic::RefreshMiniShuffleButtonState() {
  QuarrowMiniShuffleButtonController& button = miniShuffleButton();
  button.SetMiniShuffleButtonInteractable(CanPerformMiniShuffle());
  button.SetMiniShuffleButtonText(std::to_string(GetMaxMiniShufflesAllowed() - numMiniShufflesUsed));
}

std::string QuarrowGameLogic::FormatSuitToTMPLabel(ZORCard::Suit argSuit) const {
  if (!IsUsing4ColorDeck()) return ZORGameLogic::FormatSuitToTMPLabel(argSuit);
  const char* color = "#323232";
  if (argSuit == ZORCard::Suit::Diamonds) color = "#0056F7";
  if (argSuit == ZORCard::Suit::Clubs) color = "#226E07";
  if (argSuit == ZORCard::Suit::Hearts) color = "#E00001";
  return engine::Format("<sprite name=\"{0}\" color={1}>", ZORCard::GetCardSuitTMPSpriteName(argSuit), color);
}

// --- Shaking and wiggling cards ---

void QuarrowGameLogic::ShakeCard(engine::Ref<ZORCard> card, bool playSound) {
  const engine::Ref<ZORCardStack> stack = card->myStack();
  const bool isLocked = stack && GetBoard().IsLocked(stack->stackIndex(), QuarrowLoneAces::Movable);
  if (isLocked || IsAnimationReduced()) {
    StartGameplayTimerIfNeeded();
  } else {
    ZORGameLogic::ShakeCard(card, playSound);
  }
}

void QuarrowGameLogic::WiggleCardsWithValidMovesAndOfRank(ZORCard::Rank rank) {
  if (IsAnimationReduced() || !ZORGameManagerBase::instance()->baseSettings().isAutoHintsEnabled) {
    StartGameplayTimerIfNeeded();
    return;
  }
  const QuarrowBoard board = GetBoard();
  for (int32_t cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    const bool canMove =
        board.cells[cell].rank() == rank && board.CanRemove(cell) && !GetBestMove(board, cell).IsNone();
    if (canMove) _hintManager->WiggleCard(*GetCell(cell)->GetTopCard());
  }
}

void QuarrowGameLogic::WiggleCardsForGap(int32_t gap) {
  const QuarrowBoard board = GetBoard();
  for (int32_t cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    if (board.CanAdd(gap, board.cells[cell]) && board.CanRemove(cell)) {
      _hintManager->WiggleCard(*GetCell(cell)->GetTopCard());
    }
  }
}

}  // namespace ZOR

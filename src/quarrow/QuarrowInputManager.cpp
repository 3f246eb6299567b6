#include "quarrow/QuarrowInputManager.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "gamelogic/ZORMoveData.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

QuarrowGameLogic& GameLogic() {
  return *QuarrowGameManager::AsGM()->gameLogic;
}

void Move(int32_t fromStackIdx, int32_t toStackIdx) {
  GameLogic().HandleMoveMade({.fromStackIdx = fromStackIdx,
                              .toStackIdx = toStackIdx,
                              .numCards = 1,
                              .gameplayTimestamp = GameLogic().gameplayTime()});
}

}  // namespace

ENGINE_COMPONENT(QuarrowInputManager)

// Prefers a card that isn't moving. If all cards are moving, chooses the card whose cell is nearest, since this card
// only wiggles in its cell while the other cards fly past.
engine::Ref<ZORCard> QuarrowInputManager::GetCardHit(glm::vec3 touchPosition,
                                                     const std::vector<engine::Ref<ZORCard>>& cards) {
  const auto resting = std::ranges::find_if(cards, [](const auto& card) { return !card->IsMoving(); });
  if (resting != cards.end()) return *resting;
  return *std::ranges::min_element(cards, {}, [touchPosition](const auto& card) {
    const glm::vec3 place = card->myStack() ? card->myStack()->transform()->position() : card->transform()->position();
    return glm::distance(glm::vec2(place), glm::vec2(touchPosition));
  });
}

bool QuarrowInputManager::IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard,
                                          engine::Ref<ZORCard> startTouchedCard) const {
  return curTouchedCard && startTouchedCard && curTouchedCard->myStack();
}

void QuarrowInputManager::OnCardsTapped(glm::vec3, const ZORTouchCardGroup& cards) {
  const engine::Ref<ZORCard> card = cards.GetTopCard();
  if (!card) return;
  QuarrowGameLogic& gameLogic = GameLogic();
  const QuarrowBoard board = gameLogic.GetBoard();
  const int32_t cell = card->myStack()->stackIndex();
  const QuarrowMove move = GetBestMove(board, cell);
  if (board.CanRemove(cell) && !move.IsNone()) {
    _isNormalTapMoveBeingMade = true;
    Move(move.from, move.to);
    _isNormalTapMoveBeingMade = false;
  } else {
    gameLogic.ShakeCard(card, true);
    gameLogic.WiggleCardsWithValidMovesAndOfRank(card->rank());
  }
}

void QuarrowInputManager::OnCardsDragStarted(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {
  ZORTouchInputManager::OnCardsDragStarted(touchWorldCoord, cards);
  GameLogic().hintManager()->CancelHints();
}

void QuarrowInputManager::OnCardsDragEnded(glm::vec3, const ZORTouchCardGroup& cards) {
  const engine::Ref<ZORCardStack> source = cards.sourceStack();
  const std::vector<engine::Ref<ZORCardStack>> below = GetOverlappingCardStacksList(cards);
  const auto destination = std::find_if(below.begin(), below.end(), [&](const engine::Ref<ZORCardStack>& stack) {
    return GameLogic().debugAllowAllMoves() || stack->CanAdd(cards.cards);
  });
  if (destination != below.end()) return Move(source->stackIndex(), (*destination)->stackIndex());
  MoveCardGroupToDestStack(cards, source);
  if (!below.empty() && below.front()->IsEmpty()) GameLogic().WiggleCardsForGap(below.front()->stackIndex());
}

void QuarrowInputManager::OnAttemptMoveSelectedCardGroup(glm::vec3, const ZORTouchCardGroup& sourceGroup,
                                                         engine::Ref<ZORCardStack> destStack) {
  const engine::Ref<ZORCardStack> source = sourceGroup.sourceStack();
  if (source->CanRemove(sourceGroup.cards) && destStack->CanAdd(sourceGroup.cards)) {
    Move(source->stackIndex(), destStack->stackIndex());
  }
}

}  // namespace ZOR

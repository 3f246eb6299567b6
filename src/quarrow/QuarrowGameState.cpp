#include "quarrow/QuarrowGameState.h"

#include "cards/ZORDeck.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowTableauCardStack.h"

namespace ZOR {

QuarrowBoard QuarrowGameState::GetBoard() const {
  QuarrowBoard board;
  for (const GameStateCard& saved : cards) {
    if (saved.stackIndex < 0 || saved.stackIndex >= QuarrowBoard::kCells) continue;
    board.cells[saved.stackIndex] = QuarrowCard::Of(ZORCard::Rank{saved.rank}, ZORCard::Suit{saved.suit});
  }
  return board;
}

bool QuarrowGameState::LoadCardsIntoStacks(QuarrowPlayfield& playfield) const {
  playfield.ChangeLayout(layoutId);
  for (const GameStateCard& saved : cards) {
    const engine::Ref<ZORCard> card = playfield.deck()->GetCard(ZORCard::Rank{saved.rank}, ZORCard::Suit{saved.suit});
    if (!card) return false;
    if (saved.stackIndex < 0) continue;  // the card isn't part of the deal
    const engine::Ref<ZORCardStack> cell = playfield.GetCardStackAtIndex(saved.stackIndex);
    if (!cell || !cell->IsEmpty() || card->myStack()) return false;
    cell->AddAlways(card);
  }
  return playfield.GetBoard().IsWhole();
}

void QuarrowGameState::SaveUndoStack(ZAVIStorageWriter& writer) {
  writer.SetString(MOVES_KEY, SerializeMoves(movesStack));
}

void QuarrowGameState::LoadUndoStack(ZAVIStorageReader& reader) {
  movesStack = DeserializeMoves(reader.GetString(MOVES_KEY, ""));
}

}  // namespace ZOR

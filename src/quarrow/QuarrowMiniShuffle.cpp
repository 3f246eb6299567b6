#include "quarrow/QuarrowMiniShuffle.h"

#include <algorithm>

#include "foundation/ListExtensions.h"

namespace ZOR {

std::vector<QuarrowCard> GetMiniShuffleCards(const QuarrowBoard& board) {
  std::vector<QuarrowCard> cards(board.GetNumSuitsComplete());
  const size_t gaps = cards.size();
  cards.reserve(QuarrowBoard::kCards);
  for (int row = 0; row < QuarrowBoard::kRows; ++row) {
    for (int column = board.GetRunLength(row); column < QuarrowBoard::kColumns; ++column) {
      const QuarrowCard card = board.cells[QuarrowBoard::Cell(row, column)];
      if (!card.IsGap()) cards.push_back(card);
    }
  }
  std::sort(cards.begin() + static_cast<std::ptrdiff_t>(gaps), cards.end());
  return cards;
}

int32_t GetMiniShuffleSeed(const QuarrowBoard& dealt, int32_t shuffleIndex) {
  uint32_t seed = 0;
  for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    const ZORCardSuit suit = dealt.cells[cell].suit();
    // A gap has no suit, so its bit is set, too.
    const bool isSet = suit != ZORCardSuit::Clubs && suit != ZORCardSuit::Hearts;
    seed |= static_cast<uint32_t>(isSet) << cell;
  }
  return static_cast<int32_t>(seed + static_cast<uint32_t>(shuffleIndex));
}

std::vector<QuarrowMove> GetMiniShuffleMoves(const QuarrowBoard& board, const std::vector<QuarrowCard>& order) {
  std::array<int8_t, QuarrowBoard::kCards> place;
  place.fill(-1);
  for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    if (!board.cells[cell].IsGap()) place[board.cells[cell].number] = static_cast<int8_t>(cell);
  }
  std::vector<QuarrowMove> moves;
  moves.reserve(order.size());
  auto next = order.begin();
  for (int row = 0; row < QuarrowBoard::kRows; ++row) {
    // One cell after a row's locked cards stays empty. A complete row has only this one cell left, which takes the next
    // card or gap.
    const int first = std::min(board.GetRunLength(row) + 1, QuarrowBoard::kColumns - 1);
    for (int column = first; column < QuarrowBoard::kColumns && next != order.end(); ++column, ++next) {
      if (next->IsGap()) continue;
      moves.push_back({place[next->number], static_cast<int8_t>(QuarrowBoard::Cell(row, column))});
    }
  }
  return moves;
}

void PerformMoves(QuarrowBoard& board, const std::vector<QuarrowMove>& moves) {
  const QuarrowBoard before = board;
  for (const QuarrowMove& move : moves) board.cells[move.from] = {};
  for (const QuarrowMove& move : moves) board.cells[move.to] = before.cells[move.from];
}

void PerformMiniShuffle(QuarrowBoard& board, const QuarrowBoard& dealt) {
  std::vector<QuarrowCard> cards = GetMiniShuffleCards(board);
  ListExtensions::Shuffle(cards, GetMiniShuffleSeed(dealt, 0));
  PerformMoves(board, GetMiniShuffleMoves(board, cards));
}

}  // namespace ZOR

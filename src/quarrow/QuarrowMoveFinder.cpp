#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

constexpr int kRows = QuarrowBoard::kRows;
constexpr int kCells = QuarrowBoard::kCells;

QuarrowMove MoveOf(int from, int to) {
  return {static_cast<int8_t>(from), static_cast<int8_t>(to)};
}

// Returns true if the second cell of this row holds the Two of the Ace's suit.
bool MeetsTwo(const QuarrowBoard& board, QuarrowCard ace, int row) {
  return board.cells[QuarrowBoard::Cell(row, 1)].Follows(ace);
}

void AddAceMoves(const QuarrowBoard& board, QuarrowUsefulMoves& found) {
  QuarrowUsefulMoves others;
  for (int cell = 0; cell < kCells; ++cell) {
    const QuarrowCard ace = board.cells[cell];
    if (!ace.IsAce()) continue;
    const QuarrowMove move = GetBestMove(board, cell);
    if (move.IsNone()) continue;
    if (MeetsTwo(board, ace, QuarrowBoard::Row(move.to))) {
      found.Add(move);
    } else if (QuarrowBoard::Column(cell) != 0) {
      others.Add(move);
    }
  }
  for (const QuarrowMove& move : others) found.Add(move);
}

void AddGapMoves(const QuarrowBoard& board, QuarrowUsefulMoves& found) {
  std::array<int8_t, QuarrowCard::kGap + 1> gapFor;  // for each card, the gap into which it fits
  gapFor.fill(-1);
  for (int row = 0; row < kRows; ++row) {
    for (int column = 1; column < QuarrowBoard::kColumns; ++column) {
      const int cell = QuarrowBoard::Cell(row, column);
      if (!board.cells[cell].IsGap()) continue;
      const QuarrowCard left = board.cells[cell - 1];
      if (!left.IsGap() && !left.IsSix()) gapFor[left.number + 1] = static_cast<int8_t>(cell);
    }
  }
  for (int cell = 0; cell < kCells; ++cell) {
    if (const int8_t gap = gapFor[board.cells[cell].number]; gap >= 0) found.Add(MoveOf(cell, gap));
  }
}

}  // namespace

QuarrowUsefulMoves GetUsefulMovesList(const QuarrowBoard& board) {
  QuarrowUsefulMoves found;
  for (int row = 0; row < kRows; ++row) {
    if (!board.cells[QuarrowBoard::Cell(row, 0)].IsGap()) continue;
    AddAceMoves(board, found);
    break;
  }
  if (found.empty()) AddGapMoves(board, found);
  return found;
}

QuarrowMove GetBestMove(const QuarrowBoard& board, int cell) {
  const QuarrowCard card = board.cells[cell];
  if (card.IsGap()) return {};
  if (card.IsAce()) {
    for (int row = 0; row < kRows; ++row) {
      const int first = QuarrowBoard::Cell(row, 0);
      if (board.CanAdd(first, card) && MeetsTwo(board, card, row)) return MoveOf(cell, first);
    }
  }
  for (int to = 0; to < kCells; ++to) {
    if (board.CanAdd(to, card)) return MoveOf(cell, to);
  }
  return {};
}

}  // namespace ZOR

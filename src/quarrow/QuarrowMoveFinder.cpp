#include "quarrow/QuarrowMoveFinder.h"

#include <algorithm>

namespace ZOR {
namespace {

constexpr int kRows = QuarrowBoard::kRows;
constexpr int kCells = QuarrowBoard::kCells;

QuarrowMove MoveOf(int from, int to) {
  return {static_cast<int8_t>(from), static_cast<int8_t>(to)};
}

// Whether an Ace would lie beside its Two in this row.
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
  for (int gap = 0; gap < kCells; ++gap) {
    if (!board.cells[gap].IsGap() || QuarrowBoard::Column(gap) == 0) continue;
    const QuarrowCard left = board.cells[gap - 1];
    if (left.IsGap() || left.IsSix()) continue;
    const QuarrowCard fitting{static_cast<uint8_t>(left.number + 1)};
    const auto at = std::find(board.cells.begin(), board.cells.end(), fitting);
    if (at != board.cells.end()) found.Add(MoveOf(static_cast<int>(at - board.cells.begin()), gap));
  }
  std::sort(found.moves.begin(), found.moves.begin() + found.count,
            [](QuarrowMove a, QuarrowMove b) { return a.from < b.from; });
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

#include "quarrow/QuarrowBoard.h"

#include <algorithm>
#include <bitset>

namespace ZOR {

bool QuarrowBoard::CanMoveBeMade(QuarrowMove move) const {
  return !move.IsNone() && CanRemove(move.from) && CanAdd(move.to, cells[move.from]);
}

bool QuarrowBoard::IsLocked(int cell, QuarrowLoneAces loneAces) const {
  const int length = GetRunLength(Row(cell));
  if (Column(cell) >= length) return false;
  return length > 1 || loneAces == QuarrowLoneAces::Locked || AreAllAcesInPosition();
}

int QuarrowBoard::GetNumLockedCardsInRow(int row) const {
  return IsLocked(Cell(row, 0), QuarrowLoneAces::Movable) ? GetRunLength(row) : 0;
}

int QuarrowBoard::GetNumLockedCards(QuarrowLoneAces loneAces) const {
  int count = 0;
  for (int row = 0; row < kRows; ++row) {
    if (IsLocked(Cell(row, 0), loneAces)) count += GetRunLength(row);
  }
  return count;
}

bool QuarrowBoard::AreAllAcesInPosition() const {
  return cells[0].IsAce() && cells[7].IsAce() && cells[14].IsAce() && cells[21].IsAce();
}

int QuarrowBoard::GetNumSuitsComplete() const {
  int count = 0;
  for (int row = 0; row < kRows; ++row) count += GetRunLength(row) == 6;
  return count;
}

ZORCardRank QuarrowBoard::GetDesiredRankForGapImage(int cell) const {
  if (Column(cell) == 0 || !cells[cell].IsGap()) return ZORCardRank::None;
  const QuarrowCard left = cells[cell - 1];
  if (left.IsGap() || left.IsSix()) return ZORCardRank::Seven;
  return ZORCardRank{static_cast<int32_t>(left.rank()) + 1};
}

bool QuarrowBoard::IsWhole() const {
  std::bitset<kCards> seen;
  for (const QuarrowCard card : cells) {
    if (card.number < kCards) seen.set(card.number);
  }
  return seen.all() && std::count(cells.begin(), cells.end(), QuarrowCard()) == kCells - kCards;
}

}  // namespace ZOR

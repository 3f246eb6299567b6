#pragma once

#include <array>
#include <cstdint>
#include <utility>

#include "quarrow/QuarrowCard.h"

namespace ZOR {

// An Ace that lies in the first column without its Two, while another Ace is still elsewhere, can be moved to another
// row. The score and the mini-shuffle count it as locked all the same; removing, shading, complete rows and goals
// don't.
enum class QuarrowLoneAces : uint8_t { Movable, Locked };

struct QuarrowMove {
  int8_t from = -1;
  int8_t to = -1;

  constexpr bool IsNone() const { return from < 0; }
  constexpr bool operator==(const QuarrowMove&) const = default;
};

// What lies in the 28 cells, and the rules of the game over it. Cells are numbered like the stacks of the playfield:
// row by row from the top, seven in a row. It is as small as a deals-file record and costs nothing to copy, so that the
// game asks it about the table and the tools play whole deals on it.
struct QuarrowBoard {
  static constexpr int kRows = 4;
  static constexpr int kColumns = 7;
  static constexpr int kCells = kRows * kColumns;
  static constexpr int kCards = 24;

  std::array<QuarrowCard, kCells> cells;

  static constexpr int Row(int cell) { return cell / kColumns; }
  static constexpr int Column(int cell) { return cell % kColumns; }
  static constexpr int Cell(int row, int column) { return row * kColumns + column; }

  // An Ace goes into a gap of the first column, any other card into the gap right of the one before it in its suit.
  constexpr bool CanAdd(int cell, QuarrowCard card) const {
    if (card.IsGap() || !cells[cell].IsGap()) return false;
    return Column(cell) == 0 ? card.IsAce() : card.Follows(cells[cell - 1]);
  }
  bool CanRemove(int cell) const { return !IsLocked(cell, QuarrowLoneAces::Movable); }
  bool CanMoveBeMade(QuarrowMove move) const;
  void Move(QuarrowMove move) { std::swap(cells[move.from], cells[move.to]); }

  // The cards of a row from its first cell on that are an Ace, its Two and so on: 0 to 6.
  constexpr int GetRunLength(int row) const {
    const int first = Cell(row, 0);
    if (!cells[first].IsAce()) return 0;
    int length = 1;
    while (cells[first + length].Follows(cells[first + length - 1])) ++length;
    return length;
  }
  // Cards of a run are locked and stay where they are.
  bool IsLocked(int cell, QuarrowLoneAces loneAces) const;
  int GetNumLockedCardsInRow(int row) const;
  int GetNumLockedCards(QuarrowLoneAces loneAces) const;
  bool AreAllAcesInPosition() const;
  int GetNumSuitsComplete() const;
  bool HasGameBeenWon() const { return GetNumSuitsComplete() == kRows; }

  // What a gap shows when the player wants guides: the rank that fits, Seven when nothing does, None for no picture.
  ZORCardRank GetDesiredRankForGapImage(int cell) const;

  // Each of the 24 cards once and four gaps. Anything else can't be dealt.
  bool IsWhole() const;

  bool operator==(const QuarrowBoard&) const = default;
};

}  // namespace ZOR

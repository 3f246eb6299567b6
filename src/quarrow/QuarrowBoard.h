#pragma once

#include <array>
#include <cstdint>
#include <utility>

#include "quarrow/QuarrowCard.h"

namespace ZOR {

// A lone Ace lies in the first column without its Two beside it, while another Ace isn't in the first column yet. The
// player can still move such an Ace to another row. Only the score and the mini-shuffle count it as locked.
enum class QuarrowLoneAces : uint8_t { Movable, Locked };

struct QuarrowMove {
  int8_t from = -1;
  int8_t to = -1;

  constexpr bool IsNone() const { return from < 0; }
  constexpr bool operator==(const QuarrowMove&) const = default;
};

// The cards in the 28 cells, and the rules of the game. Cells are numbered row by row from the top, like the stacks of
// the playfield. A board is small and fast to copy, so that tools can play many deals.
struct QuarrowBoard {
  static constexpr int kRows = 4;
  static constexpr int kColumns = 7;
  static constexpr int kCells = kRows * kColumns;
  static constexpr int kCards = 24;

  std::array<QuarrowCard, kCells> cells;

  static constexpr int Row(int cell) { return cell / kColumns; }
  static constexpr int Column(int cell) { return cell % kColumns; }
  static constexpr int Cell(int row, int column) { return row * kColumns + column; }

  // An Ace fits into any gap of the first column, other cards only to the right of the next lower card of their suit.
  constexpr bool CanAdd(int cell, QuarrowCard card) const {
    if (card.IsGap() || !cells[cell].IsGap()) return false;
    return Column(cell) == 0 ? card.IsAce() : card.Follows(cells[cell - 1]);
  }
  bool CanRemove(int cell) const { return !IsLocked(cell, QuarrowLoneAces::Movable); }
  bool CanMoveBeMade(QuarrowMove move) const;
  void Move(QuarrowMove move) { std::swap(cells[move.from], cells[move.to]); }

  // Counts the cards at the start of a row that form a run: an Ace, the Two of its suit and so on, up to six cards.
  constexpr int GetRunLength(int row) const {
    const int first = Cell(row, 0);
    if (!cells[first].IsAce()) return 0;
    int length = 1;
    while (cells[first + length].Follows(cells[first + length - 1])) ++length;
    return length;
  }
  // The player can't move locked cards: those that already follow each other at the start of a row, from the Ace on.
  bool IsLocked(int cell, QuarrowLoneAces loneAces) const;
  int GetNumLockedCardsInRow(int row) const;
  int GetNumLockedCards(QuarrowLoneAces loneAces) const;
  bool AreAllAcesInPosition() const;
  int GetNumSuitsComplete() const;
  bool HasGameBeenWon() const { return GetNumSuitsComplete() == kRows; }

  // Returns the rank of the card that fits into this gap, for a hint that is drawn there. Seven means that no card
  // fits, since the highest card is a Six, and None that no hint is drawn.
  ZORCardRank GetDesiredRankForGapImage(int cell) const;

  // True if the board has each of the 24 cards once and four gaps. Other boards can't be dealt.
  bool IsWhole() const;

  bool operator==(const QuarrowBoard&) const = default;
};

}  // namespace ZOR

#pragma once

#include <array>

#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// The useful moves of a board. There are never more than there are gaps, so a search allocates nothing.
struct QuarrowUsefulMoves {
  std::array<QuarrowMove, 4> moves;
  int count = 0;

  void Add(QuarrowMove move) {
    if (count < static_cast<int>(moves.size())) moves[count++] = move;  // a board with cards missing has more gaps
  }
  const QuarrowMove* begin() const { return moves.data(); }
  const QuarrowMove* end() const { return moves.data() + count; }
  const QuarrowMove& operator[](int index) const { return moves[index]; }
  bool empty() const { return count == 0; }
  int size() const { return count; }
};

// In the order in which hints show them: Aces that meet their Two, other Aces on their way into the first column, and
// only when no Ace can move the cards that fit into gaps, in reading order. The player is stuck when there are none.
QuarrowUsefulMoves GetUsefulMovesList(const QuarrowBoard& board);

// The move that a tap on the card in this cell makes; none when it fits nowhere. It doesn't ask whether the card is
// locked.
QuarrowMove GetBestMove(const QuarrowBoard& board, int cell);

}  // namespace ZOR

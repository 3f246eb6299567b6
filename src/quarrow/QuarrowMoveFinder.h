#pragma once

#include <array>

#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// The useful moves of a board. There are never more useful moves than gaps, so a search allocates no memory.
struct QuarrowUsefulMoves {
  std::array<QuarrowMove, 4> moves;
  int count = 0;

  void Add(QuarrowMove move) {
    // A board with missing cards may have more than four useful moves. Only the first four are kept.
    if (count < static_cast<int>(moves.size())) moves[count++] = move;
  }
  const QuarrowMove* begin() const { return moves.data(); }
  const QuarrowMove* end() const { return moves.data() + count; }
  const QuarrowMove& operator[](int index) const { return moves[index]; }
  bool empty() const { return count == 0; }
  int size() const { return count; }
};

// Returns the useful moves in the order of hints. First come Aces that can move next to their Two, then other Aces that
// can move to the first column. Other cards are only listed if no Ace can move. Without any move, the player is stuck.
QuarrowUsefulMoves GetUsefulMovesList(const QuarrowBoard& board);

// Returns the move for a tap on the card in this cell, or an empty move if the card fits nowhere. Doesn't check whether
// the card is locked.
QuarrowMove GetBestMove(const QuarrowBoard& board, int cell);

}  // namespace ZOR

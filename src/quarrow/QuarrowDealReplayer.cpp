#include "quarrow/QuarrowDealReplayer.h"

#include "quarrow/QuarrowGameLogic.h"

namespace ZOR {

void QuarrowDealReplayer::PerformNextMove() {
  const ZORMoveData* move = BeginNextMove();
  if (!move) return;
  const auto logic = gameLogic.As<QuarrowGameLogic>();
  if (move->numCards == 0 && logic) {
    logic->PerformMiniShuffle(WhenMoveEnds());
  } else {
    gameLogic->HandleMoveMade(*move, WhenMoveEnds());
  }
}

}  // namespace ZOR

#pragma once

#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {

class QuarrowGameWonResults final : public ZORGameWonResult {
 public:
  QuarrowGameWonResults(const ZORGameWonFigures& figures, float dealWinPercent, int32_t numMiniDealsUsed)
      : ZORGameWonResult(figures), _dealWinPercent(dealWinPercent), _numMiniDealsUsed(numMiniDealsUsed) {}

  // The share of players who win this deal, from 0 to 1.
  float dealWinPercent() const { return _dealWinPercent; }
  // The number of mini-shuffles that were used: 0 or 1.
  int32_t numMiniDealsUsed() const { return _numMiniDealsUsed; }

 private:
  float _dealWinPercent;
  int32_t _numMiniDealsUsed;
};

}  // namespace ZOR

#pragma once

#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {

// What one won deal of this game brought.
class QuarrowGameWonResults final : public ZORGameWonResult {
 public:
  QuarrowGameWonResults(const ZORGameWonFigures& figures, float dealWinPercent, int32_t numMiniDealsUsed)
      : ZORGameWonResult(figures), _dealWinPercent(dealWinPercent), _numMiniDealsUsed(numMiniDealsUsed) {}

  // How often others win the deal, from 0 to 1.
  float dealWinPercent() const { return _dealWinPercent; }
  // Mini-shuffles, of which there is one a deal.
  int32_t numMiniDealsUsed() const { return _numMiniDealsUsed; }

 private:
  float _dealWinPercent;
  int32_t _numMiniDealsUsed;
};

}  // namespace ZOR

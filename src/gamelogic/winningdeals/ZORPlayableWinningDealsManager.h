#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/winningdeals/ZAVIWinningDealsManagerBase.h"

namespace ZOR {

// Deals that are known to have a solution.
class ZORPlayableWinningDealsManager : public ZORSingletonManagerBehaviour<ZORPlayableWinningDealsManager>,
                                       public virtual ZAVIWinningDealsManagerBase {
 public:
  // Fetches some for later.
  virtual void FillCache() = 0;
  // One of those. False when there is none.
  virtual bool DealNewWinningGame() = 0;
};

}  // namespace ZOR

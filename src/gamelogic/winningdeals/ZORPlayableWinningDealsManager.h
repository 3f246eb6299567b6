#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

namespace ZOR {

class ZORGameLogicState;

// Provides deals that are known to have a solution but are played like random deals. Games whose own deals may have no
// solution derive their manager from this class.
// This game doesn't use the class.
class ZORPlayableWinningDealsManager
    : public ZORSingletonManagerBehaviour<ZORPlayableWinningDealsManager, ZORWinningDealsManagerBase> {
 public:
  engine::Ref<ZORPlatformStrings> randomDealsReportURL;  // set in the scene

  // Sends a random deal and the player's solution to the server.
  void ReportNewDealOrSolution(const ZORGameLogicState& state, const ZORGameWonResult& wonResult);

  void DoFirstUpdate() override { FillCache(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t RequestTimeout() const override { return 10; }
  int32_t GetMaxRequestRetries() const override { return 5; }
};

}  // namespace ZOR

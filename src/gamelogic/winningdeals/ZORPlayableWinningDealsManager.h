#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

namespace ZOR {

class ZORGameLogicState;

// Deals that are played like random ones, but are known to have a solution. For games whose own deals may have none;
// each derives its manager from this one.
class ZORPlayableWinningDealsManager
    : public ZORSingletonManagerBehaviour<ZORPlayableWinningDealsManager, ZORWinningDealsManagerBase> {
 public:
  engine::Ref<ZORPlatformStrings> randomDealsReportURL;  // set in the scene

  // The server learns random deals from those who won them.
  void ReportNewDealOrSolution(const ZORGameLogicState& state, const ZORGameWonResult& wonResult);

  void DoFirstUpdate() override { FillCache(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t RequestTimeout() const override { return 10; }
  int32_t GetMaxRequestRetries() const override { return 5; }
};

}  // namespace ZOR

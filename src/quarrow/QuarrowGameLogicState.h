#pragma once

#include <array>
#include <memory>

#include "cards/ZORCardValues.h"
#include "gamelogic/ZORGameLogicState.h"

namespace ZOR {

class QuarrowDeal;

// Where a deal of this game stands.
class QuarrowGameLogicState final : public ZORGameLogicState {
 public:
  std::shared_ptr<QuarrowDeal> currDeal;

  // The suits of the complete rows, in the order in which they became complete; none for those still to come.
  const std::array<ZORCardSuit, 4>& suitLockOrder() const { return _suitLockOrder; }
  void HandleSuitLockedIn(int32_t index, ZORCardSuit suit);
  void ResetSuitLockOrder() { _suitLockOrder = {}; }
  // True when the deal never had so many complete rows before: what they earn isn't earned again after an undo.
  bool HandleRowsComplete(int32_t rows);

  std::shared_ptr<ZORDealBase> currDealBase() const override;
  // A deal that isn't a QuarrowDeal becomes null.
  void currDealBase(std::shared_ptr<ZORDealBase> deal) override;
  void ResetToBeginning() override;
  // A replay remembers how many rows were complete before, so that they earn nothing a second time.
  void PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::array<ZORCardSuit, 4> _suitLockOrder{};
  int32_t mostRowsComplete = 0;
};

}  // namespace ZOR

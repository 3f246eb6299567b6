#pragma once

#include <array>
#include <memory>

#include "cards/ZORCardValues.h"
#include "gamelogic/ZORGameLogicState.h"

namespace ZOR {

class QuarrowDeal;

class QuarrowGameLogicState final : public ZORGameLogicState {
 public:
  std::shared_ptr<QuarrowDeal> currDeal;

  // The suits of the complete rows, in the order in which the player completed them. Unused places contain None.
  const std::array<ZORCardSuit, 4>& suitLockOrder() const { return _suitLockOrder; }
  void HandleSuitLockedIn(int32_t index, ZORCardSuit suit);
  void ResetSuitLockOrder() { _suitLockOrder = {}; }
  // Returns true if the deal never had this many complete rows before. So a row that is undone and completed again
  // earns nothing.
  bool HandleRowsComplete(int32_t rows);

  std::shared_ptr<ZORDealBase> currDealBase() const override;
  // A deal that isn't a QuarrowDeal becomes null.
  void currDealBase(std::shared_ptr<ZORDealBase> deal) override;
  void ResetToBeginning() override;
  // A replay remembers how many rows were completed before, so that the player earns nothing for them again.
  void PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::array<ZORCardSuit, 4> _suitLockOrder{};
  int32_t mostRowsComplete = 0;
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class QuarrowDeal;

// Deals that players choose by their number. It remembers which of them were played and won.
class QuarrowNumberedDealsManager : public ZORSingletonManagerBehaviour<QuarrowNumberedDealsManager> {
 public:
  enum class NumberedDealState : int32_t { NeverPlayed = 0, Dealt = 1, Won = 2 };

  static constexpr int32_t MIN_DEAL_NUMBER = 1;
  static constexpr int32_t MAX_DEAL_NUMBER = 10000;
  static constexpr bool IsValidGameNumber(int32_t number) {
    return number >= MIN_DEAL_NUMBER && number <= MAX_DEAL_NUMBER;
  }

  virtual int32_t lastDealNumberDealt() const = 0;
  virtual void SetLastDealNumberDealt(int32_t number) = 0;
  virtual int32_t GetNextDealNumber() const = 0;
  // The server's copy of a deal, or none.
  virtual void GetNumberedDeal(int32_t number, engine::Callback<std::shared_ptr<QuarrowDeal>> onAnswered) = 0;

  virtual NumberedDealState GetStateForNumberedDeal(int32_t number) const = 0;
  virtual void MarkDealAsDealt(int32_t number) = 0;
  virtual void MarkDealAsWon(int32_t number) = 0;
};

}  // namespace ZOR

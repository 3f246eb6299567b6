#pragma once

#include "goals/progression/ZORProgressionManager.h"

namespace ZOR {

// Tutorial deals earn no experience points.
class QuarrowProgressionManager final : public ZORProgressionManager {
 public:
  std::shared_ptr<ZORGameWonExpResult> AddExpForGameWon(std::shared_ptr<ZORDealBase> argDealWon,
                                                        const ZORDailyChallengeResults& argDailyResults) override;
};

}  // namespace ZOR

#pragma once

#include "engine/core/Clock.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"

namespace ZOR {

// The challenge of a day, one tap before its win. It is noon of 4 June 2025.
class AlmostWonChallenge : public AlmostWonGame {
 public:
  explicit AlmostWonChallenge(engine::DateTime day, const engine::Screen::Device& screen = {})
      : AlmostWonGame(ZORDealBaseType::Random, screen) {
    DealDay(day);
  }

  void DealDay(engine::DateTime day) {
    if (deal.empty()) deal = logic()->currDealBase()->GetEncodedDealOrder();
    const auto challenge = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, day);
    challenge->LoadEncodedDealOrder(deal);
    logic()->DealGame(challenge, false);
    Step();
    EXPECT_TRUE(RunUntil([this] { return logic()->gameState() == ZORGameLogic::State::Normal; }));
    Run(0.5);
  }

 private:
  std::string deal;
};

}  // namespace ZOR

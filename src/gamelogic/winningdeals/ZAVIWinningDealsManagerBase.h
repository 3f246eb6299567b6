#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;
class ZORGameWonResult;
class ZORWinningDealLeaderboardResults;

// Has deals of the server, which can be won and have leaderboards.
class ZAVIWinningDealsManagerBase {
 public:
  virtual ~ZAVIWinningDealsManagerBase() = default;

  // Enters a win on the deal's leaderboards.
  virtual std::shared_ptr<ZORWinningDealLeaderboardResults> UpdateWinningDealResults(
      std::shared_ptr<ZORDealBase> argDeal, std::shared_ptr<ZORGameWonResult> argResult) = 0;
  // Tells the server. Without a nickname, it asks for one first.
  virtual void ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                        std::shared_ptr<ZORGameWonResult> argResult) = 0;
};

}  // namespace ZOR

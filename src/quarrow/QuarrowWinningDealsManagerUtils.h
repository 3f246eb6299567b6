#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;
class ZORGameWonResult;
class ZORWinningDealsManagerBase;

// What the managers of this game's server deals have in common.
class QuarrowWinningDealsManagerUtils {
 public:
  // Tells the server of a new best on one of the deal's leaderboards; first asks for a nickname, if there is none.
  static void ReportWinningDealResults(ZORWinningDealsManagerBase& manager, std::shared_ptr<ZORDealBase> deal,
                                       std::shared_ptr<ZORGameWonResult> results);
};

}  // namespace ZOR

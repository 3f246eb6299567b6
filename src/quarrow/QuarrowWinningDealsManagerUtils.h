#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;
class ZORGameWonResult;
class ZORWinningDealsManagerBase;

// Shared code of the managers that get deals from the server.
class QuarrowWinningDealsManagerUtils {
 public:
  // Reports the win to the server if it's a new best on one of the deal's leaderboards. Asks for a nickname first if
  // the player has none.
  static void ReportWinningDealResults(ZORWinningDealsManagerBase& manager, std::shared_ptr<ZORDealBase> deal,
                                       std::shared_ptr<ZORGameWonResult> results);
};

}  // namespace ZOR

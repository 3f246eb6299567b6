#pragma once

#include <string>

#include "foundation/ZORPlatformStrings.h"
#include "gamelogic/winningdeals/ZORPlayableWinningDealsManager.h"
#include "gamelogic/winningdeals/ZORWinDealParser.h"
#include "harness/HttpServer.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowDealOrder.h"

namespace ZOR {

// The server has deals of two types, normal and hard ones.
class ServerDeals final : public ZORPlayableWinningDealsManager {
 public:
  // Returns the server's answer for the deal with this number.
  static std::string Answer(int32_t gameId, bool isHard = false) {
    const std::string deck = GetEncodedDealOrder(GetCardOrderList(GetShuffledDeal(gameId, QuarrowAces::InFirstColumn)));
    return "<deal><id>" + std::to_string(gameId) + "</id><deck>" + deck + "</deck><solution>0A</solution><hardmode>" +
           (isHard ? "1" : "0") + "</hardmode></deal>";
  }

  // Gets the deals from this test server, at the path "/deal".
  void Use(const HttpServer& server) {
    address->values.push_back({.productionValue = server.url("")});
    command->values.push_back({.productionValue = "deal"});
    baseURL = address;
    winningDealsRequestURL = command;
  }

  std::string GetWinningDealsKey() const override { return "Deal{0}"; }
  std::string GetWinningDealsCacheCountKey() const override { return "Count"; }
  Parameters GetRequestParams(const ZORWinningDealRequestInfo& info) const override {
    return {{"g", std::to_string(info.gameId)}, {"b", std::to_string(info.gameTypeIndex)}};
  }
  std::shared_ptr<ZORDealBase> CreateGameDeal() const override { return engine::Make<QuarrowDeal>(); }
  std::shared_ptr<ZORDealBase> CreateDealFromParserResult(const std::shared_ptr<ZORWinDealParserResult>& result,
                                                          const ZORWinningDealRequestInfo&) const override {
    return QuarrowDeal::CreateWinningDeal(result, ZORDealBaseType::Winning, {});
  }
  int32_t GetCurrentDealTypeIndex() const override { return 0; }
  int32_t GetDealTypeIndexFromDeal(const ZORDealBase& deal) const override {
    return dynamic_cast<const QuarrowDeal&>(deal).hardModeEnabled() ? 1 : 0;
  }
  int32_t GetMaxCacheCount() const override { return 2; }
  void ReportWinningDealResults(std::shared_ptr<ZORDealBase>, std::shared_ptr<ZORGameWonResult>) override {}
  using ZORPlayableWinningDealsManager::AddWinningDealToCache;
  using ZORPlayableWinningDealsManager::FillCacheOfType;

 private:
  const std::shared_ptr<ZORPlatformStrings> address = engine::Make<ZORPlatformStrings>();
  const std::shared_ptr<ZORPlatformStrings> command = engine::Make<ZORPlatformStrings>();
};

}  // namespace ZOR

#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "daily/ZORDailyChallengesManager.h"

namespace ZOR {

// Each day has a normal and a hard deal. Players who win without the mini-shuffle get a perfect crown.
class QuarrowDailyChallengesManager final : public ZORDailyChallengesManager {
 public:
  bool doesGameSupportPerfectGames() const override { return true; }
  int32_t GetNumDailyChallengeDealTypes() const override { return 2; }
  int32_t GetDailyChallengeDealTypeIndex(bool useDealTypeFromCurrentDeal) const override;
  void SetDataForDay(engine::DateTime argDay, ZORDailyChallengeStatus argStatus, int32_t argScore, int32_t argTime,
                     int32_t argMoves) override;
  void ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                std::shared_ptr<ZORGameWonResult> argResults) override;

 protected:
  std::string GetWinningDealsKey() const override { return "QRWN_DCM_DEAL_{0}"; }
  std::string GetWinningDealsCacheCountKey() const override { return "QRWN_DCM_CACHE_COUNT"; }
  Parameters GetRequestParams(const ZORWinningDealRequestInfo& info) const override;
  std::shared_ptr<ZORDealBase> CreateGameDeal() const override;
  std::shared_ptr<ZORDealBase> CreateDealFromParserResult(const std::shared_ptr<ZORWinDealParserResult>& argResult,
                                                          const ZORWinningDealRequestInfo& info) const override;
  std::shared_ptr<ZORDealBase> CreateDealOnBoard(engine::DateTime day, int32_t dealTypeIndex) const override;
  // 0 for normal deals, 1 for hard ones.
  int32_t GetCurrentDealTypeIndex() const override;
  int32_t GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const override;
  void CheckForStuckPrompt(bool argAutoHint) override;
};

}  // namespace ZOR

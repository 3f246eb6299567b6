#pragma once

#include <cstdint>
#include <string>

#include "foundation/ZORFeature.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

namespace ZOR {

// Manages the deals that players choose by number, and remembers which ones were played and won. The server's copy of a
// deal has leaderboards. Without a server, the deal comes from the game's own file.
class QuarrowNumberedDealsManager final : public ZORFeature<QuarrowNumberedDealsManager, ZORWinningDealsManagerBase> {
 public:
  enum class NumberedDealState : int32_t { NeverPlayed = 0, Dealt = 1, Won = 2 };

  static constexpr int32_t MIN_DEAL_NUMBER = 1;
  static constexpr int32_t MAX_DEAL_NUMBER = 10000;
  static constexpr bool IsValidGameNumber(int32_t number) {
    return number >= MIN_DEAL_NUMBER && number <= MAX_DEAL_NUMBER;
  }

  int32_t lastDealNumberDealt() const { return _lastDealNumberDealt; }
  void SetLastDealNumberDealt(int32_t number);
  // The first deal follows after the last one.
  int32_t GetNextDealNumber() const;

  NumberedDealState GetStateForNumberedDeal(int32_t number) const;
  void MarkDealAsDealt(int32_t number);
  void MarkDealAsWon(int32_t number);
  // Lists the won deals, like "1-5, 9". The text ends with "..." if there are too many.
  const std::string& wonDealsString();
  // Sets the greatest length of wonDealsString(), or -1 for no limit.
  void SetWonDealRangeCharacterLimit(int32_t limit);

  void ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                std::shared_ptr<ZORGameWonResult> argResults) override;
  int32_t GetMaxCacheCount() const override { return 2; }
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  int32_t RequestTimeout() const override { return 5; }
  std::string GetWinningDealsKey() const override { return "NUMBERED_DEAL_DEAL_{0}"; }
  std::string GetWinningDealsCacheCountKey() const override { return "NUMBERED_DEAL_CACHE_COUNT"; }
  Parameters GetRequestParams(const ZORWinningDealRequestInfo& info) const override;
  std::shared_ptr<ZORDealBase> CreateGameDeal() const override;
  std::shared_ptr<ZORDealBase> CreateDealFromParserResult(const std::shared_ptr<ZORWinDealParserResult>& argResult,
                                                          const ZORWinningDealRequestInfo& info) const override;
  // 0 for normal deals, 1 for hard ones.
  int32_t GetCurrentDealTypeIndex() const override;
  int32_t GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const override;

 private:
  int32_t _lastDealNumberDealt = 0;
  engine::Dictionary<int32_t, NumberedDealState> numberedDealStates;
  int32_t wonDealRangeCharacterLimit = 55;
  std::string _wonDealsString;
  bool wonDealsStringNeedsUpdate = false;
};

}  // namespace ZOR

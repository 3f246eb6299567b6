#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZAVRESTRequest;
class ZAVRESTResponse;
class ZORDealBase;
class ZORGameWonResult;
class ZORPlatformStrings;
class ZORWinningDealLeaderboardResults;
struct ZORWinDealParserResult;

// Which deal the server is asked for.
struct ZORWinningDealRequestInfo {
  int32_t gameId = 0;         // 0 for any
  int32_t gameTypeIndex = 0;  // see GetCurrentDealTypeIndex
  engine::DateTime date;      // of a daily challenge
};

// The deals of the maker's server: they can be won, and come with a solution and the results of other players. Some are
// kept in a cache with the saved game, each type by itself. The game says what its types are, for instance its modes.
// Without an address nobody is asked, and there is no deal.
class ZORWinningDealsManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using WinningDealReceived = engine::Callback<std::shared_ptr<ZORDealBase>>;
  using Parameters = engine::Dictionary<std::string, std::string>;
  using ResponseHandler = engine::Callback<const ZAVRESTResponse&>;

  engine::Ref<ZORPlatformStrings> baseURL;  // set in the scene, like the next ones
  engine::Ref<ZORPlatformStrings> winningDealsRequestURL;
  engine::Ref<ZORPlatformStrings> winningDealsReportURL;
  engine::Ref<ZORPlatformStrings> createAliasURL;  // for nicknames

  // --- Wins ---

  // Enters the win on the deal's leaderboards.
  virtual std::shared_ptr<ZORWinningDealLeaderboardResults> UpdateWinningDealResults(
      std::shared_ptr<ZORDealBase> argDeal, std::shared_ptr<ZORGameWonResult> argResults);
  // Reports the win to the server. A player without a nickname is asked for one first.
  virtual void ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                        std::shared_ptr<ZORGameWonResult> argResults) = 0;
  std::shared_ptr<ZAVRESTRequest> ReportWinningDealStatsAsynch(Parameters paramsDict, ResponseHandler argCB = nullptr);

  // --- Deals ---

  // The callback gets null when the server doesn't give the deal. It may run at once.
  std::shared_ptr<ZAVRESTRequest> RequestWinningDealAsynch(const ZORWinningDealRequestInfo& info,
                                                           WinningDealReceived argCB);
  // The same, but takes the deal from the cache if it is there.
  void GetWinningDealForGameID(int32_t argGameID, WinningDealReceived argCB, int32_t argDealTypeIndex);
  void GetWinningDealForGameID(int32_t argGameID, WinningDealReceived argCB) {
    GetWinningDealForGameID(argGameID, std::move(argCB), GetCurrentDealTypeIndex());
  }

  // Of the type in use, unless another one is named.
  int32_t GetCurrentCacheSize(int32_t argDealTypeIndex) const;
  int32_t GetCurrentCacheSize() const { return GetCurrentCacheSize(GetCurrentDealTypeIndex()); }
  bool IsCacheFull(int32_t argDealTypeIndex) const {
    return GetCurrentCacheSize(argDealTypeIndex) >= GetMaxCacheCount();
  }
  bool IsCacheFull() const { return IsCacheFull(GetCurrentDealTypeIndex()); }
  virtual int32_t GetMaxCacheCount() const { return 1; }
  // Fetches deals until there are enough.
  virtual void FillCache() { FillCacheOfType(GetCurrentDealTypeIndex()); }
  void ClearCache() { winningDealsCache.Clear(); }
  // Takes the oldest deal out of the cache. Null when there is none.
  std::shared_ptr<ZORDealBase> DequeueWinningDeal(int32_t argDealTypeIndex);
  std::shared_ptr<ZORDealBase> DequeueWinningDeal() { return DequeueWinningDeal(GetCurrentDealTypeIndex()); }
  // The deal with this number, which stays in the cache. Null when it isn't there.
  std::shared_ptr<ZORDealBase> GetWinningDealFromCache(int32_t argGameId, int32_t argDealTypeIndex) const;
  std::shared_ptr<ZORDealBase> GetWinningDealFromCache(int32_t argGameId) const {
    return GetWinningDealFromCache(argGameId, GetCurrentDealTypeIndex());
  }
  // False when the deal isn't in the cache.
  bool RemoveDealFromCache(const std::shared_ptr<ZORDealBase>& argDeal);
  // This deal, or another one with its number.
  bool CacheContainsDealId(const ZORDealBase& argDeal) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual int32_t RequestTimeout() const = 0;  // seconds
  // With a "{0}" for the deal's place.
  virtual std::string GetWinningDealsKey() const = 0;
  virtual std::string GetWinningDealsCacheCountKey() const = 0;
  virtual Parameters GetRequestParams(const ZORWinningDealRequestInfo& info) const = 0;
  virtual std::shared_ptr<ZORDealBase> CreateGameDeal() const = 0;  // empty, to load a saved deal into
  virtual std::shared_ptr<ZORDealBase> CreateDealFromParserResult(
      const std::shared_ptr<ZORWinDealParserResult>& argResult, const ZORWinningDealRequestInfo& info) const = 0;
  virtual int32_t GetCurrentDealTypeIndex() const = 0;
  virtual int32_t GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const = 0;
  // How often a request for the cache is made anew after failures.
  virtual int32_t GetMaxRequestRetries() const { return 0; }

  void FillCacheOfType(int32_t argDealTypeIndex, int32_t argRetryCount = 0);
  void AddWinningDealToCache(std::shared_ptr<ZORDealBase> argDeal);
  std::shared_ptr<ZAVRESTRequest> DoWinningDealRequestAsynch(Parameters argParamsDict,
                                                             const engine::Ref<ZORPlatformStrings>& argCommandURL,
                                                             ResponseHandler argCB);

  engine::Dictionary<int32_t, std::vector<std::shared_ptr<ZORDealBase>>> winningDealsCache;  // oldest first

 private:
  std::shared_ptr<ZORDealBase> ReadDeal(const ZAVRESTResponse& response, const ZORWinningDealRequestInfo& info) const;
};

}  // namespace ZOR

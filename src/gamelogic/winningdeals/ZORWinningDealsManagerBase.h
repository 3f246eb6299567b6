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

struct ZORWinningDealRequestInfo {
  int32_t gameId = 0;         // 0 for any deal
  int32_t gameTypeIndex = 0;  // see GetCurrentDealTypeIndex
  engine::DateTime date;      // only for daily challenges
};

// Gets deals from the maker's server. These deals have a solution and the results of other players. Some deals of each
// type are kept in a cache, which is saved. Derived classes define the types, for example normal and hard mode.
class ZORWinningDealsManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using WinningDealReceived = engine::Callback<std::shared_ptr<ZORDealBase>>;
  using Parameters = engine::Dictionary<std::string, std::string>;
  using ResponseHandler = engine::Callback<const ZAVRESTResponse&>;

  // The scene sets these addresses. Without them, the server isn't asked.
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> winningDealsRequestURL;
  engine::Ref<ZORPlatformStrings> winningDealsReportURL;
  engine::Ref<ZORPlatformStrings> createAliasURL;  // for nicknames

  // --- Wins ---

  // Adds the win to the deal's leaderboards.
  virtual std::shared_ptr<ZORWinningDealLeaderboardResults> UpdateWinningDealResults(
      std::shared_ptr<ZORDealBase> argDeal, std::shared_ptr<ZORGameWonResult> argResults);
  // Reports the win to the server. A player without a nickname is asked for one first.
  virtual void ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                        std::shared_ptr<ZORGameWonResult> argResults) = 0;
  std::shared_ptr<ZAVRESTRequest> ReportWinningDealStatsAsynch(Parameters paramsDict, ResponseHandler argCB = nullptr);

  // --- Deals ---

  // The callback receives null if the server doesn't send the deal. It may run before this function returns.
  std::shared_ptr<ZAVRESTRequest> RequestWinningDealAsynch(const ZORWinningDealRequestInfo& info,
                                                           WinningDealReceived argCB);
  // Takes the deal from the cache. If it isn't there, requests it from the server.
  void GetWinningDealForGameID(int32_t argGameID, WinningDealReceived argCB, int32_t argDealTypeIndex);
  void GetWinningDealForGameID(int32_t argGameID, WinningDealReceived argCB) {
    GetWinningDealForGameID(argGameID, std::move(argCB), GetCurrentDealTypeIndex());
  }

  int32_t GetCurrentCacheSize(int32_t argDealTypeIndex) const;
  int32_t GetCurrentCacheSize() const { return GetCurrentCacheSize(GetCurrentDealTypeIndex()); }
  bool IsCacheFull(int32_t argDealTypeIndex) const {
    return GetCurrentCacheSize(argDealTypeIndex) >= GetMaxCacheCount();
  }
  bool IsCacheFull() const { return IsCacheFull(GetCurrentDealTypeIndex()); }
  virtual int32_t GetMaxCacheCount() const { return 1; }
  // Requests deals from the server until the cache is full.
  virtual void FillCache() { FillCacheOfType(GetCurrentDealTypeIndex()); }
  void ClearCache() { winningDealsCache.Clear(); }
  // Takes the oldest deal out of the cache. Returns null if there is none.
  std::shared_ptr<ZORDealBase> DequeueWinningDeal(int32_t argDealTypeIndex);
  std::shared_ptr<ZORDealBase> DequeueWinningDeal() { return DequeueWinningDeal(GetCurrentDealTypeIndex()); }
  // Returns the deal with this number, which stays in the cache. Null if the cache doesn't have this deal.
  std::shared_ptr<ZORDealBase> GetWinningDealFromCache(int32_t argGameId, int32_t argDealTypeIndex) const;
  std::shared_ptr<ZORDealBase> GetWinningDealFromCache(int32_t argGameId) const {
    return GetWinningDealFromCache(argGameId, GetCurrentDealTypeIndex());
  }
  // Returns false if the deal isn't in the cache.
  bool RemoveDealFromCache(const std::shared_ptr<ZORDealBase>& argDeal);
  bool CacheContainsDealId(const ZORDealBase& argDeal) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual int32_t RequestTimeout() const = 0;  // seconds
  // The key contains "{0}", which stands for the index of the saved deal.
  virtual std::string GetWinningDealsKey() const = 0;
  virtual std::string GetWinningDealsCacheCountKey() const = 0;
  virtual Parameters GetRequestParams(const ZORWinningDealRequestInfo& info) const = 0;
  virtual std::shared_ptr<ZORDealBase> CreateGameDeal() const = 0;  // creates an empty deal, which is then loaded
  virtual std::shared_ptr<ZORDealBase> CreateDealFromParserResult(
      const std::shared_ptr<ZORWinDealParserResult>& argResult, const ZORWinningDealRequestInfo& info) const = 0;
  virtual int32_t GetCurrentDealTypeIndex() const = 0;
  virtual int32_t GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const = 0;
  virtual int32_t GetMaxRequestRetries() const { return 0; }

  void FillCacheOfType(int32_t argDealTypeIndex, int32_t argRetryCount = 0);
  void AddWinningDealToCache(std::shared_ptr<ZORDealBase> argDeal);
  std::shared_ptr<ZAVRESTRequest> DoWinningDealRequestAsynch(Parameters argParamsDict,
                                                             const engine::Ref<ZORPlatformStrings>& argCommandURL,
                                                             ResponseHandler argCB);

  // The deals of each type, with the oldest deal first.
  engine::Dictionary<int32_t, std::vector<std::shared_ptr<ZORDealBase>>> winningDealsCache;

 private:
  std::shared_ptr<ZORDealBase> ReadDeal(const ZAVRESTResponse& response, const ZORWinningDealRequestInfo& info) const;
};

}  // namespace ZOR

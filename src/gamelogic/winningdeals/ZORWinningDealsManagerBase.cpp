#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/winningdeals/ZORWinDealParser.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

namespace {

constexpr float REQUEST_RETRY_DELAY_SECS = 0.1f;

}  // namespace

void ZORWinningDealsManagerBase::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("baseURL", baseURL);
  fields("winningDealsRequestURL", winningDealsRequestURL);
  fields("winningDealsReportURL", winningDealsReportURL);
  fields("createAliasURL", createAliasURL);
}

// --- Wins ---

std::shared_ptr<ZORWinningDealLeaderboardResults> ZORWinningDealsManagerBase::UpdateWinningDealResults(
    std::shared_ptr<ZORDealBase> argDeal, std::shared_ptr<ZORGameWonResult> argResults) {
  return std::make_shared<ZORWinningDealLeaderboardResults>(
      argDeal->UpdateLeaderboards(*argResults, ZORGameManagerBase::instance()->GetPlayerAliases()));
}

std::shared_ptr<ZAVRESTRequest> ZORWinningDealsManagerBase::ReportWinningDealStatsAsynch(Parameters paramsDict,
                                                                                         ResponseHandler argCB) {
  return DoWinningDealRequestAsynch(std::move(paramsDict), winningDealsReportURL, std::move(argCB));
}

// --- Requests ---

std::shared_ptr<ZAVRESTRequest> ZORWinningDealsManagerBase::DoWinningDealRequestAsynch(
    Parameters argParamsDict, const engine::Ref<ZORPlatformStrings>& argCommandURL, ResponseHandler argCB) {
  const std::string address = ZORPlatformStrings::ValueOf(baseURL);
  const std::string command = ZORPlatformStrings::ValueOf(argCommandURL);
  // Some servers only handle nicknames. Then there is an address, but no command for deals.
  if (address.empty() || command.empty()) {
    argCB(ZAVRESTResponse("There is no server for winning deals."));
    return nullptr;
  }
  argParamsDict["signature"] = ZORUtil::CalcServerSignatureFromDictionary(argParamsDict);
  return ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, address, command, std::move(argCB),
                                                       argParamsDict, RequestTimeout());
}

std::shared_ptr<ZORDealBase> ZORWinningDealsManagerBase::ReadDeal(const ZAVRESTResponse& response,
                                                                  const ZORWinningDealRequestInfo& info) const {
  const auto result = response.isOk() ? ZORWinDealParser::ParseXml(response.content) : nullptr;
  if (!result) return nullptr;
  result->gameTypeId = info.gameTypeIndex;
  return CreateDealFromParserResult(result, info);
}

std::shared_ptr<ZAVRESTRequest> ZORWinningDealsManagerBase::RequestWinningDealAsynch(
    const ZORWinningDealRequestInfo& info, WinningDealReceived argCB) {
  return DoWinningDealRequestAsynch(
      GetRequestParams(info), winningDealsRequestURL,
      {this, [this, info, argCB](const ZAVRESTResponse& response) { argCB(ReadDeal(response, info)); }});
}

void ZORWinningDealsManagerBase::GetWinningDealForGameID(int32_t argGameID, WinningDealReceived argCB,
                                                         int32_t argDealTypeIndex) {
  if (const auto kept = GetWinningDealFromCache(argGameID, argDealTypeIndex)) return argCB(kept);
  RequestWinningDealAsynch({.gameId = argGameID, .gameTypeIndex = argDealTypeIndex}, std::move(argCB));
}

// --- The cache ---

int32_t ZORWinningDealsManagerBase::GetCurrentCacheSize(int32_t argDealTypeIndex) const {
  const auto* deals = winningDealsCache.Find(argDealTypeIndex);
  return deals ? static_cast<int32_t>(deals->size()) : 0;
}

void ZORWinningDealsManagerBase::FillCacheOfType(int32_t argDealTypeIndex, int32_t argRetryCount) {
  if (IsCacheFull(argDealTypeIndex) || ZORPlatformStrings::ValueOf(baseURL).empty() ||
      ZORPlatformStrings::ValueOf(winningDealsRequestURL).empty())
    return;
  const ZORWinningDealRequestInfo info{.gameTypeIndex = argDealTypeIndex};
  const auto onAnswered = [this, info, argRetryCount](const ZAVRESTResponse& response) {
    const int32_t wanted = info.gameTypeIndex;
    if (!response.isOk()) {
      if (argRetryCount >= GetMaxRequestRetries()) return;
      ZORTimerManager::instance()->StartCountdownTimer(
          REQUEST_RETRY_DELAY_SECS,
          {this, [this, wanted, argRetryCount] { FillCacheOfType(wanted, argRetryCount + 1); }});
      return;
    }
    const auto deal = ReadDeal(response, info);
    const int32_t received = deal ? GetDealTypeIndexFromDeal(*deal) : -1;
    if (!deal || IsCacheFull(received)) return;
    AddWinningDealToCache(deal);
    // Stops if the server sends deals of another type. Otherwise the requests would never end.
    if (received == wanted) FillCacheOfType(wanted);
  };
  DoWinningDealRequestAsynch(GetRequestParams(info), winningDealsRequestURL, {this, onAnswered});
}

void ZORWinningDealsManagerBase::AddWinningDealToCache(std::shared_ptr<ZORDealBase> argDeal) {
  if (!argDeal) return;
  argDeal->isFromCache = true;
  winningDealsCache[GetDealTypeIndexFromDeal(*argDeal)].push_back(std::move(argDeal));
}

std::shared_ptr<ZORDealBase> ZORWinningDealsManagerBase::DequeueWinningDeal(int32_t argDealTypeIndex) {
  auto* deals = winningDealsCache.Find(argDealTypeIndex);
  if (!deals || deals->empty()) return nullptr;
  const auto deal = deals->front();
  deals->erase(deals->begin());
  return deal;
}

std::shared_ptr<ZORDealBase> ZORWinningDealsManagerBase::GetWinningDealFromCache(int32_t argGameId,
                                                                                 int32_t argDealTypeIndex) const {
  const auto* deals = winningDealsCache.Find(argDealTypeIndex);
  if (!deals) return nullptr;
  const auto found = std::ranges::find(*deals, argGameId, [](const auto& deal) { return deal->gameId(); });
  return found == deals->end() ? nullptr : *found;
}

bool ZORWinningDealsManagerBase::RemoveDealFromCache(const std::shared_ptr<ZORDealBase>& argDeal) {
  auto* deals = argDeal ? winningDealsCache.Find(GetDealTypeIndexFromDeal(*argDeal)) : nullptr;
  return deals && std::erase(*deals, argDeal) > 0;
}

bool ZORWinningDealsManagerBase::CacheContainsDealId(const ZORDealBase& argDeal) const {
  const auto* deals = winningDealsCache.Find(GetDealTypeIndexFromDeal(argDeal));
  return deals && std::any_of(deals->begin(), deals->end(),
                              [&argDeal](const auto& deal) { return deal->gameId() == argDeal.gameId(); });
}

void ZORWinningDealsManagerBase::SaveMyData(ZAVIStorageWriter& writer) {
  int32_t count = 0;
  for (const auto& [type, deals] : winningDealsCache) {
    for (const auto& deal : deals) {
      writer.SaveMyDataWithPrefix(*deal, engine::Format(GetWinningDealsKey(), count++));
    }
  }
  writer.SetInt(GetWinningDealsCacheCountKey(), count);
}

void ZORWinningDealsManagerBase::LoadMyData(ZAVIStorageReader& reader) {
  ClearCache();
  const int32_t count = reader.GetInt(GetWinningDealsCacheCountKey(), 0);
  for (int32_t i = 0; i < count; ++i) {
    const auto deal = CreateGameDeal();
    reader.LoadMyDataWithPrefix(*deal, engine::Format(GetWinningDealsKey(), i));
    if (deal->IsValidDeal()) {
      AddWinningDealToCache(deal);
    } else {
      ZORLogger::LogError("Bad cached winning deal");
    }
  }
}

}  // namespace ZOR

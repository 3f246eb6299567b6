#include "gamelogic/ZORStatistics.h"

#include <algorithm>
#include <utility>

#include "account/ZORCloudSaveClientKSCloud.h"
#include "cards/ZORDealBase.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "goals/ZORSocialManager.h"

namespace ZOR {
namespace {

constexpr const char* NUM_GAMES_EVER_STARTED_KEY = "NumGamesEverPlayed";
constexpr const char* NUM_GAMES_EVER_WON_KEY = "NumGamesEverWon";
constexpr const char* NUM_GAMES_EVER_LOST_KEY = "NumGamesEverLost";
constexpr const char* NUM_GAMES_REPLAYED = "NumGamesReplayed";
constexpr const char* LATEST_RESET_REQUEST_COUNTER_KEY = "latestResetRequestCounter";
constexpr const char* LAST_RESET_REQUEST_HANDLED_KEY = "lastResetRequestHandled";

// Calls "update" for each record of this kind that has one of the keys. The second argument is the key's index.
template <class Kind, class Update>
void ForEach(const ZORStatistics& statistics, const ZORStatistics::Keys& keys, Update update) {
  for (size_t i = 0; i < keys.size(); ++i) {
    if (auto* record = dynamic_cast<Kind*>(statistics.GetRecord(keys[i]))) update(*record, i);
  }
}

}  // namespace

ZORStatistics::ZORStatistics(Records argRecords) {
  argRecords.push_back(std::make_unique<CumulativeRecord>(STAT_LIFETIME_RV_WATCHED));
  for (auto& record : argRecords) {
    std::string key = record->key();
    if (!records.Add(key, std::move(record))) ZORLogger::LogErrorFormat("Two statistics have the key {0}", key);
  }
}

ZORStatistics::~ZORStatistics() = default;

// --- Games ---

int32_t ZORStatistics::GetNonEventGamesEverWon() const {
  int32_t numGames = numGamesEverWon;
  if (const auto events = ZORHolidayEventsManager::instance()) {
    numGames = engine::LimitedDifference(numGames, events->GetNumDealsCompleted());
  }
  if (const auto events = ZORTravelEventsManager::instance()) {
    numGames = engine::LimitedDifference(numGames, events->GetNumDealsCompleted());
  }
  return numGames;
}

void ZORStatistics::UpdateGameStartedStatistics(std::shared_ptr<ZORDealBase>, bool) {
  engine::CountUp(numGamesEverStarted);
}

std::shared_ptr<ZORGameWonResult> ZORStatistics::UpdateGameWonStatistics(std::shared_ptr<ZORDealBase>,
                                                                         const ZORGameLogicState&) {
  return nullptr;
}

ZORStatistics::Keys ZORStatistics::GetKeysForDeal(const ZORDealBase& argDeal, std::string_view argBaseKey) const {
  const char* kind = argDeal.CanViewShowMeHowToWin() ? STAT_WINNING_DEAL : STAT_RANDOM_DEAL;
  return {std::string(argBaseKey),
          engine::Format(STAT_KEY_WITH_FORMAT, argBaseKey, engine::Format(STAT_DEAL_FORMAT, kind)),
          engine::Format(STAT_KEY_WITH_FORMAT, argBaseKey, engine::Format(STAT_LAYOUT_FORMAT, argDeal.layoutId()))};
}

// --- Records ---

ZORStatistics::Record* ZORStatistics::GetRecord(std::string_view key) const {
  const auto* record = records.Find(key);
  return record ? record->get() : nullptr;
}
ZORStatistics::SingleIntRecord* ZORStatistics::GetSingleIntRecord(std::string_view key) const {
  return dynamic_cast<SingleIntRecord*>(GetRecord(key));
}
ZORStatistics::IntRecord* ZORStatistics::GetIntRecord(std::string_view key) const {
  return dynamic_cast<IntRecord*>(GetRecord(key));
}
ZORStatistics::CumulativeRecord* ZORStatistics::GetCumulativeRecord(std::string_view key) const {
  return dynamic_cast<CumulativeRecord*>(GetRecord(key));
}
ZORStatistics::MaximumRecord* ZORStatistics::GetMaximumRecord(std::string_view key) const {
  return dynamic_cast<MaximumRecord*>(GetRecord(key));
}
ZORStatistics::MinimumRecord* ZORStatistics::GetMinimumRecord(std::string_view key) const {
  return dynamic_cast<MinimumRecord*>(GetRecord(key));
}
ZORStatistics::AverageRecord* ZORStatistics::GetAverageRecord(std::string_view key) const {
  return dynamic_cast<AverageRecord*>(GetRecord(key));
}
ZORStatistics::RecentValuesRecord* ZORStatistics::GetRecentValuesRecord(std::string_view key) const {
  return dynamic_cast<RecentValuesRecord*>(GetRecord(key));
}

std::vector<int32_t> ZORStatistics::UpdateCumulativeRecord(int32_t argValue, const Keys& argKeys) {
  std::vector<int32_t> totals(argKeys.size());
  ForEach<CumulativeRecord>(*this, argKeys, [&](auto& record, size_t i) { totals[i] = record.Update(argValue); });
  return totals;
}

std::vector<bool> ZORStatistics::UpdateMinMaxRecord(int32_t argValue, const Keys& argKeys) {
  std::vector<bool> areBest(argKeys.size());
  ForEach<MinMaxRecord>(*this, argKeys, [&](auto& record, size_t i) { areBest[i] = record.Update(argValue); });
  return areBest;
}

std::vector<double> ZORStatistics::UpdateAverageRecord(int32_t argValue, const Keys& argKeys) {
  std::vector<double> averages(argKeys.size());
  ForEach<AverageRecord>(*this, argKeys, [&](auto& record, size_t i) { averages[i] = record.Update(argValue); });
  return averages;
}

void ZORStatistics::UpdateIntRecord(int32_t argValue, const Keys& argKeys) {
  ForEach<IntRecord>(*this, argKeys, [&](auto& record, size_t) { record.Update(argValue); });
}

std::vector<int32_t> ZORStatistics::UpdateRecentValuesRecord(int32_t argValue, const Keys& argKeys) {
  std::vector<int32_t> sums(argKeys.size());
  ForEach<RecentValuesRecord>(*this, argKeys, [&](auto& record, size_t i) { sums[i] = record.Update(argValue); });
  return sums;
}

void ZORStatistics::IncrementAllRecentValuesRecord(int32_t argDeltaVal, const Keys& argKeys) {
  ForEach<RecentValuesRecord>(*this, argKeys, [&](auto& record, size_t) { record.UpdateAverageByAmount(argDeltaVal); });
}

void ZORStatistics::RemoveLastRecentValuesRecord(const Keys& argKeys) {
  ForEach<RecentValuesRecord>(*this, argKeys, [&](auto& record, size_t) { record.RemoveLast(); });
}

void ZORStatistics::CopyRecord(std::string_view argFrom, std::string_view argTo) {
  const Record* from = GetRecord(argFrom);
  Record* to = GetRecord(argTo);
  if (from && to) {
    to->Copy(*from);
  } else {
    ZORLogger::LogErrorFormat("****** Failed to copy stat from [{0}] to [{1}]", argFrom, argTo);
  }
}

void ZORStatistics::ResetAllRecordsWithExceptions(const std::set<std::string, std::less<>>& exceptions) {
  for (auto& [key, record] : records) {
    if (!exceptions.contains(key)) record->Reset();
  }
  engine::CountUp(latestResetRequestCounter);
  engine::CountUp(lastResetRequestHandled);
  if (const auto leaderboards = Available<ZORLocalLeaderboardsManager>()) leaderboards->ClearAllEntries();
}

void ZORStatistics::AddPlayerStatsToDictionary(ZORTypedEventParameters& playerDataDictionary) const {
  if (const auto* watched = GetSingleIntRecord(STAT_LIFETIME_RV_WATCHED)) {
    playerDataDictionary["stat_RV_watched"] = watched->value();
  }
}

// --- Saving, and other devices ---

void ZORStatistics::SaveMyData(ZAVIStorageWriter& writer) {
  for (auto& [key, record] : records) record->SaveMyData(writer);
  writer.SetInt(NUM_GAMES_EVER_STARTED_KEY, numGamesEverStarted);
  writer.SetInt(NUM_GAMES_EVER_WON_KEY, numGamesEverWon);
  writer.SetInt(NUM_GAMES_EVER_LOST_KEY, numGamesEverLost);
  writer.SetLong(NUM_GAMES_REPLAYED, numGamesReplayed);
  writer.SetInt(LATEST_RESET_REQUEST_COUNTER_KEY, latestResetRequestCounter);
  writer.SetInt(LAST_RESET_REQUEST_HANDLED_KEY, lastResetRequestHandled);
}

void ZORStatistics::LoadMyData(ZAVIStorageReader& reader) {
  for (auto& [key, record] : records) record->LoadMyData(reader);
  numGamesEverStarted = reader.GetInt(NUM_GAMES_EVER_STARTED_KEY, 0);
  numGamesEverWon = reader.GetInt(NUM_GAMES_EVER_WON_KEY, 0);
  numGamesEverLost = reader.GetInt(NUM_GAMES_EVER_LOST_KEY, 0);
  numGamesReplayed = reader.GetLong(NUM_GAMES_REPLAYED, 0);
  latestResetRequestCounter = reader.GetInt(LATEST_RESET_REQUEST_COUNTER_KEY, latestResetRequestCounter);
  lastResetRequestHandled = reader.GetInt(LAST_RESET_REQUEST_HANDLED_KEY, lastResetRequestHandled);
}

void ZORStatistics::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  for (auto& [key, record] : records) record->SaveMyData(writer);
  writer.SetInt(LATEST_RESET_REQUEST_COUNTER_KEY, latestResetRequestCounter);
  writer.SetInt(LAST_RESET_REQUEST_HANDLED_KEY, lastResetRequestHandled);
  if (const auto leaderboards = Available<ZORLocalLeaderboardsManager>())
    leaderboards->SaveFreeToOrvaneCloudData(writer);
}

void ZORStatistics::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {
  const int32_t cloudCounter = newDataFromCloud.GetInt(LATEST_RESET_REQUEST_COUNTER_KEY, latestResetRequestCounter);
  // If the device is new to the account, device and account have separate statistics. So an earlier reset of one of
  // them doesn't reset the other.
  const bool isNewDevice = prevDataFromCloud && !prevDataFromCloud->HasKey(LATEST_RESET_REQUEST_COUNTER_KEY);
  if (isNewDevice) latestResetRequestCounter = lastResetRequestHandled = cloudCounter;
  const int32_t previousCounter =
      prevDataFromCloud ? prevDataFromCloud->GetInt(LATEST_RESET_REQUEST_COUNTER_KEY, cloudCounter) : cloudCounter;
  if (cloudCounter >= latestResetRequestCounter) {
    latestResetRequestCounter = cloudCounter;
  } else if (!prevDataFromCloud || cloudCounter <= previousCounter) {
    return;  // the cloud still has the values from before this device's reset
  }

  const auto leaderboards = Available<ZORLocalLeaderboardsManager>();
  if (lastResetRequestHandled < latestResetRequestCounter) {
    for (auto& [key, record] : records) {
      record->Reset();
      record->LoadMyData(newDataFromCloud);
    }
    if (leaderboards) leaderboards->ClearAllEntries();
    lastResetRequestHandled = latestResetRequestCounter;
  } else {
    // After a reset, the cloud's values start at zero, so the values of the last merge must not be subtracted.
    ZAVIStorageReader* const before = cloudCounter > previousCounter ? nullptr : prevDataFromCloud;
    for (auto& [key, record] : records) {
      const bool isBest = dynamic_cast<const MaximumRecord*>(record.get());
      if (isBest && ShouldAvoidBestScoresMergeSync(newDataFromCloud, *record)) continue;
      record->MergeNewDataFromCloud(newDataFromCloud, before);
    }
    if (leaderboards && !ShouldAvoidLocalLeaderboardMergeSync(newDataFromCloud)) {
      leaderboards->MergeNewDataFromCloud(newDataFromCloud, before);
    }
  }

  const auto cloud = Available<ZORCloudSaveClientKSCloud>();
  if (!cloud || !cloud->isPerformingMerge()) return;
  const ZORDataMergeReader reader(&newDataFromCloud, prevDataFromCloud);
  const auto grow = [&reader](int32_t& number, const char* key) {
    number = std::max(number, reader.GetMergedInt(MergeStrategy::Delta, number, key, 0));
  };
  grow(numGamesEverStarted, NUM_GAMES_EVER_STARTED_KEY);
  grow(numGamesEverWon, NUM_GAMES_EVER_WON_KEY);
  grow(numGamesEverLost, NUM_GAMES_EVER_LOST_KEY);
  numGamesReplayed =
      std::max(numGamesReplayed, reader.GetMergedLong(MergeStrategy::Delta, numGamesReplayed, NUM_GAMES_REPLAYED, 0));
}

void ZORStatistics::SetIntStatisticAchievementCompleted(
    std::string_view argStatisticKey, const std::vector<ZORSocialAchievementDefinition>& argDefinitions) const {
  const auto social = ZORSocialManager::instance();
  const SingleIntRecord* record = GetSingleIntRecord(argStatisticKey);
  if (social && record && record->hasValidData()) social->SetAchievementsCompleted(record->value(), argDefinitions);
}

void ZORStatistics::SetIntStatisticAchievementProgress(
    std::string_view argStatisticKey, const std::vector<ZORSocialAchievementDefinition>& argDefinitions) const {
  const auto social = ZORSocialManager::instance();
  const SingleIntRecord* record = GetSingleIntRecord(argStatisticKey);
  if (social && record && record->hasValidData()) social->SetAchievementsProgress(record->value(), argDefinitions);
}

void ZORStatistics::ResetPlayerAccountData() {
  for (auto& [key, record] : records) record->Reset();
  numGamesEverStarted = 0;
  numGamesEverWon = 0;
  numGamesEverLost = 0;
  numGamesReplayed = 0;
  latestResetRequestCounter = 0;
  lastResetRequestHandled = 0;
  if (const auto leaderboards = Available<ZORLocalLeaderboardsManager>()) leaderboards->ClearAllEntries();
}

}  // namespace ZOR

#include "quarrow/QuarrowGoalStatsOfWins.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowDealCollection.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUserSettings.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr const char* GAME_ID = "GAME_ID";
constexpr const char* COMPLETED_DEALS_KEY = "CompletedDeals";

bool IsHardMode() {
  return QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled;
}

// Returns the player's average with this key in the current mode. Null if there are no statistics yet.
const ZORStatistics::AverageRecord* FindRecord(const char* key) {
  const auto& logic = QuarrowGameManager::AsGM()->gameLogic;
  const auto& statistics = logic ? logic->stats() : nullptr;
  return statistics ? statistics->GetAverageRecord(QuarrowStatistics::GetStatKeyForGameMode(IsHardMode(), key))
                    : nullptr;
}

}  // namespace

ENGINE_DEFINITION(QuarrowGoalStatAverageMoves)
ENGINE_DEFINITION(QuarrowGoalStatAverageScore)
ENGINE_DEFINITION(QuarrowGoalStatAverageTime)
ENGINE_DEFINITION(QuarrowGoalStatWinDealNumber)
ENGINE_DEFINITION(QuarrowGoalStatWinHardMode)
ENGINE_DEFINITION(QuarrowGoalStatWinStreak)

// --- Averages ---

void QuarrowGoalStatAverage::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatBase::Fields(fields);
  fields("requiredAverageRecordNumber", requiredAverageRecordNumber);
}

void QuarrowGoalStatAverage::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  if (const auto* record = FindRecord(recordKey())) average = record->intValue();
}

bool QuarrowGoalStatAverage::RequirementsForAllowingGoalMet() {
  const auto* record = FindRecord(recordKey());
  return record && record->GetCount() >= requiredAverageRecordNumber;
}

bool QuarrowGoalStatAverage::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto& result = argLogic.gameWonResultBase();
  return result && IsBetter(*result);
}

void QuarrowGoalStatAverage::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(std::to_string(average));
}

void QuarrowGoalStatAverage::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(saveKey(), average);
}

void QuarrowGoalStatAverage::LoadMyData(ZAVIStorageReader& reader) {
  average = reader.GetInt(saveKey(), 0);
}

const char* QuarrowGoalStatAverageMoves::recordKey() const {
  return QuarrowStatistics::STAT_AVG_MOVES;
}

bool QuarrowGoalStatAverageMoves::IsBetter(const ZORGameWonResult& result) const {
  return result.moves() < average;
}

const char* QuarrowGoalStatAverageScore::recordKey() const {
  return QuarrowStatistics::STAT_AVG_SCORE;
}

bool QuarrowGoalStatAverageScore::IsBetter(const ZORGameWonResult& result) const {
  return result.score() > average;
}

void QuarrowGoalStatAverageScore::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(LocalizationExtensions::ToDelimitedString(average));
}

const char* QuarrowGoalStatAverageTime::recordKey() const {
  return QuarrowStatistics::STAT_AVG_TIME;
}

bool QuarrowGoalStatAverageTime::IsBetter(const ZORGameWonResult& result) const {
  return result.time() < average;
}

void QuarrowGoalStatAverageTime::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(engine::Format("{0}:{1:00}", average / 60, average % 60));
}

void QuarrowGoalStatAverageTime::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetFloat(saveKey(), static_cast<float>(average));
}

void QuarrowGoalStatAverageTime::LoadMyData(ZAVIStorageReader& reader) {
  average = engine::RoundToInt(reader.GetFloat(saveKey(), 0.0f));
}

// --- One deal, a hard deal ---

void QuarrowGoalStatWinDealNumber::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatBase::Fields(fields);
  fields("minWinRate", minWinRate);
  fields("maxWinRate", maxWinRate);
}

void QuarrowGoalStatWinDealNumber::DetermineDynamicGoalInfo() {
  using Numbered = QuarrowNumberedDealsManager;
  const QuarrowDealCollection& deals = QuarrowDeal::GetDealCollection(IsHardMode());
  gameID = deals.AttemptToGetRandomDealIndexWithinWinRate(minWinRate, maxWinRate) + 1;
  if (!Numbered::IsValidGameNumber(gameID)) gameID = engine::Random::General().Next(1, Numbered::MAX_DEAL_NUMBER);
  saveGoalStatData = true;
}

bool QuarrowGoalStatWinDealNumber::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  return deal && deal->type() == ZORDealBaseType::Numbered && deal->gameId() == gameID;
}

bool QuarrowGoalStatWinDealNumber::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {ZORDealBaseType::Numbered, std::to_string(gameID)};
  return true;
}

void QuarrowGoalStatWinDealNumber::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(std::to_string(gameID));
}

void QuarrowGoalStatWinDealNumber::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(GAME_ID, gameID);
}

void QuarrowGoalStatWinDealNumber::LoadMyData(ZAVIStorageReader& reader) {
  gameID = reader.GetInt(GAME_ID, 0);
}

bool QuarrowGoalStatWinHardMode::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = std::dynamic_pointer_cast<QuarrowDeal>(argLogic.currDealBase());
  return deal && deal->hardModeEnabled();
}

bool QuarrowGoalStatWinHardMode::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {ZORDealBaseType::Random, std::string(QuarrowGameLogic::DEAL_DESCRIPTION_HARD_MODE)};
  return true;
}

// --- A streak ---

// Winning the same cards again starts a new streak.
bool QuarrowGoalStatWinStreak::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = std::dynamic_pointer_cast<QuarrowDeal>(argLogic.currDealBase());
  const bool isNumbered = deal && deal->type() == ZORDealBaseType::Numbered;
  // Hard deals get negative numbers, because a numbered deal has other cards in hard mode.
  const int32_t number = !isNumbered ? 0 : deal->hardModeEnabled() ? -deal->gameId() : deal->gameId();
  const bool wasWon = isNumbered && std::ranges::find(wonNumberedDeals, number) != wonNumberedDeals.end();
  const bool isReplay = deal && deal->type() == ZORDealBaseType::Random && argLogic.IsCurrGameReplay();
  if (wasWon || isReplay) ResetGoalStatProgress();
  if (isNumbered) wonNumberedDeals.push_back(number);
  SetPendingValue(1);
  return IsAchieved();
}

bool QuarrowGoalStatWinStreak::EvaluateGameLoss(const ZORGameLogic&, bool argIsReplayingSameDeal) {
  if (!argIsReplayingSameDeal) ResetGoalStatProgress();
  return IsAchieved();
}

void QuarrowGoalStatWinStreak::ResetGoalStatProgress() {
  ZORGoalStatInt::ResetGoalStatProgress();
  wonNumberedDeals.clear();
}

void QuarrowGoalStatWinStreak::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(COMPLETED_DEALS_KEY, ZORUtil::SerializeIntArrayToString(wonNumberedDeals));
  ZORGoalStatInt::SaveMyData(writer);
}

void QuarrowGoalStatWinStreak::LoadMyData(ZAVIStorageReader& reader) {
  wonNumberedDeals = ZORUtil::DeserializeStringToIntArray(reader.GetString(COMPLETED_DEALS_KEY, ""));
  ZORGoalStatInt::LoadMyData(reader);
}

}  // namespace ZOR

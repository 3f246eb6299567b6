#include "events/weekly/ZORDealObjectiveStatAverageTime.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatisticsRecords.h"

namespace ZOR {
namespace {

constexpr const char* GOAL_TIME_KEY = "GoalTime";

int32_t RoundUpToFive(int32_t seconds) {
  return (seconds - 1) / 5 * 5 + 5;
}

}  // namespace

void ZORDealObjectiveStatAverageTime::AverageTimeValues::Fields(engine::FieldVisitor& fields) {
  fields("defaultAverageTime", defaultAverageTime);
  fields("globalAverageTime", globalAverageTime);
  fields("minimumTime", minimumTime);
}

void ZORDealObjectiveStatAverageTime::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatTime::Fields(fields);
  fields("minimumRecords", minimumRecords);
  fields("timeConfigs", timeConfigs);
}

// The limit is saved with the deal, since the player's average will have changed when the deal is loaded.
void ZORDealObjectiveStatAverageTime::ImportStatValueFromDealObjective(int32_t argValue, int32_t, const std::string&,
                                                                       int32_t argObjectiveType) {
  if (argValue < 0) return;  // the goal keeps its own limit
  saveGoalStatData = true;
  const auto type = static_cast<size_t>(argObjectiveType);
  if (!ZORGameLogic::instance()->statisticsBase() || type >= timeConfigs.size()) return;
  const AverageTimeValues& config = timeConfigs[type];
  const int32_t time = CalculateGoalTime(config, argValue, GetUsersAverageTime(config, argObjectiveType));
  UpdateGoalMaxProgress(RoundUpToFive(std::max(time, config.minimumTime)));
}

int32_t ZORDealObjectiveStatAverageTime::CalculateGoalTime(const AverageTimeValues& config, int32_t statValue,
                                                           int32_t usersAvgTime) const {
  return statValue + usersAvgTime - config.globalAverageTime;
}

int32_t ZORDealObjectiveStatAverageTime::GetUsersAverageTime(const AverageTimeValues& config,
                                                             int32_t objectiveType) const {
  const auto* record = ZORGameLogic::instance()->statisticsBase()->GetAverageRecord(GetRecordKey(objectiveType));
  const bool isKnown = record && record->GetCount() >= minimumRecords && record->intValue() >= 1;
  return isKnown ? record->intValue() : config.defaultAverageTime;
}

void ZORDealObjectiveStatAverageTime::SaveMyData(ZAVIStorageWriter& writer) {
  ZORGoalStatTime::SaveMyData(writer);
  writer.SetInt(GOAL_TIME_KEY, target());
}

void ZORDealObjectiveStatAverageTime::LoadMyData(ZAVIStorageReader& reader) {
  ZORGoalStatTime::LoadMyData(reader);
  UpdateGoalMaxProgress(reader.GetInt(GOAL_TIME_KEY, 0));
}

}  // namespace ZOR

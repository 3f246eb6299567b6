#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "goals/statistics/ZORGoalStatsOfPlay.h"

namespace ZOR {

// A time limit that is equally hard for every player. Players who are slower than the average get more time, faster
// players get less. A derived class says which statistic has the player's average.
// This game doesn't use the class.
class ZORDealObjectiveStatAverageTime : public ZORGoalStatTime {
 public:
  struct AverageTimeValues {
    int32_t defaultAverageTime = 0;  // for players with too few deals
    int32_t globalAverageTime = 0;
    int32_t minimumTime = 0;

    void Fields(engine::FieldVisitor& fields);
  };

  void ImportStatValueFromDealObjective(int32_t argValue, int32_t argSecondaryValue, const std::string& argText,
                                        int32_t argObjectiveType) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual std::string GetRecordKey(int32_t argObjectiveType) const = 0;
  virtual int32_t CalculateGoalTime(const AverageTimeValues& config, int32_t statValue, int32_t usersAvgTime) const;

 private:
  int32_t GetUsersAverageTime(const AverageTimeValues& config, int32_t objectiveType) const;

  int32_t minimumRecords = 10;
  std::vector<AverageTimeValues> timeConfigs;  // one for each type of objectives
};

}  // namespace ZOR

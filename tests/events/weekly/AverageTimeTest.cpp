#include <gtest/gtest.h>

#include "engine/core/Json.h"
#include "engine/scene/RecordJson.h"
#include "events/weekly/ZORDealObjectiveStatAverageTime.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowStatistics.h"

namespace ZOR {
namespace {

class TimeLimit final : public ZORDealObjectiveStatAverageTime {
 protected:
  std::string GetRecordKey(int32_t) const override { return RecordKey(); }

 public:
  static std::string RecordKey() {
    return QuarrowStatistics::GetStatKeyForGameMode(false, QuarrowStatistics::STAT_AVG_TIME);
  }
};

class AverageTimeTest : public FreshGame {};

TEST_F(AverageTimeTest, TimeLimitsFollowThePlayersOwnSpeed) {
  const struct {
    int32_t games, average, value, limit;
  } cases[] = {{12, 200, 180, 230}, {9, 200, 180, 200}, {12, 57, 130, 40}, {12, 60, 130, 40}, {12, 40, 100, 35}};
  const AlmostWonGame game;
  for (const auto& one : cases) {
    game.logic()->statisticsBase()->GetAverageRecord(TimeLimit::RecordKey())->Reset();
    for (int32_t i = 0; i < one.games; i++) {
      game.logic()->statisticsBase()->UpdateAverageRecord(one.average, {TimeLimit::RecordKey()});
    }
    TimeLimit limit;
    engine::Json fields;
    engine::Json::Parse(
        R"({"timeConfigs": [{"defaultAverageTime": 170, "globalAverageTime": 150, "minimumTime": 31}]})", fields);
    ASSERT_TRUE(engine::RecordFromJson(fields, limit));
    limit.ImportStatValueFromDealObjective(one.value, -1, {}, 0);
    EXPECT_EQ(limit.target(), one.limit) << one.average << " in " << one.games;
  }
}

}  // namespace
}  // namespace ZOR

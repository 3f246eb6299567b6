#include <gtest/gtest.h>

#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "foundation/ZORDictionaryStorage.h"

namespace ZOR {
namespace {

using Blocker = ZORSagaMapBlockerDefinition;
using Mode = ZORSagaMapBlockerExclusionMode;
using Levels = std::vector<int32_t>;

Blocker Every(int32_t distance, Mode mode = Mode::SkipPosition, std::vector<BlockerExcludeRange> excluded = {}) {
  Blocker blocker;
  blocker.blockerLevelsDistance = distance;
  blocker.blockerExclusionMode = mode;
  blocker.excludedBlockerLevels = std::move(excluded);
  return blocker;
}

TEST(SagaMapBlockerDefinitionTest, FindsTheNextBarrier) {
  EXPECT_EQ(Every(10).GetBlockerTargetLevel(1), 11);
  EXPECT_EQ(Every(10).GetBlockerTargetLevel(10), 11);
  EXPECT_EQ(Every(10).GetBlockerTargetLevel(11), 21);
  EXPECT_EQ(Every(10, Mode::NextLevel, {{11, 15}}).GetBlockerTargetLevel(3), 16);
  EXPECT_EQ(Every(10, Mode::SkipPosition, {{11, 15}}).GetBlockerTargetLevel(3), 21);
  EXPECT_EQ(Every(10, Mode::SkipPosition, {{21, 30}}).GetBlockerTargetLevel(15), 41);
  // A barrier in an excluded range moves behind that range. The ranges are checked once, in the order of the list, so
  // the barrier may end up in a range that was checked before.
  EXPECT_EQ(Every(10, Mode::NextLevel, {{11, 15}, {16, 20}}).GetBlockerTargetLevel(3), 21);
  EXPECT_EQ(Every(10, Mode::NextLevel, {{16, 20}, {11, 15}}).GetBlockerTargetLevel(3), 16);
  Blocker listed;  // some maps name the level of each barrier
  listed.blockedLevels = {13, 25};
  for (const auto& [highest, next] : {std::pair(12, 13), {13, 25}, {25, -1}}) {
    EXPECT_EQ(listed.GetBlockerTargetLevel(highest), next) << highest;
  }
}

TEST(SagaMapBlockerDefinitionTest, KnowsWhatItsOpeningIsWorth) {
  Blocker listed;
  listed.blockedLevels = {13, 25};
  for (const auto& [level, worth] : {std::pair(13, 12), {25, 6}}) {
    listed.SetBlockerLevel(level);
    EXPECT_EQ(listed.GetNumLevelsToNextBlocker(30), worth) << level;
  }
  EXPECT_EQ(Every(10).GetNumLevelsToNextBlocker(30), 10);
}

TEST(SagaMapBlockerDefinitionTest, KnowsAllBarriersOfAMap) {
  EXPECT_EQ(Every(10).GetBlockerLevelsForFiniteSagaMap(35), (Levels{11, 21, 31}));
  EXPECT_EQ(Every(10).GetBlockerLevelsForFiniteSagaMap(31), (Levels{11, 21}));
  EXPECT_EQ(Every(10, Mode::NextLevel, {{11, 15}}).GetBlockerLevelsForFiniteSagaMap(40), (Levels{16, 26, 36}));
  EXPECT_EQ(Every(10, Mode::SkipPosition, {{11, 15}}).GetBlockerLevelsForFiniteSagaMap(40), (Levels{21, 31}));
  EXPECT_EQ(Every(0).GetBlockerLevelsForFiniteSagaMap(40), Levels{});
}

TEST(SagaMapBlockerDefinitionTest, IsOpenOnceItsTimeHasCome) {
  Blocker blocker = Every(10);
  blocker.SetBlockerLevel(11);
  EXPECT_TRUE(blocker.IsLevelBlocked(11));
  EXPECT_FALSE(blocker.IsLevelBlocked(12));
  blocker.SetBlockerState(ZORSagaMapBlockerState::Completed);
  EXPECT_FALSE(blocker.IsLevelBlocked(11));
}

TEST(SagaMapBlockerDefinitionTest, IsKeptWithItsEvent) {
  Blocker blocker = Every(7, Mode::NextLevel, {{11, 15}, {21, 25}});
  blocker.SetBlockerState(ZORSagaMapBlockerState::InProgress);
  blocker.SetBlockerUnblockTime(engine::DateTime(2025, 6, 4, 23, 59, 0));
  EXPECT_EQ(blocker.CreateFormattedBlockerExclusionRangesString(',', ';'), "11,15;21,25;");
  ZORDictionaryStorage storage;
  blocker.SaveMyData(storage);
  Blocker loaded;
  loaded.LoadMyData(storage);
  EXPECT_EQ(loaded.blockerLevelsDistance, 7);
  EXPECT_EQ(loaded.blockerExclusionMode, Mode::NextLevel);
  EXPECT_EQ(loaded.excludedBlockerLevels, blocker.excludedBlockerLevels);
  EXPECT_EQ(loaded.blockerTimerState(), ZORSagaMapBlockerState::InProgress);
  EXPECT_EQ(loaded.blockerUnblockTime(), blocker.blockerUnblockTime());
  EXPECT_EQ(Blocker::FormatBlockerExclusionRangesFromString("11,15;bad;3,x;", ',', ';'),
            (std::vector<BlockerExcludeRange>{{11, 15}, {3, 0}}));
}

TEST(SagaMapBlockerDefinitionTest, TakesTheShorterWaitOfAnotherDevice) {
  Blocker local, cloud;
  EXPECT_FALSE(Blocker::ShouldUseCloudBlocker(local, cloud));
  local.SetBlockerState(ZORSagaMapBlockerState::InProgress);
  EXPECT_TRUE(Blocker::ShouldUseCloudBlocker(local, cloud));
  cloud.SetBlockerState(ZORSagaMapBlockerState::InProgress);
  cloud.SetBlockerUnblockTime(engine::DateTime(2025, 6, 4));
  EXPECT_FALSE(Blocker::ShouldUseCloudBlocker(local, cloud));
  local.SetBlockerUnblockTime(engine::DateTime(2025, 6, 5));
  EXPECT_TRUE(Blocker::ShouldUseCloudBlocker(local, cloud));
}

}  // namespace
}  // namespace ZOR

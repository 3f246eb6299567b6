#include "foundation/ZOREventPeriod.h"

#include <gtest/gtest.h>

#include "foundation/ZORTimeSpan.h"

namespace ZOR {
namespace {

TEST(ZOREventPeriod, RunsOverTheTurnOfTheYear) {
  const ZOREventPeriod winter(12, 20, 1, 5);
  EXPECT_TRUE(winter.ContainsDayMonth({20, 12}));
  EXPECT_TRUE(winter.ContainsDayMonth({31, 12}));
  EXPECT_TRUE(winter.ContainsDayMonth({5, 1}));
  EXPECT_FALSE(winter.ContainsDayMonth({6, 1}));
  EXPECT_FALSE(winter.ContainsDayMonth({19, 12}));
  EXPECT_EQ(winter.GetStartYearForDate({2025, 1, 3}), 2024);
  EXPECT_EQ(winter.GetStartYearForDate({2024, 12, 25}), 2024);
  EXPECT_EQ(winter.GetStartYearForDate({2024, 6, 1}), 1);
  const ZOREventPeriod whole(3, 2, 3, 1);
  EXPECT_TRUE(whole.ContainsDayMonth({1, 3}) && whole.ContainsDayMonth({2, 3}) && whole.ContainsDayMonth({31, 12}));
}

TEST(ZOREventPeriod, EmbedsOnlyShorterPeriodsThatLieInside) {
  ZOREventPeriod march(3, 1, 3, 31);
  march.AddEmbeddedPeriod({3, 10, 3, 12});
  EXPECT_FALSE(march.ContainsDayMonth({11, 3}));
  EXPECT_TRUE(march.ContainsDayMonth({11, 3}, ZOREventPeriod::Embedded::Ignored));
  EXPECT_TRUE(march.ContainsDayMonth({9, 3}) && march.ContainsDayMonth({13, 3}));
  EXPECT_FALSE(march.ContainsEventPeriod({3, 10, 3, 12}));

  for (ZOREventPeriod allYear :
       {ZOREventPeriod(1, 1, 12, 31), ZOREventPeriod(3, 1, 2, 29), ZOREventPeriod(3, 2, 3, 1)}) {
    allYear.AddEmbeddedPeriod({12, 20, 1, 5});
    EXPECT_FALSE(allYear.ContainsDayMonth({31, 12}) || allYear.ContainsDayMonth({1, 1}));
    EXPECT_TRUE(allYear.ContainsDayMonth({6, 1}) && allYear.ContainsDayMonth({19, 12}));
    allYear.AddEmbeddedPeriod({4, 1, 3, 31});
    EXPECT_TRUE(allYear.ContainsDayMonth({6, 1}));
  }

  // Each of these two periods contains the start and the end of the other one.
  ZOREventPeriod spring(3, 1, 6, 30), restOfYear(6, 1, 4, 1);
  ASSERT_TRUE(spring.ContainsEventPeriod(restOfYear) && restOfYear.ContainsEventPeriod(spring));
  spring.AddEmbeddedPeriod(restOfYear);
  restOfYear.AddEmbeddedPeriod(spring);
  spring.AddEmbeddedPeriod(spring);
  EXPECT_TRUE(spring.embeddedPeriods().empty());
  EXPECT_TRUE(restOfYear.embeddedPeriods().empty());
}

TEST(ZORTimeSpan, CountsTimeAndCalendarDays) {
  const ZORTimeSpan night({2026, 3, 1, 23, 55}, {2026, 3, 2, 0, 5});
  EXPECT_EQ(night.spanBetweenTimes(), engine::TimeSpan(0, 10, 0));
  EXPECT_EQ(night.spanBetweenDates(), engine::TimeSpan(24, 0, 0));
}

}  // namespace
}  // namespace ZOR

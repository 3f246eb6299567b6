/*
 * Checks the clock, the conversion between UTC and local time, and the arithmetic, storage,
 * writing and reading of dates. The clock is driven by static calls, so its held time, scale and
 * zone are shared by the whole process. The fixture therefore fixes the zone before each of its
 * tests and resets the state afterwards. The zone test works without the fixture, because it
 * changes the TZ variable of the process and has to put it back itself.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"

namespace engine {
namespace {

class TimeTest : public testing::Test {
 protected:
  // Expected local times are written for Berlin, one hour ahead of UTC in winter and two in
  // summer, so they must not depend on the machine's own zone.
  void SetUp() override { Clock::zone("Europe/Berlin"); }
  void TearDown() override { PerGameBase::ResetAll(); }

  static DateTime Local(int month, int day, int hour, int minute = 0) {
    return {2024, month, day, hour, minute, 0, 0, DateTime::Kind::Local};
  }
};

TEST_F(TimeTest, HeldClockMovesWithTheFramesAndWhenItWaits) {
  Clock::Hold(DateTime(2024, 3, 5, 12));
  const double start = Clock::realtimeSinceStartup();
  // Half speed turns the frame of 2 seconds into 1 second of game time. The wait of 10 seconds
  // adds no frame and no game time, but it does move real time and the date: 2 + 10 = 12.
  Clock::timeScale(0.5f);
  Clock::Advance(2.0);
  Clock::Wait(10.0);  // the game waits in the background
  EXPECT_EQ(Clock::frameCount(), 1);
  EXPECT_FLOAT_EQ(Clock::deltaTime(), 1.0f);
  EXPECT_FLOAT_EQ(Clock::unscaledDeltaTime(), 2.0f);
  EXPECT_DOUBLE_EQ(Clock::time(), 1.0);
  EXPECT_DOUBLE_EQ(Clock::unscaledTime(), 2.0);
  EXPECT_DOUBLE_EQ(Clock::realtimeSinceStartup() - start, 12.0);
  EXPECT_EQ(Clock::UtcNow(), DateTime(2024, 3, 5, 12, 0, 12));
  EXPECT_EQ(Clock::Now(), DateTime(2024, 3, 5, 13, 0, 12));
}

TEST_F(TimeTest, LocalTimeFollowsTheZone) {
  EXPECT_EQ(DateTime(2024, 7, 1, 12).ToLocalTime(), DateTime(2024, 7, 1, 14));
  EXPECT_EQ(Local(1, 1, 12).ToUniversalTime(), DateTime(2024, 1, 1, 11));
  // In spring clocks skip an hour, and in autumn they show an hour twice. Times in both hours count as standard time.
  EXPECT_EQ(Local(3, 31, 2, 30).ToUniversalTime(), DateTime(2024, 3, 31, 1, 30));
  // 02:30 comes first at 00:30 UTC in summer time and again at 01:30 UTC in standard time; the
  // second one counts.
  EXPECT_EQ(Local(10, 27, 2, 30).ToUniversalTime(), DateTime(2024, 10, 27, 1, 30));
}

// The device's time zone changes while the game is in the background, or while the player is in the game.
TEST(ZoneTest, IsThatOfTheDeviceWhereverThePlayerIs) {
  const char* const before = std::getenv("TZ");
  // The text is copied because a later setenv may invalidate the pointer from getenv. The pointer
  // itself is used afterwards only to tell whether TZ was set.
  const std::string own = before ? before : "";
  for (const char* zone : {"Asia/Tokyo", "America/New_York", "Europe/Berlin"}) {
    setenv("TZ", zone, 1);
    Frame::Focus(true);
    EXPECT_EQ(Clock::zone(), zone);
  }
  setenv("TZ", "Pacific/Honolulu", 1);
  // This time there is no change of focus: the clock has to notice the new zone while frames go
  // on.
  Clock::Advance(3600.0);
  EXPECT_EQ(Clock::zone(), "Pacific/Honolulu");

  // The device may have rules of its own for summer time. The cases are an ordinary day, the hour that clocks skip in
  // spring, and the hour that clocks show twice in autumn.
  setenv("TZ", "LATE-1LATER,M4.1.0,M10.1.0/3", 1);
  // The rule reads, in POSIX form, one hour ahead of UTC, and two hours from the first Sunday in
  // April at 2 until the first Sunday in October at 3. In 2024 those are 7 April and 6 October.
  Frame::Focus(true);
  EXPECT_EQ(DateTime(2024, 5, 3, 12).ToLocalTime(), DateTime(2024, 5, 3, 14));
  const auto toUtc = [](int32_t month, int32_t day, int32_t hour) {
    return DateTime(2024, month, day, hour, 30).WithKind(DateTime::Kind::Local).ToUniversalTime();
  };
  EXPECT_EQ(toUtc(4, 7, 1), DateTime(2024, 4, 7, 0, 30));
  // 02:30 does not exist on this day. Counted with the standard offset of one hour it gives 01:30
  // UTC, the same moment as 03:30 in summer time on the next line.
  EXPECT_EQ(toUtc(4, 7, 2), DateTime(2024, 4, 7, 1, 30));
  EXPECT_EQ(toUtc(4, 7, 3), DateTime(2024, 4, 7, 1, 30));
  EXPECT_EQ(toUtc(10, 6, 2), DateTime(2024, 10, 6, 1, 30));
  before ? setenv("TZ", own.c_str(), 1) : unsetenv("TZ");
  // There is no fixture here to do this, and the zone would otherwise stay for the tests that
  // follow.
  PerGameBase::ResetAll();
}

TEST_F(TimeTest, DatesNeverOverflow) {
  // Sums that leave the range stop at its ends and neither wrap nor throw. The constructor is
  // stricter: it throws for a day that does not exist, such as 29 February 2023.
  EXPECT_EQ(DateTime::MinValue - TimeSpan::MaxValue, DateTime::MinValue);
  EXPECT_EQ(DateTime::MaxValue + TimeSpan::MaxValue, DateTime::MaxValue);
  EXPECT_EQ(DateTime(2024, 1, 1).AddDays(1e300), DateTime::MaxValue);
  EXPECT_EQ(DateTime(2024, 1, 1).AddMonths(INT32_MIN), DateTime::MinValue);
  EXPECT_EQ(DateTime(2024, 1, 1).AddMonths(INT32_MAX), DateTime::MaxValue);
  EXPECT_EQ(-TimeSpan::MinValue, TimeSpan::MaxValue);
  EXPECT_EQ(DateTime::MaxValue.ToText("yyyy-MM-dd HH:mm:ss.fffffff"), "9999-12-31 23:59:59.9999999");
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST_F(TimeTest, MonthsClampTheDay) {
  EXPECT_EQ(DateTime(2024, 1, 31, 8).AddMonths(1), DateTime(2024, 2, 29, 8));
  EXPECT_EQ(DateTime(2024, 1, 15).AddMonths(-13), DateTime(2022, 12, 15));
  // 2025 has no 29 February, so the day moves back to the 28th and does not spill into March.
  EXPECT_EQ(DateTime(2024, 2, 29).AddMonths(12), DateTime(2025, 2, 28));
  EXPECT_EQ(DateTime(2024, 2, 29).dayOfWeek(), DayOfWeek::Thursday);
  EXPECT_EQ(DateTime(2024, 12, 31).dayOfYear(), 366);
}

TEST_F(TimeTest, BinaryFormKeepsMomentAndKind) {
  // The earliest local date is a special case: its moment in UTC may lie before the earliest possible date.
  for (const DateTime date :
       {DateTime(2024, 7, 1, 12), DateTime(2024, 7, 1, 12).WithKind(DateTime::Kind::Utc), Local(7, 1, 12),
        DateTime::MinValue.WithKind(DateTime::Kind::Local), DateTime::MaxValue}) {
    DateTime read;
    ASSERT_TRUE(DateTime::FromBinary(date.ToBinary(), read));
    EXPECT_EQ(read, date);
    EXPECT_EQ(read.kind(), date.kind());
  }
  // A local date is stored as its moment: 12:00 in Berlin in July is 10:00 UTC, which reads as
  // 19:00 once the zone is Tokyo.
  const int64_t stored = Local(7, 1, 12).ToBinary();
  Clock::zone("Asia/Tokyo");
  DateTime read;
  ASSERT_TRUE(DateTime::FromBinary(stored, read));
  EXPECT_EQ(read, Local(7, 1, 19));
  EXPECT_FALSE(DateTime::FromBinary(DateTime::MaxValue.ticks() + 1, read));
}

TEST_F(TimeTest, WritesDatesByPatternAndCulture) {
  const DateTime date(2024, 3, 7, 15, 4, 5);
  const auto in = [&](const char* culture, const char* pattern) {
    Culture found;
    EXPECT_TRUE(Culture::Find(culture, found)) << culture;
    return date.ToText(pattern, found);
  };
  EXPECT_EQ(date.ToText(), "03/07/2024 15:04:05");
  EXPECT_EQ(date.ToText("d"), "03/07/2024");
  EXPECT_EQ(date.ToText("M/d/yy"), "3/7/24");
  // The date has no stated kind, so zz writes the offset that the local zone has on that day.
  EXPECT_EQ(date.ToText("yyyy-MM-dd HH:mm:ss zz"), "2024-03-07 15:04:05 +01");
  EXPECT_EQ(date.WithKind(DateTime::Kind::Utc).ToText("o"), "2024-03-07T15:04:05.0000000Z");
  EXPECT_EQ(date.ToText("h:mm tt 'on' dddd"), "3:04 PM on Thursday");
  EXPECT_EQ(in("en-US", "d"), "3/7/2024");
  EXPECT_EQ(in("de-DE", "d"), "7.3.2024");
  EXPECT_EQ(in("en-GB", "d"), "07/03/2024");
  EXPECT_EQ(in("zh-CN", "d"), "2024/3/7");
  EXPECT_EQ(in("en-US", "M"), "March 7");
  // Polish needs two forms of the month's name: marca beside a day, marzec beside a year alone.
  EXPECT_EQ(in("pl-PL", "M"), "7 marca");
  EXPECT_EQ(in("pl-PL", "Y"), "marzec 2024");
}

TEST_F(TimeTest, ReadsDates) {
  const DateTime noon(2024, 3, 7, 12, 30);
  const auto read = [](const char* text) {
    DateTime date;
    // Failure is turned into MinValue, so one comparison covers both the result and the date. No
    // valid text below may stand for that date.
    return DateTime::Parse(text, date) ? date : DateTime::MinValue;
  };
  EXPECT_EQ(read("2024-03-07T12:30:00"), noon);
  EXPECT_EQ(read(" 2024-03-07 12:30 "), noon);
  EXPECT_EQ(read("3/7/2024 12:30:00 PM"), noon);
  EXPECT_EQ(read("2024-03-07T11:30:00Z"), noon);
  // 06:30 at five hours behind UTC is 11:30 UTC, which is 12:30 in Berlin.
  EXPECT_EQ(read("2024-03-07T06:30:00.250-05:00"), noon.AddMilliseconds(250));
  EXPECT_EQ(read("Thu, 07 Mar 2024 12:30:00 GMT"), noon);
  for (const char* bad : {"", "soon", "2024-02-30", "13/1/2024", "2024-03-07T25:00:00", "2024-03-07x"}) {
    EXPECT_EQ(read(bad), DateTime::MinValue) << bad;
  }
  DateTime exact;
  EXPECT_TRUE(DateTime::Parse("03-07-2024", "MM-dd-yyyy", exact));
  EXPECT_EQ(exact, noon.date());
  // MM and dd ask for two digits each when a pattern is given.
  EXPECT_FALSE(DateTime::Parse("3-7-2024", "MM-dd-yyyy", exact));
}

}  // namespace
}  // namespace engine

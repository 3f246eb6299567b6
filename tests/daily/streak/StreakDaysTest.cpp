#include "daily/streak/StreakDays.h"

#include <gtest/gtest.h>

#include <string>

#include "daily/streak/ZORStreakWeek.h"

namespace ZOR {
namespace {

using engine::DateTime;

const DateTime SUNDAY(2025, 6, 1, 12), WEDNESDAY(2025, 6, 4, 23, 59), FRIDAY(2025, 6, 6), SATURDAY(2025, 6, 7);

TEST(StreakDaysTest, CountsDaysWithoutAGap) {
  struct Case {
    const char* history;
    DateTime today;
    int32_t streak;
    const char* week = "";
  };
  const Case CASES[] = {
      {"", WEDNESDAY, 0},
      {"W", WEDNESDAY, 1},
      {"WWW-", WEDNESDAY, 3},
      {"WWW--", WEDNESDAY, 0},
      {"-WW-W", WEDNESDAY, 1},
      {"WFW", WEDNESDAY, 2},
      {"WBW", WEDNESDAY, 3},
      {"WFF-", WEDNESDAY, 1},
      {"WWWWWWW", SATURDAY, 7, "perfect"},
      {"FWWWWWW", SATURDAY, 6},
      {"WWWWWW-", SATURDAY, 6, "almost"},
      {"WWWWWW", FRIDAY, 6, "almost"},
      {"WWWWW-", FRIDAY, 5},
      {"WWWWWWW", FRIDAY, 7, "almost"},
  };
  for (const Case& one : CASES) {
    const ZORStreakDays days = ReadStreak(one.history, one.today);
    EXPECT_EQ(days.CountStreak(one.today), one.streak) << one.history;
    EXPECT_EQ(days.IsPerfectWeek(one.today), std::string_view(one.week) == "perfect") << one.history;
    EXPECT_EQ(days.IsAlmostPerfectWeek(one.today), std::string_view(one.week) == "almost") << one.history;
  }
}

TEST(StreakDaysTest, FreezesBridgeWhatWasMissedSinceTheLastWin) {
  struct Case {
    const char* history;
    int32_t freezes;
    size_t used;
    int32_t daysSince;  // since the last win or freeze
  };
  constexpr Case CASES[] = {{"", 3, 0, 739405}, {"W", 3, 0, 0},     {"W-", 3, 0, 1},
                            {"W--", 3, 1, 2},   {"W----", 2, 2, 4}, {"WF--", 3, 1, 2},
                            {"WFF-", 3, 0, 1},  {"W-F--", 3, 2, 2}, {"W-W", 3, 1, 0}};
  for (const Case& one : CASES) {
    const ZORStreakDays days = ReadStreak(one.history, WEDNESDAY);
    EXPECT_EQ(days.GetDaysToFreeze(WEDNESDAY, one.freezes).size(), one.used) << one.history;
    EXPECT_EQ(days.GetDaysSinceLastWinOrFreeze(WEDNESDAY), one.daysSince) << one.history;
  }
}

// A wrong clock may have saved wins in the future or years ago. Such wins must not count.
TEST(StreakDaysTest, OnlyTheLatestWinUpToTodayCounts) {
  ZORStreakDays days = ReadStreak("WW--", WEDNESDAY);
  days.won.insert({20010101, 20990101});
  EXPECT_EQ(days.GetLastWin(WEDNESDAY), DateTime(2025, 6, 2));
  EXPECT_EQ(days.GetDaysToFreeze(WEDNESDAY, 5), std::vector{DateTime(2025, 6, 3)});
}

// Each result has a letter for each day from Sunday to Saturday: W (won), F (frozen), G (brings a gift) or - (open).
// Every third day of a streak brings a gift.
TEST(StreakDaysTest, TheWeekShowsWhatWasAndWhatComes) {
  using Of = StreakWeekOf;
  using Gap = StreakWeekGap;
  struct Case {
    const char* history;
    DateTime today;
    Of week;
    Gap gap;
    bool hasEarnedFreeze;
    const char* shown;
  };
  const Case CASES[] = {
      {"WFW-", WEDNESDAY, Of::Today, Gap::None, false, "WFWG--G"},
      {"WFWW", WEDNESDAY, Of::Today, Gap::None, false, "WFWW--G"},
      {"WFWW", WEDNESDAY, Of::Today, Gap::Today, true, "WFWG--G"},
      {"W", WEDNESDAY, Of::Today, Gap::Today, false, "-----G-"},
      {"W-------", WEDNESDAY, Of::Today, Gap::None, false, "-----G-"},
      {"W-", WEDNESDAY, Of::Today, Gap::None, true, "--W-G--"},  // the freeze was earned yesterday, but not shown yet
      {"WWF-", WEDNESDAY, Of::Yesterday, Gap::Yesterday, false, "WW-G--G"},
      {"WWF-", WEDNESDAY, Of::Yesterday, Gap::None, false, "WWFG--G"},
      {"WWF-", SUNDAY, Of::Yesterday, Gap::Yesterday, false, "----WW-"},
      {"WWF-", SUNDAY, Of::Yesterday, Gap::None, false, "----WWF"},
      {"WWF-", SUNDAY, Of::Today, Gap::None, false, "G--G--G"},
  };
  for (const Case& one : CASES) {
    std::string shown;
    const auto states = GetStreakWeek(ReadStreak(one.history, one.today), one.today, one.week, one.gap,
                                      one.hasEarnedFreeze, [](int32_t streak) { return streak % 3 == 0; });
    for (const StreakDayState state : states) shown += "-WFGO"[static_cast<size_t>(state)];
    EXPECT_EQ(shown, one.shown) << one.history;
  }
}

}  // namespace
}  // namespace ZOR

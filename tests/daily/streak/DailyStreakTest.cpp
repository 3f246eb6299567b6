#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"

namespace ZOR {
namespace {

using engine::Clock;
using engine::DateTime;

// A Wednesday.
const DateTime NOON(2025, 6, 4, 12);

class DailyStreakTest : public FreshGame {
 protected:
  DailyStreakTest() { Clock::zone("UTC"); }

  // The game begins anew with what was saved, on a day counted from that Wednesday.
  void Begin(double day) {
    Restart();
    Clock::Hold(NOON.AddDays(day));
    Add<StillApp>();
    streak = Add<ZORDailyStreakManager>();
    SetField(*streak, "defaultDailyStreakEnabled", "true");
    SetField(*streak, "defaultStreakFreezeUnlock", "3");
    SetField(*streak, "defaultStreakFreezeOffset", "5");
    SetField(*streak, "defaultStreakRewardFrequency", std::to_string(frequency));
    SetField(*streak, "defaultStreakFreezeCapacity", std::to_string(capacity));
    streak->LoadMyData(saved);
    streak->DoFirstUpdate();
  }
  // The same game is still open, or begins anew.
  void GoTo(double day, bool isRestarted) {
    if (isRestarted) {
      End();
      Begin(day);
    } else {
      Clock::Hold(NOON.AddDays(day));
      streak->DoUpdate({3.0f, 3.0f});
    }
  }
  void Win() { streak->LogDailyWinStreak(ZORDateTime::Now(), true, true); }
  void End() { streak->SaveMyData(saved); }

  // The days up to today, a letter each: won, frozen, both, or neither.
  void BeginWith(int32_t today, std::string_view history) {
    std::string won, frozen;
    for (size_t i = 0; i < history.size(); ++i) {
      const double day = today - static_cast<double>(history.size() - 1 - i);
      const std::string date = NOON.AddDays(day).ToText("yyyyMMdd") + ",";
      if (history[i] == 'W' || history[i] == 'B') won += date;
      if (history[i] == 'F' || history[i] == 'B') frozen += date;
    }
    saved.SetString("dailyWinStreakWeekData", won + "x,");
    saved.SetString("dailyWinStreakFreezeWeekData", frozen);
    Begin(today);
  }

  int32_t capacity = 1;
  int32_t frequency = 2;  // of freezes
  ZORDictionaryStorage saved;
  engine::Ref<ZORDailyStreakManager> streak;
};

// Earned by the streaks 3, 5, 7 and so on, two at most.
TEST_F(DailyStreakTest, FreezesAreEarnedByStreaksAndSpentOnMissedDays) {
  struct Case {
    const char* days;  // won, won twice, only visited, or away
    int32_t streak;
    const char* freezes;
    bool showsHub = false;
  };
  constexpr Case CASES[] = {
      {"WW", 2, "0/2"},          {"WWW", 3, "1/2"},
      {"WW2", 3, "1/2"},         {"WWWvvv", 0, "0/2"},
      {"WWW-v", 3, "0/2", true}, {"WWW-W", 4, "0/2", true},
      {"WWW--W", 1, "0/2"},      {"WWWWW", 5, "2/2"},
      {"WWWWWWW", 7, "2/2"},     {"WWWWW--v", 5, "0/2", true},
      {"WWWWW-WW", 7, "2/2"},    {"WWWWW---v", 0, "0/2"},
  };
  for (const Case& one : CASES) {
    saved.DeleteAll();
    for (int32_t day = 0; one.days[day]; ++day) {
      if (one.days[day] == '-') continue;
      Begin(day);
      if (one.days[day] != 'v') Win();
      if (one.days[day] == '2') Win();
      End();
    }
    EXPECT_EQ(streak->GetCurrentStreak(), one.streak) << one.days;
    EXPECT_EQ(streak->streakFreezeInventory().GetFreezesAvailableDescription(), one.freezes) << one.days;
    EXPECT_EQ(streak->ShouldShowStreakHubStartup(), one.showsHub) << one.days;
  }
}

// The game is still open. The winning card may land after midnight.
TEST_F(DailyStreakTest, WhoWinsRightAfterAMissedDayKeepsTheStreak) {
  for (const double hoursUntilItLands : {0.0, 12.0}) {
    saved.DeleteAll();
    for (const int32_t day : {0, 1, 2}) {
      Begin(day);
      Win();
      End();
    }
    Clock::Hold(NOON.AddDays(4).AddHours(hoursUntilItLands));
    streak->LogDailyWinStreak(NOON.AddDays(4), true, true);
    EXPECT_EQ(streak->GetCurrentStreak(), 4) << hoursUntilItLands;
  }
}

// The game was killed before it could count the last win, and the player comes back after a missed day or two.
TEST_F(DailyStreakTest, AWinThatIsCountedDaysLaterIsWorthAsMuch) {
  for (const int32_t dayOfReturn : {6, 7}) {
    std::string ends[2];
    for (const bool isLate : {false, true}) {
      saved.DeleteAll();
      for (int32_t day = 0; day < 5; ++day) {
        Begin(day);
        if (day < 4 || !isLate) Win();
        End();
      }
      Begin(dayOfReturn);
      if (isLate) streak->LogDailyWinStreak(NOON.AddDays(4), true, true);
      streak->DoUpdate({3.0f, 3.0f});
      Win();
      ends[isLate] = std::to_string(streak->GetCurrentStreak()) + ", freezes " +
                     streak->streakFreezeInventory().GetFreezesAvailableDescription();
    }
    EXPECT_EQ(ends[false], ends[true]) << dayOfReturn;
  }
}

TEST_F(DailyStreakTest, TheNextFreezeIsAlwaysAhead) {
  ZORStreakFreezeInventory freezes;
  freezes.Configure(7, 7, 3, 3);
  const std::pair<int32_t, int32_t> NEXT[] = {{0, 3}, {2, 3}, {3, 7}, {6, 7}, {7, 14}, {13, 14}, {14, 21}};
  for (const auto& [streak, next] : NEXT) EXPECT_EQ(freezes.GetNextAwardStreak(streak), next) << streak;
  EXPECT_EQ(freezes.GetFreezesAvailableExcludeYesterdayDescription(), "1/6");
  freezes.Configure(0, 7, 3, 3);
  EXPECT_EQ(freezes.GetNextAwardStreak(3), -1);
}

TEST_F(DailyStreakTest, ForgetsTheOldestDaysInTheEnd) {
  BeginWith(0, std::string(ZORDailyStreakManager::ACTIVITY_DATES_SIZE_LIMIT - 1, 'W') + "-");
  Win();
  EXPECT_EQ(streak->highestWinStreak(), 7305);
  EXPECT_EQ(streak->GetCurrentStreak(), 7305 - 730);
}

TEST_F(DailyStreakTest, SupportRaisesAStreakAndNeverLowersIt) {
  BeginWith(0, "WWWW-");
  const auto restore = [this](const std::string& text) {
    streak->AttemptRestoreStreakFromUrl(text, ZORDailyStreakManager::STREAK_RESTORE_MD5_SALT.CalcHash(text));
    return streak->GetCurrentStreak();
  };
  for (const char* refused : {"0", "-3", "abc", "", "3", "99999999999"}) EXPECT_EQ(restore(refused), 4) << refused;
  streak->AttemptRestoreStreakFromUrl("9", "");
  EXPECT_EQ(streak->GetCurrentStreak(), 4);

  EXPECT_EQ(restore("6"), 6);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1) << "only 5 is new and earns one";
  EXPECT_FALSE(streak->IsActivityLogged(ZORDateTime::Now()));
  Win();
  EXPECT_EQ(streak->GetCurrentStreak(), 7);
  EXPECT_EQ(restore("9"), 9);
  EXPECT_TRUE(streak->IsActivityLogged(ZORDateTime::Now())) << "as it was";
  EXPECT_EQ(restore("2000000000"), 7304);
}

TEST_F(DailyStreakTest, TwoDevicesMakeOneStreak) {
  ZORDictionaryStorage cloud;
  BeginWith(0, "WWWW-");
  Win();
  streak->SaveFreeToOrvaneCloudData(cloud);

  saved.DeleteAll();
  BeginWith(0, "WW-----");
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->GetCurrentStreak(), 7);
  EXPECT_EQ(streak->highestWinStreak(), 7);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 2) << "for three days there, and for seven together";

  streak->ResetPlayerAccountData();
  EXPECT_EQ(streak->GetCurrentStreak() + streak->highestWinStreak(), 0);
  EXPECT_EQ(streak->GetLastStreakDayIndex(), -1);
}

// The freeze that the account holds counts as soon as the device knows of it.
TEST_F(DailyStreakTest, WhoMissesADayAndGoesOnElsewhereKeepsTheStreak) {
  for (const int32_t day : {0, 1, 2}) {
    Begin(day);
    Win();
    End();
  }
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  saved.DeleteAll();
  Begin(4);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  Win();
  EXPECT_EQ(streak->GetCurrentStreak(), 4);
}

// The winning card may land after midnight, but the day after has still to be won.
TEST_F(DailyStreakTest, AWinOfLastNightWinsNoDayElsewhere) {
  Begin(0);
  const DateTime lastNight = ZORDateTime::Now();
  Clock::Hold(NOON.AddHours(12));
  streak->LogDailyWinStreak(lastNight, true, true);
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  saved.DeleteAll();
  Begin(1);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->GetCurrentStreak(), 1);
  EXPECT_FALSE(streak->IsActivityLogged(ZORDateTime::Now()));
}

// A tablet whose battery was empty knows of days that its clock has still to reach.
TEST_F(DailyStreakTest, AClockThatStoodStillSpendsNoFreezeForGood) {
  for (const bool hasWonInAWrongYear : {false, true}) {
    SCOPED_TRACE(hasWonInAWrongYear);
    saved.DeleteAll();
    if (hasWonInAWrongYear) {
      Begin(300);
      Win();
      End();
    }
    ZORDictionaryStorage cloud;
    for (const int32_t day : {0, 1, 5, 6, 7, 8, 9, 10, 11, 12, 13}) {
      Begin(day);
      Win();
      cloud.DeleteAll();
      streak->SaveFreeToOrvaneCloudData(cloud);
      End();
    }
    const int32_t freezes = streak->streakFreezeInventory().freezesAvailable();
    EXPECT_GT(freezes, 0);
    saved.DeleteAll();
    Begin(1);
    Win();
    End();
    Begin(4);
    streak->MergeNewDataFromCloud(cloud, nullptr);
    End();
    Begin(14);
    EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), freezes);
    EXPECT_EQ(streak->GetCurrentStreak(), 9);
  }
}

// What was won here before the clock stood still is no win of the days since.
TEST_F(DailyStreakTest, AClockThatStoodStillWinsNoMissedDay) {
  ZORDictionaryStorage cloud;
  for (const int32_t lastDay : {12, 3}) {  // there, then here
    saved.DeleteAll();
    for (int32_t day = 0; day <= lastDay; ++day) {
      Begin(day);
      Win();
      End();
    }
    if (lastDay == 12) streak->SaveFreeToOrvaneCloudData(cloud);
  }
  streak->MergeNewDataFromCloud(cloud, nullptr);
  End();
  Begin(17);
  EXPECT_EQ(streak->GetCurrentStreak(), 0);
}

// A look at the game there is enough to spend them.
TEST_F(DailyStreakTest, AnotherDeviceWhoseClockIsAheadSpendsNoFreezeHere) {
  for (int32_t day = 0; day < 3; ++day) {
    Begin(day);
    Win();
    End();
  }
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
  Begin(12);
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  saved.DeleteAll();
  Begin(3);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->GetCurrentStreak(), 3);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
}

// On a tablet that is already in the next day when it hears of a win.
TEST_F(DailyStreakTest, AFreezeComesBackOnce) {
  ZORDictionaryStorage before, after;
  for (int32_t day = 0; day < 4; ++day) {
    Begin(day);
    Win();
    streak->SaveFreeToOrvaneCloudData(day < 3 ? before : after);
    End();
  }
  ZORDictionaryStorage phone, tablet;
  streak->SaveMyData(phone);
  saved.DeleteAll();
  Begin(4);
  streak->MergeNewDataFromCloud(before, nullptr);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 0);
  streak->MergeNewDataFromCloud(after, nullptr);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
  streak->SaveFreeToOrvaneCloudData(tablet);
  Begin(3);
  streak->LoadMyData(phone);
  streak->MergeNewDataFromCloud(tablet, nullptr);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
}

TEST_F(DailyStreakTest, ADayThatBothDevicesHaveFrozenCostsOneFreeze) {
  BeginWith(6, "WWWWWF-");
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  cloud.SetInt("StreakFreezeFreezesAvailable", 2);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 2);
}

// There they seem to be still to come.
TEST_F(DailyStreakTest, ADeviceWhoseClockWasBehindForgetsNoFrozenDay) {
  BeginWith(16, "WWWWWWWWWWWWWWFF-");
  EXPECT_EQ(streak->GetCurrentStreak(), 14);
  ZORDictionaryStorage cloud, answer;
  streak->SaveFreeToOrvaneCloudData(cloud);
  cloud.SetDateTime("lastWinDate", NOON.AddDays(13));
  saved.DeleteAll();
  Begin(6);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  streak->SaveFreeToOrvaneCloudData(answer);
  EXPECT_EQ(answer.GetString("dailyWinStreakFreezeWeekData", ""), cloud.GetString("dailyWinStreakFreezeWeekData", "-"));
}

TEST_F(DailyStreakTest, TheCloudGivesNoSpentFreezeBack) {
  for (int32_t day = 0; day < 5; ++day) {
    Begin(day);
    Win();
    End();
  }
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  Begin(6);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
}

// What players do with their clock costs them no freeze, and no day that they have won. It is wrong once or twice, over
// a restart or not, with a win there or not; then it is right, and the next day is won.
TEST_F(DailyStreakTest, AClockThatJumpsBurnsNoFreeze) {
  using Jumps = std::vector<int32_t>;
  for (const Jumps& jumps : {Jumps{3},
                             {2},
                             {-9},
                             {-15},  // after two days that were missed
                             {-3000},
                             {-3000, -2997},
                             {365},
                             {3, 365},
                             {-9, 3},
                             {3, 0, 3},
                             {-3, 1, -9},
                             {365, 1, 730},
                             {365, 0, 367},  // and a day between these
                             {-3000, 0, -1000}}) {
    for (const bool isRestarted : {false, true}) {
      for (const bool isWonThere : {false, true}) {
        const auto name =
            ::testing::PrintToString(jumps) + (isRestarted ? " restarted" : "") + (isWonThere ? " won" : "");
        saved.DeleteAll();
        BeginWith(0, "W--W--WWWWFWWWWWFWW");
        saved.SetInt("StreakFreezeFreezesAvailable", 2);
        Begin(0);
        for (const int32_t day : jumps) {
          GoTo(day, isRestarted);
          if (isWonThere) Win();
        }
        for (const int32_t day : {0, 1, 2, 3}) {
          GoTo(day, isRestarted);
          Win();
        }
        EXPECT_EQ(streak->GetCurrentStreak(), 14) << name;
        EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 2) << name;
      }
    }
  }
}

TEST_F(DailyStreakTest, DaysThatWereWonByAWrongClockKeepTheStreak) {
  struct Case {
    const char* what;
    const char* days;  // won or missed, in small letters by a wrong clock
    int32_t streak;
  };
  const Case cases[] = {
      {"each day", "WWWWWWWWwwwwwW", 14},
      {"longer than half the way that it was off", "WWWWWWWWwwwwwwwwwwwwwwwwwwW", 27},
      {"two weeks after the battery was empty", "WWWWWWWW--------------wwwwwW", 6},
      {"only one of the days", "WWWWWWWWw----W", 2},
      {"but for two days, which freezes bridge", "WWWWWWWWwwwwww--wwwwW", 19},
      {"a look by the wrong clock, weeks before the player was away", "WWWWWWWWvWWWWWWWWWWWWWWWWWWWW--------------W",
       1},
  };
  for (const auto& [what, days, expected] : cases) {
    for (const int32_t daysOff : {31, -30, 400}) {
      saved.DeleteAll();
      int32_t today = 0;
      for (const char day : std::string_view(days)) {
        if (day != '-') {
          Begin(today + (std::islower(day) ? daysOff : 0));
          if (day != 'v') Win();
          End();
        }
        ++today;
      }
      EXPECT_EQ(streak->GetCurrentStreak(), expected) << what << ", " << daysOff;
      EXPECT_FALSE(streak->IsActivityLogged(NOON.AddDays(today))) << what << ", " << daysOff;
    }
  }
}

// A wrong day is a more usual mistake than a wrong year.
TEST_F(DailyStreakTest, ADateThatWasSomeDaysOffKeepsTheStreak) {
  for (const int32_t daysOff : {-7, -5, -3, 3, 5, 7}) {
    for (const int32_t numDaysOff : {1, 2, 4}) {
      saved.DeleteAll();
      for (int32_t day = 0; day < 16; ++day) {
        Begin(day >= 10 && day < 10 + numDaysOff ? day + daysOff : day);
        Win();
        End();
      }
      EXPECT_EQ(streak->GetCurrentStreak(), 16) << daysOff << " days off for " << numDaysOff;
    }
  }
}

// A battery that is dying.
TEST_F(DailyStreakTest, AClockThatIsWrongTwiceInAWeekKeepsTheStreak) {
  capacity = 3;
  for (const int32_t first : {4, 7, -4, 40}) {
    for (const int32_t second : {5, 40, 400, -5, -40}) {
      saved.DeleteAll();
      for (int32_t day = 0; day < 23; ++day) {
        Begin(day + (day == 16 ? first : day >= 18 && day < 21 ? second : 0));
        Win();
        End();
      }
      EXPECT_GE(streak->GetCurrentStreak(), 23) << first << " days off, and then " << second;
    }
  }
}

TEST_F(DailyStreakTest, ALookByAWrongClockCostsNothingWhenDaysAreMissedLater) {
  capacity = 2;
  for (const double daysOff : {0.0, 3.0, 4.0, -3.0, -4.0}) {
    saved.DeleteAll();
    for (const int32_t day : {0, 1, 2, 3, 4, 5, 6, 7, 10}) {
      if (day == 6) {
        Begin(day - 0.3 + daysOff);
        End();
      }
      Begin(day);
      Win();
      End();
    }
    EXPECT_EQ(streak->GetCurrentStreak(), 9) << daysOff;
  }
}

// The same days with a right clock and with one that is wrong for a while, or twice, at any hours, over restarts or
// not.
TEST_F(DailyStreakTest, NoWrongClockCostsADayOrAFreeze) {
  engine::Random random(1);
  for (int life = 0; life < 500; ++life) {
    const int32_t numDays = random.Next(4, 30), from = random.Next(2, numDays - 1), to = from + random.Next(0, 10);
    const double daysOff = random.NextFloat(8.1f, random.Next(0, 2) == 0 ? 40.0f : 4000.0f) * (life % 2 == 0 ? 1 : -1);
    capacity = random.Next(1, 4);
    const int32_t numDaysAway = random.Next(0, 4);  // from the last wrong day on
    std::vector<double> wins;
    for (int32_t day = 0; day < numDays; ++day) {
      const bool isAway = random.Next(0, 12) == 0 || (day >= to && day < to + numDaysAway);
      if (!isAway || day == numDays - 1) wins.push_back(day + random.NextFloat(-0.4f, 0.4f));
    }
    const bool isRestarted = random.Next(0, 2) == 0;
    int32_t streaks[2], freezes[2];
    for (const bool isWrong : {false, true}) {
      saved.DeleteAll();
      Begin(wins.front());
      for (const double time : wins) {
        const bool isOff = isWrong && time > from && time < to && time < numDays - 2;
        const double shown = !isOff ? time : time + daysOff * (life % 3 == 0 && time > from + 2 ? -2 : 1);
        GoTo(shown, isRestarted);
        Win();
      }
      streaks[isWrong] = streak->GetCurrentStreak();
      freezes[isWrong] = streak->streakFreezeInventory().freezesAvailable();
    }
    EXPECT_GE(streaks[true], streaks[false])
        << "life " << life << ", off by " << daysOff << ", day " << from << " to " << to;
    if (streaks[true] == streaks[false]) EXPECT_GE(freezes[true], freezes[false]) << life;
  }
}

// Up to three times in a life, with right days between them. Who only looks in by the wrong dates may also have missed
// some days.
TEST_F(DailyStreakTest, ClocksThatWereWrongChangeNothing) {
  struct Visit {
    double time, daysOff;
    bool wins;
  };
  for (int life = 0; life < 100; ++life) {
    engine::Random random(life);
    const bool winsByThem = life % 2 == 0, isRestarted = life % 3 == 0;
    capacity = random.Next(1, 4);
    std::vector<Visit> visits;
    const int32_t numTimes = life % 10 < 1 ? 60 : 8;  // the oldest wins are settled in longer ones
    for (int32_t time = 0; time < numTimes; ++time) {
      const bool isWrong = time % 2 == 1 && time < numTimes - 1 && (time < 7 || time % 9 == 0);
      const double size = random.NextFloat(3.0f, random.Next(0, 2) == 0 ? 12.0f : 4000.0f);
      const double daysOff = isWrong ? size * (random.Next(0, 2) == 0 ? 1 : -1) : 0.0;
      for (int32_t i = random.Next(isWrong ? 1 : 2, 7); i > 0; --i) {
        const double day = visits.empty() ? 0.0 : std::floor(visits.back().time + 0.5) + 1.0;
        const double at = day + random.NextFloat(-0.4f, 0.3f);
        if (isWrong) visits.push_back({at, daysOff, winsByThem});
        if (!isWrong || !winsByThem) visits.push_back({at + 0.1, 0.0, winsByThem || random.Next(0, 8) > 0});
      }
    }
    std::string ends[2];
    for (const bool isWrong : {false, true}) {
      saved.DeleteAll();
      Begin(visits.front().time);
      for (const Visit& visit : visits) {
        if (!isWrong && visit.daysOff != 0.0 && !visit.wins) continue;
        const double shown = visit.time + (isWrong ? visit.daysOff : 0.0);
        GoTo(shown, isRestarted);
        if (visit.wins) Win();
      }
      ends[isWrong] = std::to_string(streak->GetCurrentStreak()) + ", freezes " +
                      streak->streakFreezeInventory().GetFreezesAvailableDescription();
    }
    EXPECT_EQ(ends[true], ends[false]) << life;
  }
}

// For a clock that is some hours off, an evening and the next morning are one day. Who has won then only looks in when
// the clock is right again.
TEST_F(DailyStreakTest, EachWinByAWrongClockKeepsADay) {
  for (const double daysOff : {0.0, -2000.4, -2000.6}) {
    saved.DeleteAll();
    for (const double day : {0.0, 1.0, 2.0 + daysOff, 2.8 + daysOff, 3.0, 4.0}) {
      Begin(day);
      if (day != 3.0) Win();
      End();
    }
    EXPECT_EQ(streak->GetCurrentStreak(), 5) << daysOff;
  }
}

TEST_F(DailyStreakTest, AClockThatIsWrongAgainAndAgainKeepsTheStreak) {
  constexpr int32_t OLD = -9000, LOOK = 100000;  // nothing is won at a look
  struct Case {
    const char* what;
    std::vector<int32_t> days;
    int32_t streak;
  };
  const Case cases[] = {
      {"the same old date whenever the battery is empty", {0, 1, 2, 3, 4, OLD, OLD + 1, OLD + 2, OLD, OLD + 1, 10}, 11},
      {"an old date, then a wrong month", {0, 1, 2, 3, 4, OLD, OLD + 1, 40, 8}, 9},
      {"a wrong year, then an old date", {0, 1, 2, 3, 4, 370, 371, OLD, 8}, 9},
      {"from the first win on", {0 + LOOK, 401, 402, 403, 4}, 4},
      {"as at the first start", {31 + LOOK, 1, 2, 3, 4, 5, 37, 38, 8}, 8},
      {"up to the day on which the streak began", {0, 1, 2, 3, 4, 5, -2, -1, 8, 10}, 10},
      {"right again on the day of the last win", {0, 1, 2, 3, 5, 6, 408, 409, 9 + LOOK, 10}, 9},
  };
  for (const auto& [what, days, expected] : cases) {
    saved.DeleteAll();
    for (const int32_t day : days) {
      Begin(day % LOOK);
      if (day < LOOK) Win();
      End();
    }
    EXPECT_EQ(streak->GetCurrentStreak(), expected) << what;
  }
}

// The player was away for longer than the clock had been ahead.
TEST_F(DailyStreakTest, NoAbsenceAfterAWrongClockHidesWonDays) {
  for (int32_t day = 0; day < 20; ++day) {
    Begin(day + (day == 5 ? 12 : 0));
    Win();
    End();
  }
  Begin(35);
  for (int32_t day = 0; day < 20; ++day) EXPECT_TRUE(streak->IsActivityLogged(NOON.AddDays(day))) << day;
}

// The freeze of the day before is thawed when the clock goes back.
TEST_F(DailyStreakTest, AWinByAClockThatIsBehindHidesNoMissedDay) {
  BeginWith(0, "WWWWW-");
  saved.SetInt("StreakFreezeFreezesAvailable", 1);
  for (const int32_t day : {1, -9000, 2}) {
    Begin(day);
    if (day != 1) Win();
    End();
  }
  EXPECT_EQ(streak->GetCurrentStreak(), 7);
}

TEST_F(DailyStreakTest, AWinByAClockThatIsRightAgainOnTheSameDayCounts) {
  for (const int32_t daysOff : {0, 40, -9000}) {
    saved.DeleteAll();
    for (const int32_t day : {0, 1, 2 + daysOff}) {
      Begin(day);
      Win();
      End();
    }
    for (const int32_t day : {2, 3}) {
      Begin(day);
      End();
    }
    EXPECT_EQ(streak->GetCurrentStreak(), 3) << daysOff;
    EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1) << daysOff;
  }
}

// It knows of days that this clock has still to reach, and that may come as news more than once.
TEST_F(DailyStreakTest, NewsFromAnotherDeviceCostNoDayThatWasWonByAWrongClock) {
  ZORDictionaryStorage cloud;
  for (int32_t day = 0; day < 14; ++day) {
    const bool isWrong = day >= 8 && day < 13;
    Begin(day - (isWrong ? 30 : 0));
    if (isWrong) streak->MergeNewDataFromCloud(cloud, nullptr);
    Win();
    if (!isWrong) streak->SaveFreeToOrvaneCloudData(cloud);
    End();
  }
  EXPECT_EQ(streak->GetCurrentStreak(), 14);
}

// The day before the wrong date was missed once, and today isn't won yet.
TEST_F(DailyStreakTest, AVisitWithAClockThatWasBehindCostsNoFreeze) {
  for (const int32_t daysBehind : {3, 6, 9, 12, 15}) {
    BeginWith(0, "W--W--W--W--W--WWW-");
    End();
    saved.SetInt("StreakFreezeFreezesAvailable", 2);
    Begin(-daysBehind);
    End();
    Begin(0);
    EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 2) << daysBehind;
  }
}

// The day before that win is missed when it comes, and the player returns after both.
TEST_F(DailyStreakTest, AWinByAClockThatWasAheadHidesNoMissedDay) {
  BeginWith(0, "WWWWWWWW");
  saved.SetInt("StreakFreezeFreezesAvailable", 2);
  Begin(0);
  for (const int32_t day : {12, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}) {
    End();
    Begin(day);
    Win();
  }
  const int32_t before = streak->GetCurrentStreak();
  End();
  Begin(13);
  EXPECT_TRUE(streak->IsDateFrozen(NOON.AddDays(11)));
  EXPECT_GE(streak->GetCurrentStreak(), before);
}

TEST_F(DailyStreakTest, ADayThatAClockWonAheadOfItsTimeStillEarnsItsFreeze) {
  for (const int32_t day : {2, 0, 1, 2}) {
    Begin(day);
    Win();
    End();
  }
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
}

TEST_F(DailyStreakTest, ADayThatWasWonOnOneDeviceIsFrozenOnNone) {
  struct Case {
    const char *there, *here;
    int32_t freezesThere, freezesHere, freezes;
  };
  for (const Case& c : {Case{"WWWWWWWW", "WWWWWWFF", 2, 0, 2},   // its clock is ahead
                        {"WWWWWWFW-", "WWWWWWWF-", 0, 0, 1}}) {  // neither had a network when it was won there
    const auto begin = [&](const char* history, int32_t freezes) {
      saved.SetInt("StreakFreezeFreezesAvailable", freezes);
      BeginWith(0, history);
    };
    begin(c.there, c.freezesThere);
    ZORDictionaryStorage cloud;
    streak->SaveFreeToOrvaneCloudData(cloud);
    begin(c.here, c.freezesHere);
    for (int time = 0; time < 2; ++time) streak->MergeNewDataFromCloud(cloud, nullptr);
    EXPECT_EQ(streak->GetCurrentStreak(), 8) << c.here;
    EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), c.freezes) << c.here;
  }
}

// The last win was at 23:00, by a clock that the flight takes into another day.
TEST_F(DailyStreakTest, AFlightFreezesNoWonDay) {
  for (const char* zone : {"Pacific/Auckland", "Pacific/Honolulu"}) {
    saved.DeleteAll();
    BeginWith(0, "WW-");
    Clock::Hold(DateTime(2025, 6, 4, 23));
    Win();
    streak->SetLastSeenWinAnimationsDay(Clock::Now());
    End();
    Clock::zone(zone);
    Clock::Wait(3 * 3600.0);
    streak->LoadMyData(saved);
    streak->DoFirstUpdate();
    EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1) << zone;
    EXPECT_EQ(streak->GetLastStreakDayIndex(), 3) << zone;
    EXPECT_GE(streak->GetCurrentStreak(), 2) << zone;
    EXPECT_EQ(streak->HasSeenDailyStreakAnimationsToday(), Clock::Now().day() == 4) << zone;
    Clock::zone("UTC");
  }
}

// It is the evening before again, and the last streak has ended weeks ago.
TEST_F(DailyStreakTest, AFlightBackOverMidnightChangesNoStreak) {
  std::string ends[2];
  for (const bool hasFlown : {false, true}) {
    saved.DeleteAll();
    for (int32_t day = 0; day < 29; ++day) {
      if (day >= 10 && day < 16) continue;
      for (const int32_t shown : {day, day - 1}) {
        if (shown < day && (!hasFlown || day != 27)) continue;
        Begin(shown);
        Win();
        End();
      }
    }
    ends[hasFlown] = std::to_string(streak->GetCurrentStreak()) + ", freezes " +
                     streak->streakFreezeInventory().GetFreezesAvailableDescription();
  }
  EXPECT_EQ(ends[true], ends[false]);
}

// The game was killed before it could count it, and the next one follows soon.
TEST_F(DailyStreakTest, NoWrongClockForgetsTheWinAfterALateOne) {
  for (int32_t day = 0; day < 7; ++day) {
    Begin(day);
    if (day == 4) streak->LogDailyWinStreak(NOON.AddDays(3), true, true);
    if (day != 3) Win();
    End();
  }
  Begin(40);
  End();
  Begin(6);
  EXPECT_EQ(streak->GetCurrentStreak(), 7);
}

// Of more than 120 wins, the oldest are settled, which may happen by a wrong clock.
TEST_F(DailyStreakTest, AClockThatIsWrongAgainAfterWeeksKeepsTheStreak) {
  for (const int32_t daysOff : {365, 31, -400}) {
    for (int32_t secondTime = 58; secondTime < 60; ++secondTime) {
      saved.DeleteAll();
      for (int32_t day = 0; day < 80; ++day) {
        const int32_t off = day == 24 || day == 25 ? 10 : day == secondTime || day == secondTime + 1 ? daysOff : 0;
        for (const double time : {-0.2, 0.3}) {
          Begin(day + time + off);
          Win();
          End();
        }
      }
      EXPECT_EQ(streak->GetCurrentStreak(), 80) << daysOff << " on day " << secondTime;
    }
  }
}

TEST_F(DailyStreakTest, ALookByAWrongClockChangesNoLongLife) {
  std::string ends[2];
  for (const bool hasLooked : {false, true}) {
    saved.DeleteAll();
    for (int32_t day = 0; day < 150; ++day) {
      if (day % 29 == 28) continue;
      if (day == 100 && hasLooked) {
        Begin(day + 59);
        End();
      }
      Begin(day);
      Win();
      End();
      ends[hasLooked] += std::to_string(streak->GetCurrentStreak()) + " ";
    }
  }
  EXPECT_EQ(ends[true], ends[false]);
}

// A freeze has bridged day 166. By the dates of day 200, all wins of two months might make up for it.
TEST_F(DailyStreakTest, NoMissedDayMakesWeeksWrong) {
  for (int32_t day = 0; day < 270; ++day) {
    if (day == 166) continue;
    Begin(day == 262 ? 0 : day == 200 || day == 201 ? day - 61 : day);
    Win();
    End();
  }
  EXPECT_EQ(streak->GetCurrentStreak(), 269);
}

// Else the new streak might be wrong, and its wins stand for the days of the break.
TEST_F(DailyStreakTest, SecondWinsOfADayFillNoBreak) {
  for (const double day : {0.0, 8.0, 9.0, 10.0, 11.0, 12.0, 12.3, 13.0, 14.0 - 5.6, 15.0}) {
    Begin(day);
    Win();
    End();
  }
  EXPECT_EQ(streak->GetCurrentStreak(), 8);
}

// However many days were missed, an old date from an empty battery isn't the right one.
TEST_F(DailyStreakTest, NoSingleWinMakesAllOthersWrong) {
  capacity = 3;
  frequency = 7;
  std::string ends[2];
  for (const bool isEmpty : {false, true}) {
    saved.DeleteAll();
    int32_t day = 0;
    for (int32_t win = 1; win < 140; ++win) {
      Begin(win == 70 && isEmpty ? -3000 : day);
      Win();
      End();
      if (win != 70) ends[isEmpty] += std::to_string(streak->GetCurrentStreak()) + " ";
      day += win == 10 ? 15 : win == 63 ? 2 : win > 70 && win % 8 == 6 ? 3 : 1;
    }
  }
  EXPECT_EQ(ends[true], ends[false]);
}

// The first wrong date is just as old as what is settled then.
TEST_F(DailyStreakTest, NoWrongClockIsSettled) {
  for (int32_t firstDay = 50; firstDay < 70; firstDay += 2) {
    saved.DeleteAll();
    for (int32_t day = 0; day < 130; ++day) {
      Begin(day - (day >= firstDay && day < firstDay + 6 ? 4 : 0));
      Win();
      End();
    }
    Begin(1000);  // a look
    End();
    Begin(130);
    EXPECT_EQ(streak->GetCurrentStreak(), 130) << firstDay;
  }
}

TEST_F(DailyStreakTest, SkipsWhatIsNoDay) {
  saved.SetString("dailyWinStreakWeekData", "20250230,0,-5,x,,10101,99999999,20250603");
  Begin(0);
  EXPECT_EQ(streak->days().won, ZORStreakDays::Days{20250603});
}

}  // namespace
}  // namespace ZOR

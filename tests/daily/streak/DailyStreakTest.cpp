#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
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

  // Restarts the game with its saved values, this number of days after NOON.
  void Begin(double day) {
    Restart();
    Clock::Hold(NOON.AddDays(day));
    Add<StillApp>();
    streak = Add<ZORDailyStreakManager>();
    SetField(*streak, "defaultDailyStreakEnabled", "true");
    SetField(*streak, "defaultStreakFreezeUnlock", "3");
    SetField(*streak, "defaultStreakFreezeOffset", "5");
    SetField(*streak, "defaultStreakRewardFrequency", "2");
    SetField(*streak, "defaultStreakFreezeCapacity", "1");
    streak->LoadMyData(saved);
    streak->DoFirstUpdate();
  }
  void Win() { streak->LogDailyWinStreak(ZORDateTime::Now(), true, true); }
  void End() { streak->SaveMyData(saved); }

  // Starts the game with a history that ends today and has a letter for each day: W (won), F (frozen), B (both) or -
  // (neither).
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

  ZORDictionaryStorage saved;
  engine::Ref<ZORDailyStreakManager> streak;
};

// Streaks of 3, 5, 7 days and so on earn a freeze, and the player can keep two.
TEST_F(DailyStreakTest, FreezesAreEarnedByStreaksAndSpentOnMissedDays) {
  struct Case {
    const char* days;  // W: won, 2: won twice, v: only visited, -: away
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

// The game stays open during the missed day. The winning card may land after midnight.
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

TEST_F(DailyStreakTest, TheNextFreezeNeedsALongerStreak) {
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
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);

  streak->ResetPlayerAccountData();
  EXPECT_EQ(streak->GetCurrentStreak() + streak->highestWinStreak(), 0);
  EXPECT_EQ(streak->GetLastStreakDayIndex(), -1);
}

// The streak of three days has earned a freeze, which makes up for one missed day. The other device gets both from the
// cloud.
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

// The winning card lands after midnight, but only the day before counts as won.
TEST_F(DailyStreakTest, AWinAroundMidnightCountsForOneDayOnAllDevices) {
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

// The tablet uses a streak freeze for a day before it hears that the phone has won on that day.
TEST_F(DailyStreakTest, AFreezeForADayThatWasWonElsewhereComesBackOnce) {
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

TEST_F(DailyStreakTest, AChangedClockCostsNoFreeze) {
  BeginWith(0, "WW-");
  Clock::Hold(NOON);
  Win();
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
  // The player sets the clock back by years and wins. The next day the clock is right again.
  End();
  Begin(-3000);
  Win();
  End();
  Begin(1);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
  EXPECT_EQ(streak->GetCurrentStreak(), 3);
  // The clock goes two days ahead, which uses a freeze, and back again, which returns the freeze.
  Clock::Hold(NOON.AddDays(3));
  streak->DoUpdate({3.0f, 3.0f});
  Clock::Hold(NOON.AddDays(1));
  streak->DoUpdate({3.0f, 3.0f});
  EXPECT_EQ(streak->GetCurrentStreak(), 3);
  EXPECT_EQ(streak->streakFreezeInventory().freezesAvailable(), 1);
}

// Each device was offline while the player used the other one.
TEST_F(DailyStreakTest, ADayThatWasWonOnOneDeviceIsFrozenOnNone) {
  BeginWith(0, "WWWWWWFW-");
  ZORDictionaryStorage cloud;
  streak->SaveFreeToOrvaneCloudData(cloud);
  BeginWith(0, "WWWWWWWF-");
  streak->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(streak->GetCurrentStreak(), 8);
}

// The player wins at 23:00 and then flies to another time zone, where the date is different. The won day still counts.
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

// After the flight, the clock shows the evening before again, and the player wins once more.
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

TEST_F(DailyStreakTest, IgnoresSavedTextsThatAreNoDates) {
  saved.SetString("dailyWinStreakWeekData", "20250230,0,-5,x,,10101,99999999,20250603");
  Begin(0);
  EXPECT_EQ(streak->days().won, ZORStreakDays::Days{20250603});
}

}  // namespace
}  // namespace ZOR

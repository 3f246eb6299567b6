#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesCrownRestore.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum ZORDailyChallengeStatus;
using Archives = ZORDailyChallengesArchives;
using Trophy = ZORDailyChallengeTrophyType;

class ChallengesArchivesTest : public FreshGame {
 protected:
  void WinFirstDays(int32_t year, int32_t month, int32_t count) {
    for (int32_t day = 1; day <= count; ++day) archives.SetDataForDay({year, month, day}, CompletedLate, 100, 60, 40);
  }
  ZORDictionaryStorage Save(Archives& from) {
    ZORDictionaryStorage store;
    from.SaveMyData(store);
    return store;
  }

  const DateTime day{2025, 6, 4};
  Archives archives;
};

TEST_F(ChallengesArchivesTest, ADayKeepsItsBestStatusAndFigures) {
  const struct {
    ZORDailyChallengeStatus first, second, result;
  } cases[] = {{CompletedLate, CompletedOnTime, CompletedOnTime},
               {CompletedOnTime, CompletedLate, CompletedOnTime},
               {CompletedOnTime, CompletedLatePerfect, CompletedLatePerfect},
               {Viewed, CompletedLate, CompletedLate},
               {Viewed, Attempted, Attempted},
               {Attempted, Viewed, Attempted}};
  for (const auto& c : cases) {
    Archives own, cloud;
    own.SetDataForDay(day, c.first, 100, 60, 40);
    cloud.SetDataForDay(day, c.second, 90, 50, 41);
    own.MergeNewDataFromCloud(cloud);
    const auto* const merged = own.GetArchiveForDay(day.AddHours(23));
    EXPECT_EQ(merged->status, c.result);
    EXPECT_EQ(merged->score, 100);
    EXPECT_EQ(merged->time, 50);
    EXPECT_EQ(merged->moves, 40);
  }
}

TEST_F(ChallengesArchivesTest, SeeingAndBeginningADayIsNotWinningIt) {
  EXPECT_FALSE(archives.hasPlayedAnyChallenges());
  archives.MarkChallengeViewed(day);
  EXPECT_TRUE(archives.hasPlayedAnyChallenges());
  EXPECT_FALSE(archives.hasAttemptedAnyChallenges());
  for (int i = 0; i < 2; ++i) archives.MarkChallengeAttempted(day);
  archives.MarkChallengeViewed(day);
  EXPECT_EQ(archives.GetStatusForDay(day), Attempted);
  EXPECT_EQ(archives.GetNumTimesDealAttempted(day, false), 2);
  EXPECT_EQ(archives.GetArchiveForDay(day)->score, -1);
  EXPECT_FALSE(archives.hasCompletedAnyChallenges());
  archives.SetDataForDay(day, CompletedOnTimePerfect, 0, 60, 40);
  archives.MarkChallengeAttempted(day);
  EXPECT_EQ(archives.GetStatusForDay(day), CompletedOnTimePerfect);
  EXPECT_EQ(archives.totalChallengesCompletedOnTime(), 1);
  EXPECT_EQ(archives.totalChallengesCompletedLate(), 0);
}

TEST_F(ChallengesArchivesTest, CrownsLeadToTrophies) {
  const std::pair<int32_t, Trophy> february[] = {
      {9, Trophy::None}, {10, Trophy::Bronze}, {20, Trophy::Silver}, {27, Trophy::Silver}, {28, Trophy::Gold}};
  for (const auto& [count, trophy] : february) {
    WinFirstDays(2025, 2, count);
    EXPECT_EQ(archives.GetCurrentTrophyForMonth({2025, 2, 15}), trophy) << count;
  }
  WinFirstDays(2025, 3, 28);
  EXPECT_EQ(archives.GetCurrentTrophyForMonth({2025, 3, 1}), Trophy::Silver);
  EXPECT_EQ(archives.GetCurrentTrophyForMonth({2025, 3, 1}, 3), Trophy::Gold);
  EXPECT_EQ(archives.GetNextTrophyForMonth({2025, 3, 1}), Trophy::Gold);
  EXPECT_EQ(archives.GetNextTrophyForMonth({2025, 2, 1}), Trophy::None);
  EXPECT_EQ(archives.GetTotalNumberOfTrophiesEarned(), 2);
  EXPECT_EQ(archives.totalChallengesCompleted(), 56);
}

TEST_F(ChallengesArchivesTest, ComesBackFromTheStore) {
  WinFirstDays(2024, 12, 3);
  archives.MarkChallengeViewed({2025, 2, 28});
  archives.MarkChallengeAttempted(day);
  ZORDictionaryStorage store = Save(archives);
  EXPECT_EQ(store.GetInt("242992STATUS", 0), static_cast<int32_t>(CompletedLate)) << "3 December";
  EXPECT_EQ(store.GetInt("OldestMonthArchiveCode", 0), 24299);

  Archives loaded;
  for (int i = 0; i < 2; ++i) loaded.LoadMyData(store);
  EXPECT_EQ(Save(loaded).GetDictionary(), store.GetDictionary()) << "a second time changes nothing";

  // Older versions of the game didn't count how often a day was tried. A day with a result was tried at least once.
  store.DeleteKey("242992GAME_TYPE0");
  // The saved first and last months may be wrong: there is no such month, or no day of these months was played.
  const std::tuple<int32_t, int32_t, int32_t> ends[] = {{-5, 24305, 3}, {INT32_MAX, INT32_MAX, 3},
                                                        {24299, -1, 3}, {24300, 24305, 0},
                                                        {12, 24299, 3}, {Archives::INVALID_MONTH_CODE, 24305, 0}};
  for (const auto& [oldest, newest, numCrowns] : ends) {
    store.SetInt("OldestMonthArchiveCode", oldest);
    store.SetInt("NewestMonthArchiveCode", newest);
    loaded.LoadMyData(store);
    EXPECT_EQ(loaded.totalChallengesCompleted(), numCrowns) << oldest << " " << newest;
  }
  store.SetInt("OldestMonthArchiveCode", 24299);
  loaded.LoadMyData(store);
  EXPECT_EQ(loaded.GetNumTimesDealAttempted({2024, 12, 3}, false), 1);
  EXPECT_EQ(loaded.GetNumTimesDealAttempted({2024, 12, 2}, false), 0);
}

TEST_F(ChallengesArchivesTest, KnowsWhichMonthsCanBeSeen) {
  const DateTime late(2025, 6, 25, 13), early(2025, 6, 4, 13);
  EXPECT_EQ(Archives::GetOldestPlayableDate(late), DateTime(2025, 5, 1));
  EXPECT_EQ(Archives::GetNewestViewableMonth(late).month(), 7);
  EXPECT_EQ(Archives::GetNewestViewableMonth(early).month(), 6);
  EXPECT_EQ(archives.GetOldestViewableMonth(early), DateTime(2025, 5, 1));
  archives.MarkChallengeViewed({2024, 2, 3});
  EXPECT_EQ(archives.GetOldestViewableMonth(early), DateTime(2024, 2, 1));
  WinFirstDays(2025, 6, 30);
  EXPECT_EQ(archives.GetMostRecentIncompleteDate({2025, 6, 4}), DateTime(2025, 5, 31));
  EXPECT_FALSE(archives.GetNextAvailableDailyChallengeDateInMonth(early));
  EXPECT_EQ(archives.GetNextAvailableDailyChallengeDateInMonth({2025, 5, 4}), DateTime(2025, 5, 31));
  EXPECT_EQ(archives.GetNextAvailableDailyChallengeDate(early, early), DateTime(2025, 5, 31));
}

// Customer support packs the days into one number.
TEST_F(ChallengesArchivesTest, CrownsComeBackByALinkOfCustomerSupport) {
  const auto pack = [](int64_t year, int64_t month, int64_t date) { return year << 16 | month << 8 | date; };
  const auto restore = [this](int64_t first, int64_t last) {
    const std::string code = std::to_string(first << 32 | last);
    return ZORDailyChallengesCrownRestore::RestoreCrowns(&archives, code,
                                                         ZORDailyChallengesCrownRestore::MD5_SALT.CalcHash(code));
  };
  EXPECT_FALSE(restore(pack(2025, 2, 28), pack(2025, 2, 30)));
  EXPECT_FALSE(restore(pack(2025, 3, 1), pack(2025, 2, 28)));
  EXPECT_FALSE(ZORDailyChallengesCrownRestore::RestoreCrowns(&archives, "1", "1"));
  EXPECT_FALSE(archives.hasPlayedAnyChallenges());
  EXPECT_TRUE(restore(pack(2014, 6, 1), pack(2014, 7, 2)));
  EXPECT_EQ(archives.totalChallengesCompletedOnTime(), 2) << "there were none before July 2014";
  EXPECT_TRUE(restore(pack(2025, 2, 28), pack(2025, 3, 1)));
  EXPECT_EQ(archives.totalChallengesCompleted(), 4);
}

}  // namespace
}  // namespace ZOR

#include <gtest/gtest.h>

#include <set>

#include "daily/streak/ZORDailyStreakNotificationData.h"
#include "engine/assets/Assets.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Situation = ZORDailyStreakNotificationData::Situation;

class StreakRemindersTest : public FreshGame {
 protected:
  std::string NameFor(int32_t evening, const Situation& now) const {
    const auto* message = reminders->GetNotificationDataForDay(evening, now);
    return message ? message->name : "";
  }

  const std::shared_ptr<ZORDailyStreakNotificationData> reminders =
      engine::Assets::Load<ZORDailyStreakNotificationData>("streak/Reminders");
};

// Each case has the beginning of the reminder's name.
TEST_F(StreakRemindersTest, EachEveningHasItsOwnWords) {
  const DateTime JUNE(2025, 6, 3), WINTER(2025, 12, 3);
  struct Case {
    int32_t evening;
    Situation now;
    const char* name;
  };
  const Case CASES[] = {
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 99}, "Milestone100"},
      {1, {.today = {2025, 6, 29}, .wasTodayPlayed = true, .currentStreak = 29}, "Milestone30"},
      {1, {.today = {2025, 7, 29}, .wasTodayPlayed = true, .currentStreak = 29}, "Generic"},
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 6}, "Milestone7"},
      {1, {.today = {2025, 6, 14}, .wasTodayPlayed = true, .currentStreak = 3}, "MiddleOfMonth"},
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 5, .isAlmostPerfectWeek = true}, "AlmostPerfect"},
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 4, .highestWinStreak = 5}, "LongestStreak"},
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 10}, "Milestone10"},
      {1, {.today = JUNE, .currentStreak = 2, .daysSinceStreakOrFreeze = 1, .genericNotificationIndex = 3}, "Generic4"},
      {1,
       {.today = WINTER, .wasTodayPlayed = true, .currentStreak = 2, .genericNotificationIndex = 7},
       "GenericWinter"},
      {1, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 2, .genericNotificationIndex = 7}, "Generic1"},
      {2, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 2}, "DayAfterLosing"},
      {3, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 2}, "DaysAfterLosing1"},
      {6, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 2}, "DaysAfterLosing4"},
      {2, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 9, .streakFreezesAvailable = 2}, "FreezeUsed1"},
      {3, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 9, .streakFreezesAvailable = 2}, "FreezesEmpty"},
      {4, {.today = JUNE, .wasTodayPlayed = true, .currentStreak = 9, .streakFreezesAvailable = 2}, "DayAfterLosing"},
      // The streak was lost days ago, so the player gets no reminder.
      {2, {.today = JUNE, .daysSinceStreakOrFreeze = 4}, ""},
  };
  for (const Case& one : CASES) {
    const std::string name = NameFor(one.evening, one.now);
    EXPECT_TRUE(one.name[0] ? name.starts_with(one.name) : name.empty())
        << name << " instead of " << one.name << ", evening " << one.evening;
  }
}

// A reminder replaces an earlier one that has the same code.
TEST_F(StreakRemindersTest, NoReminderReplacesAnother) {
  const Situation now{.today = {2025, 6, 3}, .wasTodayPlayed = true, .currentStreak = 20, .streakFreezesAvailable = 6};
  std::set<int32_t> codes;
  for (int32_t evening = 1; evening <= 7; ++evening) {
    codes.insert(reminders->GetNotificationDataForDay(evening, now)->GetRequestCodeInt());
  }
  EXPECT_EQ(codes.size(), 7u);
}

}  // namespace
}  // namespace ZOR

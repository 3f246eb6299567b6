#include <gtest/gtest.h>

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesCalendarView.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/core/Clock.h"
#include "engine/scene/SceneObject.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum ZORDailyChallengeStatus;

// The whole game with its calendar open. It is noon of 4 June 2025.
class CalendarTest : public testing::Test {
 protected:
  void Open() {
    challenges->hasViewedDailyChallengeMenu = true;
    QuarrowUIManager::gameInstance()->ShowDailyChallengesUI();
    game.Run(1.0);
    calendar = QuarrowUIManager::gameInstance()->GetShowingUI<ZORDailyChallengesController>();
    ASSERT_TRUE(calendar);
  }
  ZORDailyChallengeDayIcon& Day(int32_t day) {
    return *calendar->currentlyDisplayedElement()->calendar->days()[static_cast<size_t>(day - 1)];
  }

  AlmostWonGame game;
  const engine::Ref<ZORDailyChallengesManager> challenges = ZORDailyChallengesManager::instance();
  engine::Ref<ZORDailyChallengesController> calendar;
  const DateTime today{2025, 6, 4};
};

TEST_F(CalendarTest, TellsAtAGlanceWhichDayIsWhat) {
  const ZORDailyChallengeStatus won[] = {CompletedLate, CompletedOnTime, CompletedOnTimePerfect};
  for (int32_t day = 1; day <= 3; ++day) challenges->SetDataForDay({2025, 6, day}, won[day - 1], 0, 60, 40);
  Open();
  game.SavePicture("calendar");
  EXPECT_EQ(calendar->selectedDay(), today);
  EXPECT_TRUE(Day(4).IsCurrentDay());
  EXPECT_TRUE(Day(11).IsFutureWindowDay());
  EXPECT_FALSE(Day(12).IsFutureWindowDay());
  EXPECT_FALSE(Day(12).interactable());
  game.Tap(Day(11).object());
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 11));
  game.Tap(Day(12).object());
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 11));
}

TEST_F(CalendarTest, ADayIsPlayedFromIt) {
  Open();
  game.Tap(Day(3).object());
  game.Tap("Play");
  game.Run(3.0);
  EXPECT_FALSE(calendar);
  EXPECT_TRUE(challenges->IsChallengeInProgress(today.AddDays(-1)));
}

TEST_F(CalendarTest, MonthsTurnAndTheNightPasses) {
  Open();
  game.Tap("Previous");
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31));
  game.Run(0.5);
  game.SavePicture("calendar-may");
  game.Tap("Previous");
  game.Run(0.7);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31)) << "this is as far back as it goes";
  QuarrowUIManager::gameInstance()->DismissView(QuarrowUIManager::gameInstance()->GetTopmostUI());
  game.Run(0.7);
  game.Tap("Next");
  EXPECT_EQ(calendar->selectedDay(), today);
  engine::Clock::Wait(13.0 * 3600.0);
  game.Run(0.1);
  EXPECT_TRUE(Day(5).IsCurrentDay());
  EXPECT_FALSE(Day(4).IsCurrentDay());
}

}  // namespace
}  // namespace ZOR

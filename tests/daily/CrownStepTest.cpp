#include "daily/AlmostWonChallenge.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"
#include "daily/challenges/ZORDailyChallengesEndGameCalendarController.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "daily/challenges/ZORTrophyMeterView.h"
#include "engine/core/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "goals/screens/ZORGoalsController.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/progression/ZORProgressionController.h"

namespace ZOR {
namespace {

using engine::DateTime;

constexpr engine::Screen::Device UPRIGHT{.width = 1080, .height = 1920}, LYING{.width = 1920, .height = 1080};

class CrownStepTest : public FreshGame {
 protected:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  static bool IsShowing() { return static_cast<bool>(Game::Find("Daily Challenge Won")); }
  // Wins and skips the celebration, until the crown shows.
  static void WinToCrown(AlmostWonChallenge& game) {
    game.Win();
    game.Run(1.0);
    game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    ASSERT_TRUE(game.RunUntil(IsShowing));
  }
  static bool IsCrownAtEndOfBar() {
    const auto victory = Game::Find("Daily Challenge Won")->GetComponent<ZORDailyChallengeVictoryAnimation>();
    if (!victory->calendarController->object()->isActiveInTree()) return false;
    const auto meter = victory->calendarController->trophyMeter();
    const auto corners = meter->crownIcon()->rectTransform()->GetWorldCorners();
    const glm::vec3 distance = victory->iconRoot->position() - meter->GetParticleEffectTargetPosition();
    return glm::length(glm::vec2(distance)) < (corners[1].y - corners[0].y) / 2.0f;
  }
  static bool IsBarOverCalendar() {
    const auto bar = ui()->progressionBarController;
    return Game::Find("WonCalendar") && bar && bar->visible();
  }
  static void ExpectResults(AlmostWonChallenge& game) {
    const auto isGoalMet = [] { return static_cast<bool>(ui()->GetShowingUI<ZORGoalsController>()); };
    EXPECT_TRUE(game.RunUntil([&] { return ui()->IsResultsUIShowing() || isGoalMet(); }));
    // Several wins also complete goals of the day, whose screen comes before the results. After the last goal, the game
    // offers reminders.
    for (int tries = 0; tries < 20 && isGoalMet(); ++tries) {
      game.Run(1.0);
      const bool isOffered = static_cast<bool>(Game::Find("Button2"));
      if (isOffered || isGoalMet()) game.Tap(isOffered ? "Button2" : "Close");
    }
    EXPECT_TRUE(game.RunUntil([] { return ui()->IsResultsUIShowing() && !ui()->IsViewAnimating(); }));
    EXPECT_FALSE(IsShowing());
  }

  const DateTime today{2025, 6, 4};
};

TEST_F(CrownStepTest, TheCrownFliesToItsDayAndToTheMeter) {
  DateTime day = today;
  for (const auto& screen : {UPRIGHT, LYING}) {
    AlmostWonChallenge game(day, screen);
    day = day.AddDays(-1);
    WinToCrown(game);
    bool hasReachedBar = false;
    for (int i = 0; IsShowing() && i < 40; ++i) {
      game.SavePicture("crown" + std::to_string(screen.width) + "-" + std::to_string(10 + i));
      hasReachedBar |= IsCrownAtEndOfBar();
      game.Run(0.2);
    }
    EXPECT_TRUE(hasReachedBar);
    ExpectResults(game);
    game.SavePicture("crown" + std::to_string(screen.width) + "-results");
    game.Tap("Menu");
    game.Run(1.0);
    EXPECT_TRUE(ui()->IsHUDSetToShow());
    game.SavePicture("crown" + std::to_string(screen.width) + "-after");
  }
}

TEST_F(CrownStepTest, WithoutATapTheWholeCalendarShows) {
  AlmostWonChallenge game(today, LYING);
  game.Win();
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("WonCalendar")); }, 20.0));
  game.Run(0.5);
  EXPECT_FALSE(IsBarOverCalendar());
  game.SavePicture("crown-untapped");
  ExpectResults(game);
}

TEST_F(CrownStepTest, TheMonthsPictureIsLoadedOnlyWhileItShows) {
  AlmostWonChallenge game(today);
  WinToCrown(game);
  ASSERT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("WonCalendar")); }));
  const auto calendar = Game::Find("WonCalendar")->GetComponent<ZORDailyChallengesEndGameCalendarController>();
  const auto image = calendar->currentlyDisplayedElement()->themedElements->GetComponent<engine::RawImage>();
  const std::weak_ptr<engine::Texture> picture = image->texture();
  EXPECT_FALSE(picture.expired());
  ExpectResults(game);
  game.Resize(LYING);
  EXPECT_TRUE(picture.expired());
}

TEST_F(CrownStepTest, ATapOrATurnAtAnyMomentLeadsToTheResults) {
  AlmostWonChallenge game(today);
  DateTime day = today;
  for (const double moment : {0.1, 0.9, 1.3, 1.7, 2.1, 2.9, 3.3, 4.0, 5.2}) {
    SCOPED_TRACE(moment);
    for (const bool isTurned : {true, false}) {
      // With so much experience, the win brings no new level, whose screen would come before the crown.
      game.BeginAt(9'000);
      game.DealDay(day);
      day = day.AddDays(-1);
      WinToCrown(game);
      game.Run(moment);
      if (isTurned) {
        game.Resize(LYING);
        game.Run(0.3);
        game.Resize(UPRIGHT);
      } else {
        game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
      }
      ExpectResults(game);
      ui()->DismissAllViewsImmediately();
    }
  }
}

// The button for daily challenges deals today's challenge first. Once that is won, the button opens the calendar.
TEST_F(CrownStepTest, TheMenuLeadsToTodaysChallengeAndThenToTheCalendar) {
  AlmostWonChallenge game(today);
  const auto challenges = ZORDailyChallengesManager::instance();
  challenges->archives()->ClearAllData();
  game.Deal("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D",
            ZORDealBaseType::Random);
  const auto press = [&game](const char* button) {
    game.Tap(button);
    game.Run(1.0);
  };
  press("Play");
  game.SavePicture("play-menu");
  press("DailyChallenge");
  EXPECT_TRUE(game.RunUntil([&] { return challenges->IsChallengeInProgress(today); }));
  game.DealDay(today);
  WinToCrown(game);
  ExpectResults(game);
  ui()->DismissAllViewsImmediately();
  ui()->ShowCalendarOrDealDailyChallenge();
  EXPECT_TRUE(game.RunUntil([] { return ui()->IsDailyChallengesUIShowing(); }));
  game.Run(0.6);
  game.SavePicture("first-calendar");
}

TEST_F(CrownStepTest, TheTenthCrownOfAMonthBringsATrophyThatStays) {
  {
    AlmostWonChallenge game(today);
    const auto challenges = ZORDailyChallengesManager::instance();
    for (int32_t day = 5; day <= 13; ++day) {
      challenges->SetDataForDay({2025, 6, day}, ZORDailyChallengeStatus::CompletedOnTime, 0, 60, 40);
    }
    WinToCrown(game);
    ASSERT_TRUE(game.RunUntil([&] { return game.Find("Trophy") && game.Find("Words"); }));
    for (int i = 0; IsShowing() && i < 40; ++i) {
      game.SavePicture("trophy-" + std::to_string(10 + i));
      game.Run(0.3);
    }
    ExpectResults(game);
  }
  AlmostWonGame game;
  EXPECT_EQ(ZORDailyChallengesManager::instance()->archives()->GetCurrentTrophyForMonth(today),
            ZORDailyChallengeTrophyType::Bronze);
}

TEST(CrownOfYesterdayTest, IsOnTimeForWhoBeganBeforeMidnight) {
  AlmostWonChallenge game({2025, 6, 4});
  engine::Clock::Hold({2025, 6, 5, 0, 1});
  game.Win();
  EXPECT_TRUE(IsCompletedOnTime(ZORDailyChallengesManager::instance()->archives()->GetStatusForDay({2025, 6, 4})));
}

}  // namespace
}  // namespace ZOR

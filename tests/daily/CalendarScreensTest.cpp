#include <gtest/gtest.h>

#include <algorithm>

#include "app/ZORServerTimeManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/challenges/ZORTrophyRoomPopupController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakUITracker.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDailyChallengesManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum ZORDailyChallengeStatus;

// Adds the daily challenges without the rest of the game. It is 4 June 2025.
void AddManagers() {
  const auto object = engine::SceneObject::Create("Challenges");
  object->KeepOverSceneLoads();
  object->AddComponent<ZORServerTimeManager>();
  const auto challenges = object->AddComponent<QuarrowDailyChallengesManager>();
  SetField(*challenges, "themes", "screens/daily/Themes");
  for (int32_t day = 1; day <= 28; ++day) {
    constexpr ZORDailyChallengeStatus KINDS[] = {CompletedOnTime, CompletedOnTimePerfect, Attempted, CompletedLate,
                                                 CompletedLatePerfect};
    if (day <= 3) challenges->archives()->SetDataForDay({2025, 6, day}, CompletedOnTimePerfect, 0, 60, 40);
    challenges->archives()->SetDataForDay({2025, 5, day}, KINDS[day % 5], 0, 60, 40);
  }
}

TEST(CalendarScreensTest, LooksRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language, AddManagers);
    const auto calendar = game.ui()->InstantiateMultiLayoutUI<ZORDailyChallengesController>(
        game.ui()->prefabDefs().dailyChallengesMainMenuPath);
    game.ui()->ShowView(calendar);
    game.Settle();
    game.Check("calendar");
    calendar->SelectDay({2025, 6, 9});
    game.Settle();
    game.Check("calendar-ahead");
    calendar->SelectMonth({2025, 5, 1});  // a month that begins in the middle of a week, unlike June 2025
    calendar->SelectDay({2025, 5, 13});
    game.Settle();
    game.Check("calendar-past");
    calendar->SelectDay({2025, 3, 13});  // a month of six rows
    game.Settle();
    game.Check("calendar-six");
    game.ui()->DismissAllViewsImmediately();

    game.ui()->ShowTrophyRoom();
    game.Settle();
    game.Check("trophy room");
    game.ui()->GetShowingUI<ZORTrophyRoomPopupController>()->SelectMonth({2025, 5, 1});
    game.Settle();
    game.Check("trophy room, silver");
  });
}

// The screens stay open on this device while the player wins on another one.
TEST(CalendarScreensTest, ShowWhatTheCloudBringsMeanwhile) {
  TableGame game(AlmostWonGame::DEAL);
  const auto ui = QuarrowUIManager::gameInstance();
  const auto win = [&game](int32_t day) {
    QuarrowDailyChallengesManager::instance()->archives()->SetDataForDay({2025, 6, day}, CompletedOnTime, 0, 60, 40);
    game.Step();
  };
  ui->ShowPlayMenu();
  game.Run(1.0);
  const auto isSolved = [&game] {
    const auto labels = game.Find("DailyChallenge")->GetComponents<engine::Label>(engine::Scope::Children);
    return std::ranges::any_of(labels, [](const auto& label) { return label->text() == "Solved"; });
  };
  EXPECT_FALSE(isSolved());
  win(4);
  EXPECT_TRUE(isSolved());
  ZORDictionaryStorage cloud;
  cloud.SetString("dailyWinStreakWeekData", "20250601,20250602,20250603");
  ZORDailyStreakManager::instance()->MergeNewDataFromCloud(cloud, nullptr);
  const auto flame = engine::Scenes::FindComponent<ZORDailyStreakUITracker>();
  EXPECT_EQ(flame->GetComponentInChildren<engine::Label>()->text(), "3");
  ui->DismissAllViewsImmediately();

  ui->ShowDailyChallengesUI();
  game.Run(1.0);
  win(3);
  const auto calendar = ui->GetShowingUI<ZORDailyChallengesController>();
  EXPECT_EQ(calendar->currentlyDisplayedElement()->totalCrownsEarnedLabel->text(), "Crowns: 2");
}

TEST(CalendarScreensTest, TheTrophyRoomCountsWhatIsMissing) {
  ScreenGame game({}, "EN", AddManagers);
  game.ui()->ShowTrophyRoom();
  game.Settle();
  EXPECT_EQ(game.Find("Hope")->GetComponent<engine::Label>()->text(), "7 more for Bronze") << "three of ten";
}

}  // namespace
}  // namespace ZOR

#include <gtest/gtest.h>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "engine/device/Reports.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORMoveData.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "goals/screens/ZORGoalsElements.h"
#include "goals/screens/ZORGoalsTutorialController.h"
#include "goals/statistics/ZORGoalStatBase.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/badges/ZORBadge.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

using State = ZORGoal::GoalState;
using ToastType = ZORToastManagerToastType;

ZORGoalsManager& Goals() {
  return *ZORGoalsManager::instance();
}
engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}
std::vector<int32_t> Ids() {
  std::vector<int32_t> ids;
  for (int32_t slot = 0; slot < 4; ++slot) ids.push_back(Goals().GetActiveGoalAtIndex(slot)->goalID());
  return ids;
}
void Reach(int32_t slot) {
  Goals().GetActiveGoalAtIndex(slot)->currentGoalState(State::Achieved);
}
int32_t StateOf(int32_t slot) {
  return static_cast<int32_t>(Goals().GetActiveGoalAtIndex(slot)->currentGoalState());
}

// The player has already seen the introduction of goals.
class DailyGoalsTest : public testing::Test {
 protected:
  DailyGoalsTest() { Goals().OnGoalsTutorialWasShown(); }

  AlmostWonGame game;
  const engine::Ref<ZORProgressionManager> progression = ZORProgressionManager::instance();
};

// Each goal is paid once. The bonus comes when the first three goals are reached, whatever becomes of the fourth.
TEST_F(DailyGoalsTest, AreEachPaidOnce) {
  const auto win = [&] {
    const uint32_t before = progression->GetTotalPlayerExp();
    Goals().GameWon();
    return progression->GetTotalPlayerExp() - before;
  };
  Reach(1);
  EXPECT_EQ(win(), 70u);
  EXPECT_EQ(win(), 0u);
  Reach(3);
  EXPECT_EQ(win(), 100u);
  Reach(0);
  Reach(2);
  EXPECT_EQ(win(), 40u + 100u + 300u);
  EXPECT_EQ(win(), 0u);
  EXPECT_EQ(Goals().goalsProgressionDeltas().size(), 5u);
  Goals().SettleAwards();
  EXPECT_FALSE(progression->PeekProgressionDeltaQueue());
  for (int32_t slot = 0; slot < 4; ++slot) EXPECT_EQ(StateOf(slot), static_cast<int32_t>(State::AwardedAndSeen));
}

TEST_F(DailyGoalsTest, AreAllReplacedWhenThePlayerAsksForMore) {
  for (int32_t slot = 0; slot < 3; ++slot) Reach(slot);
  Goals().GameWon();
  std::vector<ZORGoalsManager::Goal> before;
  for (int32_t slot = 0; slot < 4; ++slot) before.push_back(Goals().GetActiveGoalAtIndex(slot));
  Goals().RefreshGoalsFromNewGoalsButton();
  for (int32_t slot = 0; slot < 4; ++slot) EXPECT_NE(Goals().GetActiveGoalAtIndex(slot), before[slot]) << slot;
}

// The goals change at midnight, and also when the clock is set back.
TEST_F(DailyGoalsTest, ChangeWithTheDay) {
  const auto first = Ids();
  const auto goal = Goals().GetActiveGoalAtIndex(0);
  game.Run(1.0);
  EXPECT_EQ(Ids(), first);
  engine::Clock::Hold({2025, 6, 5, 1});
  game.Run(11.0);
  EXPECT_NE(Ids(), first);
  EXPECT_EQ(Goals().GetOldGoalAtIndex(0), goal);
  const auto second = Ids();
  engine::Clock::Hold({2025, 6, 3, 1});
  game.Run(11.0);
  EXPECT_NE(Ids(), second);
}

TEST_F(DailyGoalsTest, ChangeWithTheDayOfAnotherTimeZone) {
  for (const char* zone : {"Pacific/Kiritimati", "Pacific/Honolulu"}) {  // the next day, and then today again
    const auto before = Ids();
    engine::Clock::zone(zone);
    game.Run(11.0);
    const auto after = Ids();
    EXPECT_NE(after, before) << zone;
    game.Run(11.0);
    EXPECT_EQ(Ids(), after) << zone;
  }
}

// A player who swaps often gets easier goals, and none of the last three again.
TEST_F(DailyGoalsTest, CanBeSwappedForEasierOnes) {
  for (int day = 0; day < 3; ++day) Goals().RefreshGoalsIfNeeded(true);
  std::vector<int32_t> difficulties, ids{Goals().GetActiveGoalAtIndex(2)->goalID()};
  for (int i = 0; i < 5; ++i) {
    Goals().SkipGoalAtIndex(2);
    const auto goal = Goals().GetActiveGoalAtIndex(2);
    difficulties.push_back(static_cast<int32_t>(goal->difficulty()));
    EXPECT_TRUE(goal->isEased);
    for (size_t back = 1; back <= std::min<size_t>(3, ids.size()); ++back) {
      EXPECT_NE(goal->goalID(), ids[ids.size() - back]);
    }
    ids.push_back(goal->goalID());
  }
  EXPECT_EQ(difficulties, (std::vector<int32_t>{1, 1, 1, 0, 0}));
  Goals().RefreshGoalsIfNeeded(true);
  EXPECT_EQ(static_cast<int32_t>(Goals().GetActiveGoalAtIndex(2)->difficulty()), 2) << "a new day asks as much as ever";
}

TEST_F(DailyGoalsTest, CountTheDealInPlayAtOnce) {
  for (int day = 0; day < 12; ++day) {
    Goals().RefreshGoalsIfNeeded(true);
    for (int32_t slot = 0; slot < 4; ++slot) {
      if (day % 2 == 1) Goals().SkipGoalAtIndex(slot);
      const auto goal = Goals().GetActiveGoalAtIndex(slot);
      const int32_t progress = goal->GetProgressCurValue(true);
      Goals().EvaluateGoals();
      EXPECT_EQ(goal->GetProgressCurValue(true), progress) << goal->name();
    }
  }
}

TEST_F(DailyGoalsTest, KeepTheProgressOfADealHoweverItEnds) {
  const auto logic = game.logic();
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"its solution is shown",
       [&] {
         logic->ReplaySolutionForCurentDeal();
         ASSERT_TRUE(logic->IsGameBeingReplayed());
       }},
      {"its event is over",
       [&] {
         QuarrowGameManager::AsGM()->ClearCurrDeal();
         logic->DealNewRandomGame();
       }},
  };
  for (const auto& [how, end] : ends) {
    SCOPED_TRACE(how);
    logic->DealDailyChallenge({2025, 6, 4});
    game.Run(6.0);
    logic->currDeal()->FindSolutionIfNeeded();
    const std::vector<ZORMoveData> moves = logic->currDeal()->GetSolutionMoves();
    for (size_t i = 0; i < 5; ++i) logic->HandleMoveMade(moves[i]);
    const auto lockedCards = [] { return Goals().GetActiveGoalAtIndex(1)->GetProgressCurValue(false); };
    const int32_t progress = lockedCards();
    EXPECT_GT(progress, 0);
    end();
    game.Run(3.0);
    EXPECT_GE(lockedCards(), progress);
    logic->StopReplay();
    UI()->DismissAllViewsImmediately();
  }
}

TEST_F(DailyGoalsTest, AreReportedAsAssignedOrReplaced) {
  const auto count = [](const char* event) { return engine::Reports::Sent("TreasureData", event).size(); };
  Goals().RefreshGoalsIfNeeded(true);
  const size_t numAssigned = count("GoalAssigned");
  EXPECT_GE(numAssigned, 4u);
  Goals().SkipGoalAtIndex(1);
  EXPECT_EQ(count("GoalAssigned"), numAssigned);
  EXPECT_EQ(count("GoalReplaced"), 1u);
}

TEST_F(DailyGoalsTest, BeginAnewForANewPlayer) {
  const auto first = Ids();
  Goals().RefreshGoalsIfNeeded(true);
  Goals().SkipGoalAtIndex(0);
  Goals().SetGoalAnimationsEnabled(false);
  Goals().ResetToFTUE();
  EXPECT_EQ(Ids(), first);
  EXPECT_TRUE(Goals().goalAnimationsEnabled());
  EXPECT_FALSE(Goals().hasEverSkippedGoal() || Goals().hasEverShownGoalsTutorial() || Goals().hasOldGoals());
}

TEST_F(DailyGoalsTest, ComeBackAfterARestart) {
  Goals().SkipGoalAtIndex(1);
  Reach(3);
  const auto ids = Ids();
  const std::string text = Goals().GetActiveGoalAtIndex(3)->GetGoalDisplayDescription(false);
  ZORDictionaryStorage store;
  Goals().SaveMyData(store);
  Goals().RefreshGoalsIfNeeded(true);
  for (int i = 0; i < 2; ++i) Goals().LoadMyData(store);
  EXPECT_EQ(Ids(), ids);
  EXPECT_EQ(StateOf(3), static_cast<int32_t>(State::Achieved));
  EXPECT_TRUE(Goals().GetActiveGoalAtIndex(3)->isPremiumGoal);
  EXPECT_EQ(Goals().GetActiveGoalAtIndex(3)->GetGoalDisplayDescription(false), text);
  EXPECT_FALSE(Goals().hasOldGoals());
}

// A notice tells of new goals. If the player deals before the notice has come, a badge on the button replaces the
// notice.
TEST_F(DailyGoalsTest, ANewDealReplacesTheNoticeByABadge) {
  game.Run(8.0);
  Goals().RefreshGoalsIfNeeded(true);
  EXPECT_TRUE(Goals().isNewGoalsToastQueued());
  UI()->ShowPlayMenu();
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsToastOfTypeInToastQueue(ToastType::NewGoals); }));
  UI()->DismissAllViewsImmediately();
  game.logic()->DealNewRandomGame();
  game.Run(0.3);
  EXPECT_FALSE(Goals().isNewGoalsToastQueued());
  EXPECT_TRUE(UI()->ShouldShowBadgeOnGoalsButton());
}

// The device may turn while the notice waits, comes or leaves.
TEST_F(DailyGoalsTest, TheNoticeIsFollowedByABadge) {
  bool isBadged = false;
  UI()->AddGoalsBadgeListener(engine::Callback<bool>([&isBadged](bool badged) { isBadged = badged; }));
  const engine::Screen::Device upright{.width = 1536, .height = 2048}, lying{.width = 1280, .height = 720};
  game.Run(8.0);
  for (const double turnsAfter : {0.0, 0.1, 3.0, 3.9}) {
    game.Resize(lying);
    UI()->ShowPlayMenu();
    Goals().RefreshGoalsIfNeeded(true);
    EXPECT_TRUE(game.RunUntil([] { return UI()->IsToastOfTypeInToastQueue(ToastType::NewGoals); }));
    EXPECT_FALSE(isBadged);
    if (turnsAfter == 0.0) game.Resize(upright);
    UI()->DismissAllViewsImmediately();
    game.Run(turnsAfter);
    game.Resize(upright);
    game.Run(0.6);
    EXPECT_EQ(ScreenGame::Flaws(), "") << turnsAfter;
    EXPECT_TRUE(game.RunUntil([] { return !Goals().isNewGoalsToastQueued(); }));
    game.Run(0.1);
    EXPECT_TRUE(isBadged) << turnsAfter;
  }
  // The setting for goal animations also switches the badge.
  for (const bool isOn : {false, true}) {
    Goals().SetGoalAnimationsEnabled(isOn);
    EXPECT_EQ(isBadged, isOn);
  }
}

// The player is asked whether to swap a goal, and answers after midnight.
TEST_F(DailyGoalsTest, AnAnswerAfterMidnightSwapsNothing) {
  game.Tap(UI()->toolBar->currentlyDisplayedElement()->GetToolbarButton(ZORToolbarButtons::Goals)->object());
  game.Run(3.0);
  game.Tap(Game::Find("Goal1")->transform()->Find("Flip/Open/Swap")->object());
  game.Run(1.0);
  const std::vector<int32_t> yesterday = Ids();
  engine::Clock::Hold(engine::DateTime(2025, 6, 5, 0, 0, 5));
  game.Run(3.0);
  const std::vector<int32_t> today = Ids();
  EXPECT_NE(today, yesterday);
  game.Tap("Button2");
  game.Run(1.5);
  EXPECT_EQ(Ids(), today);
}

class GoalsAfterRestartTest : public FreshGame {};

TEST_F(GoalsAfterRestartTest, TheBadgeStaysUntilThePlayerHasSeenTheGoals) {
  {
    AlmostWonGame game;
    Goals().OnGoalsTutorialWasShown();
    game.Run(8.0);
    Goals().RefreshGoalsIfNeeded(true);
    game.Run(1.0);
    game.logic()->DealNewRandomGame();
    game.Run(4.0);
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
  }
  Game game("scenes/Main");
  EXPECT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  const auto badges = engine::Scenes::FindComponents<ZORBadge>(engine::Among::Active);
  ASSERT_EQ(badges.size(), 1u);
  EXPECT_EQ(badges[0]->transform()->parent()->name(), "Goals");
}

// Reminders come at eight in the evening, on five days of the next month.
TEST_F(DailyGoalsTest, RemindOnlyPlayersWhoWantReminders) {
  EXPECT_TRUE(Goals().GetLocalNotificationsToSchedule().empty());
  Goals().SetGoalNotificationsEnabled(true);
  game.Run(0.5);
  ASSERT_TRUE(Goals().goalNotificationsEnabled());
  std::vector<engine::DateTime> dates;
  for (const ZORNotification& reminder : Goals().GetLocalNotificationsToSchedule()) {
    EXPECT_FALSE(reminder.body.empty());
    dates.push_back(reminder.fireDate);
  }
  EXPECT_EQ(dates, (std::vector<engine::DateTime>{
                       {2025, 6, 5, 20}, {2025, 6, 6, 20}, {2025, 6, 7, 20}, {2025, 6, 11, 20}, {2025, 7, 4, 20}}));
}

// --- The celebration of a win ---

// --- A player's first two days ---

TEST(GoalsForANewPlayerTest, TheFirstTwoDaysOfGoalsWork) {
  AlmostWonGame game;
  const auto screen = [] { return UI()->GetShowingUI<ZORGoalsController>(); };
  const auto button = [](int32_t slot, const char* name) {
    return Game::Find("Goal" + std::to_string(slot + 1))->transform()->Find(std::string("Flip/Open/") + name)->object();
  };
  const auto open = [&] {
    game.Tap(UI()->toolBar->currentlyDisplayedElement()->GetToolbarButton(ZORToolbarButtons::Goals)->object());
    game.Run(3.0);
    ASSERT_TRUE(screen());
  };
  open();
  EXPECT_TRUE(UI()->IsShowingUI<ZORGoalsTutorialController>());
  game.SavePicture("first goals, explained");
  game.PressKey(engine::Key::Escape);
  game.Run(1.5);
  EXPECT_FALSE(UI()->IsShowingUI<ZORGoalsTutorialController>());
  game.SavePicture("first goals");
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(screen());

  // The player swaps a goal until the new goal needs a special deal, and starts this deal with the goal's button.
  constexpr int32_t SLOT = 2;
  open();
  game.Tap(button(SLOT, "Swap"));
  game.Run(1.0);
  game.SavePicture("first goals, swap");
  const auto swapped = Goals().GetActiveGoalAtIndex(SLOT);
  game.Tap("Button2");
  game.Run(1.5);
  EXPECT_NE(Goals().GetActiveGoalAtIndex(SLOT), swapped);
  const auto labels = engine::Scenes::FindComponents<engine::Label>(engine::Among::Active);
  const std::string text = Goals().GetActiveGoalAtIndex(SLOT)->GetGoalDisplayDescription(false);
  EXPECT_TRUE(std::ranges::any_of(labels, [&](const auto& label) { return label->text() == text; })) << text;
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  for (int i = 0; i < 200 && !Goals().IsSpecificDealRequiredForGoalAtIndex(SLOT); ++i) Goals().SkipGoalAtIndex(SLOT);
  open();
  game.SavePicture("first goals, own deal");
  game.Tap(button(SLOT, "Play"));
  game.Run(6.0);
  EXPECT_FALSE(screen());
  EXPECT_TRUE(Goals().IsCurrentGameValidForGoalAtIndex(SLOT));
  game.SavePicture("first goals, dealt");

  // After some wins, most goals are paid.
  const auto wins = Goals().GetActiveGoalAtIndex(0);
  for (int i = 0; i < 8 && !wins->IsAwarded(); ++i) {
    UI()->DismissAllViewsImmediately();
    game.Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
    game.Win();
    game.RunUntil([&] { return screen() || (UI()->IsResultsUIShowing() && !UI()->IsViewAnimating()); }, 20.0);
  }
  ASSERT_TRUE(screen());
  EXPECT_TRUE(game.RunUntil([] { return !Goals().IsAnyGoalAwarded(); }, 20.0));
  EXPECT_EQ(wins->currentGoalState(), State::AwardedAndSeen);
  game.Run(3.0);
  game.SavePicture("first goals, reached");
  game.Tap("Close");
  ASSERT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
  game.Run(1.0);
  game.Tap("Next");
  game.Run(4.0);
  UI()->DismissAllViewsImmediately();

  // The screen is open at midnight.
  open();
  const auto ids = Ids();
  engine::Clock::Hold({2025, 6, 4, 23, 59, 58});
  game.Run(12.0);
  EXPECT_NE(Ids(), ids);
  EXPECT_FALSE(Goals().hasOldGoals());
  game.SavePicture("first goals, next day");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_FALSE(screen());
}

class GoalAwardsTest : public DailyGoalsTest {
 protected:
  GoalAwardsTest() { Goals().SetGoalNotificationsEnabled(true); }  // so that the game doesn't offer reminders

  engine::Ref<ZORGoalsController> Screen() const { return UI()->GetShowingUI<ZORGoalsController>(); }
  // Wins, and waits until the screen of goals opens.
  void WinToGoals() {
    game.Win();
    EXPECT_TRUE(game.RunUntil([this] { return static_cast<bool>(Screen()); }, 20.0));
  }
  bool AreAllSeen() const {
    return !Goals().IsAnyGoalAwarded() && Goals().goalsProgressionDeltas().empty() &&
           !progression->PeekProgressionDeltaQueue();
  }
};

TEST_F(GoalAwardsTest, ShowAllReachedGoalsAndTheBonus) {
  for (int32_t slot = 0; slot < 4; ++slot) Reach(slot);
  WinToGoals();
  EXPECT_FALSE(AreAllSeen());
  EXPECT_FALSE(Game::Find("Prize"));
  EXPECT_TRUE(game.RunUntil([this] { return AreAllSeen(); }, 25.0));
  game.Run(2.0);
  EXPECT_TRUE(Game::Find("Prize"));
  game.SavePicture("goals awarded");
  game.Tap("Close");
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

// The game offers reminders three times at most, with a week between.
TEST_F(GoalAwardsTest, AfterAllGoalsRemindersAreOffered) {
  game.Run(0.5);
  Goals().SetGoalNotificationsEnabled(false);
  const auto prompt = Goals().notificationPrompt();
  int shown = 0;
  for (int day = 0; day < 30; ++day) {
    engine::Clock::Hold(engine::DateTime(2025, 6, 4, 12).AddDays(day));
    if (!prompt->AttemptToShow()) continue;
    ++shown;
    UI()->DismissAllViewsImmediately();
  }
  EXPECT_EQ(shown, 3);
  ZORDictionaryStorage nothing;
  prompt->LoadMyData(nothing);
  engine::Clock::Hold({2025, 6, 4, 12});

  for (int32_t slot = 0; slot < 3; ++slot) Reach(slot);
  game.Run(0.5);  // taps are ignored for a moment after a prompt has opened
  WinToGoals();
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("Button2")); }, 25.0));
  game.Run(0.5);
  game.Tap("Button2");
  game.Run(1.0);
  EXPECT_TRUE(Goals().goalNotificationsEnabled());
  game.Tap("Close");
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

// The win itself brings a new level, and the goals that it has reached bring another one. Each level is announced once.
TEST_F(GoalAwardsTest, LevelsOfTheWinAndOfItsGoalsAreAnnouncedInTurn) {
  game.BeginAt(progression->GetTotalExperiencePointsNeededForLevel(2) - 1);
  Goals().OnGoalsTutorialWasShown();
  for (int32_t slot = 0; slot < 4; ++slot) Reach(slot);
  game.Win();
  std::vector<std::string> told;
  const auto end = [&] { return UI()->IsResultsUIShowing(); };
  for (int step = 0; step < 400 && !end(); ++step) {
    game.Run(0.25);
    if (UI()->IsLevelUpViewShowing()) {
      game.Run(1.0);
      told.push_back(Game::Find("Level")->GetComponent<engine::Label>()->text());
      game.SavePicture("level " + std::to_string(told.size()));
      game.Tap("Done");
      game.Run(1.0);
    }
    if (Screen() && AreAllSeen() && !UI()->IsLevelUpViewShowing()) game.Tap("Close");
  }
  EXPECT_EQ(told.size(), 2u);
}

TEST_F(GoalAwardsTest, ATapEndsTheirAnimation) {
  for (int32_t slot = 0; slot < 3; ++slot) Reach(slot);
  WinToGoals();
  game.Run(1.5);
  game.Tap(glm::vec2(engine::Screen::size()) * glm::vec2(0.5f, 0.25f));
  game.Run(1.0);
  EXPECT_TRUE(AreAllSeen());
  EXPECT_EQ(ScreenGame::Flaws(), "");  // the experience bar must not cover the title
  game.Tap("Close");
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

// The cards of yesterday's goals turn over before anything is paid.
TEST_F(GoalAwardsTest, ATapAlsoEndsAnimationsThatStillWait) {
  Goals().RefreshGoalsIfNeeded(true);
  Reach(0);
  WinToGoals();
  game.Run(0.6);
  EXPECT_TRUE(Goals().IsAnyGoalAwarded());
  game.Tap("Close");  // the locked button only ends the animation
  game.Run(0.5);
  EXPECT_TRUE(AreAllSeen());
  ASSERT_TRUE(Screen());
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap("Close");
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

// Escape closes the screen only after all goals were paid.
TEST_F(GoalAwardsTest, TheBackKeyWaitsUntilAllArePaid) {
  for (int32_t slot = 0; slot < 4; ++slot) Reach(slot);
  WinToGoals();
  while (!AreAllSeen() && Screen()) {
    game.PressKey(engine::Key::Escape);
    game.Run(0.3);
  }
  EXPECT_TRUE(AreAllSeen());
  for (int i = 0; i < 20 && Screen(); ++i) {
    game.PressKey(engine::Key::Escape);
    game.Run(0.3);
  }
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

// Each turn of the device ends the animation that is playing, and the next one plays in the new layout.
TEST_F(GoalAwardsTest, GoOnWhenTheDeviceIsTurned) {
  for (int32_t slot = 0; slot < 4; ++slot) Reach(slot);
  WinToGoals();
  for (int turn = 0; turn < 10 && !AreAllSeen(); ++turn) {
    game.Run(0.8);
    game.Resize(turn % 2 == 0 ? engine::Screen::Device{.width = 1920, .height = 1080}
                              : engine::Screen::Device{.width = 1080, .height = 1920});
  }
  EXPECT_TRUE(game.RunUntil([this] { return AreAllSeen(); }, 20.0));
  game.Run(1.5);
  game.Tap("Close");
  EXPECT_TRUE(game.RunUntil([] { return UI()->IsResultsUIShowing(); }));
}

TEST_F(GoalAwardsTest, AWinAcrossMidnightIsPaidAndThenNewGoalsCome) {
  Reach(0);
  const auto goal = Goals().GetActiveGoalAtIndex(0);
  game.Win();
  Goals().RefreshGoalsIfNeeded(true);
  EXPECT_TRUE(game.RunUntil([this] { return static_cast<bool>(Screen()); }, 20.0));
  EXPECT_TRUE(game.RunUntil([this] { return AreAllSeen() && !Goals().hasOldGoals(); }, 20.0));
  EXPECT_EQ(goal->currentGoalState(), State::AwardedAndSeen);
}

TEST_F(GoalAwardsTest, ATapTurnsTheRestOfTheNewGoalsTogether) {
  Goals().RefreshGoalsIfNeeded(true);
  ASSERT_TRUE(Goals().hasOldGoals());
  UI()->ShowGoalsUI(nullptr, false);
  const auto card = [](int32_t slot) { return Game::Find("Goal" + std::to_string(slot + 1))->transform(); };
  const auto isTurning = [&card](int32_t slot) { return card(slot)->Find("Flip")->localScale().y < 0.99f; };
  ASSERT_TRUE(game.RunUntil([&] { return Game::Find("Goal1") && isTurning(0); }));
  EXPECT_FALSE(isTurning(1) || isTurning(2) || isTurning(3));
  const auto countSounds = [] {
    return std::ranges::count_if(engine::Scenes::FindComponents<engine::AudioSource>(),
                                 [](const auto& source) { return source->isPlaying(); });
  };
  const auto before = countSounds();
  Screen()->SkipAwards();
  EXPECT_EQ(countSounds(), before + 1) << "for all of them";
  game.Run(0.1);
  game.SavePicture("goals turn together");
  EXPECT_TRUE(isTurning(1) && isTurning(2) && isTurning(3));
  game.Run(1.0);
  for (int32_t slot = 0; slot < 4; ++slot) {
    EXPECT_FALSE(isTurning(slot));
    const auto labels = card(slot)->GetComponents<engine::Label>(engine::Scope::Children);
    const std::string text = Goals().GetActiveGoalAtIndex(slot)->GetGoalDisplayDescription(false);
    EXPECT_TRUE(std::ranges::any_of(labels, [&](const auto& label) { return label->text() == text; })) << text;
  }
}

// Without animations, goals are paid at once, and nothing is left for the next win.
TEST_F(GoalAwardsTest, ArePaidWithoutAnimations) {
  Goals().SetGoalAnimationsEnabled(false);
  Reach(0);
  game.WinToResults();
  EXPECT_TRUE(AreAllSeen());
}

// --- The screen ---

// The second tap comes while the card turns over.
TEST_F(DailyGoalsTest, ADoubleTapSwapsOneGoal) {
  Goals().SkipGoalAtIndex(0);  // the first swap of all would show an explanation
  UI()->ShowGoalsUI(nullptr, false);
  game.Run(3.0);
  const auto before = Ids();
  const glm::vec2 button = Game::PlaceOf(Game::Find("Goal4")->transform()->Find("Flip/Open/Swap")->object());
  game.Tap(button);
  const auto after = Ids();
  EXPECT_NE(after, before);
  game.Tap(button);
  EXPECT_EQ(Ids(), after);
  game.Run(1.0);
  game.Tap(button);
  EXPECT_NE(Ids(), after);
}

TEST_F(DailyGoalsTest, AnIdleFrameOfTheirScreenAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  UI()->ShowGoalsUI(nullptr, false);
  game.Run(3.0);
  EXPECT_EQ(AllocationsOf([this] { game.Step(); }), 0u);
}

// Three reached goals bring the star of the day.
TEST_F(DailyGoalsTest, TheStarOfADayCoversNoButton) {
  for (int32_t slot = 0; slot < 3; ++slot) Goals().GetActiveGoalAtIndex(slot)->currentGoalState(State::AwardedAndSeen);
  const auto place = [](const auto& part) { return RectTransformExtensions::GetWorldRect(*part->rectTransform()); };
  for (const engine::Screen::Device& shape : kScreenShapes) {
    game.Resize(shape);
    UI()->ShowGoalsUI(nullptr, false);
    game.Run(1.5);
    const engine::Rect star = place(Game::Find("Prize")->transform()->Find("Star")->object());
    const auto layout = UI()->goalController->currentlyDisplayedElement();
    EXPECT_FALSE(star.Overlaps(place(layout->buttonNewGoals))) << shape.width << "x" << shape.height;
    EXPECT_FALSE(star.Overlaps(place(layout->goalViews[3]))) << shape.width << "x" << shape.height;
    UI()->DismissAllViewsImmediately();
  }
}

TEST_F(DailyGoalsTest, LookRightEverywhere) {
  Goals().GetActiveGoalAtIndex(0)->currentGoalState(State::AwardedAndSeen);
  OnEveryScreen([this](const engine::Screen::Device& shape, const std::string& language) {
    ZORLocalization::SetLanguage(language, false);
    game.Resize(shape);
    const auto check = [&](const std::string& what) {
      game.Run(1.0);
      const std::string name = engine::Format("{0}, {1}x{2}, {3}", what, shape.width, shape.height, language);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      game.SavePicture(name);
    };
    UI()->ShowGoalsUI(nullptr, false);
    check("goals");
    UI()->DismissAllViewsImmediately();
    UI()->ShowGoalsTutorialPopup(nullptr);
    check("goals explained");
    UI()->DismissAllViewsImmediately();
  });
}

}  // namespace
}  // namespace ZOR

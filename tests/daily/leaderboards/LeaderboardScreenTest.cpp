#include "daily/leaderboards/ZORLeaderboardController.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "gamelogic/ZORGameWonResult.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr double kDay = 24.0 * 3600.0;

void Win(int32_t score) {
  ZORLocalLeaderboardsManager::instance()->UpdateLeaderboardsForGameWonResult(
      0, ZORGameWonResult({.score = score, .time = 90, .moves = 50}));
}

std::string TextOf(const char* name) {
  const auto object = Game::Find(name);
  return object ? object->GetComponent<engine::Label>()->text() : "none";
}

TEST(LeaderboardScreen, ShowsTheBestGamesOnEveryScreen) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("Boards")->AddComponent<ZORLocalLeaderboardsManager>()->RegisterLeaderboard(0);
    ASSERT_TRUE(game.ui()->ShowLocalLeaderboard(0));
    game.Settle();
    game.Check("empty");
    game.Tap("Close");
    game.Settle();
    for (int32_t i = 0; i < 12; ++i) {
      Win(104500 - i * 3120);
      engine::Clock::Wait(kDay);
    }
    game.ui()->ShowLocalLeaderboard(0);
    game.Settle();
    game.Check("full");
  });
}

// Over the table, a cross closes the screen. Over a menu, an arrow on the left leads back to the menu.
TEST(LeaderboardScreen, LeadsBackToWhereThePlayerCameFrom) {
  AlmostWonGame game;
  const auto ui = QuarrowUIManager::gameInstance();
  for (const bool isFromMenu : {false, true}) {
    if (isFromMenu) ui->ShowLocalLeaderboardsSettings();
    game.Run(0.6);
    ui->ShowLocalLeaderboard(0);
    game.Run(0.6);
    EXPECT_EQ(static_cast<bool>(Game::Find("Arrow")), isFromMenu);
    EXPECT_EQ(Game::PlaceOf(Game::Find("Close")).x < engine::Screen::size().x / 2, isFromMenu);
    game.Tap("Close");
    game.Run(0.6);
  }
}

TEST(LeaderboardScreen, TheResultsOfAWinLeadToTheLeaderboard) {
  AlmostWonGame game;
  for (int32_t i = 0; i < 10; ++i) {
    Win(100 + i);
    engine::Clock::Wait(60.0);
  }
  game.WinToResults();
  game.SavePicture("results-place");
  EXPECT_EQ(TextOf("Place"),
            ZORLocalization::Get(LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE, 1,
                                 ZORLocalization::Get(LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE_ALL_TIME)));
  game.Tap("Boards");
  game.Run(1.0);
  game.SavePicture("boards-after-win");
  const auto screen = QuarrowUIManager::gameInstance()->GetShowingUI<ZORLeaderboardController>();
  ASSERT_TRUE(screen);
  ASSERT_TRUE(Game::Find("Highlight") && Game::Find("Gold"));
  EXPECT_NEAR(Game::PlaceOf(Game::Find("Gold")).y, Game::PlaceOf(Game::Find("Highlight")).y, 20.0f) << "the best";
  EXPECT_FALSE(ZORLocalLeaderboardsManager::instance()->hasUnviewedEntries());
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_FALSE(screen);
  EXPECT_TRUE(Game::Find("Next")) << "back on the results";
}

// The header opens the leaderboard of the current mode. The settings have a row for each mode.
TEST(LeaderboardScreen, OpensFromHeaderAndSettings) {
  AlmostWonGame game;
  const auto ui = QuarrowUIManager::gameInstance();
  game.Tap("DealType");
  game.Run(1.0);
  EXPECT_EQ(TextOf("SubHeader"), "Normal mode");
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(ui->GetShowingUI<ZORLeaderboardController>());

  ui->ShowLocalLeaderboardsSettings();
  game.Run(1.0);
  game.SavePicture("boards-of-modes");
  ui->ShowLocalLeaderboard(1);
  game.Run(1.0);
  EXPECT_EQ(TextOf("SubHeader"), "Hard mode");
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_TRUE(ui->localLeaderboardsSettings->object()->isActiveInTree());
}

// The player taps twice, turns the device and presses Escape at different moments while the screen opens and closes.
TEST(LeaderboardScreen, WorksWhateverInterruptsItsOpeningAndClosing) {
  AlmostWonGame game;
  for (int32_t i = 0; i < 12; ++i) Win(1000 + i);
  const auto ui = QuarrowUIManager::gameInstance();
  for (const double moment : {0.0, 0.1, 0.3, 1.0}) {
    const glm::vec2 button = Game::PlaceOf(Game::Find("DealType"));
    game.Tap(button);
    game.Run(0.1);
    game.Tap(button);
    game.Run(moment);
    game.Resize({.width = 1920, .height = 1080});
    game.Run(moment);
    game.Resize({});
    game.Run(1.0);
    const auto screen = ui->GetShowingUI<ZORLeaderboardController>();
    ASSERT_TRUE(screen) << moment;
    game.Tap("Right");
    EXPECT_EQ(TextOf("Value"), "1,002") << "the tenth, found last";
    game.PressKey(engine::Key::Escape);
    game.Run(moment);
    game.PressKey(engine::Key::Escape);
    game.Run(1.5);
    ui->DismissAllViewsImmediately();  // the second Escape may have asked whether to leave the game
    game.Run(0.2);
    EXPECT_FALSE(screen);
    EXPECT_TRUE(ui->IsToolbarButtonsActive());
  }
}

class BestGames : public FreshGame {};

// The game is killed during a celebration. The win must be on the leaderboard of its mode and on no other one.
TEST_F(BestGames, AreKeptWhenTheGameIsKilled) {
  {
    AlmostWonGame game;
    game.Win();
    engine::Frame::Pause(true);
  }
  Restart();
  AlmostWonGame game;
  const auto boards = ZORLocalLeaderboardsManager::instance();
  for (const auto scope : {ZORLocalLeaderboardTimeScope::Week, ZORLocalLeaderboardTimeScope::Month,
                           ZORLocalLeaderboardTimeScope::AllTime}) {
    EXPECT_EQ(boards->GetLeaderboard(0, scope)->entries().size(), 1u);
    EXPECT_TRUE(boards->GetLeaderboard(1, scope)->entries().empty());
  }
  game.logic()->currDeal()->hardModeEnabled(true);
  game.Win();
  EXPECT_EQ(boards->GetLeaderboard(0, ZORLocalLeaderboardTimeScope::Week)->entries().size(), 1u);
  EXPECT_EQ(boards->GetLeaderboard(1, ZORLocalLeaderboardTimeScope::Week)->entries().size(), 1u);
}

// The game keeps its layout for phones or tablets, even if the window gets another shape.
TEST(LeaderboardScreen, FitsAWindowThatIsPulled) {
  for (const size_t start : {0, 2}) {
    ScreenGame game(kScreenShapes[start]);
    engine::SceneObject::Create("Boards")->AddComponent<ZORLocalLeaderboardsManager>()->RegisterLeaderboard(0);
    for (int32_t i = 0; i < 12; ++i) Win(104500 - i * 3120);
    game.ui()->ShowLocalLeaderboard(0);
    for (const glm::ivec2 size : {glm::ivec2(1280, 900), {1000, 1000}, {800, 1000}, {1600, 700}}) {
      engine::Screen::Simulate(engine::Screen::Device{.width = size.x, .height = size.y, .dpi = 96});
      game.Settle();
      game.Check("boards, pulled");
      const glm::vec2 close = Game::PlaceOf(Game::Find("Close"));
      EXPECT_TRUE(close.x > 0 && close.x < size.x && close.y > 0 && close.y < size.y) << size.x;
    }
  }
}

}  // namespace
}  // namespace ZOR

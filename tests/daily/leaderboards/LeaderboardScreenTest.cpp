#include "appearance/ZORListViewController.h"
#include "daily/leaderboards/ZORLeaderboardController.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "gamelogic/ZORGameWonResult.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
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

TEST(LeaderboardScreen, APlayersWayFromAWinToTheBoards) {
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
  EXPECT_TRUE(Game::Find("Highlight"));
  EXPECT_FALSE(ZORLocalLeaderboardsManager::instance()->hasUnviewedEntries());
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_FALSE(screen);
  EXPECT_TRUE(Game::Find("Next")) << "back on the results";
}

// From the header, and from the settings with a row for each mode.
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

}  // namespace
}  // namespace ZOR

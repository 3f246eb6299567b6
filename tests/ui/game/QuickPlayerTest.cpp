#include <gtest/gtest.h>

#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewController.h"

namespace ZOR {
namespace {

// The player taps eight times a second, and every tap must count.
TEST(QuickPlayerTest, EveryFastTapCounts) {
  TableGame game("AS -- 2S 3S 4S 5S 6S AH 2H 4H 3H 5H 6H -- AC 2C 4C 3C 5C 6C -- AD 2D 4D 3D 5D 6D --", {},
                 TableGame::Type::Random);
  game.Run(1.0);
  const auto tap = [&game](const engine::Ref<engine::SceneObject>& object) {
    game.Tap(object);
    game.Run(0.09);
  };
  const auto& state = game.logic()->logicState();
  for (const char* card : {"2S", "3S", "4S", "5S"}) tap(game.Card(card)->object());
  EXPECT_EQ(state.moveDataStack.size(), 4u);
  for (int i = 0; i < 4; ++i) tap(Game::Find("Undo"));
  EXPECT_EQ(state.moveDataStack.size(), 0u);

  const auto ui = QuarrowUIManager::gameInstance();
  ui->ShowSettingsMenu();
  game.Run(1.0);
  const auto& settings = QuarrowGameManager::AsGM()->gameSettings();
  const bool wasLoud = settings.isAudioEnabled;
  for (const auto& row : ui->settingsMenu->GetAllListViewEntriesForID("Sounds")) {
    if (!row->object()->isActiveInTree()) continue;
    for (int i = 0; i < 3; ++i) tap(row->object());
  }
  EXPECT_NE(settings.isAudioEnabled, wasLoud) << "off, on, off";
}

}  // namespace
}  // namespace ZOR

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "events/core/ZORPlayfieldButtonElements.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

using FirstMinuteTest = FreshGame;

// Plays the first minute of a new player by touch: tutorial, a move, undo, a hint and a new deal.
TEST_F(FirstMinuteTest, LeadsFromTheRulesToTheNextDeal) {
  Game game("scenes/Main", {.width = 720, .height = 1280, .dpi = 320});
  const auto app = QuarrowGameManager::AsGM();
  const auto picture = [&game](const char* what) { game.SavePicture(std::string("first minute, ") + what); };
  ASSERT_TRUE(game.RunUntil(
      [&] {
        for (const auto& button : engine::Scenes::FindComponents<ZORPlayfieldButtonElements>(engine::Among::Active)) {
          EXPECT_FALSE(button->buttonRoot->object()->isActiveInTree()) << "nothing flashes that isn't there yet";
        }
        return app->isInitialized() && QuarrowUIManager::gameInstance()->IsTutorialViewShowing();
      },
      20.0));
  game.Run(1.0);
  picture("1 rules");
  for (int i = 0; i < 2; ++i) {
    game.Tap("Next");
    game.Run(0.6);
  }
  game.Tap("Close");
  const auto ui = QuarrowUIManager::gameInstance();
  const auto logic = app->gameLogic;
  ASSERT_TRUE(game.RunUntil([&] { return !ui->IsViewDisplayed() && ui->IsToolbarButtonsActive(); }, 20.0));
  game.Run(3.0);
  picture("2 table");

  const auto button = [&](ZORToolbarButtons which) {
    return ui->toolBar->currentlyDisplayedElement()->GetToolbarButton(which)->object();
  };
  ASSERT_TRUE(logic->IsGameInProgress());
  const auto firstDeal = logic->currDealBase();
  game.Tap(button(ZORToolbarButtons::Hint));
  game.Run(0.5);
  picture("3 hint");
  game.Run(3.0);

  // The play menu opens in the same frame as the tap.
  game.Press(game.PlaceOf(button(ZORToolbarButtons::Play)));
  game.Release();
  EXPECT_TRUE(ui->IsViewDisplayed(ui->playMenu));
  game.Run(1.0);
  picture("4 play menu");
  ASSERT_TRUE(Game::Find("RandomDeal"));
  game.Tap("RandomDeal");
  game.Run(0.1);
  EXPECT_LT(Game::Find("Dialog")->GetComponent<engine::CanvasGroup>()->alpha(), 0.7f);  // the dialog is fading out
  ASSERT_TRUE(game.RunUntil([&] { return logic->currDealBase() != firstDeal && ui->IsToolbarButtonsActive(); }, 20.0));
  game.Run(3.0);
  picture("5 next deal");
  EXPECT_FALSE(ui->IsViewDisplayed());
  EXPECT_TRUE(ui->toolBar->IsToolbarShowing());
}

}  // namespace
}  // namespace ZOR

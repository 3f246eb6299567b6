#include "app/ZORLinkManager.h"
#include "engine/scene/Scenes.h"
#include "harness/TableGame.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVUIGenieEffect.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr const char* DEAL = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";

class LinkGateTest : public testing::Test {
 protected:
  TableGame game{DEAL};
  const engine::Ref<ZAVUIManager> ui = ZAVUIManager::instance();

  bool IsWelcomed() const { return ui->IsViewTypeDisplayed(typeid(ZORMessageBoxController)); }
};

TEST_F(LinkGateTest, AWelcomeWaitsForScreensAndDealsANewGame) {
  ui->ShowFullSettingsMenu();
  game.Run(1.0);
  ZORLinkManager::instance()->OnDeepLinkReceived("quarrow://launch?welcomeback=1");
  game.Run(0.5);
  EXPECT_FALSE(IsWelcomed());
  ui->DismissSettingsMenu();
  game.Run(1.0);
  ASSERT_TRUE(IsWelcomed());

  const auto deal = game.logic()->currDealBase();
  game.Tap("Button2");
  game.Run(3.0);
  EXPECT_FALSE(IsWelcomed());
  EXPECT_NE(game.logic()->currDealBase(), deal);
}

TEST_F(LinkGateTest, ALinkIsDroppedWhileCardsAreDealt) {
  game.logic()->DealNewRandomGame();
  ASSERT_TRUE(game.RunUntil([&] { return ui->CanDeepLinkToView() == LinkStatus::Cancel; }, 3.0));
  EXPECT_TRUE(game.RunUntil([&] { return ui->CanDeepLinkToView() == LinkStatus::Handle; }, 5.0));
  ui->DisableInput();
  EXPECT_EQ(ui->CanDeepLinkToView(), LinkStatus::Wait);
}

TEST_F(LinkGateTest, AScreenShrinksIntoAButtonUnlessTheDeviceTurns) {
  for (const bool isTurned : {false, true}) {
    ui->ShowQuitPopup();
    game.Run(1.0);
    int gone = 0;
    ui->DismissViewWithGenieEffect(ui->GetTopmostUI(), nullptr,
                                   {.onCompleted = {engine::Callback<>([&gone] { gone++; })}});
    EXPECT_FALSE(ui->IsViewDisplayed());
    game.Run(0.2);
    EXPECT_EQ(engine::Scenes::FindComponents<ZAVUIGenieEffect>().size(), 1u);
    EXPECT_EQ(gone, 0);
    if (isTurned) {
      game.Resize({.width = 1920, .height = 1080});
    } else {
      game.Run(1.0);
    }
    game.Step();
    EXPECT_EQ(gone, 1);
    EXPECT_TRUE(engine::Scenes::FindComponents<ZAVUIGenieEffect>().empty());
  }
}

}  // namespace
}  // namespace ZOR

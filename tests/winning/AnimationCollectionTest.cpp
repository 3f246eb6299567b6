#include "cards/ZORDeck.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "winning/ZORAnimationCollectionMenuController.h"
#include "winning/ZORAnimationCollectionPackView.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

using AnimationCollection = FreshGame;

class Collector : public TableGame {
 public:
  explicit Collector(const engine::Screen::Device& screen = {})
      : TableGame("AS 2S 3S -- 5S 6S 4S AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D", screen) {
    for (const auto& each : logic()->winningAnimations->winningAnimationPacks().front().winningAnimations) {
      logic()->winningAnimations->HandleWinningAnimationPlayed(each->animationName());
    }
    logic()->winningAnimations->HandleWinningAnimationPlayed("Heart");
  }
  engine::Ref<ZORAnimationCollectionMenuController> Open() {
    const auto menu = ui()->ShowAnimationCollectionMenu(ZORStringBackedAsset("Resources/screens/winning/Collection"));
    Run(0.5);
    return menu;
  }
  engine::Ref<QuarrowUIManager> ui() const { return QuarrowUIManager::gameInstance(); }
  int NumVisibleCards() const {
    int count = 0;
    for (const auto& card : playfield()->deck()->myCards()) count += card->GetVisibility();
    return count;
  }
};

TEST_F(AnimationCollection, IsReadableOnEveryScreen) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    SCOPED_TRACE(engine::Format("{0}x{1}", shape.width, shape.height));
    Collector game(shape);
    game.Open();
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture(engine::Format("collection_{0}x{1}", shape.width, shape.height));
    game.ui()->DismissAllViewsImmediately();
    game.ui()->ShowWinAnimationCollectionPopup("Heart");
    game.Run(0.8);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture(engine::Format("collectionpop_{0}x{1}", shape.width, shape.height));
  }
}

// The collection can be opened in the middle of a deal, which must be on the table again afterwards.
TEST_F(AnimationCollection, PlaysCollectedAnimationsOnTheTable) {
  Collector game;
  const engine::Color locked = game.Card("AS")->GetLeftVertexColor();
  const auto menu = game.Open();
  game.SavePicture("collection");
  EXPECT_FALSE(game.Open());  // a second collection doesn't open
  game.Tap("Collected");
  EXPECT_TRUE(menu->previewAnimationRunning());
  game.Run(1.5);
  EXPECT_GT(game.NumVisibleCards(), 24);
  game.SavePicture("collection_preview");
  game.Tap({500, 300});
  EXPECT_FALSE(menu->previewAnimationRunning());
  game.Run(0.5);
  game.Tap("Done");
  game.Run(0.5);
  EXPECT_FALSE(menu);
  EXPECT_EQ(game.NumVisibleCards(), 24);
  EXPECT_EQ(game.Card("AS")->GetLeftVertexColor(), locked);
  EXPECT_TRUE(game.ui()->IsHUDSetToShow());
}

TEST_F(AnimationCollection, ShowsEachLockedPackWithItsLocksAndHowItOpens) {
  Collector game;
  const auto menu = game.Open();
  std::string packs;
  for (const auto& pack : menu->GetComponents<ZORAnimationCollectionPackView>(engine::Scope::Children)) {
    if (!pack->object()->isActiveInTree()) continue;
    const auto isShowing = [](const auto& part) { return part->object()->isActiveInTree(); };
    const bool isLocked = isShowing(pack->transform()->Find("Items")->GetChild(0)->Find("Locked"));
    EXPECT_EQ(isShowing(pack->transform()->Find("Locked")), isLocked);
    packs += isLocked ? 'L' : 'O';
  }
  EXPECT_EQ(packs.substr(0, 3), "OOL");
  EXPECT_EQ(packs.find('O', 2), std::string::npos);
}

// On a phone, the settings are still open behind the list.
TEST_F(AnimationCollection, PlaysOnTheBareTable) {
  Collector game;
  game.ui()->ShowSettingsMenu();
  game.Run(0.5);
  const auto menu = game.Open();
  EXPECT_FALSE(game.playfield()->object()->isActiveInTree());
  game.Tap("Collected");
  game.Run(1.5);
  EXPECT_TRUE(game.playfield()->object()->isActiveInTree());
  EXPECT_FALSE(game.ui()->settingsMenu->object()->isActiveInTree());
  game.Tap({500, 300});
  game.Run(0.5);
  EXPECT_FALSE(menu->previewAnimationRunning());
  EXPECT_FALSE(game.playfield()->object()->isActiveInTree());
}

// On a tablet, a tap beside the list closes the list. While cards play there, the tap only ends the animation.
TEST_F(AnimationCollection, ATapEndsTheAnimationBeforeItClosesTheList) {
  Collector game({.width = 2048, .height = 1536});
  const auto menu = game.Open();
  game.Tap("Collected");
  game.Run(1.0);
  game.Tap({60, 700});
  game.Run(0.5);
  ASSERT_TRUE(menu);
  EXPECT_FALSE(menu->previewAnimationRunning());
  game.Tap({60, 700});
  game.Run(0.5);
  EXPECT_FALSE(menu);
}

TEST_F(AnimationCollection, ATurnOfTheDeviceEndsTheAnimation) {
  Collector game;
  const auto menu = game.Open();
  game.Tap("Collected");
  game.Run(1.0);
  game.Resize({.width = 1920, .height = 1080});
  EXPECT_FALSE(menu->previewAnimationRunning());
  game.SavePicture("collection_lying");
  game.Run(0.4);
  game.PressKey(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_FALSE(menu);
}

TEST_F(AnimationCollection, ANewAnimationIsAnnounced) {
  Collector game;
  game.ui()->ShowWinAnimationCollectionPopup("Heart");
  game.Run(0.8);
  EXPECT_TRUE(Game::Find("CollectionPopup(Clone)"));
  game.SavePicture("collection_popup");
  game.ui()->DismissWinAnimationCollectionPopup();
  game.Run(0.5);
  EXPECT_FALSE(Game::Find("CollectionPopup(Clone)"));
  EXPECT_TRUE(game.logic()->winningAnimations->hasShownWinningAnimationCollectionPopup);
  game.ui()->ShowWinningAnimationCollectionNewFeaturePrompt();
  game.Run(0.5);
  game.SavePicture("collection_prompt");
}

}  // namespace
}  // namespace ZOR

#include "engine/device/Input.h"
#include "engine/ui/Button.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORPaginatedPopupController.h"

namespace ZOR {
namespace {

struct PagesOnScreen : ScreenGame {
  explicit PagesOnScreen(const engine::Screen::Device& shape = {}, const std::string& language = "EN")
      : ScreenGame(shape, language) {
    popup->SetHeader(ZORLocalization::GetTranslatedValue(LocKey::ZOR::SETTINGS));
    popup->ForEachLayout([](ZORPaginatedPopupElements& element) {
      for (const auto& page : element.GetPages()) {
        page->pageText(ZORLocalization::GetTranslatedValue(LocKey::ZOR::NONET2) + " " + page->name());
      }
    });
    popup->SetOnCloseButtonPressed({ui(), [this] { ui()->DismissView(popup); }});
    ui()->ShowView(popup);
    Settle();
  }

  const engine::Ref<ZORPaginatedPopupController> popup =
      ui()->InstantiateMultiLayoutUI<ZORPaginatedPopupController>(ZORStringBackedAsset("Resources/scenes/test/Pages"));
};

TEST(PaginatedPopupTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    PagesOnScreen game(shape, language);
    game.Check("pages");
  });
}

TEST(PaginatedPopupTest, ArrowsTurnPages) {
  PagesOnScreen game;
  const auto& popup = game.popup;
  EXPECT_EQ(popup->GetPageCount(), 3);
  EXPECT_FALSE(game.Find("Previous")->GetComponent<engine::Button>()->interactable());
  game.Tap(game.Find("Next"));
  game.Tap(game.Find("Next"));  // ignored while the page turns
  EXPECT_EQ(popup->GetCurrentPageIndex(), 1);
  EXPECT_TRUE(game.Find("Page 1"));
  game.Settle();
  EXPECT_FALSE(game.Find("Page 1"));
  EXPECT_TRUE(game.Find("Page 2"));

  // After a turn of the device, the other layout shows the same page.
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  EXPECT_TRUE(game.Find("Page 2"));
  game.Tap(game.Find("Next"));
  game.Settle();
  EXPECT_EQ(popup->GetCurrentPageIndex(), 2);
  EXPECT_FALSE(game.Find("Next")->GetComponent<engine::Button>()->interactable());

  popup->SetPageRangesToShow(1, 7);
  EXPECT_EQ(popup->GetPageCount(), 2);
  EXPECT_EQ(popup->GetCurrentPageIndex(), 0);
  EXPECT_TRUE(game.Find("Page 2"));
  popup->ShowPage(5);
  EXPECT_EQ(popup->GetCurrentPageIndex(), 0);

  // An arrow that other code has hidden stays hidden when the page changes.
  popup->ForEachLayout([](ZORPaginatedPopupElements& element) { element.SetNextButtonActive(false); });
  popup->ShowPage(0);
  EXPECT_FALSE(game.Find("Next"));
}

TEST(PaginatedPopupTest, AnArrowKeyTurnsPagesAsFastAsAFinger) {
  PagesOnScreen game;
  for (const int32_t page : {1, 2}) {
    game.PressKey(engine::Key::Right);
    EXPECT_EQ(game.popup->GetCurrentPageIndex(), page);
    game.Run(0.6);
  }
}

TEST(PaginatedPopupTest, NoPageIsLostWhenTheDeviceTurnsWithIt) {
  PagesOnScreen game;
  const auto next = [&game] { game.Tap(game.Find("Next")); };
  next();
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Run(0.5);
  next();
  game.Settle();
  EXPECT_TRUE(game.Find("Page 3"));
  engine::Screen::Turn(engine::ScreenOrientation::Portrait);
  game.Settle();
  EXPECT_TRUE(game.Find("Page 3"));
  EXPECT_FALSE(game.Find("Page 2"));
}

TEST(PaginatedPopupTest, ADragTurnsOnePage) {
  PagesOnScreen game;  // a drag must be 75 points long, which are 197 pixels on this screen
  game.Drag({700, 900}, {600, 900}, 0.5);
  EXPECT_EQ(game.popup->GetCurrentPageIndex(), 0);
  game.Drag({900, 900}, {200, 900}, 1.0);
  EXPECT_EQ(game.popup->GetCurrentPageIndex(), 1);
  game.Settle();
  game.Drag({300, 900}, {400, 900}, 0.03);  // a short but quick drag
  EXPECT_EQ(game.popup->GetCurrentPageIndex(), 0);
  game.Settle();
  game.popup->currentlyDisplayedElement()->DisablePageTurning();
  game.Drag({900, 900}, {200, 900}, 1.0);
  EXPECT_EQ(game.popup->GetCurrentPageIndex(), 0);
}

TEST(PaginatedPopupTest, ClosesOnlyWhereItsButtonAllowsIt) {
  PagesOnScreen game;
  game.popup->SetCloseButtonInteractable(false);
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  game.Tap(game.Find("Close"));
  EXPECT_TRUE(game.ui()->IsViewDisplayed(game.popup));
  game.popup->SetCloseButtonInteractable(true);
  game.Tap({540, 60});  // a tap beside the popup
  EXPECT_FALSE(game.ui()->IsViewDisplayed(game.popup));
  game.Settle();
  EXPECT_FALSE(game.popup);
}

}  // namespace
}  // namespace ZOR

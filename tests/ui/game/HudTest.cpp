#include <functional>

#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/howtoplay/ZAVFTUEHelpController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

int CountOf(const ScreenGame& game, const std::string& name) {
  int count = 0;
  for (const engine::Transform* child : game.ui()->uiRoot->children()) count += child->name() == name + "(Clone)";
  return count;
}

// The app root repeats the first update when an exception interrupted it.
TEST(HudTest, ARepeatedFirstUpdateMakesNothingTwice) {
  ScreenGame game;
  game.ui()->DoFirstUpdate();
  EXPECT_EQ(CountOf(game, "Toolbar"), 1);
  EXPECT_EQ(CountOf(game, "Header"), 1);
  EXPECT_EQ(CountOf(game, "PlayMenu"), 1);
  EXPECT_EQ(game.ui()->toolBar->GetInstancedLayouts().size(), 2u);
  EXPECT_EQ(game.ui()->inGameHeader->GetInstancedLayouts().size(), 2u);
}

TEST(HudTest, CanBeShownAgainWhileItHides) {
  ScreenGame game;
  const auto isThere = [&game] {
    return game.ui()->toolBar->object()->isActive() && game.ui()->inGameHeader->object()->isActive();
  };
  game.ui()->ShowReplayControls();
  EXPECT_TRUE(isThere());
  game.Step(0.1);
  game.ui()->HideReplayControls();
  game.Settle();
  EXPECT_TRUE(isThere());
  EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());

  game.ui()->ShowReplayControls();
  game.Settle();
  EXPECT_FALSE(isThere());
  game.ui()->HideReplayControls();
  game.Settle();
  EXPECT_TRUE(isThere());
}

TEST(HudTest, TheHeadersNumbersShowAgainWithTheHud) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    ScreenGame game(shape);
    const auto visibility = [&game] {
      float alpha = 1.0f;
      for (auto part = game.ui()
                           ->inGameHeader->currentlyDisplayedElement()
                           ->stats[ZORHeaderElements::Score]
                           .parent.As<engine::Transform>();
           part; part = part->parent()) {
        if (const auto group = part->GetComponent<engine::CanvasGroup>()) alpha *= group->alpha();
      }
      return alpha;
    };
    EXPECT_FLOAT_EQ(visibility(), 1.0f);
    for (int i = 0; i < 2; ++i) {
      game.ui()->ShowReplayControls();
      game.Settle();
      game.ui()->HideReplayControls();
      game.Settle();
      EXPECT_FLOAT_EQ(visibility(), 1.0f) << shape.width << "x" << shape.height;
    }
  }
}

TEST(HudTest, NumbersSurviveATurnOfTheDevice) {
  ScreenGame game;
  game.ui()->inGameHeader->SetScoreText("1,240");
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  EXPECT_EQ(game.ui()->inGameHeader->currentlyDisplayedElement()->stats[ZORHeaderElements::Score].label->text(),
            "1,240");
  game.Check("hud, turned");
  // Touches in the middle of the screen reach the cards.
  EXPECT_FALSE(game.ui()->IsScreenPointBlockedByUI(engine::Screen::size() * 0.5f));
  EXPECT_TRUE(game.ui()->IsScreenPointBlockedByUI(game.PlaceOf(game.Find("Undo"))));
}

TEST(HudTest, ListenersGetTheStateOfTheSettingsBadge) {
  ScreenGame game;
  std::vector<bool> heard;
  const engine::Callback<bool> listener(game.ui(), [&heard](bool isBadged) { heard.push_back(isBadged); });
  game.ui()->AddSettingsBadgeListener(listener);
  game.ui()->SetSettingsButtonBadgeVisible(true);
  game.ui()->AddSettingsBadgeListener(listener);
  game.ui()->SetSettingsButtonBadgeVisible(false);
  EXPECT_EQ(heard, (std::vector{false, true, true, false}));
}

TEST(HudTest, HidingTheLoadingBackgroundCallsBack) {
  ScreenGame game;
  int calls = 0;
  const engine::Callback<> onDismissed(game.ui(), [&calls] { ++calls; });
  game.ui()->DismissLoadingScreenBackgroundDummy(false, onDismissed);
  EXPECT_EQ(calls, 1);
  game.ui()->ShowLoadingScreenBackgroundDummy();
  EXPECT_TRUE(game.ui()->IsLoadingScreenBackgroundDummyVisible());
  game.ui()->DismissLoadingScreenBackgroundDummy(false, onDismissed);
  EXPECT_EQ(calls, 1);
  game.Settle();
  EXPECT_EQ(calls, 2);
  EXPECT_FALSE(game.ui()->IsLoadingScreenBackgroundDummyVisible());
}

TEST(PlayMenuTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    game.ui()->ShowPlayMenu();
    for (const PlayMenuButtons tile : {PlayMenuButtons::DailyChallenge, PlayMenuButtons::Events}) {
      game.ui()->playMenu->SetPlayMenuButtonVisible(tile, true);
    }
    // This event has the longest name.
    for (const auto& label : game.ui()->playMenu->GetComponents<engine::Label>(engine::Scope::Children)) {
      if (label->name() == "Status") label->text(ZORLocalization::Get(LocKey::ZOR::JIGSAW_EVENT_SUMMER_03));
    }
    game.Settle();
    game.Check("play menu");
  });
}

// The close button, the dimmer and the back key each close the menu exactly once.
TEST(PlayMenuTest, ClosesInEveryWay) {
  ScreenGame game;
  const auto& menu = game.ui()->playMenu;
  int closed = 0;
  menu->SetPlayMenuButtonCallback(PlayMenuButtons::Close, {game.ui(), [&] {
                                                             ++closed;
                                                             game.ui()->DismissPlayMenu();
                                                           }});
  const std::function<void()> ways[] = {[&] { game.Tap(game.Find("Close")); },
                                        [&] {
                                          game.Tap({20, 20});
                                        },
                                        [&] {
                                          menu->HandleBackButtonPressed();
                                          menu->HandleBackButtonPressed();
                                        }};
  int expected = 0;
  for (const auto& close : ways) {
    game.ui()->ShowPlayMenu();
    game.Settle();
    ASSERT_TRUE(game.ui()->IsViewDisplayed());
    close();
    game.Settle();
    EXPECT_FALSE(game.ui()->IsViewDisplayed());
    EXPECT_EQ(closed, ++expected);
  }
}

TEST(HowToPlayTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    for (int page = 0; page < 3; ++page) {
      game.ui()->ShowTutorialView(page, false);
      game.Settle();
      game.Check("how to play " + std::to_string(page + 1));
      game.ui()->DismissTutorialView();
      game.Settle();
    }
  });
}

TEST(HowToPlayTest, MayHaveToBeReadToItsEnd) {
  ScreenGame game;
  game.ui()->ShowTutorialView(0, true);
  game.Settle();
  game.ui()->DismissTutorialView();
  game.Settle();
  EXPECT_TRUE(game.ui()->IsTutorialViewShowing());
  for (int i = 0; i < 2; ++i) {
    game.Tap(game.Find("Next"));
    game.Settle();
  }
  game.Tap(game.Find("Previous"));  // the popup can be closed from any page once all pages were seen
  game.Settle();
  game.Tap(game.Find("Close"));
  game.Settle();
  EXPECT_FALSE(game.ui()->IsTutorialViewShowing());
}

}  // namespace
}  // namespace ZOR

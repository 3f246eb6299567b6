#include "ui/game/toolbar/ZORToolbarController.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "harness/ScreenGame.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Buttons = ZORToolbarButtons;

struct ToolbarOnScreen : ScreenGame {
  using ScreenGame::ScreenGame;

  ZORToolbarController& bar() const { return *ui()->toolBar; }
  engine::Ref<ZAVTMPButton> Button(Buttons button) const {
    return bar().currentlyDisplayedElement()->GetToolbarButton(button);
  }
  void Count(Buttons button, int& clicks) {
    bar().SetToolbarButtonCallback(button, {ui(), [&clicks] { ++clicks; }});
  }
};

TEST(ToolbarTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ToolbarOnScreen game(shape, language);
    for (const Buttons later : {Buttons::MoreGames, Buttons::Goals}) game.bar().ShowToolbarButton(later, true);
    game.Settle();
    game.Check("hud");
  });
}

TEST(ToolbarTest, ButtonsWithoutAFunctionAreHidden) {
  ToolbarOnScreen game;
  for (const Buttons absent : {Buttons::Settings, Buttons::MoreGames, Buttons::Help, Buttons::Goals}) {
    const auto button = game.Button(absent);
    EXPECT_FALSE(button && button->object()->isActive()) << static_cast<int>(absent);
  }
  EXPECT_FALSE(game.ui()->inGameHeader->GetWinningDealButton()->object()->isActive());
}

TEST(ToolbarTest, ChangesDirectionWhileItMoves) {
  ToolbarOnScreen game;
  int first = 0, second = 0;
  game.bar().ToggleToolbar({game.ui(), [&first] { ++first; }});
  EXPECT_FALSE(game.bar().IsToolbarShowing());
  game.Step(0.1);
  game.Step(0.1);
  const float onItsWay = game.bar().rectTransform()->anchoredPosition().y;
  EXPECT_LT(onItsWay, 0.0f);
  EXPECT_GT(onItsWay, -game.bar().GetHeight());

  game.bar().ToggleToolbar({game.ui(), [&second] { ++second; }});
  EXPECT_FLOAT_EQ(game.bar().rectTransform()->anchoredPosition().y, onItsWay);
  game.Settle();
  EXPECT_FLOAT_EQ(game.bar().rectTransform()->anchoredPosition().y, 0.0f);
  EXPECT_TRUE(game.bar().IsToolbarShowing());
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
}

// A disabled button can get a second callback for taps. When the button is enabled again, its normal callback and
// colours return.
TEST(ToolbarTest, DisabledButtonsMayAnswer) {
  ToolbarOnScreen game;
  int hints = 0, refusals = 0;
  game.Count(Buttons::Hint, hints);
  const engine::ColorBlock colors = game.Button(Buttons::Hint)->colors();
  game.bar().SetToolbarButtonDisabledCallback(Buttons::Hint, {game.ui(), [&refusals] { ++refusals; }});
  game.Tap(game.Button(Buttons::Hint)->object());
  EXPECT_EQ(hints, 1);

  game.bar().SetInteractionWithToolbarButton(Buttons::Hint, false);
  EXPECT_EQ(game.Button(Buttons::Hint)->colors().normal, colors.disabled);
  game.Tap(game.Button(Buttons::Hint)->object());
  EXPECT_EQ(refusals, 1);
  int newHints = 0;
  game.Count(Buttons::Hint, newHints);
  game.Tap(game.Button(Buttons::Hint)->object());
  EXPECT_EQ(refusals, 2);

  game.bar().SetInteractionWithToolbarButton(Buttons::Hint, true);
  EXPECT_EQ(game.Button(Buttons::Hint)->colors(), colors);
  game.Tap(game.Button(Buttons::Hint)->object());
  EXPECT_EQ(hints, 1);
  EXPECT_EQ(newHints, 1);
}

TEST(ToolbarTest, BadgesShowOnlyOnEnabledButtons) {
  ToolbarOnScreen game;
  const auto badgeOf = [&game] {
    return game.Button(Buttons::Goals)->GetComponentInChildren<ZORBadge>(engine::Among::All);
  };
  game.bar().ShowToolbarButton(Buttons::Goals, true);
  game.bar().SetInteractionWithToolbarButton(Buttons::Goals, false);
  game.bar().AttachBadgeToGoalsButton(9);
  game.bar().AttachBadgeToGoalsButton(10);
  ASSERT_TRUE(badgeOf());
  EXPECT_FALSE(badgeOf()->object()->isActive());
  game.bar().SetInteractionWithToolbarButton(Buttons::Goals, true);
  EXPECT_TRUE(badgeOf()->object()->isActive());
  EXPECT_EQ(badgeOf()->GetComponentInChildren<engine::Label>()->text(), "9+");
  game.bar().RemoveBadgeFromGoalsButton();
  EXPECT_FALSE(badgeOf());
}

// When the "Play" button is told to glow while it is disabled, it starts to glow as soon as it is enabled.
TEST(ToolbarTest, PlayShinesWhileItIsEnabled) {
  ToolbarOnScreen game;
  const glm::vec2 besideIcon = game.PlaceOf(game.Find("Play")) + glm::vec2(45.0f, 15.0f);
  const auto lightOf = [&] {
    game.Run(0.3);
    return game.PixelAt(besideIcon).r;
  };
  const float dark = lightOf();
  game.bar().SetInteractionWithAllToolbarButtons(false);
  game.bar().StartPlayButtonGlow();
  EXPECT_FLOAT_EQ(lightOf(), dark);
  game.bar().SetInteractionWithAllToolbarButtons(true);
  EXPECT_GT(lightOf(), dark + 0.1f);
  game.bar().StopPlayButtonGlow();
  EXPECT_FLOAT_EQ(lightOf(), dark);
  game.bar().SetInteractionWithAllToolbarButtons(true);
  EXPECT_FLOAT_EQ(lightOf(), dark) << "also after the next screen";
}

TEST(ToolbarTest, IsMirroredForLeftHands) {
  ToolbarOnScreen game;
  const auto isPlayLeftOfUndo = [&game] {
    game.Step();
    return game.PlaceOf(game.Button(Buttons::Play)->object()).x < game.PlaceOf(game.Button(Buttons::Undo)->object()).x;
  };
  ASSERT_TRUE(isPlayLeftOfUndo());
  game.bar().HandleHandednessChanged(ZORHandedness::Left);
  game.bar().HandleHandednessChanged(ZORHandedness::Left);
  EXPECT_FALSE(isPlayLeftOfUndo());
  game.bar().HandleHandednessChanged(ZORHandedness::Right);
  EXPECT_TRUE(isPlayLeftOfUndo());
}

TEST(ToolbarTest, TheGoalsButtonWigglesAndStopsAgain) {
  ToolbarOnScreen game;
  game.bar().ShowToolbarButton(Buttons::Goals, true);
  const auto button = game.Button(Buttons::Goals)->transform();
  game.ui()->PlayGoalsButtonWiggleAnimation();
  game.Step(0.08);
  EXPECT_NE(button->localRotation(), glm::quat(1.0f, 0.0f, 0.0f, 0.0f));
  game.Settle();
  game.Settle();
  EXPECT_EQ(button->localRotation(), glm::quat(1.0f, 0.0f, 0.0f, 0.0f));
}

}  // namespace
}  // namespace ZOR

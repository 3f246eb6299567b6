#include "app/ZORGameManagerBase.h"
#include "appearance/ZORDeckThemesManager.h"
#include "appearance/deckthemes/ZORDeckThemeEarnedPopupController.h"
#include "appearance/deckthemes/ZORDeckThemesProgressionSelectionController.h"
#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Slider.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"
#include "harness/TableGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/results/ZORResultsController.h"
#include "winning/ZAVIWinningSequence.h"

namespace ZOR {
namespace {

// Adds the deck themes, which only other games of the maker use.
engine::Ref<ZORDeckThemesManager> AddThemes() {
  const auto results = engine::Assets::LoadTemplate("screens/deckthemes/Results")->GetComponent<ZORResultsController>();
  SetField(*QuarrowUIManager::gameInstance(), "resultsUIPrefab", results);
  const auto manager =
      engine::Instantiate(engine::Assets::LoadTemplate("scenes/test/DeckThemes"))->GetComponent<ZORDeckThemesManager>();
  ZORDeckThemesManager::SetFeatureEnabled(true);
  return manager;
}

void CountWins(int wins) {
  for (int i = 0; i < wins; ++i) ZORDeckThemesManager::instance()->IncrementProgress();
}

}  // namespace

TEST(DeckThemeScreensTest, FitEveryScreen) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("App")->AddComponent<StillApp>();
    const auto themes = AddThemes();
    const auto ui = game.ui();
    const auto choose = [&](const std::string& what) {
      themes->StartDeckThemeSelectionFlow(nullptr);
      game.Settle();
      game.Check(what);
      game.Tap("Continue");
      game.Settle();
    };
    choose("themes, first choice");

    CountWins(3);
    const auto results = ui->ShowResultsUI(true);
    results->SetResultIcon(ZORResultIcons::Stars);
    results->SetHeaderText(ZORLocalization::Get(LocKey::ZOR::RESULTS));
    results->SetupButtonOne(ZORLocalization::Get(LocKey::ZOR::MENU), nullptr);
    results->SetupButtonTwo(ZORLocalization::Get(LocKey::ZOR::NEXT_DEAL), nullptr);
    results->SetSubHeaderText(ZORLocalization::Get(LocKey::ZOR::CONGRATS_NEW_BEST_SCORE_MOVES), true);
    const ZORResultDataRow row{ZORLocalization::Get(LocKey::ZOR::SCORE),
                               ZORResultsStaticValue(LocalizationExtensions::ToDelimitedString(133'400)),
                               ZORResultsStaticValue(LocalizationExtensions::ToDelimitedString(120'200))};
    results->InsertTableEntries({"", ZORLocalization::Get(LocKey::ZOR::YOUR_BEST), {row, row, row}});
    themes->ConfigureResultsScreen(*results);
    game.Run(3.0);
    game.Check("themes, on the way");
    ui->DismissResultsUI();
    game.Settle();

    CountWins(2);
    themes->RunDeckThemeFlowWithoutResultsScreen(nullptr);
    game.Run(1.0);
    game.Check("themes, earned");
    game.Tap("NotNow");
    game.Settle();
    choose("themes, next choice");
  });
}

// Tests how wins lead to a new deck theme.
class DeckThemeFlowTest : public testing::Test {
 protected:
  // Wins the deal, and shows the progress to the next theme on the results.
  void WinWithThemes() {
    themes->IncrementProgress();
    game.Win();
    game.Run(1.0);
    if (!ui()->IsResultsUIShowing()) game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    ASSERT_TRUE(game.RunUntil([] { return ui()->IsResultsUIShowing(); }));
    themes->ConfigureResultsScreen(*ui()->GetShowingUI<ZORResultsController>());
  }
  bool AwaitEarnedPopup() {
    return game.RunUntil([] { return ui()->IsShowingUI<ZORDeckThemeEarnedPopupController>(); }, 6.0);
  }
  float Bar() const { return game.Find("Bar")->GetComponent<engine::Slider>()->value(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  AlmostWonGame game{ZORDealBaseType::Random, {.width = 1080, .height = 1920}};
  engine::Ref<ZORDeckThemesManager> themes = AddThemes();
};

TEST_F(DeckThemeFlowTest, TheFirstWinExplainsThemesAndLetsThePlayerChooseOne) {
  std::vector<std::shared_ptr<ZAVIWinningSequence>> steps;
  themes->IncrementProgress();
  themes->AppendDeckThemeWinningSequences(steps);
  ASSERT_EQ(steps.size(), 2u);
  int done = 0;
  steps[0]->StartSequence(engine::Callback<>([&done] { ++done; }));
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_EQ(done, 1);

  steps[1]->StartSequence(engine::Callback<>([&done] { ++done; }));
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);  // Escape does nothing before a theme is chosen
  game.Tap("Third");
  game.Run(0.2);
  EXPECT_EQ(themes->progress().targetDeckThemeID(), 4);
  game.SavePicture("themes, chosen");
  const glm::vec2 button = game.PlaceOf(game.Find("Continue"));
  game.Tap(button);
  game.Tap(button);
  game.Run(1.0);
  EXPECT_EQ(done, 2);
  EXPECT_EQ(themes->progress().targetDeckThemeID(), 4);
  EXPECT_EQ(themes->progress().currentProgress(), 1);

  steps.clear();
  themes->AppendDeckThemeWinningSequences(steps);
  EXPECT_TRUE(steps.empty());
}

TEST_F(DeckThemeFlowTest, AnEarnedThemeIsOfferedOnTheResults) {
  themes->HandleDeckThemeSelectedToUnlock(2);
  CountWins(4);
  WinWithThemes();
  EXPECT_EQ(Bar(), 0.0f);
  ASSERT_TRUE(AwaitEarnedPopup());
  EXPECT_EQ(Bar(), 1.0f);
  game.Run(1.0);
  game.SavePicture("themes, earned on the results");
  game.Tap("Apply");
  game.Run(2.0);
  EXPECT_EQ(game.logic()->currentCardFace()->name, "Classic");
  EXPECT_EQ(game.logic()->currentCardBack()->name, "Crane");
  EXPECT_EQ(themes->progress().numDeckAppliedAtTimeOfEarning, 1);
  EXPECT_TRUE(ui()->IsResultsUIShowing());
  game.Tap("Next");
  game.Run(1.0);
  EXPECT_FALSE(ui()->IsResultsUIShowing());
  EXPECT_FALSE(themes->HasPendingUnlocks());
}

// The player taps "Next" this many seconds after the results have opened: before the progress bar moves, or while it
// moves.
class ImpatientPlayerTest : public DeckThemeFlowTest, public testing::WithParamInterface<double> {};
INSTANTIATE_TEST_SUITE_P(, ImpatientPlayerTest, testing::Values(0.1, 0.9));

TEST_P(ImpatientPlayerTest, GetsTheThemeBeforeTheResultsClose) {
  themes->HandleDeckThemeSelectedToUnlock(2);
  CountWins(4);
  WinWithThemes();
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->haveResultsCheckedPrompts(); }));  // "Next" can be tapped
  game.Run(GetParam());
  game.Tap("Next");
  ASSERT_TRUE(AwaitEarnedPopup());
  const auto popup = ui()->GetShowingUI<ZORDeckThemeEarnedPopupController>();
  game.Run(2.0);
  EXPECT_TRUE(ui()->IsResultsUIShowing());
  EXPECT_EQ(ui()->GetShowingUI<ZORDeckThemeEarnedPopupController>(), popup);
  game.PressKey(engine::Key::Escape);
  EXPECT_TRUE(game.RunUntil([] { return !ui()->IsResultsUIShowing(); }));
  game.Run(2.0);
  EXPECT_FALSE(ui()->IsShowingUI<ZORDeckThemeEarnedPopupController>());
}

TEST_F(DeckThemeFlowTest, GoesOnWhenTheDeviceIsTurned) {
  themes->HandleDeckThemeSelectedToUnlock(2);
  CountWins(4);
  WinWithThemes();
  game.Run(1.5);
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  ASSERT_TRUE(AwaitEarnedPopup());
  game.Run(1.0);
  game.SavePicture("themes, turned");
  game.Tap("NotNow");
  game.Run(3.0);
  EXPECT_FALSE(ui()->IsShowingUI<ZORDeckThemeEarnedPopupController>());
  EXPECT_TRUE(ui()->IsResultsUIShowing());
}

}  // namespace ZOR

#include "engine/core/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/ZORUtil.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/results/ZORResultsController.h"
#include "winning/ZAVIWinningSequence.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;

std::string Points(float value) {
  return LocalizationExtensions::ToDelimitedString(static_cast<int32_t>(value));
}

std::string Time(float seconds) {
  return ZORUtil::GetUserFriendlyTimeString(static_cast<int32_t>(seconds));
}

ZORResultDataRow Row(Key title, float value, std::string (*format)(float), int32_t rank) {
  const ZORResultsTweenedValue::ValueFormatter formatter(format);
  const float best = rank == -1 ? value : value * 0.9f;
  return {ZORLocalization::Get(title), ZORResultsTweenedValue{value, formatter}, format(best), rank == -1, rank};
}

class ResultsGame : public ScreenGame {
 public:
  explicit ResultsGame(const engine::Screen::Device& screen = {}, const std::string& language = "EN")
      : ScreenGame(screen, language) {
    results = ui()->ShowResultsUI(true);
    results->SetResultIcon(ZORResultIcons::Stars);
    results->SetHeaderText(ZORLocalization::Get(Key::RESULTS));
    results->SetupButtonOne(ZORLocalization::Get(Key::MENU), engine::Callback<>([this] { pressed += "menu "; }));
    results->SetupButtonTwo(ZORLocalization::Get(Key::NEXT_DEAL), engine::Callback<>([this] { pressed += "next "; }));
    Fill(-1);
  }
  // Runs long frames, which make the test faster.
  void Wait(double seconds) {
    for (double passed = 0.0; passed < seconds; passed += 0.2) Step(0.2);
  }
  void Fill(int32_t rank) {
    results->InsertTableEntries({ZORLocalization::Get(Key::YOU),
                                 ZORLocalization::Get(Key::YOUR_BEST),
                                 {Row(Key::SCORE, 133400, Points, rank), Row(Key::TIME, 1234, Time, rank),
                                  Row(Key::MOVES, 104, Points, rank)}});
  }
  std::string TextOf(const std::string& object) const {
    const auto place = Find(object);
    return place ? place->GetComponentInChildren<engine::Label>()->text() : "";
  }

  engine::Ref<StillApp> app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
  engine::Ref<ZORResultsController> results;
  std::string pressed;
};

TEST(ResultsTest, FitEveryScreenAndLanguage) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ResultsGame game(shape, language);
    game.results->SetSubHeaderText(ZORLocalization::Get(Key::CONGRATS_NEW_BEST_SCORE_MOVES), true);
    game.results->SetInfoDescriptionText(ZORLocalization::Get(LocKey::Game::WIN_PERCENT_TOAST, 37));
    game.results->SetupLeaderboardButton(1, nullptr, LeaderboardImages::Local);
    game.Wait(2.4);
    game.Check("results with a new best");

    game.Fill(3);
    game.results->SetSubHeaderText(ZORLocalization::Get(Key::TOP_NUM_SCORE_AND_MOVES, 10), false);
    game.results->SetInfoText(ZORLocalization::Get(Key::YOU_WON));
    game.Run(1.7);  // the figures are counted up and have their largest size
    game.Check("results with places, counted up");
    game.Wait(0.8);
    game.Check("results with places");

    game.ui()->DismissResultsUI();
    game.Wait(0.6);
    SetField(*game.ui(), "useQuickVictoryAnimation", "false");
    game.ui()->inGameHeader->object()->SetActive(false);  // as each celebration does
    for (const bool isReduced : {false, true}) {
      game.app->settings.isReducedAnimationsEnabled = isReduced;
      const auto words =
          game.ui()->CreateVictorySequence(ZORLocalization::Get(Key::NEW_BEST_ANIM_HEADER),
                                           ZORLocalization::Get(Key::TOP_NUM_SCORE_AND_MOVES, 10), true, "", 0.0f);
      bool isDone = false;
      words->StartSequence(engine::Callback<>([&isDone] { isDone = true; }));
      game.Wait(1.4);
      game.Check(isReduced ? "words at rest" : "words");
      EXPECT_FALSE(isDone);
      game.Wait(2.0);
      EXPECT_TRUE(isDone);
      EXPECT_FALSE(game.Find("You Win"));
    }
  });
}

TEST(ResultsTest, FiguresAreCountedUpAndSurviveATurn) {
  ResultsGame game;
  EXPECT_EQ(game.TextOf("Score"), "0");
  game.Run(0.5);
  EXPECT_EQ(game.TextOf("Score"), "0");
  game.Run(0.5);
  EXPECT_NE(game.TextOf("Score"), "0");
  engine::Screen::Simulate(engine::Screen::Device{.width = 1920, .height = 1080});
  game.Run(1.0);
  EXPECT_EQ(game.TextOf("Score"), "133,400");
  EXPECT_TRUE(game.Find("Star"));
}

TEST(ResultsTest, ANewBestIsNotComparedWithItself) {
  ResultsGame game;
  EXPECT_FALSE(game.Find("Best"));
  EXPECT_FALSE(game.Find("Strip"));
  game.Fill(3);
  EXPECT_TRUE(game.Find("Best"));
  EXPECT_TRUE(game.Find("Strip"));
}

TEST(ResultsTest, ANewPuzzlePieceLeadsToItsCollection) {
  for (const engine::Screen::Device& shape : {engine::Screen::Device{}, {.width = 1920, .height = 1080}}) {
    ResultsGame game(shape);
    game.results->SetResultIcon(ZORResultIcons::PuzzlePiece);
    game.results->SetupPuzzlePieceButton(engine::Callback<>([&game] { game.pressed += "puzzles"; }));
    game.Run(1.0);
    game.Tap("Piece");
    EXPECT_EQ(game.pressed, "puzzles");
  }
}

TEST(ResultsTest, TheButtonForTheNextDealGleams) {
  ResultsGame game;
  game.Run(1.0);
  const glm::vec2 button = game.PlaceOf(game.Find("Next")) - glm::vec2(250.0f, 0.0f);
  float darkest = 3.0f, lightest = 0.0f;
  for (int i = 0; i < 16; ++i) {
    game.Step(0.1);
    const engine::Color color = game.PixelAt(button);
    darkest = std::min(darkest, color.r + color.g + color.b);
    lightest = std::max(lightest, color.r + color.g + color.b);
  }
  EXPECT_GT(lightest, darkest + 0.2f);
}

TEST(ResultsTest, TheBackKeyPressesTheFirstButton) {
  ResultsGame game;
  game.Run(1.0);
  game.Tap(game.Find("Next"));
  game.Tap(game.Find("Menu"));
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  EXPECT_EQ(game.pressed, "next menu menu ");
  EXPECT_TRUE(game.ui()->IsResultsUIShowing());
  game.ui()->DismissResultsUI();
  game.ui()->DismissResultsUI();
  game.Settle();
  EXPECT_FALSE(game.results);
}

}  // namespace
}  // namespace ZOR

#include "harness/ScreenGame.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORLoadingScreenBackgroundDummy.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

class LoadingIndicatorTest : public testing::Test {
 protected:
  engine::Callback<> Note(const std::string& what) {
    return engine::Callback<>([this, what] { log += what + " "; });
  }
  // Describes what the loading indicator shows and whether it blocks touches.
  std::string State() {
    std::string state;
    if (game.Find("Blocker")) state += "blocked ";
    if (game.Find("Spinner")) state += "spinning ";
    if (game.Find("Cancel")) state += "cancelable ";
    return state;
  }

  ScreenGame game;
  const engine::Ref<QuarrowUIManager> ui = game.ui();
  std::string log;
};

TEST_F(LoadingIndicatorTest, ShowsAfterAMomentAndEndsWithTheLastTask) {
  const uint32_t first = ui->StartLoading(Note("first"), 0.5f);
  EXPECT_EQ(first, 1u);
  game.Run(0.3);
  EXPECT_EQ(State(), "blocked ");
  const uint32_t second = ui->StartLoading(Note("second"), 0.5f);
  game.Run(0.3);
  EXPECT_EQ(State(), "blocked spinning cancelable ");

  ui->StopLoading(first);
  ui->StopLoading(first);  // a second call has no effect
  EXPECT_EQ(State(), "blocked spinning cancelable ");
  ui->StopLoading(second);
  game.Run(0.5);
  EXPECT_EQ(State(), "");
  EXPECT_EQ(log, "first second ");

  ui->StopLoading(ui->StartLoading(nullptr, 0.5f));
  game.Run(1.0);
  EXPECT_EQ(State(), "");
}

TEST_F(LoadingIndicatorTest, CancellingEndsAllUnlessOneForbidsIt) {
  const uint32_t first = ui->StartLoading(Note("first"), 0.0f);
  const uint32_t strict = ui->StartLoading(Note("strict"), 0.0f, false);
  game.Run(0.5);
  EXPECT_EQ(State(), "blocked spinning ");
  EXPECT_TRUE(ui->OnAndroidBackButtonPressed());
  EXPECT_EQ(log, "");
  ui->StopLoading(strict);
  EXPECT_EQ(std::exchange(log, {}), "strict ");

  // The callback of a cancelled loading starts another loading.
  uint32_t next = 0;
  ui->StartLoading(engine::Callback<>([&] { next = ui->StartLoading(Note("next"), 0.0f); }), 0.0f);
  game.Tap(game.Find("Cancel"));
  EXPECT_EQ(std::exchange(log, {}), "first ");
  ui->StopLoading(first);  // doesn't stop the second loading
  game.Run(0.5);
  EXPECT_EQ(State(), "blocked spinning cancelable ");
  ui->StopLoading(next);
  EXPECT_EQ(log, "next ");
  game.Run(0.5);
  EXPECT_EQ(State(), "");
}

TEST(LoadingIndicatorLooksTest, FitsEveryScreen) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    game.ui()->StartLoading(nullptr, 0.0f);
    game.Run(0.5);
    game.Check("loading");
  });
}

TEST(LoadingBackgroundTest, FadesAndCallsBack) {
  ScreenGame game;
  const auto background = engine::Instantiate(
      game.ui()->prefabDefs().loadingScreenBackgroundDummy.LoadFromResources<ZORLoadingScreenBackgroundDummy>(),
      game.ui()->overlayCanvas->transform());
  background->Show();
  game.Step();
  game.Check("loading background");
  int done = 0;
  background->Dismiss(false, engine::Callback<>([&] { ++done; }));
  game.Run(0.4);
  EXPECT_TRUE(background->isVisible());
  game.Run(0.2);
  EXPECT_FALSE(background->isVisible());
  EXPECT_EQ(done, 1);
}

}  // namespace
}  // namespace ZOR

#include "app/ConsentManagementHandler.h"
#include "app/ZORLoadingScreenController.h"
#include "app/ZORTextHintsLoader.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

class LoadingScreenTest : public FreshGame {};

TEST_F(LoadingScreenTest, CoversTheGameUntilItRunsSmoothly) {
  Game game("scenes/Start", {.width = 540, .height = 960});
  EXPECT_FALSE(QuarrowGameManager::AsGM());
  ASSERT_TRUE(game.RunUntil([] { return ZORLoadingScreenController::isLoadingScreenVisible(); }, 1.0));
  ASSERT_TRUE(QuarrowGameManager::AsGM());
  ASSERT_TRUE(game.RunUntil([] { return ZORGameManagerBase::isLoadingScreenToBeDismissed(); }, 1.0));
  const auto screen = engine::Scenes::FindObject("Screen")->GetComponent<engine::CanvasGroup>();

  // Long and short frames alternate.
  for (int i = 0; i < 9; ++i) game.Step(i % 2 == 0 ? 0.2 : 0.02);
  EXPECT_EQ(screen->alpha(), 1.0f);
  game.Run(0.1);
  EXPECT_TRUE(ZORLoadingScreenController::isLoadingScreenVisible());
  EXPECT_TRUE(game.RunUntil([] { return !ZORLoadingScreenController::isLoadingScreenVisible(); }, 0.5));
  game.Step(0.001);
  EXPECT_LT(screen->alpha(), 0.95f) << "the game is in the first picture, however soon it comes";
  game.Run(0.05);
  EXPECT_GT(screen->alpha(), 0.0f);
  game.Run(1.0);
  EXPECT_FALSE(engine::Scenes::FindObject("Loading Screen"));
  std::string kept;
  engine::ReadFile(engine::Folders::Config() + "/preferences.json", kept);
  EXPECT_NE(kept.find("InstallId"), std::string::npos) << "a kill would make another device of this one";
  EXPECT_TRUE(QuarrowGameManager::AsGM());
}

TEST_F(LoadingScreenTest, TapsOnTheLoadingScreenPlayNoCard) {
  glm::vec2 place;
  {
    AlmostWonGame game;
    game.logic()->UpdateTutorialDealToExitTutorial();
    game.Run(1.0);
    place = Game::PlaceOf(game.Card("6D")->object());
    engine::Frame::Pause(true);
  }
  Restart();
  Game game("scenes/Start");
  for (int32_t frame = 0; !QuarrowGameManager::AsGM() || ZORLoadingScreenController::isLoadingScreenVisible();
       ++frame) {
    ASSERT_LT(frame, 1000);
    frame % 6 == 0 ? game.Press(place) : game.Release();  // each call runs a frame
  }
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  EXPECT_EQ(logic->logicState().movesMade, 0);
  game.Release();
  game.Run(1.0);
  game.Tap(place);
  game.Run(1.0);
  EXPECT_EQ(logic->logicState().movesMade, 1);
}

TEST_F(LoadingScreenTest, TheGameStartsAlthoughNothingCanBeSaved) {
  const auto reachesTable = [](const char* where) {
    int32_t complaints = 0;
    Game game;
    engine::LogLines() +=
        engine::Callback<engine::LogLevel, const std::string&>([&](engine::LogLevel, const std::string& line) {
          complaints += line.find("Preferences can't be saved") != std::string::npos;
        });
    game.Open("scenes/Start");
    EXPECT_TRUE(game.RunUntil([] { return !engine::Scenes::FindObject("Loading Screen"); }, 30.0)) << where;
    const auto app = QuarrowGameManager::AsGM();
    ASSERT_TRUE(app && app->isInitialized()) << where;
    app->gameLogic->DealNextGame();
    EXPECT_TRUE(game.RunUntil([&] { return app->gameLogic->gameState() == ZORGameLogic::State::Normal; })) << where;
    EXPECT_LE(complaints, 1) << where;
  };
  {
    const FullDisk full(0);
    reachesTable("a full disk");
  }
  for (const char* text : {"[]", "5", "{"}) {
    Restart();
    engine::ReplaceFile(engine::Folders::Config() + "/preferences.json", text);
    reachesTable(text);
  }
  std::filesystem::remove_all(root);
  engine::ReplaceFile(root, "a file where the folder was");
  reachesTable("no folders");
  std::filesystem::remove(root);
  reachesTable("folders that are still to be made");
}

TEST_F(LoadingScreenTest, ShowsAnotherTipEachTime) {
  const auto tip = [](const char* hints, const char* language = "EN") {
    Game game;
    engine::Preferences::SetString("Hints", hints);
    engine::Preferences::SetString("LANG", language);
    game.Open("scenes/Start");
    game.Step();
    const auto tips = engine::Scenes::FindComponent<ZORTextHintsLoader>();
    return tips->isShowingHint() ? tips->GetComponent<engine::Label>()->text() : "none";
  };
  EXPECT_EQ(tip(""), "none");
  for (const char* text : {"One", "Two", "One"}) EXPECT_EQ(tip("One{Two"), text);
  EXPECT_EQ(tip("One{Two", "DE"), "none");
}

// --- The consent gate ---

class SlowGate : public ConsentManagementHandler {
 public:
  engine::Callback<> onInitialized;
  OnConsentGiven onConsentGiven;

 protected:
  void Initialize(engine::Ref<ConsentManagementConfig>, engine::Callback<> initialized, OnConsentGiven given) override {
    onInitialized = initialized;
    onConsentGiven = given;
  }
  engine::Ref<ConsentManagementConfig> GetConfig() override {
    return engine::Assets::Load<ConsentManagementConfig>("loading/ConsentConfig");
  }
};

TEST_F(LoadingScreenTest, TheConsentCheckGivesExactlyOneResult) {
  using Result = ConsentCheckResult;
  std::vector<Result> results;
  const auto gate = Add<SlowGate>();
  const auto check = [&] {
    results.clear();
    gate->CheckConsentManagement({gate, [&results](Result result) { results.push_back(result); }});
  };
  const auto run = [](int seconds) {
    for (int i = 0; i < seconds * 10; ++i) engine::Frame::Run(0.1);
  };

  engine::Device::facts().reachability = engine::Reachability::None;
  check();
  EXPECT_EQ(results, std::vector{Result::FailedNoInternet});
  engine::Device::facts().reachability = engine::Reachability::LocalNetwork;

  check();
  run(6);
  gate->onConsentGiven(Result::Shown);
  run(1);
  EXPECT_EQ(results, std::vector{Result::FailedTimeout});

  check();
  gate->onInitialized();
  run(60);
  EXPECT_TRUE(results.empty()) << "the player may take all the time";
  std::thread([&gate] {
    ConsentManagementHandler::ExecuteOnMainThread(engine::Callback<>([] { throw std::runtime_error("no"); }));
    gate->onConsentGiven(Result::Shown);
  }).join();
  run(1);
  EXPECT_EQ(results, std::vector{Result::Shown});
}

}  // namespace
}  // namespace ZOR

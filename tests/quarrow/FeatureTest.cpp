#include "foundation/ZORFeature.h"

#include <stdexcept>

#include "cards/ZORDealDescription.h"
#include "engine/core/Log.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMenuRows.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {
namespace {

// An example of a feature. No other class knows it.
class Birthday final : public ZORFeature<Birthday> {
 public:
  static constexpr uint32_t PRESENT = 30;

  int32_t numCakes() const { return cakes; }

  void DoFirstUpdate() override {
    ZAVUIManager::instance()->playMenu->AddDealButton("Birthday", LocKey::ZOR::PLAY, {this, [this] { ++cakes; }});
    ZORProgressionManager::instance()->winBonuses.push_back({this, [](const ZORDealBase&) { return PRESENT; }});
    QuarrowMenuRows::AddToStatistics(
        {QuarrowMenuRows::Figure("Cakes", LocKey::ZOR::PLAY, engine::Ref(this), &Birthday::numCakes)},
        {this, [this] { cakes = 0; }});
    ZORGameManagerBase::instance()->startupPrompts.push_back({this, &Birthday::Congratulate});
  }
  void SaveMyData(ZAVIStorageWriter& writer) override { writer.SetInt("CAKES", cakes); }
  void LoadMyData(ZAVIStorageReader& reader) override { cakes = reader.GetInt("CAKES", 0); }

 private:
  bool Congratulate() {
    return cakes > 0 && ZAVUIManager::instance()->ShowPrompt({.text = LocKey::ZOR::PLAY, .button1 = {LocKey::ZOR::OK}});
  }

  int32_t cakes = 0;
};
ENGINE_COMPONENT(Birthday)

class Broken final : public ZORFeature<Broken> {
 public:
  void DoFirstUpdate() override {
    ZORProgressionManager::instance()->winBonuses.push_back({this, [](const ZORDealBase&) -> uint32_t { Fail(); }});
    ZORGameLogic::instance()->onNewDeal += {this, [](auto&&...) { Fail(); }};
    ZORGameManagerBase::instance()->startupPrompts.push_back({this, []() -> bool { Fail(); }});
  }
  void DoUpdate(ZORTimeVals) override { Fail(); }

 private:
  [[noreturn]] static void Fail() { throw std::runtime_error("broken"); }
};
ENGINE_COMPONENT(Broken)

class FeatureTest : public FreshGame {
 protected:
  void Start(Game& game) {
    Add<Broken>();
    Add<Birthday>();
    const auto app = QuarrowGameManager::AsGM();
    EXPECT_TRUE(game.RunUntil([&app] { return app->isInitialized(); }, 1.0));
  }
};

TEST_F(FeatureTest, JoinsByStandingInTheScene) {
  {
    Game game("scenes/Main");
    Start(game);
    const auto ui = ZAVUIManager::instance();
    game.Run(2.0);
    ui->DismissAllViewsImmediately();  // closes the introduction for new players
    ui->ShowPlayMenu();
    game.Run(1.0);
    ui->playMenu->SetDealButtonVisible("Birthday", false);
    EXPECT_FALSE(game.Find("Birthday"));
    ui->playMenu->SetDealButtonVisible("Birthday", true);
    game.Step();
    game.Tap("Birthday");
    game.Run(1.0);
    EXPECT_EQ(Birthday::instance()->numCakes(), 1);
    EXPECT_FALSE(ui->IsViewDisplayed(ui->playMenu));

    const auto rows = QuarrowGameManager::AsGM()->gameLogic->stats()->GetEntriesForStatisticsMenu();
    EXPECT_EQ(rows.back()->ID, "Cakes");

    const auto progression = ZORProgressionManager::instance();
    const uint32_t before = progression->GetTotalPlayerExp();
    const auto earned = progression->AddExpForGameWon(engine::Make<QuarrowDeal>(ZORDealBaseType::Random), {});
    EXPECT_TRUE(earned->HasBonusType(ZORGameWonExpBonusType::XpEvent));
    EXPECT_EQ(progression->GetTotalPlayerExp() - before, earned->GetTotalExpApplied());
    Broken::instance()->object()->Destroy();
    game.Step();
    QuarrowGameManager::AsGM()->gameLogic->UpdateTutorialDealToExitTutorial();  // the next start has no introduction
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});  // saves without the feature that was removed
  }
  Game game("scenes/Main");
  Start(game);
  EXPECT_EQ(Birthday::instance()->numCakes(), 1);
  game.Run(2.0);
  const auto ui = QuarrowUIManager::gameInstance();
  EXPECT_TRUE(ui->GetTopmostUI().As<ZORMessageBoxController>()) << "no prompt at the start";
  ui->DismissAllViewsImmediately();
  ui->ShowStatisticsMenu();
  for (const char* button : {"Reset", "Button1"}) {
    game.Run(1.0);
    game.Tap(button);
  }
  EXPECT_EQ(Birthday::instance()->numCakes(), 0);
}

TEST(FeatureDealTest, ItsMessageAboutAWinWaitsForTheNextDeal) {
  constexpr int32_t NUMBER = 7;
  AlmostWonGame game;
  const auto logic = game.logic();
  bool isQueued = false, isShown = false;
  const engine::Callback<> onShown([&isShown] { isShown = true; });
  logic->onNewWin +=
      {logic, [&](const std::shared_ptr<ZORDealBase>& deal, const ZORGameWonResult&) {
         isQueued = deal->gameId() == NUMBER &&
                    ZAVUIManager::instance()->EnqueueToast(
                        ZAVUIManager::ToastType::DealInfo,
                        engine::Make<ZORToastConfig>("Won", ToastImages::None, 4.0f, nullptr, nullptr, false, onShown));
       }};
  logic->DealGameForDealDescription({ZORDealBaseType::Numbered, std::to_string(NUMBER)});
  game.WinDealInPlay();
  EXPECT_TRUE(isQueued);
  game.Run(15.0);
  EXPECT_FALSE(isShown);
  ZAVUIManager::instance()->DismissAllViewsImmediately();
  logic->DealNewRandomGame();
  EXPECT_TRUE(game.RunUntil([&isShown] { return isShown; }));
  EXPECT_TRUE(logic->IsGameInProgress());
}

TEST(FeatureDealTest, ALossIsToldOnceAndItsDealCanBeDealtAgain) {
  AlmostWonGame game;
  const auto logic = game.logic();
  std::vector<std::shared_ptr<ZORDealBase>> lost;
  logic->onNewLoss += {logic, [&lost](const std::shared_ptr<ZORDealBase>& deal) { lost.push_back(deal); }};
  const std::shared_ptr<QuarrowDeal> deal = logic->currDeal();
  logic->logicState().movesMade = 1;
  logic->LoseGame(false);
  EXPECT_EQ(logic->stats()->GetNumGamesEverLost(), 1);
  logic->DealAgain(deal);
  EXPECT_TRUE(game.RunUntil([&logic] { return logic->CanCardsBeTouchedRightNow(); }));
  EXPECT_EQ(logic->currDeal(), deal);
  ASSERT_EQ(lost.size(), 1u);
  EXPECT_EQ(lost.front(), deal);
}

TEST_F(FeatureTest, TheLandscapeMenuScrollsToFurtherDeals) {
  Game game("scenes/Main", {.width = 1280, .height = 720});
  Start(game);
  const auto ui = ZAVUIManager::instance();
  int32_t numDealt = 0;
  for (const char* deal : {"Second", "Third"}) {
    ui->playMenu->AddDealButton(deal, LocKey::ZOR::PLAY, engine::Callback<>([&numDealt] { ++numDealt; }));
  }
  game.Run(2.0);
  ui->DismissAllViewsImmediately();
  ui->ShowPlayMenu();
  game.Run(1.0);
  game.SavePicture("play_menu_scrolls");
  EXPECT_LT(game.PlaceOf(game.Find("Third")).y, 200.0f);
  const glm::vec2 first = game.PlaceOf(game.Find("RandomDeal"));
  EXPECT_LT(first.y, 680.0f);
  game.Drag(first, first + glm::vec2(0.0f, 300.0f), 0.5);
  game.Run(1.0);
  game.SavePicture("play_menu_scrolled");
  game.Tap("Third");
  EXPECT_EQ(numDealt, 1);
}

TEST_F(FeatureTest, AFailingFeatureIsLoggedOnceAndStopsNothing) {
  int numLogged = 0;
  Game game("scenes/Main");
  engine::LogLines() +=
      engine::Callback<engine::LogLevel, const std::string&>([&numLogged](engine::LogLevel, const std::string& line) {
        numLogged += line.find("broken") != std::string::npos;
      });
  Start(game);
  game.Run(0.5);
  EXPECT_EQ(numLogged, 1);
  const auto logic = ZORGameLogic::instance();
  logic->DealNewRandomGame();
  EXPECT_TRUE(game.RunUntil([&logic] { return logic->IsGameInProgress(); }));
}

}  // namespace
}  // namespace ZOR

#include "goals/ZORGoalsManager.h"
#include "harness/OtherGames.h"

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Reports.h"
#include "engine/render/Screen.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}

TEST(OtherGamesTest, TraysLookRightEverywhere) {
  const std::string languages[] = {"DE", "JA", "EN"};
  size_t next = 0;
  for (const engine::Screen::Device& shape : kScreenShapes) {
    const std::string& language = languages[next++ % 3];
    OtherGames others;
    AlmostWonGame game(ZORDealBaseType::Random, shape, others.prepare(language));
    others.Arrive(game);
    const std::string name = "other games " + std::to_string(shape.width) + language;
    game.Tap("MoreGames");
    game.Run(2.0);
    EXPECT_TRUE(UI()->toolBar->IsCrossPromoTrayOpen());
    EXPECT_EQ(ScreenGame::Flaws(), "") << name;
    game.SavePicture(name);

    game.Tap("MoreGames");
    game.Run(0.5);
    EXPECT_TRUE(UI()->toolBar->currentlyDisplayedElement()->IsCrossPromoTrayClosed());
    game.WinToResults();
    game.Run(2.0);
    EXPECT_EQ(ScreenGame::Flaws(), "") << name << " results";
    game.SavePicture(name + " results");
    game.Resize({.width = shape.height, .height = shape.width, .dpi = shape.dpi});
    game.Run(1.0);
    EXPECT_EQ(ScreenGame::Flaws(), "") << name << " results, turned";
    game.SavePicture(name + " results turned");
  }
}

TEST(OtherGamesTest, ViewsAndTapsAreReportedToTheServer) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, [&others] {
    others.prepare()();
    others.Install(0);
  });
  others.Arrive(game);
  EXPECT_FALSE(ZORCrossPromoManager::instance()->ShouldBadgeCrossPromoTray()) << "not in the first days";
  game.Tap("MoreGames");
  game.Run(2.0);
  others.Arrive(game);
  EXPECT_EQ(others.Count("/opened") + others.Count("/order"), 2);
  EXPECT_EQ(others.Count("/seen/2"), 1);
  EXPECT_EQ(others.Count("/seen/1"), 0) << "what the player has comes last";

  game.Tap("Game1");
  game.Tap("Game2");
  others.Arrive(game);
  EXPECT_EQ(engine::Device::openedLinks(), std::vector<std::string>{"https://store.kestrine.example/harbourlines"})
      << "a second tap does nothing";
  EXPECT_EQ(others.Count("/tapped/2") + others.Count("/attribution/2"), 2);
  const auto sent = engine::Reports::Sent("TreasureData", "CP_Tray_Click");
  ASSERT_EQ(sent.size(), 1u);
  EXPECT_EQ(sent[0].content["parameter_appname"].AsText() + sent[0].content["parameter_appName"].AsText(),
            "harbourlines");

  // Offline, a tap brings a message in place of the store's page.
  game.Run(3.5);
  engine::Device::facts().reachability = engine::Reachability::None;
  game.Tap("Game2");
  EXPECT_EQ(engine::Device::openedLinks().size(), 1u);
  EXPECT_TRUE(UI()->GetTopDisplayedView());
}

// The results screen may show a single button, on which the other games take turns. A player who comes back after half
// a day gets the newest list of games.
TEST(OtherGamesTest, TakeTurnsOnTheButtonOfTheResults) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  const auto promotions = ZORCrossPromoManager::instance();
  SetField(*promotions, "resultsScreenTrayEnabled", "false");
  SetField(*promotions, "crossPromoAdTags", "results");
  for (const int hours : {11, 2}) {
    EXPECT_EQ(others.Count("/games"), 1);
    engine::Frame::Pause(true);
    engine::Clock::Wait(hours * 3600.0);
    engine::Frame::Pause(false);
    others.Arrive(game);
  }
  EXPECT_EQ(others.Count("/games"), 2);

  const auto titleNow = [&promotions] {
    const auto* promo = promotions->GetPromo("results");
    return promo ? promo->data->titleText : "none";
  };
  EXPECT_EQ(titleNow(), OtherGames::TitleOf(0));
  game.Run(0.5);
  ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // the screen of a reached goal would come first
  game.WinToResults();
  game.Run(1.0);
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.SavePicture("other games button");
  game.Resize(kScreenShapes[3]);
  game.Run(1.0);
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.SavePicture("other games button lying");
  game.Tap("Next");
  game.Run(1.0);
  EXPECT_EQ(titleNow(), OtherGames::TitleOf(1));

  // After the clock was set back, the next request isn't delayed.
  engine::Frame::Pause(true);
  engine::Clock::Wait(-40 * 3600.0);
  engine::Frame::Pause(false);
  others.Arrive(game);
  EXPECT_EQ(others.Count("/games"), 3);
}

class OtherGamesAfterRestartTest : public FreshGame {};

// Each start of the game ends when the server has sent its list of recommended games.
TEST_F(OtherGamesAfterRestartTest, OneIsRecommendedOnceFromTheNextStartOn) {
  OtherGames others;
  const engine::DateTime inItsDays(2025, 6, 10);
  const struct {
    const char* language;
    size_t shape;
    bool isShown;
  } starts[] = {{"DE", 0, false}, {"DE", 0, true}, {"JA", 3, false}, {"JA", 3, true}};
  for (const auto& start : starts) {
    AlmostWonGame game(ZORDealBaseType::Random, kScreenShapes[start.shape], others.prepare(start.language));
    const auto promotions = ZORCrossPromoManager::instance();
    EXPECT_FALSE(promotions->DisplayGetXPromotionForDate(inItsDays.AddDays(30)));
    EXPECT_EQ(promotions->DisplayGetXPromotionForDate(inItsDays), start.isShown) << start.language;
    if (start.isShown) {
      game.Run(1.0);
      EXPECT_EQ(ScreenGame::Flaws(), "");
      game.SavePicture(std::string("recommended ") + start.language);
      EXPECT_FALSE(promotions->DisplayGetXPromotionForDate(inItsDays)) << "only once";
    }
    others.Arrive(game);
  }
}

// The network cuts off the first download. During the second download, the game is killed.
TEST_F(OtherGamesAfterRestartTest, HalfADocumentChangesNothing) {
  OtherGames others;
  {
    AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
    others.Arrive(game);
  }
  for (const HttpServer::Reply& reply :
       {HttpServer::Reply{.body = R"({"validationId":"july","getx":[]})", .hangUp = true},
        {.body = "{}", .delay = 2.0}}) {
    others.server.Answer("/games", reply);
    const int before = others.Count("/games");
    AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
    if (reply.hangUp) others.Arrive(game);
    EXPECT_TRUE(game.WaitUntil([&] { return others.Count("/games") > before; }));
  }
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  EXPECT_TRUE(ZORCrossPromoManager::instance()->DisplayGetXPromotionForDate(engine::DateTime(2025, 6, 10)));
}

TEST_F(OtherGamesAfterRestartTest, ABrokenPictureIsFetchedAgain) {
  OtherGames others;
  others.server.Answer("/lanternpairs.png", {.body = "no picture"});
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  const auto promotions = ZORCrossPromoManager::instance();
  EXPECT_EQ(promotions->GetPromo("game1")->data->titleText, OtherGames::TitleOf(1)) << "the next one has its place";
  EXPECT_GE(others.Count("/lanternpairs.png"), 2);
}

// The results screen recommends other games in turn. A new list from the server may have no games for that screen, and
// must not change whose turn it is.
TEST(OtherGamesTest, KeepTheirTurnWhenTheResultsAreLeftOut) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  const auto promotions = ZORCrossPromoManager::instance();
  SetField(*promotions, "resultsScreenTrayEnabled", "false");  // otherwise, a row would show all games at once
  promotions->CrossPromoSpotImpression("results-1");
  const auto turn = [&promotions] {
    ZORDictionaryStorage saved;
    promotions->SaveMyData(saved);
    return saved.GetString("LastUsedResultsID", "") + " " + std::to_string(saved.GetInt("ResultPromoIndex", 0));
  };
  const std::string before = turn();
  EXPECT_EQ(before.substr(0, 5), "june ");
  others.edit = [](engine::Json& document) { document.Remove("resultscreen"); };
  engine::Frame::Pause(true);
  engine::Clock::Wait(13 * 3600.0);
  engine::Frame::Pause(false);
  others.Arrive(game);
  EXPECT_EQ(others.Count("/games"), 2);
  EXPECT_EQ(turn(), before);
}

// The server may send several sequences for the row of other games. Each time the row opens, the next sequence is used.
TEST(OtherGamesTest, EachOpeningHasTheNextOrder) {
  OtherGames others;
  others.edit = [](engine::Json& document) {
    engine::Json tray = document["tray"];
    const auto order = [](int first, int second) {
      return engine::Json::Object({{"orderedPromotionIds", engine::Json::List({first, second})}});
    };
    tray.Set("promotionOrderings", engine::Json::List({order(8, 2), order(2, 8)}));
    document.Set("tray", tray);
  };
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  const auto promotions = ZORCrossPromoManager::instance();
  SetField(*promotions, "midSessionTrayVariationSupported", "true");
  std::vector<int32_t> first;
  for (int i = 0; i < 2; ++i) {
    game.Tap("MoreGames");
    game.Run(1.0);
    first.push_back(promotions->GetPromo("game1")->data->id);
    game.Tap("MoreGames");
    game.Run(1.0);
  }
  EXPECT_EQ(first, (std::vector<int32_t>{8, 2}));
}

TEST(OtherGamesTest, TheirRowScrollsInOnceAndThenKeepsItsPlace) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  const auto row = [] { return Game::Find("Game1")->GetComponentInParent<engine::ScrollView>(); };
  const auto colorOf = [](const char* pip) {
    return Game::Find("Pips")->transform()->Find(pip)->GetComponent<engine::Image>()->color();
  };
  game.Tap("MoreGames");
  game.Run(0.1);
  EXPECT_GT(row()->horizontalNormalizedPosition(), 0.9f) << "it slides in where its roll begins";
  game.Run(2.5);
  EXPECT_LT(row()->horizontalNormalizedPosition(), 0.1f);
  const engine::Color lit = colorOf("One");
  EXPECT_NE(colorOf("Two"), lit);
  row()->horizontalNormalizedPosition(1.0f);
  for (int i = 0; i < 2; ++i) {
    game.Run(0.5);
    game.Tap("MoreGames");
  }
  game.Run(1.0);
  game.SavePicture("other games, opened again");
  EXPECT_GT(row()->horizontalNormalizedPosition(), 0.9f);
  EXPECT_EQ(colorOf("Two"), lit);
}

// The server may send a new list of games while the row of other games is open.
TEST(OtherGamesTest, ANewDocumentRemovesThePlacesOfTheOldOne) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  others.Arrive(game);
  game.Tap("MoreGames");
  game.Run(2.0);
  EXPECT_TRUE(game.Find("Game5"));
  others.edit = [](engine::Json& document) {
    engine::Json tray = document["tray"];
    tray.Set("promotions", engine::Json::List({tray["promotions"][2]}));
    document.Set("tray", tray);
  };
  engine::Frame::Pause(true);
  engine::Clock::Wait(13 * 3600.0);
  engine::Frame::Pause(false);
  others.Arrive(game);
  EXPECT_TRUE(game.Find("Game1"));
  EXPECT_FALSE(game.Find("Game2"));
}

// The animation is chosen at random, but a seed always gives the same animation.
TEST(OtherGamesTest, BouncingAndScrollingAreEquallyFrequent) {
  OtherGames others;
  AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
  const auto tray = UI()->resultsScreenCrossPromoTray;
  int32_t counts[3] = {};
  for (int32_t seed = 0; seed < 400; ++seed) {
    ++counts[static_cast<size_t>(tray->GetResultsTrayOpenAnimationType(seed * 7919))];
  }
  EXPECT_EQ(counts[0], 0);
  EXPECT_NEAR(counts[1], 200, 50);
  SetField(*tray, "animWeights", "0, 50");
  EXPECT_EQ(tray->GetResultsTrayOpenAnimationType(1), ResultsTrayOpenAnimType::None);
}

}  // namespace
}  // namespace ZOR

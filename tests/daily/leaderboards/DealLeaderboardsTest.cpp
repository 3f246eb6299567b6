#include "app/ZORGameManagerBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/leaderboards/ZORLeaderboardController.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "engine/device/Reports.h"
#include "engine/net/Http.h"
#include "engine/ui/Label.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ServerDeals.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "harness/TableGame.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZORToggle.h"
#include "ui/framework/widgets/ZORToggleGroup.h"

namespace ZOR {
namespace {

using Board = ZORWinDealLeaderboard;

std::string TextOf(const char* name) {
  const auto object = Game::Find(name);
  return object ? object->GetComponent<engine::Label>()->text() : "none";
}

Board BoardOf(Board::LeaderboardType type) {
  Board board(type);
  board.AddEntry({"Ann", 9000, 75, 40});
  board.AddEntry({".", 8000, 50, 41});
  board.AddEntry({"", 7000, 90, 42});
  board.numSlots(2);
  return board;
}

class DealLeaderboardPage : public testing::Test {
 protected:
  ScreenGame game;
};

// Returns the page as a text such as "#1 Ann 9,000*, Your score 9,000; times". A star marks the player's row.
std::string Told(const ZORLeaderboardPage& page) {
  std::string text;
  for (const auto& row : page.rows) {
    text += engine::Format("{0} {1} {2}{3}, ", row.rank, row.name, row.value, row.isHighlighted ? "*" : "");
  }
  text += page.personalBestHeader + " " + page.personalBest;
  for (const std::string& part : page.footer) text += "; " + part;
  return text;
}

TEST_F(DealLeaderboardPage, SaysHowThePlayerDidAmongOthers) {
  using enum ZORWinDealLeaderboardType;
  const ZORGameWonResult first({.score = 8000, .time = 50, .moves = 41});
  const ZORGameWonResult replay({.wasReplay = true, .score = 100, .time = 61, .moves = 50});
  struct {
    Board::LeaderboardType type;
    LeaderboardPages::Player player;
    std::string told;
  } const cases[] = {
      {BestScore, {{"Bo", "."}, "."}, "#1 Ann 9,000, #2 Bo 8,000*, You 8,000; ; Best time: 0:50"},
      {BestScore, {{"."}, "."}, "#1 Ann 9,000, #2 Anonymous 8,000*, You 8,000; ; Best time: 0:50"},
      {BestScore,
       {{"Ann"}, ".", &first},
       "#1 Ann 9,000*, #2 Anonymous 8,000, You 8,000; Your time: 0:50; Best time: 0:50"},
      {BestScore, {{"", "."}, "."}, "#1 Ann 9,000, #2 Anonymous 8,000*, You 8,000; ; Best time: 0:50"},
      {BestMoves, {{"Cy"}, "."}, "#1 Ann 40, #2 Anonymous 41, You –"},
      {FirstPlay,
       {{"Ann"}, ".", &replay},
       "#1 Ann 9,000*, #2 Anonymous 8,000, Only the first try counts here ; ; Best time: 0:50"},
  };
  for (const auto& c : cases) EXPECT_EQ(Told(LeaderboardPages::OfDeal(BoardOf(c.type), c.player, "You")), c.told);
}

TEST(DealLeaderboards, LookRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("App")->AddComponent<StillApp>();
    const auto answer = ZORWinDealParser::ParseXml(ServerDeals::Answer(12));
    const char* const names[] = {"Ann",  ".",   "ゆうき", "Maximiliane Sonnenschein", "Łukasz", "عمر", "Bo",
                                 "Cleo", "Dee", "Eve"};
    for (int32_t i = 0; i < 10; ++i) answer->scoreLeaderboard.AddEntry({names[i], 104500 - i * 3000, 65 + i, 40 + i});
    game.ui()->ShowLeaderboardForWinningDeal(QuarrowDeal::CreateWinningDeal(answer, ZORDealBaseType::Winning, {}),
                                             true);
    game.Settle();
    game.Check("boards of a deal");
  });
}

// The table, and a test server with the challenges of all days.
class DailyLeaderboards : public testing::Test {
 protected:
  DailyLeaderboards() {
    answer.insert(answer.rfind("</deal>"),
                  "<scores><i><alias>Ann</alias><score>900</score><time>75</time><moves>40</moves></i></scores>");
    server.Answer("/deal", {.body = answer});
    address->values.push_back({.productionValue = server.url("")});
    command->values.push_back({.productionValue = "deal"});
    challenges->baseURL = address;
    challenges->winningDealsRequestURL = command;
  }
  void Wait() {
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(1.0);
  }
  std::shared_ptr<QuarrowDeal> DealOf(engine::DateTime day) const {
    return QuarrowDeal::CreateWinningDeal(ZORWinDealParser::ParseXml(answer), ZORDealBaseType::Daily, day);
  }

  HttpServer server;
  const std::shared_ptr<ZORPlatformStrings> address = engine::Make<ZORPlatformStrings>();
  const std::shared_ptr<ZORPlatformStrings> command = engine::Make<ZORPlatformStrings>();
  std::string answer = ServerDeals::Answer(12);
  AlmostWonGame game;
  const engine::Ref<ZORDailyChallengesManager> challenges = ZORDailyChallengesManager::instance();
  const engine::Ref<QuarrowUIManager> ui = QuarrowUIManager::gameInstance();
};

// The arrows lead to the days before and after, and to a message where there are no more.
TEST_F(DailyLeaderboards, ArrowsLeadToOtherDays) {
  const auto open = [this](std::shared_ptr<ZORDealBase> deal) { ui->ShowLeaderboardForWinningDeal(deal, true); };
  challenges->GetChallengeForDay({2025, 6, 4}, engine::Callback<std::shared_ptr<ZORDealBase>>(open));
  Wait();
  const auto screen = ui->GetShowingUI<ZORLeaderboardController>();
  ASSERT_TRUE(screen);
  game.SavePicture("boards-of-day");
  EXPECT_EQ(screen->currentDeal()->date(), engine::DateTime(2025, 6, 4));
  EXPECT_EQ(TextOf("Value"), "900");

  game.Tap("PreviousDay");
  Wait();
  EXPECT_EQ(screen->currentDeal()->date(), engine::DateTime(2025, 6, 3));
  EXPECT_NE(TextOf("SubHeader").find("6/3/25"), std::string::npos) << TextOf("SubHeader");
  EXPECT_EQ(TextOf("Value"), "900");
  EXPECT_FALSE(Game::Find("Solution")) << "only the deal in play is solved";

  // No day before this one can be played.
  screen->PopulateWithWinningDeal(DealOf({2025, 5, 1}));
  game.Tap("PreviousDay");
  Wait();
  const auto message = ui->GetShowingUI<ZORMessageBoxController>();
  ASSERT_TRUE(message);
  game.SavePicture("boards-first-day");
  ui->DismissView(message);
  Wait();
  EXPECT_EQ(screen->currentDeal()->date(), engine::DateTime(2025, 5, 1));
  game.Tap("NextDay");
  Wait();
  EXPECT_EQ(screen->currentDeal()->date(), engine::DateTime(2025, 5, 2));

  // The player closes the leaderboard before the server has answered. The late answer must open nothing.
  server.Answer("/deal", {.body = answer, .delay = 0.3});
  game.Tap("PreviousDay");
  ui->DismissView(screen);
  Wait();
  EXPECT_FALSE(screen);
  EXPECT_FALSE(ui->IsViewDisplayed());
  EXPECT_EQ(engine::Reports::Sent("TreasureData", "LeaderboardClosed").size(), 1u);
}

TEST_F(DailyLeaderboards, EndWithTheLastDayThatCanBePlayed) {
  const engine::DateTime last(2025, 6, 11);
  const auto screen = ui->ShowLeaderboardForWinningDeal(DealOf(last.AddDays(-1)), false);
  game.Run(1.0);
  game.Tap("NextDay");
  Wait();
  EXPECT_EQ(screen->currentDeal()->date(), last);
  game.Tap("NextDay");
  game.Run(1.0);
  ASSERT_TRUE(ui->GetShowingUI<ZORMessageBoxController>());
  game.SavePicture("boards-last-day");
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(ui->GetShowingUI<ZORMessageBoxController>());
  EXPECT_EQ(screen->currentDeal()->date(), last);
  EXPECT_EQ(TextOf("Value"), "900");
}

// The page stays empty while another day is being fetched, and when that has failed.
TEST_F(DailyLeaderboards, NeverShowOneDayUnderTheDateOfAnother) {
  const auto screen = ui->ShowLeaderboardForWinningDeal(DealOf({2025, 6, 4}), false);
  game.Run(1.0);
  ASSERT_EQ(TextOf("Value"), "900");
  const auto tapTab = [&](int32_t index) {
    game.Tap(screen->currentlyDisplayedElement()->leaderboardToggle->GetToggleAtIndex(index)->object());
    game.Run(0.2);
  };
  server.Answer("/deal", {.status = 500, .delay = 0.3});
  game.Tap("PreviousDay");
  tapTab(0);
  tapTab(1);
  EXPECT_EQ(TextOf("Value"), "none");
  Wait();
  const auto message = ui->GetShowingUI<ZORMessageBoxController>();
  ASSERT_TRUE(message);
  ui->DismissView(message);
  game.Run(1.0);
  tapTab(0);
  tapTab(1);
  EXPECT_EQ(TextOf("Value"), "none");

  game.Tap("NextDay");
  Wait();
  EXPECT_EQ(TextOf("Value"), "none") << "that one isn't there any more either";
  server.Answer("/deal", {.body = answer});
}

// The server didn't answer when the challenge was dealt, so the deal in play came with the game and has no leaderboard.
TEST_F(DailyLeaderboards, AreThoseOfTheServerWhenTheDealInPlayHasNone) {
  server.Answer("/deal", {.status = 500});
  std::shared_ptr<ZORDealBase> deal;
  challenges->GetChallengeForDay({2025, 6, 4},
                                 engine::Callback<std::shared_ptr<ZORDealBase>>(
                                     [&deal](std::shared_ptr<ZORDealBase> received) { deal = received; }));
  Wait();
  ASSERT_TRUE(deal);
  game.logic()->DealGame(deal, false);
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  game.Run(1.0);
  ui->DismissAllViewsImmediately();

  server.Answer("/deal", {.body = answer});
  ui->ShowLeaderboardForWinningDeal(DealOf({2025, 6, 3}), false);
  game.Run(1.0);
  game.Tap("NextDay");
  Wait();
  EXPECT_EQ(TextOf("Value"), "900");
  EXPECT_FALSE(Game::Find("Solution"));
}

// The player goes from another day's leaderboard to that of the deal in play, and watches the solution.
TEST_F(DailyLeaderboards, ShowTheSolutionOfTheDealInPlay) {
  const auto deal = DealOf({2025, 6, 4});
  deal->solution.clear();
  deal->FindSolutionIfNeeded();
  game.logic()->DealGame(deal, false);
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  game.Run(1.0);
  ui->DismissAllViewsImmediately();

  const auto screen = ui->ShowLeaderboardForWinningDeal(DealOf({2025, 6, 3}), false);
  game.Run(1.0);
  EXPECT_FALSE(Game::Find("Solution"));
  game.Tap("NextDay");
  game.Run(1.0);
  ASSERT_EQ(screen->currentDeal(), deal);
  ASSERT_TRUE(Game::Find("Solution"));
  game.SavePicture("boards-solution");
  const glm::vec2 button = Game::PlaceOf(Game::Find("Solution"));
  game.Tap(button);
  game.Tap(button);
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->IsGameBeingReplayed(); }));
  EXPECT_FALSE(ui->GetShowingUI<ZORLeaderboardController>());
  game.Run(1.0);
  game.Tap("Triple");
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(ui->GetShowingUI<ZORMessageBoxController>()); }, 90.0));
  game.Run(0.5);
  EXPECT_TRUE(Game::Find("Button2")) << "it was not won";
}

}  // namespace
}  // namespace ZOR

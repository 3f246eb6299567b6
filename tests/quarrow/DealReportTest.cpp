#include "engine/device/Reports.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/HttpServer.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"

namespace ZOR {
namespace {

// Checks what is reported to analytics when a deal begins and when it is lost.
TEST(DealReportTest, EventsSayWhichDealItIs) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D");
  const auto logic = game.logic();
  // An empty value means that the parameter is missing.
  using Parameters = std::vector<std::pair<std::string, std::string>>;
  const auto expect = [](const char* event, const Parameters& parameters) {
    const auto sent = engine::Reports::Sent("TreasureData", event);
    const std::string text = sent.empty() ? "" : sent.back().content.ToText();
    for (const auto& [key, value] : parameters) {
      const std::string part = "\"parameter_" + key + "\":\"" + value;
      EXPECT_EQ(text.find(part) != std::string::npos, !value.empty()) << event << " " << part << " " << text;
    }
  };
  logic->DealNumberedGame(41);
  logic->FinishDealAnimationImmediately();
  logic->DealNumberedGame(42);
  expect("Game dealt", {{"GameId", "42"},
                        {"mode", "normal"},
                        {"DealsInOrder", "1"},
                        {"DealsInOrderStreak", "1"},
                        {"orientation", "portrait"},
                        {"tutorialnumber", "1"},
                        {"num_shuffle_used", ""}});
  logic->FinishDealAnimationImmediately();
  logic->PerformMiniShuffle(nullptr);
  game.Run(5.0);
  logic->PerformUndo();
  logic->LoseGame(false);
  expect("Game lost", {{"GameId", "42"},
                       {"Undos", "1"},
                       {"Hints", "0"},
                       {"num_shuffle_used", "0"},
                       {"num_shuffle_attempts", "1"},
                       {"tutorialnumber", "0"}});
  logic->DealHardModeGame();
  expect("Game dealt", {{"mode", "hard"}, {"GameId", ""}});
}

// The game reports each finished deal of its deals file to a server, which calculates how often the deal is won.
TEST(DealReportTest, OnlyDealsOfTheFileAreReported) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D");
  const auto logic = game.logic();
  HttpServer server;
  const auto address = engine::Make<ZORPlatformStrings>(), command = engine::Make<ZORPlatformStrings>();
  address->values.push_back({.productionValue = server.url("")});
  command->values.push_back({.productionValue = "report"});
  logic->baseURL = address;
  logic->dealCollectionURL = command;

  const auto shuffled = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random);
  shuffled->CreateRandomShuffle(1);
  const std::pair<std::shared_ptr<QuarrowDeal>, bool> cases[] = {
      {QuarrowDeal::CreateDealWithIndex(7, ZORDealBase::Type::Random, false), true},
      // A deal of the hard mode isn't reported, because the player plays in the normal mode.
      {QuarrowDeal::CreateDealWithIndex(7, ZORDealBase::Type::Random, true), false},
      {QuarrowDeal::CreateNumberedDeal(7), false},
      {shuffled, false}};
  size_t numReports = 0;
  for (const auto& [deal, isReported] : cases) {
    logic->DealGame(deal, false);
    logic->FinishDealAnimationImmediately();
    deal->FindSolutionIfNeeded();
    logic->HandleMoveMade(deal->GetSolutionMoves().front());
    logic->LoseGame(false);
    ASSERT_TRUE(engine::Http::Settle());
    numReports += isReported;
    EXPECT_EQ(server.requests().size(), numReports);
  }
  ASSERT_EQ(numReports, 1u);
  const std::string query = server.requests().front().query;
  EXPECT_TRUE(query.starts_with("v=0&s=7&w=False&h=0&")) << query;
  EXPECT_NE(query.find("&n=1&t=0&c="), std::string::npos) << query;
  EXPECT_NE(query.find("&d=" + cases[0].first->GetEncodedDealOrder() + "&signature="), std::string::npos) << query;
}

}  // namespace
}  // namespace ZOR

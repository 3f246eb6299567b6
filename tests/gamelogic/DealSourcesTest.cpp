#include "cards/ZORDealDescription.h"
#include "gamelogic/SmallTable.h"
#include "gamelogic/winningdeals/ServerDeals.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {
namespace {

using enum ZORDealBaseType;

class DealSourcesTest : public SmallTableTest {
 protected:
  std::string Log() { return std::exchange(logic->log, {}); }
  bool IsMessageShown() { return static_cast<bool>(game.ui()->GetShowingUI<ZORMessageBoxController>()); }
};

TEST_F(DealSourcesTest, AMissingDealIsReplacedByAnotherOne) {
  const std::pair<ZORDealDescription, const char*> cases[] = {{{Random, "x"}, "random "},
                                                              {{Winning, ""}, "random "},
                                                              {{Winning, "twelve"}, "random "},
                                                              {{Numbered, "5"}, "next "},
                                                              {{Tutorial, ""}, "next "},
                                                              {{WeeklyEvent, ""}, "next "},
                                                              {{HolidayEvent, ""}, "next "},
                                                              {{TravelSouvenirEvent, ""}, "next "},
                                                              {{Multi, ""}, ""}};
  for (const auto& [description, log] : cases) {
    logic->DealGameForDealDescription(description);
    EXPECT_EQ(Log(), log) << engine::NameOf(description.dealType) << description.dealInfo;
  }
  EXPECT_FALSE(IsMessageShown());
  logic->DealGameForDealDescriptions({{Random, ""}, {Winning, "12"}});
  game.Run(0.5);
  EXPECT_TRUE(IsMessageShown());
}

TEST_F(DealSourcesTest, TellsWhetherADealMatchesADescription) {
  struct Dated : TableDeal {
    explicit Dated(Type type) : TableDeal(type) { gameId(12); }
  };
  const std::tuple<ZORDealBaseType, ZORDealDescription, bool> cases[] = {
      {Daily, {Random, "HardMode"}, true}, {Daily, {Winning, ""}, false},        {Winning, {Winning, ""}, true},
      {Winning, {Winning, "12"}, true},    {Winning, {Winning, "13"}, false},    {Numbered, {Numbered, "any"}, true},
      {Daily, {Daily, "Today"}, false},    {Daily, {Daily, "0001-01-01"}, true}, {Daily, {Daily, "2025-06-04"}, false},
      {Daily, {Daily, "some day"}, true},  {Tutorial, {Tutorial, "1"}, true}};
  for (const auto& [type, description, matches] : cases) {
    EXPECT_EQ(logic->DealMatchesDescription(Dated(type), description), matches)
        << engine::NameOf(type) << " " << engine::NameOf(description.dealType) << description.dealInfo;
  }
}

TEST_F(DealSourcesTest, AWinningDealIsDealtUnlessThePlayerStopsWaiting) {
  HttpServer server;
  server.Answer("/deal", {.body = ServerDeals::Answer(12)});
  const auto deals = Add<ServerDeals>();
  deals->Use(server);
  for (const bool isCancelled : {false, true}) {
    int numHeard = 0;
    logic->DealWinningGame(12, engine::Callback<bool>([&numHeard](bool isDealt) { numHeard += isDealt ? 1 : 100; }),
                           true);
    if (isCancelled) Game::Find("Loading Indicator")->GetComponent<ZORLoadingIndicator>()->CancelLoading();
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(0.5);
    EXPECT_EQ(numHeard, isCancelled ? 0 : 1);
    EXPECT_EQ(Log(), isCancelled ? "" : "animate ");
    EXPECT_FALSE(game.ui()->IsViewDisplayed());
  }
}

}  // namespace
}  // namespace ZOR

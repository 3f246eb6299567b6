#include "app/ZORServerTimeManager.h"
#include "daily/AlmostWonChallenge.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Input.h"
#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/winningdeals/ServerDeals.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "quarrow/QuarrowUserSettings.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Status = ZORDailyChallengeStatus;

// The whole game with its challenges. It is noon of 4 June 2025.
class DailyChallengesTest : public FreshGame {
 protected:
  static engine::Ref<ZORDailyChallengesManager> Challenges() { return ZORDailyChallengesManager::instance(); }
  static Status StatusOf(DateTime day) { return Challenges()->archives()->GetStatusForDay(day); }

  const DateTime today{2025, 6, 4};
};

TEST_F(DailyChallengesTest, AllDaysCanBePlayedOffline) {
  AlmostWonGame game;
  std::string log;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&log](engine::LogLevel, const std::string& line) { log += line + "\n"; });
  for (const bool isHard : {false, true}) {
    QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = isHard;
    for (const int daysAhead : {-34, 0, 7}) {
      const DateTime day = today.AddDays(daysAhead);
      EXPECT_TRUE(ZORDailyChallengesManager::CanPlayChallenge(day, today));
      game.logic()->DealDailyChallenge(day.AddHours(5));
      const auto deal = game.logic()->currDealBase();
      EXPECT_EQ(deal->type(), ZORDealBaseType::Daily);
      EXPECT_EQ(deal->date(), day);
      EXPECT_EQ(deal->GetEncodedDealOrder(), QuarrowDeal::CreateDailyChallengeDeal(day, isHard)->GetEncodedDealOrder());
      EXPECT_EQ(StatusOf(day), Status::Viewed);
      EXPECT_TRUE(Challenges()->IsChallengeInProgress(day));
      EXPECT_FALSE(Challenges()->IsChallengeInProgress(day.AddDays(1)));
    }
  }
  EXPECT_EQ(Challenges()->GetCurrentCacheSize(0), 0) << "the place is kept for the server's deals";
  EXPECT_EQ(log, "");
  EXPECT_FALSE(ZORDailyChallengesManager::CanPlayChallenge(today.AddDays(-35), today));
  EXPECT_FALSE(ZORDailyChallengesManager::CanPlayChallenge(today.AddDays(8), today));
}

TEST_F(DailyChallengesTest, AWinCountsForTheDayOnWhichItWasBegun) {
  AlmostWonChallenge game(today);
  engine::Clock::zone("Europe/Berlin");
  game.DealDay(engine::Clock::Now().date());
  engine::Clock::Wait(13.0 * 3600.0);  // midnight has passed
  engine::Clock::zone("America/Los_Angeles");
  game.WinToResults();
  EXPECT_EQ(StatusOf(today), Status::CompletedOnTimePerfect);
  EXPECT_EQ(Challenges()->archives()->totalChallengesCompleted(), 1);
}

TEST_F(DailyChallengesTest, AFlightBetweenTwoStartsMakesNoWinLate) {
  AlmostWonChallenge game(today);
  ZORDictionaryStorage saved;
  Challenges()->SaveMyData(saved);
  engine::Clock::zone("Pacific/Kiritimati");  // in this time zone, the deal began after midnight
  Challenges()->LoadMyData(saved);
  game.Win();
  EXPECT_EQ(StatusOf(today), Status::CompletedOnTimePerfect);
}

TEST_F(DailyChallengesTest, CrownsAreSavedWhenTheGameIsKilled) {
  {
    AlmostWonChallenge game(today.AddDays(-1));
    game.Win();  // the game is killed during the celebration
    EXPECT_EQ(StatusOf(today.AddDays(-1)), Status::CompletedLatePerfect);
    engine::Frame::Pause(true);
  }
  AlmostWonGame game;
  EXPECT_EQ(StatusOf(today.AddDays(-1)), Status::CompletedLatePerfect);
  EXPECT_EQ(Challenges()->archives()->GetNumTimesDealAttempted(today.AddDays(-1), false), 1);
}

TEST_F(DailyChallengesTest, TheServersDealIsPreferredAndKept) {
  HttpServer server;
  server.Answer("/deal", {.body = ServerDeals::Answer(12)});
  AlmostWonGame game;
  const auto address = engine::Make<ZORPlatformStrings>(), command = engine::Make<ZORPlatformStrings>();
  address->values.push_back({.productionValue = server.url("")});
  command->values.push_back({.productionValue = "deal"});
  Challenges()->baseURL = address;
  Challenges()->winningDealsRequestURL = command;
  // Returns the number of the server's deal, or 0 for a deal that came with the game.
  const auto ask = [&](DateTime day) {
    int32_t number = -1;
    Challenges()->GetChallengeForDay(day,
                                     engine::Callback<std::shared_ptr<ZORDealBase>>(
                                         [&number](std::shared_ptr<ZORDealBase> deal) { number = deal->gameId(); }));
    EXPECT_TRUE(engine::Http::Settle());
    game.Step();
    return number;
  };
  Challenges()->FillCache();
  EXPECT_TRUE(engine::Http::Settle());
  game.Step();
  EXPECT_NE(server.requests().back().query.find("c=2025-06-04&p=android&h=0&z="), std::string::npos);
  const size_t numRequests = server.requests().size();
  EXPECT_EQ(ask(today), 12);
  EXPECT_EQ(server.requests().size(), numRequests) << "it was kept";
  EXPECT_EQ(ask(today.AddDays(1)), 12);
  for (const HttpServer::Reply& reply : {HttpServer::Reply{.body = "nonsense"},
                                         {.status = 500, .body = ServerDeals::Answer(13)},
                                         {.hangUp = true},
                                         {.body = ServerDeals::Answer(14), .delay = 6.0}}) {
    server.Answer("/deal", reply);
    EXPECT_EQ(ask(today.AddDays(1)), 0) << reply.body;
  }
}

// A player who cancels the wait for the server's time gets the challenge if the device has its deal already. Otherwise
// the deal in play goes on.
TEST_F(DailyChallengesTest, ADealThatWasFetchedBeforeNeedsNoServer) {
  HttpServer server;
  server.Answer("/unix", {.status = 500});
  AlmostWonGame game(ZORDealBaseType::Random, {}, [&server] {
    engine::Assets::Load<ZORPlatformStrings>("settings/TimeServer")->values[0].productionValue = server.url("/");
  });
  EXPECT_TRUE(engine::Http::Settle());
  game.Step();
  const auto begin = [&] {
    server.Answer("/unix", {.status = 500, .delay = 1.0});
    QuarrowUIManager::gameInstance()->DealCurrentDailyChallenge(0);
    game.Run(1.0);
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(1.0);
    return game.logic()->currDealBase();
  };
  EXPECT_EQ(begin()->type(), ZORDealBaseType::Random);

  server.Answer("/deal", {.body = ServerDeals::Answer(12)});
  const auto address = engine::Make<ZORPlatformStrings>(), command = engine::Make<ZORPlatformStrings>();
  address->values.push_back({.productionValue = server.url("")});
  command->values.push_back({.productionValue = "deal"});
  Challenges()->baseURL = address;
  Challenges()->winningDealsRequestURL = command;
  Challenges()->FillCache();
  EXPECT_TRUE(engine::Http::Settle());
  game.Step();
  ASSERT_TRUE(Challenges()->CacheContainsDate(today));
  EXPECT_EQ(begin()->gameId(), 12);
}

}  // namespace
}  // namespace ZOR

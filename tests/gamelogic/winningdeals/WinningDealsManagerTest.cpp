#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/winningdeals/ServerDeals.h"
#include "services/network/NetworkGame.h"

namespace ZOR {
namespace {

class WinningDealsManagerTest : public NetworkGame {
 protected:
  WinningDealsManagerTest() { Add<ZORTimerManager>(); }
  // Asks for a deal. Returns the number of the deal that arrives, or -1 if there is none.
  int32_t Ask(int32_t gameId) {
    int32_t answer = -2;
    deals->GetWinningDealForGameID(
        gameId, ServerDeals::WinningDealReceived(
                    [&answer](std::shared_ptr<ZORDealBase> deal) { answer = deal ? deal->gameId() : -1; }));
    if (answer == -2) AwaitAnswers();
    return answer;
  }

  const engine::Ref<ServerDeals> deals = Add<ServerDeals>();
};

TEST_F(WinningDealsManagerTest, AsksNobodyWithoutAnAddress) {
  deals->FillCache();
  EXPECT_EQ(Ask(12), -1);
  engine::Frame::Run(1.0);
  EXPECT_EQ(log, "");
}

TEST_F(WinningDealsManagerTest, GetsADealByItsNumber) {
  deals->Use(server);
  server.Answer("/deal", {.body = ServerDeals::Answer(12)});
  EXPECT_EQ(Ask(12), 12);
  // The signature is made from the sorted arguments, "b=0&g=12".
  EXPECT_EQ(server.requests().back().query, "g=12&b=0&signature=3aff47770f0c3e8c3401066f8bd721d1");
  server.Answer("/deal", {.body = "nonsense"});
  EXPECT_EQ(Ask(13), -1);
  server.Answer("/deal", {.status = 500, .body = ServerDeals::Answer(14)});
  EXPECT_EQ(Ask(14), -1);
}

TEST_F(WinningDealsManagerTest, KeepsSomeDealsOfEachType) {
  deals->Use(server);
  int32_t next = 20;
  server.Answer("/deal", [&next](const HttpServer::Request& request) {
    return HttpServer::Reply{.body = ServerDeals::Answer(next++, request.query.find("b=1") != std::string::npos)};
  });
  for (int i = 0; i < 2; ++i) {
    deals->FillCache();
    AwaitAnswers();
  }
  EXPECT_EQ(server.requests().size(), 2u) << "a full cache asks for no more";
  EXPECT_EQ(Ask(21), 21);
  EXPECT_EQ(server.requests().size(), 2u) << "it was kept";
  deals->FillCacheOfType(1);
  AwaitAnswers();
  EXPECT_EQ(deals->GetCurrentCacheSize(1), 2);

  ZORDictionaryStorage store;
  deals->SaveMyData(store);
  EXPECT_EQ(store.GetInt("Count", 0), 4);
  store.SetInt("Count", 5);
  for (int i = 0; i < 2; ++i) deals->LoadMyData(store);
  EXPECT_NE(log.find("Bad cached winning deal"), std::string::npos);
  EXPECT_EQ(deals->GetCurrentCacheSize(0), 2);
  EXPECT_EQ(deals->GetCurrentCacheSize(1), 2);
  const auto oldest = deals->DequeueWinningDeal();
  EXPECT_EQ(oldest->gameId(), 20);
  EXPECT_FALSE(deals->GetWinningDealFromCache(22)) << "it is of the other type";
  EXPECT_EQ(deals->GetWinningDealFromCache(22, 1), deals->DequeueWinningDeal(1));
  EXPECT_FALSE(deals->CacheContainsDealId(*oldest));
  EXPECT_FALSE(deals->RemoveDealFromCache(oldest));
}

TEST_F(WinningDealsManagerTest, GivesUpAfterSixFailuresOrOneStrangeAnswer) {
  deals->Use(server);
  deals->FillCache();
  for (int i = 0; i < 10; ++i) {
    AwaitAnswers();
    engine::Frame::Run(0.15);
    ZORTimerManager::instance()->DoUpdate({0.15f, 0.15f});
  }
  EXPECT_EQ(server.requests().size(), 6u);
  // A hard deal, although the game asks for a normal one.
  server.Answer("/deal", {.body = ServerDeals::Answer(1, true)});
  deals->FillCache();
  for (int i = 0; i < 3; ++i) AwaitAnswers();
  EXPECT_EQ(server.requests().size(), 7u);
}

}  // namespace
}  // namespace ZOR

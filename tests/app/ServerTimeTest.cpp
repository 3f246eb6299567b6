#include "app/ZORServerTimeManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/HttpServer.h"

namespace ZOR {
namespace {

using engine::Clock;
using engine::DateTime;

// 4 June 2025, noon. The device's clock shows the same time at the start of each test.
constexpr int64_t NOON = 1749038400;

std::string Body(const std::string& content) {
  return "<?xml version=\"1.0\"?>\n<string>" + content + "</string>";
}

// The game gets its time from a server whose answers the test sets.
class ServerTimeTest : public FreshGame {
 protected:
  // Starts the game, which then asks the server for the time and gets this reply.
  engine::Ref<ZORServerTimeManager> Start(HttpServer::Reply reply) {
    Answer(std::move(reply));
    Clock::zone("Europe/Berlin");
    engine::Assets::Load<ZORPlatformStrings>("settings/TimeServer")->values[0].productionValue = server.url("/");
    game.Open("scenes/Main");
    Settle();
    Settle();  // the daily challenges ask for the time, too
    return ZORServerTimeManager::instance();
  }
  void Answer(HttpServer::Reply reply) { server.Answer("/unix", std::move(reply)); }
  void Settle() {
    EXPECT_TRUE(engine::Http::Settle());
    game.Step();
  }
  // Returns a callback that notes the time and whether the request succeeded, as in "2025-06-04 14:00 1".
  ZORServerTimeManager::TimeRequestCompleted Hear() {
    return ZORServerTimeManager::TimeRequestCompleted([this](DateTime time, bool hasSucceeded) {
      heard.push_back(time.ToText("yyyy-MM-dd HH:mm") + (hasSucceeded ? " 1" : " 0"));
    });
  }

  HttpServer server;
  Game game;
  std::vector<std::string> heard;
};

TEST_F(ServerTimeTest, RunsOnFromTheLastAnswer) {
  const auto time = Start({.body = Body(std::to_string(NOON + 3600))});
  EXPECT_TRUE(time->IsServerTimeAvailableAndTrusted());
  Clock::Hold(DateTime(2031, 1, 1));  // the player changes the device's clock
  Clock::Wait(60.0);
  EXPECT_EQ(time->currentTime().ToText("yyyy-MM-dd HH:mm"), "2025-06-04 15:01");
  EXPECT_EQ(time->currentTime().kind(), DateTime::Kind::Local);
  time->PerformTimeDependentAction(Hear());
  EXPECT_EQ(heard, std::vector<std::string>{"2025-06-04 15:00 1"});
  EXPECT_TRUE(time->HasEnoughTimePassedSinceLastServerTimeRequest(1));
  EXPECT_FALSE(time->HasEnoughTimePassedSinceLastServerTimeRequest(2));

  Answer({.body = Body(std::to_string(NOON))});
  engine::Frame::Pause(true);
  engine::Frame::Pause(false);
  EXPECT_TRUE(time->lastRequestSucceeded());
  EXPECT_FALSE(time->lastRequestTrusted());
  EXPECT_FALSE(time->HasEnoughTimePassedSinceLastServerTimeRequest(0)) << "one is under way";
  Settle();
  EXPECT_TRUE(time->IsServerTimeAvailableAndTrusted());
  EXPECT_EQ(time->currentTime().ToText("HH:mm"), "14:00");
}

TEST_F(ServerTimeTest, TakesNoWrongAnswer) {
  const auto time = Start({.status = 500, .body = Body(std::to_string(NOON))});
  EXPECT_FALSE(time->hasEverReceivedServerTime());
  EXPECT_EQ(time->currentTime(), Clock::Now());

  const HttpServer::Reply WRONG[] = {{.body = "<string>1749038400"},
                                     {.body = "</string><string>1749038400"},
                                     {.body = Body("soon")},
                                     {.body = Body("")},
                                     {.body = Body("9223372036854775807")},
                                     {.body = Body("-9223372036854775808")},
                                     {.body = Body("99999999999999999999")},
                                     {.body = Body(std::to_string(NOON)), .hangUp = true},
                                     {.status = 404, .body = Body(std::to_string(NOON))}};
  for (const HttpServer::Reply& reply : WRONG) {
    Answer(reply);
    heard.clear();
    time->PerformTimeDependentAction(Hear());
    EXPECT_TRUE(heard.empty());
    Settle();
    EXPECT_EQ(heard, std::vector<std::string>{"0001-01-01 00:00 0"}) << reply.body;
    EXPECT_TRUE(time->HasEnoughTimePassedSinceLastServerTimeRequest(0));
  }

  Answer({.body = Body("0")});
  time->PerformTimeDependentAction(Hear());
  Settle();
  EXPECT_EQ(heard.back(), "1970-01-01 01:00 1");
  Answer({.status = 500});
  time->FetchLatestTime(Hear());
  Settle();
  EXPECT_EQ(heard.back(), "1970-01-01 01:00 0") << "the last good one stays";
}

TEST_F(ServerTimeTest, FollowsRedirectsAndOutlivesItsAskers) {
  server.Answer("/moved", {.body = Body(std::to_string(NOON))});
  const auto time = Start({.status = 302, .headers = {{"Location", "/moved"}}});
  EXPECT_TRUE(time->lastRequestSucceeded());

  Answer({.body = Body(std::to_string(NOON)), .delay = 0.2});
  const auto asker = engine::SceneObject::Create("Asker");
  time->FetchLatestTime({asker, [this](DateTime, bool) { heard.push_back("gone"); }});
  time->FetchLatestTime(Hear());
  time->FetchLatestTime(
      ZORServerTimeManager::TimeRequestCompleted([](DateTime, bool) { throw std::runtime_error("no"); }));
  asker->Destroy();
  Settle();
  EXPECT_EQ(heard, std::vector<std::string>{"2025-06-04 14:00 1"});

  time->FetchLatestTime(Hear());
  time->object()->Destroy();
  Settle();
  EXPECT_EQ(heard.size(), 1u);
}

}  // namespace
}  // namespace ZOR

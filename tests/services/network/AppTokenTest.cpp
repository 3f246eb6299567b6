#include "NetworkGame.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/network/ZORNetworkAppTokenAppIdentityIDs.h"

namespace ZOR {
namespace {

using engine::DateTime;

class AppTokenTest : public NetworkGame {
 protected:
  AppTokenTest() {
    identity->appID = "quarrow";
    identity->semanticVersion = "1.0";
    identity->appSharedKey = "shared-hush";
    identity->secretKey = "secret-hush";
    base->values = {{.productionValue = server.url("/identity")}};
    command->values = {{.productionValue = "token"}};
    manager->kestrineNetworkAppToken.identityIDs = identity;
    manager->kestrineNetworkAppToken.appIdentityBaseUrl = base;
    manager->kestrineNetworkAppToken.appIdentityAppTokenRequest = command;
    server.Answer("/tracked", {.body = "fine"});
  }
  void TearDown() override { EXPECT_EQ(log.find("hush"), std::string::npos) << log; }

  void GiveToken(const std::string& token, DateTime expiresAt = ZORDateTime::Now().AddHours(1)) {
    Give({.body = R"({"token":")" + token + R"(","expiresAt":")" + expiresAt.ToText("o") + "\"}"});
  }
  void Give(HttpServer::Reply reply) { server.Answer("/identity/token", std::move(reply)); }
  void Ask(const std::string& url, std::vector<ZAVRESTParameter> parameters = {}) {
    ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod::GET, url, "", Keep(), std::move(parameters));
  }
  // Returns the tokens of all requests for this path.
  std::string TokensAt(const HttpServer& asked, const std::string& path) {
    std::string tokens;
    for (const HttpServer::Request& request : asked.requests()) {
      if (request.path == path) tokens.append(request.Header("ApplicationToken")).append(" ");
    }
    return tokens;
  }

  const std::shared_ptr<ZORNetworkAppTokenAppIdentityIDs> identity = engine::Make<ZORNetworkAppTokenAppIdentityIDs>();
  const std::shared_ptr<ZORPlatformStrings> base = engine::Make<ZORPlatformStrings>();
  const std::shared_ptr<ZORPlatformStrings> command = engine::Make<ZORPlatformStrings>();
};

TEST_F(AppTokenTest, SignsOneRequestForAllWhoWait) {
  GiveToken("hush1");
  for (const char* name : {"a", "b"}) Ask(server.url("/tracked"), {{name, "1", ZORParameterType::QueryString}});
  AwaitAnswers();
  Ask(server.url("/tracked"));
  AwaitAnswers();
  EXPECT_EQ(TokensAt(server, "/tracked"), "hush1 hush1 hush1 ");
  EXPECT_EQ(responses.size(), 3u);
  EXPECT_EQ(responses[0].requestedParameters.at(0).name, "ApplicationToken");
  EXPECT_EQ(responses[0].requestedParameters.at(1).value, "1");

  // There was a single request, without a token. TokensAt adds a space for each request.
  EXPECT_EQ(TokensAt(server, "/identity/token"), " ");
  const std::string query = server.requests()[0].query;
  const std::vector<std::string> parameters = engine::Split(query, "&");
  ASSERT_EQ(parameters.size(), 5u);
  EXPECT_TRUE(query.starts_with("applicationId=quarrow&semanticVersion=1.0&sharedKey=shared-hush&nonce=")) << query;
  const std::string nonce = engine::Split(parameters[3], "=")[1];
  const std::string signature =
      AppTokenContext::GenerateIdentitySignature("secret-hush", {"quarrow", "1.0", "shared-hush", nonce});
  EXPECT_EQ(parameters[4], "signature=" + engine::PercentEncode(signature));
}

TEST_F(AppTokenTest, SignsUtf16) {
  EXPECT_EQ(AppTokenContext::GenerateIdentitySignature("geheimnis-é", {"a", "1.0", "k", "n"}),
            "SeBekT8Bu0uq9LEPUTNA5/0b827994JjM1zmfGWdCaw=");
}

TEST_F(AppTokenTest, RenewsATokenAMinuteBeforeItExpires) {
  engine::Clock::zone("America/New_York");
  AppTokenContext context(identity, base, command);
  for (const char* expiresAt : {"2030-01-01T10:00:00", "2030-01-01T10:00:00Z", "2030-01-01T11:00:00+01:00"}) {
    Give({.body = R"({"token":"hush","expiresAt":")" + std::string(expiresAt) + "\"}"});
    context.GetTokenAsync(DateTime(2030, 1, 1), AppTokenContext::TokenCallback([] {}));
    AwaitAnswers();
    EXPECT_TRUE(context.IsTokenValid(DateTime(2030, 1, 1, 4, 58, 59, 999))) << expiresAt;
    EXPECT_FALSE(context.IsTokenValid(DateTime(2030, 1, 1, 4, 59))) << expiresAt;
    context.ClearToken();
    EXPECT_FALSE(context.IsTokenValid(DateTime(2030, 1, 1)));
  }
}

// If the server can't be reached, the game keeps using the old token. If the server's answer can't be read, the game
// drops the old token.
TEST_F(AppTokenTest, GoesOnWithTheOldTokenWhenThereIsNoNewOne) {
  const HttpServer::Reply unreachable[] = {
      {.status = 500}, {.status = 204}, {.body = "{\"token\":\"x\"}", .hangUp = true}};
  const HttpServer::Reply unreadable[] = {
      {.body = "hush"}, {.body = R"({"token":"hush"})"}, {.body = R"({"token":"hush","expiresAt":"soon"})"}};
  for (const auto& reply : unreachable) {
    GiveToken("old", ZORDateTime::Now());
    Ask(server.url("/tracked"));
    AwaitAnswers();
    Give(reply);
    Ask(server.url("/tracked"));
    AwaitAnswers();
    EXPECT_EQ(responses.back().content, "fine");
  }
  EXPECT_EQ(TokensAt(server, "/tracked"), "old old old old old old ");
  for (const auto& reply : unreadable) {
    Give(reply);
    Ask(server.url("/tracked"));
    AwaitAnswers();
    EXPECT_EQ(responses.back().errorMessage, "Kestrine AppToken is invalid and cannot be refreshed");
  }
  EXPECT_EQ(TokensAt(server, "/tracked"), "old old old old old old ");
}

TEST_F(AppTokenTest, ARequestFromWithinAnAnswerIsAnswered) {
  Give({.status = 500});
  ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod::GET, server.url("/tracked"), "",
                                                        ZORNetworkingManager::RESTResponseHandler([this] {
                                                          GiveToken("hush1");
                                                          Ask(server.url("/tracked"));
                                                          throw std::runtime_error("broken handler");
                                                        }));
  Ask(server.url("/tracked"));
  AwaitAnswers();
  ASSERT_EQ(responses.size(), 2u);
  EXPECT_EQ(responses[0].responseStatus, ZORResponseStatus::Error);
  EXPECT_EQ(responses[1].content, "fine");
}

TEST_F(AppTokenTest, SendsRequestsWhoseSenderIsDestroyed) {
  GiveToken("hush1");
  const auto asker = engine::SceneObject::Create("Asker");
  ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod::GET, server.url("/tracked"), "",
                                                        {asker, [] { ADD_FAILURE(); }});
  asker->Destroy();
  AwaitAnswers();
  EXPECT_EQ(TokensAt(server, "/tracked"), "hush1 ");
}

TEST_F(AppTokenTest, GivesNoTokenToAnotherHost) {
  GiveToken("hush1");
  HttpServer other;
  server.Answer("/moved", {.status = 302, .headers = {{"Location", other.url("/tracked")}}});
  Ask(server.url("/moved"));
  AwaitAnswers();
  EXPECT_EQ(TokensAt(server, "/moved"), "hush1 ");
  EXPECT_EQ(TokensAt(other, "/tracked"), " ");
}

TEST_F(AppTokenTest, FailsWithoutIdentity) {
  manager->kestrineNetworkAppToken = {};
  EXPECT_FALSE(ZORNetworkingManager::IsIdentityEnvironmentConfigured({}));
  Ask(server.url("/tracked"));
  ASSERT_EQ(responses.size(), 1u);
  EXPECT_EQ(responses[0].errorMessage, "ZORNetworkingManager is not initialized");
}

}  // namespace
}  // namespace ZOR

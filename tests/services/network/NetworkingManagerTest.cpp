#include <filesystem>

#include "NetworkGame.h"
#include "engine/render/Texture.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORNetworkingUtil.h"

namespace ZOR {
namespace {

using Method = ZAVRESTMethod;
using Type = ZORParameterType;
using Status = ZORResponseStatus;
using Code = ZORHttpStatusCode;

class NetworkingManagerTest : public NetworkGame {
 protected:
  ZAVRESTResponse Ask(Method method, const std::string& base, const std::string& request,
                      std::vector<ZAVRESTParameter> parameters = {}, int32_t timeOut = 10) {
    responses.clear();
    const auto handle =
        ZORNetworkingManager::ExecuteAsyncRESTRequest(method, base, request, Keep(), parameters, timeOut);
    EXPECT_EQ(handle != nullptr, responses.empty());
    AwaitAnswers();
    EXPECT_EQ(responses.size(), 1u);
    EXPECT_FALSE(handle && handle->IsPending());
    return responses.at(0);
  }
};

TEST_F(NetworkingManagerTest, JoinsBaseAndCommandWithOneSlash) {
  struct Case {
    const char* base;
    const char* command;
    const char* path;
  };
  constexpr Case CASES[] = {{"/v1", "time", "/v1/time"},   {"/v1/", "time", "/v1/time"}, {"/v1", "/time", "/v1/time"},
                            {"/v1/", "/time", "/v1/time"}, {"/v1", "", "/v1"},           {"/v1/", "", "/v1/"}};
  for (const Case& one : CASES) {
    EXPECT_EQ(Ask(Method::GET, server.url(one.base), one.command).targetUrl, server.url(one.path));
    EXPECT_EQ(server.requests().back().path, one.path);
  }
}

TEST_F(NetworkingManagerTest, PutsEachParameterInItsPlace) {
  const std::vector<ZAVRESTParameter> parameters = {{"text/plain", "first", Type::UploadData},
                                                    {"a&b", "x y", Type::QueryString},
                                                    {"X-Kind", "old", Type::HttpHeader},
                                                    {"application/json", "{\"é\":1}", Type::UploadData},
                                                    {"ä", "", Type::QueryString},
                                                    {"x-kind", "new", Type::HttpHeader}};
  const ZAVRESTResponse response = Ask(Method::POST, server.url("/deals"), "", parameters);
  const HttpServer::Request post = server.requests().back();
  EXPECT_EQ(post.method + " " + post.query + " " + post.body, "POST a%26b=x%20y&%C3%A4= {\"é\":1}");
  EXPECT_EQ(post.Header("Content-Type"), "application/json");
  EXPECT_EQ(post.Header("X-Kind"), "new");
  EXPECT_NE(post.Header("User-Agent"), "");
  EXPECT_EQ(response.requestedParameters.size(), parameters.size());

  Ask(Method::PUT, server.url("/deals"), "", {{"application/json", "{}", Type::UploadData}});
  EXPECT_EQ(server.requests().back().body, "");

  ZORUtil::TriggerAttributionLink(server.url("/install?device_id=device_id"));
  AwaitAnswers();
  EXPECT_EQ(server.requests().back().query, "device_id=device_id");

  const ZORNetworkingManager::Query query = {{"b", "1"}, {"a", "x y"}};
  ZORNetworkingManager::ExecuteAsyncRESTRequest(Method::GET, server.url("/deals"), "", nullptr, query);
  AwaitAnswers();
  EXPECT_EQ(server.requests().back().query, "b=1&a=x%20y");
  ZORNetworkingManager::ExecuteAsyncRESTRequest(Method::GET, server.url("/deals?kind=new"), "", nullptr, query);
  AwaitAnswers();
  EXPECT_EQ(server.requests().back().query, "kind=new&b=1&a=x%20y");
}

TEST_F(NetworkingManagerTest, TellsHowARequestEnded) {
  server.Answer("/whole", {.status = 201, .body = "new"});
  server.Answer("/refused", {.status = 403, .body = "why"});
  server.Answer("/slow", {.delay = 5.0});
  server.Answer("/broken", {.body = std::string(1000, 'x'), .hangUp = true});

  const ZAVRESTResponse whole = Ask(Method::GET, server.url("/whole"), "");
  EXPECT_EQ(whole.ToString(), "[Response]:Completed\n[Status]:Created\n[URL]:" + whole.targetUrl + "\n[Content]:new");
  const ZAVRESTResponse refused = Ask(Method::GET, server.url("/refused"), "");
  EXPECT_EQ(refused.responseStatus, Status::Error);
  EXPECT_EQ(refused.statusCode, Code::Forbidden);
  EXPECT_EQ(refused.content, "why");
  EXPECT_NE(refused.errorMessage, "");
  const ZAVRESTResponse slow = Ask(Method::GET, server.url("/slow"), "", {}, 1);
  EXPECT_EQ(slow.responseStatus, Status::TimedOut);
  EXPECT_EQ(slow.statusCode, Code{0});
  EXPECT_EQ(Ask(Method::GET, server.url("/broken"), "").responseStatus, Status::Error);
  EXPECT_EQ(Ask(Method::GET, "http://127.0.0.1:1", "").responseStatus, Status::Error);
}

TEST_F(NetworkingManagerTest, AnswersAtOnceWhatCannotBeSent) {
  for (const auto& [method, base] :
       {std::pair(Method::GET, std::string("no address")), std::pair(Method::GET, std::string()),
        std::pair(Method::PATCH, server.url("/deals"))}) {
    const ZAVRESTResponse response = Ask(method, base, "deals", {{"key", "hush", Type::QueryString}});
    EXPECT_EQ(response.errorMessage, "There was an exception requesting deals");
    EXPECT_EQ(response.responseStatus, Status::Error);
    EXPECT_EQ(response.statusCode, Code::Unauthorized);
    EXPECT_EQ(response.requestedParameters.size(), 1u);
  }
  EXPECT_TRUE(server.requests().empty());
  EXPECT_EQ(log.find("hush"), std::string::npos) << log;
}

TEST_F(NetworkingManagerTest, CallsNobodyWhoCancelledOrIsGone) {
  server.Answer("/late", {.delay = 0.2});
  const auto cancelled = ZORNetworkingManager::ExecuteAsyncRESTRequest(Method::GET, server.url("/late"), "", Keep());
  const auto asker = engine::SceneObject::Create("Asker");
  ZORNetworkingManager::ExecuteAsyncRESTRequest(Method::GET, server.url("/late"), "",
                                                {asker, [this] { responses.clear(); }});
  const auto waiting = ZORNetworkingManager::ExecuteAsyncRESTRequest(
      Method::GET, server.url("/late"), "",
      ZORNetworkingManager::RESTResponseHandler([] { throw std::runtime_error("broken handler"); }));
  EXPECT_TRUE(cancelled->IsPending());
  cancelled->Cancel();
  EXPECT_FALSE(cancelled->IsPending());
  cancelled->Cancel();
  asker->Destroy();
  responses.emplace_back("untouched");
  AwaitAnswers();
  EXPECT_EQ(responses.size(), 1u);
  EXPECT_FALSE(waiting->IsPending());
}

TEST_F(NetworkingManagerTest, AsksForSizesAndFetchesFiles) {
  server.Answer("/picture", {.body = "12345"});
  server.Answer("/broken", {.body = std::string(1000, 'x'), .hangUp = true});
  server.Answer("/slow", {.delay = 5.0});
  struct Case {
    const char* path;
    int64_t size;
    bool isFetched;
  };
  for (const Case& one : {Case{"/picture", 5, true}, Case{"/missing", -1, false}, Case{"/slow", -1, false},
                          Case{"/broken", 1000, false}}) {
    const std::string file = root + "/picture";
    std::string heard;
    ZORNetworkingManager::GetFileSize(server.url(one.path), 1,
                                      engine::Callback<bool, int64_t>([&](bool success, int64_t size) {
                                        EXPECT_EQ(success, one.size >= 0);
                                        EXPECT_EQ(size, one.size);
                                        heard += "size ";
                                      }));
    ZORNetworkingManager::DownloadImageUrlToFile(server.url(one.path), file, 1,
                                                 engine::Callback<bool>([&](bool success) {
                                                   EXPECT_EQ(success, one.isFetched);
                                                   EXPECT_EQ(std::filesystem::exists(file), one.isFetched);
                                                   heard += "file ";
                                                 }));
    ZORNetworkingManager::DownloadImageUrlToTexture(
        server.url("/picture"), true,
        engine::Callback<const std::shared_ptr<engine::Texture>&>([&](const auto& texture) {
          EXPECT_EQ(texture, nullptr);  // the answer is no picture
          heard += "texture ";
        }));
    AwaitAnswers();
    EXPECT_EQ(heard.size(), std::string("size file texture ").size()) << one.path;
    std::filesystem::remove(file);
  }
}

TEST(NetworkingUtilTest, SetsQueryParameters) {
  struct Case {
    const char* address;
    const char* value;
    const char* result;
  };
  constexpr Case CASES[] = {
      {"https://a.example/track", "1,2", "https://a.example/track?ids=1,2"},
      {"https://a.example/track?", "1", "https://a.example/track?ids=1"},
      {"https://a.example?a=1&ids=2&b=3&ids=4#end", "5", "https://a.example?a=1&ids=5&b=3#end"},
      {"https://a.example?flag&empty=&%69ds=1", "é", "https://a.example?flag&empty=&ids=%C3%A9"},
      {"https://a.example?to=b%2F%3Fc%3D1%26d%3D2%23%25%2B+%C3%A9", "a&b=c d",
       "https://a.example?to=b/?c%3D1%26d%3D2%23%25%2B%20%C3%A9&ids=a%26b%3Dc%20d"},
  };
  for (const Case& one : CASES) {
    EXPECT_EQ(ZORNetworkingUtil::SetQueryParameter(one.address, "ids", one.value), one.result);
  }
}

}  // namespace
}  // namespace ZOR

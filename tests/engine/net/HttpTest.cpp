#include "engine/net/Http.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/PerGame.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "harness/HttpServer.h"

namespace engine {
namespace {

class HttpTest : public testing::Test {
 protected:
  void TearDown() override { PerGameBase::ResetAll(); }

  std::shared_ptr<HttpTransfer> Send(HttpRequest request) {
    return Http::Send(std::move(request),
                      Callback<const HttpAnswer&>([this](const HttpAnswer& a) { answers.push_back(a); }));
  }
  // Sends a request and waits for its answer.
  HttpAnswer Ask(HttpRequest request) {
    answers.clear();
    Send(std::move(request));
    EXPECT_TRUE(Http::Settle());
    EXPECT_TRUE(answers.empty());  // answers always wait for the next frame
    Frame::Run(0.1);
    Frame::Run(0.1);
    EXPECT_EQ(answers.size(), 1u);
    return answers.empty() ? HttpAnswer() : answers[0];
  }

  HttpServer server;
  std::vector<HttpAnswer> answers;
};

TEST_F(HttpTest, SendsMethodHeadersAndBody) {
  server.Answer("/echo", [](const HttpServer::Request& request) {
    return HttpServer::Reply{.status = 201,
                             .body = request.method + " " + request.query + " " + request.body,
                             .headers = {{"X-Kind", "echo"}}};
  });
  HttpRequest post{.url = server.url("/echo?a=1"), .method = "POST", .body = "{\"é\":1}"};
  post.SetHeader("Content-Type", "text/plain");
  post.SetHeader("content-type", "application/json");
  post.SetHeader("X-Given", "1\r\nX-Smuggled: 2");
  const HttpAnswer answer = Ask(post);
  EXPECT_TRUE(answer.succeeded());
  EXPECT_EQ(answer.status, 201);
  EXPECT_EQ(answer.body, "POST a=1 {\"é\":1}");
  EXPECT_EQ(answer.Header("x-kind"), "echo");
  EXPECT_EQ(server.requests()[0].Header("Content-Type"), "application/json");
  EXPECT_EQ(server.requests()[0].Header("X-Given"), "1");
  EXPECT_EQ(server.requests()[0].Header("X-Smuggled"), "");

  for (const char* method : {"GET", "PUT", "DELETE"}) {
    EXPECT_EQ(Ask({.url = server.url("/echo"), .method = method}).body, std::string(method) + "  ");
  }
  const HttpAnswer head = Ask({.url = server.url("/echo"), .method = "HEAD"});
  EXPECT_EQ(head.Header("Content-Length"), "6");
  EXPECT_EQ(head.body, "");
}

TEST_F(HttpTest, EncodesWhatAnAddressCannotHold) {
  server.Answer("/my%20%c3%a9.png", {.body = "picture"});
  EXPECT_EQ(Ask({.url = server.url("/my é.png?a=b c+%20d\n")}).body, "picture");
  EXPECT_EQ(server.requests()[0].query, "a=b%20c+%20d");
}

TEST_F(HttpTest, TellsKindsOfFailureApart) {
  server.Answer("/error", {.status = 500, .body = "reason", .headers = {{"X-Code", "7"}}});
  server.Answer("/slow", {.delay = 5.0});
  server.Answer("/broken", {.body = std::string(1000, 'x'), .hangUp = true});

  const HttpAnswer error = Ask({.url = server.url("/error")});
  EXPECT_EQ(error.result, HttpResult::ErrorStatus);
  EXPECT_EQ(error.status, 500);
  EXPECT_EQ(error.body, "reason");
  EXPECT_EQ(error.Header("X-Code"), "7");
  EXPECT_NE(error.error, "");
  EXPECT_EQ(Ask({.url = server.url("/slow"), .timeout = 0.2f}).result, HttpResult::TimedOut);
  EXPECT_EQ(Ask({.url = server.url("/broken")}).result, HttpResult::Failed);
  server.Answer("/broken", {.hangUp = true});
  EXPECT_EQ(Ask({.url = server.url("/broken")}).result, HttpResult::Failed);
  EXPECT_EQ(Ask({.url = "http://127.0.0.1:1/"}).result, HttpResult::Failed);
  EXPECT_EQ(Ask({.url = "no address"}).result, HttpResult::Failed);
  EXPECT_FALSE(Http::IsValidAddress("no address"));
  EXPECT_FALSE(Http::IsValidAddress("/path"));
  EXPECT_TRUE(Http::IsValidAddress("https://example.com/a b?c=d"));
}

TEST_F(HttpTest, NoAnswerComesAfterAnAbortOrTheEndOfTheGame) {
  server.Answer("/slow", {.delay = 5.0});
  const auto slow = Send({.url = server.url("/slow")});
  const auto quick = Send({.url = server.url("/quick")});
  EXPECT_TRUE(slow->isRunning());
  slow->Abort();
  EXPECT_FALSE(slow->isRunning());
  EXPECT_TRUE(Http::Settle());
  quick->Abort();  // the answer has arrived, but waits for the next frame
  Frame::Run(0.1);

  Send({.url = server.url("/quick")});
  EXPECT_TRUE(Http::Settle());
  Send({.url = server.url("/slow")});
  PerGameBase::ResetAll();
  Frame::Run(0.1);
  EXPECT_TRUE(answers.empty());
}

TEST_F(HttpTest, CredentialsStayWithTheirHost) {
  HttpServer other;
  other.Answer("/", {.body = "other"});
  server.Answer("/away", {.status = 302, .headers = {{"Location", other.url("/")}}});
  server.Answer("/near", {.status = 307, .headers = {{"Location", "/away"}}});
  HttpRequest request{.url = server.url("/near"), .method = "POST", .body = "secret"};
  request.headers = {
      {"ApplicationToken", "secret"}, {"Authorization", "secret"}, {"Cookie", "secret"}, {"User-Agent", "phone"}};
  const HttpAnswer answer = Ask(request);
  EXPECT_EQ(answer.body, "other");
  EXPECT_EQ(answer.url, other.url("/"));
  EXPECT_EQ(server.requests()[1].Header("ApplicationToken"), "secret");
  EXPECT_EQ(server.requests()[1].body, "secret");
  const HttpServer::Request away = other.requests().at(0);
  EXPECT_EQ(away.method, "GET");
  EXPECT_EQ(away.Header("User-Agent"), "phone");
  for (const auto& [name, value] : away.headers) EXPECT_NE(value, "secret") << name;
  EXPECT_EQ(away.body, "");

  server.Answer("/round", {.status = 302, .headers = {{"Location", "/round"}}});
  EXPECT_EQ(Ask({.url = server.url("/round")}).result, HttpResult::Failed);
}

TEST_F(HttpTest, WritesIntoAFileOrLeavesNone) {
  const std::string path = testing::TempDir() + "download" + std::to_string(getpid());
  const std::string picture(200'000, 'p');
  server.Answer("/picture", {.body = picture});
  server.Answer("/broken", {.body = picture, .hangUp = true});
  server.Answer("/empty", HttpServer::Reply());
  EXPECT_TRUE(Ask({.url = server.url("/picture"), .file = path}).succeeded());
  std::string read;
  ASSERT_TRUE(ReadFile(path, read));
  EXPECT_EQ(read, picture);

  // Files of this machine can be read only by requests that allow it, and never by a redirection from a server.
  EXPECT_EQ(Ask({.url = "file://" + path, .allowFiles = true}).body, picture);
  EXPECT_FALSE(Ask({.url = "file://" + path}).succeeded());
  server.Answer("/inside", {.status = 302, .headers = {{"Location", "file://" + path}}});
  EXPECT_FALSE(Ask({.url = server.url("/inside"), .allowFiles = true}).succeeded());

  EXPECT_EQ(Ask({.url = server.url("/gone"), .file = path}).body, "nothing here");
  EXPECT_FALSE(Ask({.url = server.url("/broken"), .file = path}).succeeded());
  EXPECT_FALSE(std::filesystem::exists(path));
  EXPECT_TRUE(Ask({.url = server.url("/empty"), .file = path}).succeeded());
  EXPECT_TRUE(std::filesystem::remove(path));
  EXPECT_FALSE(Ask({.url = server.url("/picture"), .file = "/gone/file"}).succeeded());
}

TEST_F(HttpTest, EndsAnAnswerThatIsTooLong) {
  const std::string path = testing::TempDir() + "download" + std::to_string(getpid());
  server.Answer("/long", {.body = std::string(1001, 'x')});
  server.Answer("/endless", {.body = std::string((16 << 20) + 1, 'x')});
  EXPECT_TRUE(Ask({.url = server.url("/long"), .longestAnswer = 1001}).succeeded());
  for (const HttpRequest& request : {HttpRequest{.url = server.url("/long"), .longestAnswer = 1000},
                                     HttpRequest{.url = server.url("/long"), .file = path, .longestAnswer = 1000},
                                     HttpRequest{.url = server.url("/endless")}}) {
    const HttpAnswer answer = Ask(request);
    EXPECT_FALSE(answer.succeeded());
    EXPECT_EQ(answer.error, "The answer is too long");
  }
  EXPECT_FALSE(std::filesystem::exists(path));
}

TEST_F(HttpTest, LoadsPictures) {
  const std::string png = Texture::Create(2, 3)->EncodeToPng();
  server.Answer("/picture", {.body = png});
  server.Answer("/text", {.body = "text"});
  std::string heard;
  for (const char* path : {"/picture", "/text", "/gone"}) {
    Http::LoadTexture(server.url(path), Pixels::Keep, Http::TextureLoaded([&](const auto& texture, const auto& error) {
                        heard += texture && texture->isReadable() ? std::to_string(texture->height()) : "none";
                        EXPECT_EQ(error.empty(), texture != nullptr);
                      }));
    EXPECT_TRUE(Http::Settle());
  }
  Frame::Run(0.1);
  EXPECT_EQ(heard, "3nonenone");
}

}  // namespace
}  // namespace engine

#include "foundation/ZORWebImageCache.h"

#include <fstream>

#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/HttpServer.h"

namespace ZOR {
namespace {

class ZORWebImageCacheTest : public FreshGame {
 protected:
  ZORWebImageCacheTest() : folder(root + "/images"), cache(engine::Make<ZORWebImageCache>(folder)) {
    for (const char* path : {"/a.png", "/other/a.png", "/b.png", "/c.png?size=2"})
      server.Answer(path, {.body = "12345"});
    server.Answer("/c.png", {.body = "12345"});
    server.Answer("/moved.png", {.status = 302, .headers = {{"Location", "/b.png"}}});
    server.Answer("/error.png", {.status = 500, .body = "sorry"});
    server.Answer("/broken.png", {.body = std::string(1000, 'x'), .hangUp = true});
    server.Answer("/slow.png", {.body = "12345", .delay = 3.0});
    server.Answer("/empty.png", {.status = 200});
  }

  // Returns a callback that notes the picture's name and whether it is there, as in "a.png:1".
  ZORWebImageCache::OnImageCached Hear() {
    return ZORWebImageCache::OnImageCached([this](const std::string& url, bool isThere) {
      answers.push_back(url.substr(url.find_last_of('/') + 1) + (isThere ? ":1" : ":0"));
    });
  }
  // Waits until all requests are answered, including those that follow from an answer.
  void Settle() {
    for (int i = 0; i < 3; ++i) {
      EXPECT_TRUE(engine::Http::Settle());
      engine::Frame::Run(0.02);
    }
  }
  size_t RequestsOf(std::string_view path) const {
    const auto all = server.requests();
    return static_cast<size_t>(
        std::count_if(all.begin(), all.end(), [&](const auto& one) { return one.path == path; }));
  }
  static size_t FilesIn(const std::string& path) {
    return static_cast<size_t>(std::distance(std::filesystem::directory_iterator(path), {}));
  }

  HttpServer server;
  const std::string folder;
  std::shared_ptr<ZORWebImageCache> cache;
  std::vector<std::string> answers;
};

TEST_F(ZORWebImageCacheTest, AnswersEveryAskerOnce) {
  struct Case {
    const char* path;
    bool isThere;
  };
  constexpr Case CASES[] = {{"/a.png", true},      {"/c.png?size=2", true}, {"/moved.png", true},
                            {"/error.png", false}, {"/broken.png", false},  {"/missing.png", false},
                            {"/slow.png", false}};
  for (const Case& one : CASES) {
    answers.clear();
    const std::string url = server.url(one.path);
    const auto transfer = cache->CacheImage(url, 1, Hear());
    EXPECT_EQ(cache->CacheImage(url, 1, Hear()), transfer);
    EXPECT_FALSE(cache->IsImageCached(url));
    EXPECT_TRUE(answers.empty());
    Settle();
    const std::string answer = std::string(one.path + 1) + (one.isThere ? ":1" : ":0");
    EXPECT_EQ(answers, std::vector<std::string>(2, answer));
    EXPECT_EQ(cache->IsImageCached(url), one.isThere) << one.path;
    EXPECT_EQ(std::filesystem::exists(cache->GetFilepathForUrl(url)), one.isThere) << one.path;
  }
  EXPECT_EQ(cache->CacheImage(server.url("/other/a.png"), 1, Hear()), nullptr)
      << "it has the name of one that is there";
  EXPECT_EQ(answers.back(), "a.png:1");
  EXPECT_EQ(RequestsOf("/other/a.png"), 0u);
}

TEST_F(ZORWebImageCacheTest, KeepsToItsFolder) {
  std::ofstream(root + "/save") << "precious";
  for (const char* path : {"", "/", "/x/", "/x/.", "/x/..", "/..\\save",
                           "/a\x02"
                           "b"}) {
    answers.clear();
    const std::string url = "http://127.0.0.1" + std::string(path);
    if (path[0] == '\0') continue;
    EXPECT_EQ(cache->CacheImage(url, 1, Hear()), nullptr) << path;
    cache->CacheImageWithSizeLimit(url, 100, 1, Hear());
    EXPECT_EQ(answers.size(), 2u) << path;
    EXPECT_EQ(cache->GetFilepathForUrl(url), "") << path;
    EXPECT_FALSE(cache->IsImageCached(url)) << path;
  }
  EXPECT_TRUE(std::filesystem::exists(root + "/save"));
}

TEST_F(ZORWebImageCacheTest, LoadsOnlyWhatIsSmallEnough) {
  struct Case {
    const char* path;
    int64_t limit;
    bool isThere;
  };
  constexpr Case CASES[] = {{"/a.png", 4, false},
                            {"/a.png", 5, true},
                            {"/empty.png", 5, false},
                            {"/missing.png", 5, false},
                            {"/moved.png", 5, true}};
  for (const Case& one : CASES) {
    answers.clear();
    cache->CacheImageWithSizeLimit(server.url(one.path), one.limit, 2, Hear());
    cache->CacheImageWithSizeLimit(server.url(one.path), 1, 2, Hear());
    Settle();
    std::sort(answers.begin(), answers.end());
    const std::string name = one.path + 1;
    EXPECT_EQ(answers, (std::vector<std::string>{name + ":0", name + (one.isThere ? ":1" : ":0")})) << one.limit;
    EXPECT_EQ(cache->IsImageCached(server.url(one.path)), one.isThere);
  }
  cache->CacheImageWithSizeLimit(server.url("/a.png"), 1, 2, Hear());
  EXPECT_EQ(answers.back(), "a.png:1") << "it is there already";
}

TEST_F(ZORWebImageCacheTest, TellsWhenAllIsLoaded) {
  int calls = 0;
  const engine::Callback<> count([&calls] { ++calls; });
  cache->WaitForAllDownloadsToComplete(count);
  EXPECT_EQ(calls, 1);
  cache->CacheImage(server.url("/a.png"), 2);
  cache->CacheImageWithSizeLimit(server.url("/b.png"), 100, 2);
  cache->WaitForAllDownloadsToComplete(engine::Callback<>([&] {
    cache->CacheImage(server.url("/c.png"), 2);
    cache->WaitForAllDownloadsToComplete(count);
  }));
  cache->WaitForAllDownloadsToComplete({});
  EXPECT_EQ(calls, 1);
  Settle();
  Settle();
  EXPECT_EQ(calls, 2) << "who comes meanwhile waits for the next time";
  EXPECT_TRUE(cache->IsImageCached(server.url("/b.png")));
}

TEST_F(ZORWebImageCacheTest, OnlyCompleteFilesCountAfterARestart) {
  for (const char* path : {"/a.png", "/b.png"}) cache->CacheImage(server.url(path), 2);
  Settle();
  std::ofstream(folder + "/c.png") << "12";
  ZORDictionaryStorage saved;
  cache->SaveMyData(saved);
  cache = engine::Make<ZORWebImageCache>(folder);
  cache->LoadMyData(saved);
  EXPECT_TRUE(cache->IsImageCached(server.url("/a.png")));
  EXPECT_FALSE(cache->IsImageCached(server.url("/c.png")));

  cache->CacheImage(server.url("/a.png"), 2);
  cache->CacheImage(server.url("/c.png"), 2);
  Settle();
  EXPECT_EQ(RequestsOf("/a.png"), 1u);
  EXPECT_EQ(std::filesystem::file_size(folder + "/c.png"), 5u);
  cache->DeleteUnusedImages();
  EXPECT_FALSE(cache->IsImageCached(server.url("/b.png")));
  EXPECT_TRUE(cache->IsImageCached(server.url("/a.png")) && cache->IsImageCached(server.url("/c.png")));
  EXPECT_EQ(FilesIn(folder), 2u);
  cache->DeleteAll();
  EXPECT_EQ(FilesIn(folder), 0u);
  EXPECT_FALSE(cache->IsImageCached(server.url("/a.png")));
}

TEST_F(ZORWebImageCacheTest, DeletedFilesDoNotCountAsCached) {
  cache->CacheImage(server.url("/a.png"), 2, Hear());
  EXPECT_TRUE(engine::Http::Settle());
  cache->DeleteAll();
  Settle();
  EXPECT_EQ(answers, std::vector<std::string>{"a.png:0"});
}

TEST_F(ZORWebImageCacheTest, AnswersMayArriveAfterItsEnd) {
  cache->CacheImage(server.url("/a.png"), 2, Hear());
  cache->CacheImageWithSizeLimit(server.url("/b.png"), 100, 2, Hear());
  cache.reset();
  Settle();
  EXPECT_TRUE(answers.empty());
}

}  // namespace
}  // namespace ZOR

#pragma once

#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/net/Http.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/Game.h"
#include "harness/HttpServer.h"

namespace ZOR {

// Stands in for the maker's privacy service. All requests succeed unless a test sets other answers.
class PrivacyService : public HttpServer {
 public:
  PrivacyService() {
    for (const char* path : {"/version", "/consent", "/revoke"}) Answer(path, {.body = "fine"});
    Answer("/identity/token", {.body = R"({"token":"T","expiresAt":"2099-01-01T00:00:00.0000000Z"})"});
    Answer("/portability", {.body = R"({"claimCode":"K4/7","requestStatus":"Opened"})"});
    Answer("/portability/K4%2F7", {.body = R"({"claimCode":"K4/7","requestStatus":"Completed"})"});
  }

  // Sets the addresses at which the game finds the service. Call this before the game opens its scene.
  void BecomeTheOneThatIsAsked() const {
    const auto set = [](const char* file, const std::string& address) {
      engine::Assets::Load<ZORPlatformStrings>(file)->values = {{.productionValue = address}};
    };
    set("settings/privacy/Server", url(""));
    set("settings/privacy/PortabilityPage", "https://data.example/{0}");
    set("settings/LegalPages", "https://legal.example");
    set("settings/IdentityServer", url("/identity"));
  }

  // Returns the requests since the last call, such as "POST /consent?c=DE&r=GDPR". Requests for the version and for
  // tokens are left out.
  std::vector<std::string> NewRequests() {
    std::vector<std::string> news;
    const std::vector<Request> all = requests();
    for (; _seen < all.size(); ++_seen) {
      const Request& one = all[_seen];
      if (one.path == "/version" || one.path.starts_with("/identity")) continue;
      news.push_back(one.method + " " + one.path + "?" + one.query);
      lastBody = one.body;
    }
    return news;
  }
  std::string lastBody;

  // Waits until all requests are answered and the screen shows the result.
  static void Await(Game& game) {
    for (int round = 0; round < 5; ++round) {
      EXPECT_TRUE(engine::Http::Settle());
      game.Run(0.3);
    }
  }

 private:
  size_t _seen = 0;
};

}  // namespace ZOR

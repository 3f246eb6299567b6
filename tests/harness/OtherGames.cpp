#include "harness/OtherGames.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/assets/Assets.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

struct OtherGame {
  const char* name;  // used in the names of the game's picture and package
  std::map<std::string, std::string> titles;
};

const std::vector<OtherGame> kGames = {
    {"lanternpairs", {{"EN", "Lantern Pairs"}, {"DE", "Lampion-Paare"}, {"JA", "ちょうちん合わせ"}}},
    {"harbourlines", {{"EN", "Harbour Lines"}, {"DE", "Hafen-Linien"}, {"JA", "港めぐり"}}},
    {"mossandmarbles", {{"EN", "Moss & Marbles"}, {"DE", "Moos & Murmeln"}, {"JA", "苔とビー玉"}}},
    {"paperpeaks", {{"EN", "Paper Peaks"}, {"DE", "Papiergipfel"}, {"JA", "紙の峰"}}},
    {"wordorchard", {{"EN", "Word Orchard"}, {"DE", "Wortgarten"}, {"JA", "ことば果樹園"}}},
    {"ninelights", {{"EN", "Nine Lights"}, {"DE", "Neun Lichter"}, {"JA", "九つの灯"}}},
    {"brambleblocks", {{"EN", "Bramble Blocks"}, {"DE", "Hecken-Blöcke"}, {"JA", "野ばらブロック"}}},
    {"owlsattic", {{"EN", "Owl’s Attic"}, {"DE", "Eulenspeicher"}, {"JA", "ふくろうの屋根裏"}}},
};

// The text of the prompt that recommends Harbour Lines, the second of these games.
const std::map<std::string, std::string> kRecommendations = {
    {"EN", "You like <!GameName!>? Then build a little harbour of your own, line by line."},
    {"DE", "Du magst <!GameName!>? Dann bau dir Linie für Linie deinen eigenen kleinen Hafen."},
    {"JA", "<!GameName!>がお好きなら、線をつないで自分だけの小さな港をつくってみませんか。"},
};

std::string PackageOf(const OtherGame& game) {
  return std::string("com.kestrine.") + game.name;
}

const std::string kPictures = "build/made/othergames/Images/Internal Ads Images/";
const std::string kLibrary = "com.kestrine.advertising.EngineAdControl";

}  // namespace

OtherGames::OtherGames() {
  server.Answer("/identity/token", {.body = R"({"token":"T","expiresAt":"2099-01-01T00:00:00Z"})"});
  server.Answer("/games", [this](const HttpServer::Request& request) { return SendDocument(request); });
  for (const OtherGame& game : kGames) {
    std::string picture;
    EXPECT_TRUE(engine::ReadFile(kPictures + game.name + ".png", picture)) << game.name;
    server.Answer(std::string("/") + game.name + ".png", {.body = picture});
  }
}

HttpServer::Reply OtherGames::SendDocument(const HttpServer::Request& request) const {
  using engine::Json;
  const std::string language =
      engine::ToUpper(ZORUtil::GetUrlParamByName("language", "?" + request.query)).substr(0, 2);
  Json promotions = Json::List();
  for (size_t i = 0; i < kGames.size(); ++i) {
    const std::string number = std::to_string(i + 1);
    Json game = Json::Object();
    game.Set("id", i + 1);
    game.Set("titleText", TitleOf(i, language));
    game.Set("imageUrl", server.url("/" + std::string(kGames[i].name) + ".png"));
    game.Set("androidBundleId", PackageOf(kGames[i]));
    game.Set("androidStoreUrl", "https://store.kestrine.example/" + std::string(kGames[i].name));
    game.Set("iOsStoreId", "100" + number);
    game.Set("kochavaAttribution", server.url("/attribution/" + number));
    game.Set("ksxImpressionTracker", server.url("/seen/" + number));
    game.Set("ksxClickTracker", server.url("/tapped/" + number));
    game.Set("analyticsAppName", kGames[i].name);
    game.Set("clientSortWhenInstalled", true);
    promotions.Add(std::move(game));
  }
  Json offer = promotions.items()[1];
  offer.Set("getXId", "harbour" + language);
  offer.Set("descriptionText", kRecommendations.at(language));
  offer.Set("startDate", "2025-06-01");
  offer.Set("endDate", "2025-07-01T00:00:00Z");
  offer.Set("bundleId", PackageOf(kGames[1]));
  offer.Set("ksxDismissTracker", server.url("/declined/2"));

  Json tray = Json::Object({{"badgeId", "june"},
                            {"ksxTrayOpenTracker", server.url("/opened")},
                            {"ksxPromotionOrderTracker", server.url("/order")},
                            {"promotions", promotions}});
  Json results = Json::Object({{"resetIndexId", "june"}, {"promotions", promotions}});
  Json document = Json::Object(
      {{"validationId", "june"}, {"getx", Json::List({offer})}, {"tray", tray}, {"resultscreen", results}});
  if (edit) edit(document);
  return {.body = document.ToText()};
}

Game::Preparation OtherGames::prepare(const std::string& language) {
  return [this, language] {
    const std::string address =
        server.url("/games?promotionordering&language=[appLanguage]&id=[configValidationId]&tray=[trayImageSize]");
    engine::Assets::Load<ZORPlatformStrings>("settings/IdentityServer")->values[0].productionValue =
        server.url("/identity");
    using engine::SystemLanguage;
    engine::Device::facts().language = language == "DE"   ? SystemLanguage::German
                                       : language == "JA" ? SystemLanguage::Japanese
                                                          : SystemLanguage::English;
    engine::Phone::Answer(kLibrary, "getAdparamString", [address](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "CpxEndpointUrl" ? address : call.Argument<std::string>(1);
    });
    engine::Phone::Answer(kLibrary, "getAdparamBool", [](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "CpxTrayResults" || call.Argument<bool>(1);
    });
  };
}

void OtherGames::Arrive(Game& game) {
  // The game asks for a token, then for the document and then for the pictures.
  for (int round = 0; round < 6; ++round) {
    engine::Phone::Settle();
    EXPECT_TRUE(engine::Http::Settle());
    game.Step();
  }
}

std::string OtherGames::TitleOf(size_t number, const std::string& language) {
  return kGames.at(number).titles.at(language);
}

void OtherGames::Install(size_t number) {
  engine::Phone::Answer("android.content.pm.PackageManager", "getLaunchIntentForPackage",
                        [package = PackageOf(kGames.at(number))](const engine::JavaCall& call) {
                          const bool isThere = call.Argument<std::string>(0) == package;
                          return isThere ? engine::JavaObject::New("android.content.Intent") : engine::JavaObject();
                        });
}

int OtherGames::Count(const std::string& path) const {
  int count = 0;
  for (const HttpServer::Request& request : server.requests()) count += request.path == path;
  return count;
}

}  // namespace ZOR

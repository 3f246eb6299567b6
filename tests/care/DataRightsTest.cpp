#include <chrono>
#include <future>

#include "PrivacyService.h"
#include "cards/ZORCustomCardBackDefinition.h"
#include "care/ZORLegalMenus.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Flags = ZORUserDataRightsFlags;
using Requests = std::vector<std::string>;

// The game of a player who has given consent, with a privacy service.
class Player : public Game {
 public:
  Player(const PrivacyService& service, const char* country, const char* language = "EN",
         const engine::Screen::Device& screen = {.width = 1080, .height = 2400})
      : Game("scenes/Main", screen, [&] {
          service.BecomeTheOneThatIsAsked();
          engine::Device::facts().country = country;
          Flags::SetUserDataRightsDesignationBasedOnLocale();
          if (!Flags::HasUserConsented()) Flags::UserConsentApproved();
          ZORLocalization::SetLanguage(language, false);
        }) {
    EXPECT_TRUE(RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    rights()->UserAuthenticatedFromSocialManager(true);
    Await();
    ui()->DismissAllViewsImmediately();  // closes the messages for new players
  }

  static engine::Ref<ZORUserDataRightsManager> rights() { return ZORUserDataRightsManager::instance(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  void Await() { PrivacyService::Await(*this); }

  // Chooses the row of the settings that has this id.
  void Choose(const char* id) {
    ui()->ShowSettingsMenu();
    Run(0.6);
    ui()->settingsMenu->ForEachEntryModel(engine::Callback<std::shared_ptr<ZORListViewEntryModelBase>>(
        [id](std::shared_ptr<ZORListViewEntryModelBase> row) {
          if (row->ID == id) dynamic_cast<ZORListViewEntryModelLink&>(*row).onSelected.Trigger();
        }));
    Await();
  }
  void Press(const char* name) {
    Tap(name);
    Await();
  }
  void TypeWords(const std::string& words) {
    Tap("Input");
    Type(words);
  }
  static bool CanPress(const char* name) { return Find(name)->GetComponent<engine::Selectable>()->interactable(); }
  static std::string Text(const char* name) {
    const auto object = Find(name);
    return object ? object->GetComponent<engine::Label>()->text() : "nothing";
  }
};

class DataRightsTest : public FreshGame {
 protected:
  PrivacyService service;
};

TEST_F(DataRightsTest, TheSettingsEndWithTheRightsOfTheRegion) {
  for (const auto& [country, expected] :
       {std::pair("DE", "DataHeader userDataPortability userDataDeleteMyData userDataRevocation "),
        {"US", "DataHeader userDataPortability userDataDeleteMyData californiaRights "},
        {"AU", "DataHeader userDataPortability userDataDeleteMyData "}}) {
    Player player(service, country, "DE");
    player.ui()->ShowSettingsMenu();
    std::string rows;
    player.ui()->settingsMenu->ForEachEntryModel(engine::Callback<std::shared_ptr<ZORListViewEntryModelBase>>(
        [&rows](std::shared_ptr<ZORListViewEntryModelBase> row) {
          rows = row->ID == "Copyright" ? "" : rows + row->ID + " ";
        }));
    EXPECT_EQ(rows, expected);
  }
}

TEST_F(DataRightsTest, MenusLeadBackToWhereTheyCameFrom) {
  for (const bool isTablet : {false, true}) {
    Player player(service, "DE", "EN",
                  isTablet ? engine::Screen::Device{.width = 1536, .height = 2048, .dpi = 264}
                           : engine::Screen::Device{.width = 1080, .height = 2400});
    const auto top = [&player] {
      player.Run(0.6);
      return player.ui()->GetTopmostUI().As<ZORListViewController>();
    };
    player.ui()->ShowSettingsMenu();
    const auto settings = top();
    ZORLegalMenus::ShowLegalSettings();
    const auto legal = top();
    EXPECT_EQ(player.ui()->IsViewDisplayed(settings), !isTablet);
    ZORLegalMenus::ShowUserDataRightsSettings();
    const auto rights = top();
    EXPECT_NE(rights, legal);
    EXPECT_EQ(player.ui()->IsViewDisplayed(legal), !isTablet);
    player.Press("Done");
    EXPECT_FALSE(player.ui()->IsViewDisplayed(rights));
    EXPECT_NE(top(), settings);
    player.Press("Done");
    EXPECT_EQ(top(), settings);
    player.Press("Done");
    EXPECT_FALSE(player.ui()->WillAnyViewBeShowing());
  }
}

TEST_F(DataRightsTest, TypingTheWordsDeletesThePlayersData) {
  struct Case {
    const char* country;
    const char* language;
    const char* row;
    const char* words;
    Requests requests;
    const char* finalTitle;
  };
  for (const Case& one : {Case{"DE",
                               "DE",
                               "userDataDeleteMyData",
                               "daten  LÖSCHEN",
                               {"POST /consent?c=DE&r=GDPR", "POST /revoke?c=DE&r=GDPR"},
                               "Meine Daten löschen"},
                          Case{"FR",
                               "JA",
                               "userDataRevocation",
                               "　撤回する",
                               {"POST /consent?c=FR&r=GDPR", "POST /revoke?c=FR&r=GDPR"},
                               ""},
                          Case{"US",
                               "EN",
                               "userDataDeleteMyData",
                               "delete my data",
                               {"POST /consent?c=US&r=CCPA&optOut=true", "POST /revoke?c=US&r=CCPA"},
                               "Delete my data"}}) {
    SCOPED_TRACE(one.country);
    {
      Player player(service, one.country, one.language);
      EXPECT_EQ(service.NewRequests().size(), 1u) << "the consent of the start";
      player.Choose(one.row);
      player.Press("Button2");
      EXPECT_FALSE(player.CanPress("Delete"));
      player.TypeWords(one.words);
      EXPECT_TRUE(player.CanPress("Delete"));
      player.Type("x");
      EXPECT_FALSE(player.CanPress("Delete"));
      player.PressKey(engine::Key::Backspace);
      EXPECT_TRUE(service.NewRequests().empty());
      engine::ReplaceFile(ZORCustomCardBackDefinition::GetCustomCardBackFilePath(), "the player's photo");
      player.Press("Delete");
      EXPECT_EQ(service.NewRequests(), one.requests);
      if (*one.finalTitle) EXPECT_EQ(player.Text("Title"), one.finalTitle);
      EXPECT_FALSE(Flags::HasUserConsented());
      EXPECT_FALSE(std::filesystem::exists(ZORCustomCardBackDefinition::GetCustomCardBackFilePath()));
      player.PressKey(engine::Key::Escape);
      player.Run(1.0);
      EXPECT_TRUE(player.ui()->IsViewDisplayed()) << "nothing leads back into the game";
      engine::Frame::Pause(true);
    }
    Game next("scenes/Main");
    EXPECT_TRUE(next.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    EXPECT_TRUE(QuarrowGameManager::AsGM()->isFreshInstall());
  }
}

TEST_F(DataRightsTest, WhenTheServiceFailsNothingIsLostAndThePlayerHearsOfIt) {
  struct Trouble {
    const char* path;
    HttpServer::Reply reply;
  };
  const HttpServer::Reply fine{.body = "fine"};
  for (const Trouble& trouble : {Trouble{"/version", {.status = 503}}, Trouble{"/consent", {.status = 500}},
                                 Trouble{"/consent", {.hangUp = true}}, Trouble{"/revoke", {.status = 404}},
                                 Trouble{"/revoke", {.body = "fine", .hangUp = true}}}) {
    SCOPED_TRACE(std::string(trouble.path) + " " + std::to_string(trouble.reply.status));
    Player player(service, "DE");
    service.Answer(trouble.path, trouble.reply);
    player.Choose("userDataDeleteMyData");
    if (trouble.path != std::string("/version")) {
      player.Press("Button2");
      player.TypeWords("delete my data");
      player.Press("Delete");
    }
    EXPECT_EQ(player.Text("Title"), "Something went wrong");
    player.Press("Button1");
    service.Answer(trouble.path, fine);
    EXPECT_TRUE(Flags::HasUserConsented());
    player.Press("Done");
    EXPECT_FALSE(player.ui()->WillAnyViewBeShowing()) << "it still waits for something";
  }
  Player player(service, "DE");
  engine::Device::facts().reachability = engine::Reachability::None;
  player.Choose("userDataPortability");
  EXPECT_EQ(player.Text("Title"), "Something went wrong") << "without a network";
}

TEST_F(DataRightsTest, ASilentServiceHoldsThePlayerForAMinute) {
  constexpr double kHaste = 60.0;
  for (const char* path : {"/version", "/consent", "/revoke"}) {
    SCOPED_TRACE(path);
    Player player(service, "DE");
    engine::Http::Hurry(kHaste);
    service.Answer(path, {.delay = 600.0});
    const auto start = std::chrono::steady_clock::now();
    if (path == std::string("/version")) {
      player.ui()->ShowSettingsMenu();
      player.rights()->StartDeleteMyDataFlow();
    } else {
      player.Choose("userDataDeleteMyData");
      player.Press("Button2");
      player.TypeWords("delete my data");
      player.Tap("Delete");
    }
    player.Run(0.5);
    player.PressKey(engine::Key::Escape);
    player.Run(0.5);
    EXPECT_TRUE(player.Find("Spinner")) << "nothing else ends the wait";

    player.Await();
    const std::chrono::duration<double> waited = std::chrono::steady_clock::now() - start;
    EXPECT_GE(waited.count() * kHaste, 60.0);
    EXPECT_EQ(player.Text("Title"), "Something went wrong");
    EXPECT_FALSE(player.Find("Spinner"));
    player.Press("Button1");
    player.Press("Done");
    EXPECT_FALSE(player.ui()->WillAnyViewBeShowing());
    EXPECT_TRUE(Flags::HasUserConsented());
    service.Answer(path, {.body = "fine"});
  }
}

TEST_F(DataRightsTest, ADeletionCutOffByAKillCanBeRepeated) {
  const auto begin = [](Player& player) {
    player.Choose("userDataDeleteMyData");
    player.Press("Button2");
    player.TypeWords("delete my data");
    player.Tap("Delete");
  };
  {
    Player player(service, "DE");
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    service.Answer("/revoke", {.body = "fine", .delay = 600.0});
    begin(player);
    EXPECT_TRUE(player.WaitUntil([this] {
      const std::vector<std::string> news = service.NewRequests();
      return !news.empty() && news.back().starts_with("POST /revoke");
    }));
  }
  service.Answer("/revoke", {.body = "fine"});
  Player player(service, "DE");
  EXPECT_FALSE(QuarrowGameManager::AsGM()->isFreshInstall()) << "the game goes on as if nobody had asked";
  EXPECT_TRUE(Flags::HasUserConsented());
  begin(player);
  player.Await();
  EXPECT_EQ(player.Text("Title"), "Delete my data");
  EXPECT_FALSE(Flags::HasUserConsented());
}

TEST_F(DataRightsTest, ACopyIsAskedForOnceAYearAndOutlivesAKill) {
  const auto ask = [this](double day, const std::function<void(Player&)>& play) {
    Player player(service, "AU");
    engine::Clock::Hold(engine::DateTime(2025, 6, 4, 13).AddDays(day));
    service.NewRequests();
    player.Choose("userDataPortability");
    play(player);
  };
  // The game ends before the service has answered.
  ask(0, [this](Player& player) {
    player.TypeWords("copy my data");
    service.Answer("/portability", {.body = "late", .delay = 0.5});
    player.Tap("Copy");
    player.Run(0.2);
  });
  service.Answer("/portability", {.body = R"({"claimCode":"K4/7","requestStatus":"Opened"})"});
  ask(0, [this](Player& player) {
    player.TypeWords("copy my data");
    player.Press("Copy");
    EXPECT_EQ(service.NewRequests(), (Requests{"POST /consent?c=AU&r=ROW", "POST /portability?c=AU&r=ROW"}));
    EXPECT_EQ(player.Text("Code"), "K4/7");
    EXPECT_EQ(player.Text("Status"), "We are putting your data together.");
  });
  ask(365, [this](Player& player) {
    EXPECT_EQ(service.NewRequests(), Requests{"GET /portability/K4%2F7?c=AU&r=ROW"});
    EXPECT_EQ(player.Text("Status"), "Your data is ready.");
    player.Press("Site");
    EXPECT_EQ(engine::Device::openedLinks().back(), "https://data.example/K4%2F7");
    player.PressKey(engine::Key::Escape);
    player.Run(0.5);
    EXPECT_EQ(player.Text("Code"), "K4/7");
    player.Press("Done");
    EXPECT_EQ(player.Text("Code"), "nothing");
  });
  ask(366.1, [](Player& player) { EXPECT_TRUE(player.Find("Copy")); });
}

TEST_F(DataRightsTest, CaliforniansChooseWhetherTheirDataIsSold) {
  Player player(service, "US");
  service.NewRequests();
  const auto choose = [&](int taps) {
    player.Choose("californiaRights");
    for (int i = 0; i < taps; ++i) {
      player.Tap("OptOut");
      player.Run(0.5);
    }
    player.Tap("Done");
    player.Tap("Done");  // a double click
    player.Await();
  };
  choose(2);
  EXPECT_TRUE(Flags::CCPA_HasUserOptedOut());
  EXPECT_TRUE(service.NewRequests().empty());
  EXPECT_FALSE(player.Find("Button1"));
  choose(1);
  EXPECT_FALSE(Flags::CCPA_HasUserOptedOut());
  EXPECT_EQ(service.NewRequests(), Requests{"POST /consent?c=US&r=CCPA&optOut=false"});
  EXPECT_TRUE(player.Find("Button1")) << "the notice";
  EXPECT_EQ(engine::Reports::Sent("TreasureData", "CCPAStatusChange").size(), 1u);
}

TEST_F(DataRightsTest, ANewChoiceNeedsItsOwnAnswerFromTheService) {
  Player player(service, "US");
  std::promise<void> hasChanged;
  service.Answer("/consent", [&hasChanged](const HttpServer::Request& request) -> HttpServer::Reply {
    if (request.query.ends_with("optOut=true")) {
      hasChanged.get_future().wait_for(std::chrono::seconds(20));
      return {.body = "fine"};
    }
    hasChanged.set_value();
    return {.status = 500};
  });
  Flags::CCPA_ResetServerConsentAcknowledgement();
  player.rights()->UserAuthenticatedFromSocialManager(true);
  Flags::CCPA_UserOptIn();
  player.rights()->OnCaliforniaRightsSettingChanged();
  player.Await();
  EXPECT_FALSE(Flags::HasUserConsentBeenAcknowledged());
  service.Answer("/consent", {.body = "fine"});
  service.NewRequests();
  player.rights()->UserAuthenticatedFromSocialManager(true);  // simulates the next start of the game
  player.Await();
  EXPECT_EQ(service.NewRequests(), Requests{"POST /consent?c=US&r=CCPA&optOut=false"});
  EXPECT_TRUE(Flags::HasUserConsentBeenAcknowledged());
}

// The types of all identifiers in the last request.
std::string TypesIn(const std::string& body) {
  engine::Json json;
  EXPECT_TRUE(engine::Json::Parse(body, json)) << body;
  std::string types;
  for (const engine::Json& one : json["identifiers"].items()) types += one["type"].AsText() + " ";
  return types;
}

TEST_F(DataRightsTest, RequestsContainOnlyIdsThatBelongToThePlayer) {
  constexpr const char* kPlugin = "com.kestrine.zavnativeandroidutils.ZORUtils";
  for (const bool isTracked : {false, true}) {
    Player player(service, "AU");
    if (isTracked) {
      engine::Phone::Answer(kPlugin, "RequestDeviceAdvertisingId", [](const engine::JavaCall&) {
        engine::Phone::SendToApp("OnDeviceAdvertisingId", "12345678-0000-0000-0000-000000000001");
        return engine::JavaValue();
      });
      ZORAnalyticsManager::instance()->RefreshAdvertisingIDAsync(nullptr);
      player.Run(0.2);
    }
    player.Choose("userDataPortability");
    player.TypeWords("copy my data");
    service.Answer("/portability", {.status = 500});
    player.Press("Copy");
    service.NewRequests();
    const std::string types = TypesIn(service.lastBody);
    EXPECT_EQ(types.find("GAID") != std::string::npos, isTracked) << types;
    EXPECT_NE(types.find("GID "), std::string::npos) << types;
    EXPECT_NE(types.find("ks_global_id "), std::string::npos) << types;
  }
}

}  // namespace
}  // namespace ZOR

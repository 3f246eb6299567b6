#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <numeric>
#include <optional>
#include <random>
#include <regex>
#include <set>
#include <sstream>

#include "account/AccountServer.h"
#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveClientKSCloud.h"
#include "account/ZORCloudSaveManager.h"
#include "account/screens/ZAVKSCloudSaveSignInPopupController.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/progression/ZORProgressionElements.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

namespace fs = std::filesystem;
using Fate = AccountServer::Fate;
using Provider = ZORAuthenticationProvider;

constexpr const char* GOOGLE = "com.kestrine.zavnativeandroidutils.ZORGoogleSignIn";

// The player has several devices and uses one at a time.
class CloudSaveTest : public FreshGame {
 protected:
  ~CloudSaveTest() override {
    game.reset();
    for (const std::string& name : devices) fs::remove_all(root + name);
  }

  // Opens the game on this device and waits until it has loaded the cloud's copy.
  void TakeUp(const std::string& device) {
    PutDown();
    fs::remove_all(root);
    if (fs::exists(root + device)) fs::rename(root + device, root);
    fs::create_directories(root);  // a folder that the game makes itself is deleted when the game ends
    inHand = device;
    devices.insert(device);
    game =
        std::make_unique<TableGame>(AlmostWonGame::DEAL, engine::Screen::Device{}, ZORDealBaseType::Tutorial, [this] {
          engine::Clock::Hold(now);
          server.SetAddresses();
          engine::Phone::Answer(GOOGLE, "StartGoogleSignOutFlow", nullptr);
        });
    AwaitAnswers();
  }
  void PutDown() {
    game.reset();
    if (!inHand.empty()) fs::rename(root, root + std::exchange(inHand, ""));
  }
  // Ends the game without saving.
  void Kill() {
    QuarrowGameManager::AsGM()->SetSavingIsAllowed(false);
    PutDown();
  }
  void AwaitAnswers(int rounds = 6) {
    for (int round = 0; round < rounds; ++round) {
      EXPECT_TRUE(engine::Http::Settle());
      game->Run(0.05);
    }
  }

  // The player chooses this account in the phone's sign-in window.
  void SignIn(const std::string& account) {
    BeginToSignIn(account);
    AwaitAnswers();
    game->Run(1.0);
  }
  void BeginToSignIn(const std::string& account) {
    const std::string claims = R"({"sub":")" + account + R"(","email":"a@b.example"})";
    const std::string token = "e30." + ZORUtil::Base64UrlEncode(claims) + ".";
    engine::Phone::Answer(GOOGLE, "StartGoogleSignInFlow", [account, token](const engine::JavaCall& call) {
      call.Argument<std::shared_ptr<engine::JavaProxy>>(2)->Invoke("OnCallback", {true, account, token, ""});
      return engine::JavaValue();
    });
    ZORCloudSavePrompts::ShowCloudSavePopup("Test");
    game->Run(1.0);
    if (std::getenv("PICTURES")) LookEverywhere("sign in");
    game->Tap("GoogleIn");
  }
  // Taps through the celebration, the results and all screens that follow a win.
  void GoOn() {
    const auto isOver = [this] {
      return !game->logic()->IsDoingWinningSequence() && !QuarrowUIManager::gameInstance()->GetTopDisplayedView();
    };
    game->Run(1.0);
    for (int steps = 0; steps < 40 && !isOver(); ++steps) {
      const char* ways[] = {"Next", "Done", "Continue", "Button1", "Close"};
      const auto way =
          std::find_if(std::begin(ways), std::end(ways), [](const char* name) { return Game::Find(name); });
      way != std::end(ways) ? game->Tap(*way) : game->Tap(glm::vec2(engine::Screen::size()) * 0.2f);
      game->Run(1.0);
    }
    EXPECT_TRUE(isOver());
  }
  void CloseBoxes() {
    QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
    game->Run(0.5);
  }

  void LookEverywhere(const std::string& name, bool isAlone = true) {
    for (size_t i = 0; i <= kScreenShapes.size(); ++i) {
      const engine::Screen::Device& shape = i < kScreenShapes.size() ? kScreenShapes[i] : engine::Screen::Device{};
      game->Resize(shape);
      game->Run(0.4);
      if (isAlone) EXPECT_EQ(ScreenGame::Flaws(), "") << name << " " << shape.width;
      game->SavePicture(name + " " + std::to_string(shape.width));
    }
  }

  // Counts watched videos instead of wins. The cloud merges both in the same way, and videos need no deal.
  void Win(int times = 1) { Statistics().UpdateCumulativeRecord(times, {ZORStatistics::STAT_LIFETIME_RV_WATCHED}); }
  int Wins() const { return Statistics().GetCumulativeRecord(ZORStatistics::STAT_LIFETIME_RV_WATCHED)->value(); }
  static int WinsOnDisk() {
    ZORPlayerPrefs game(ZORUtil::GetPersistentDataPath());
    game.LoadPrefs();
    return game.GetInt(std::string("ZORStat.") + ZORStatistics::STAT_LIFETIME_RV_WATCHED, 0);
  }
  // Returns all saved values that the player's devices share.
  static std::string WhatFollowsThePlayer() {
    static const std::regex OWN(
        "AuthManager.*|KSCloud.*|CVA_.*|TapToSkipLastTime|.*CurrentDealObjective.*|user_remote_segment|"
        "ZORGoalsManager.CurrentGoals.*|ZOR_LastSaveFile|LastPlayMenuOpenedDate|.*HasShownEventEndingSoonPopup");
    ZORPlayerPrefs game(ZORUtil::GetPersistentDataPath());
    game.LoadPrefs();
    std::set<std::string> lines;
    for (const auto& [key, value] : game.GetDictionary()) {
      if (std::regex_match(key, OWN)) continue;
      ZORPlayerPrefs one("");
      one.SetValue(key, value);
      std::string line;
      EXPECT_TRUE(engine::FromBase64(one.SerializeAndCompress(), line));
      std::string text;
      EXPECT_TRUE(engine::Gunzip(line, 1 << 20, text));
      lines.insert(text + "\n");
    }
    return std::accumulate(lines.begin(), lines.end(), std::string());
  }
  static rlim_t WriteSize() { return ZORStorageManager::instance()->GetBlobFromStorageWriter().size(); }
  ZORStatistics& Statistics() const { return *game->logic()->statisticsBase(); }
  void Save(CloudSaveType type = CloudSaveType::SaveWithoutRules) {
    QuarrowGameManager::AsGM()->SavePreferences({.force = true, .cloud = type});
    AwaitAnswers();
  }

  AccountServer server;
  engine::DateTime now{2025, 6, 4, 12};  // the time at which the next device opens the game
  std::unique_ptr<TableGame> game;
  std::string inHand;
  std::set<std::string> devices;
};

}  // namespace

TEST_F(CloudSaveTest, SignedInDevicesShareOneGame) {
  TakeUp("phone");
  QuarrowUIManager::gameInstance()->ShowPlayMenu();
  game->Run(1.0);
  EXPECT_TRUE(game->Find("CloudSave"));
  LookEverywhere("play menu with sign in");
  game->Tap("CloudSave");
  game->Run(1.0);
  EXPECT_TRUE(game->Find("GoogleIn"));
  CloseBoxes();
  Win(3);
  ZORProgressionManager::instance()->AddExpToPlayer(5'000, false, false);
  const uint32_t experience = ZORProgressionManager::instance()->GetTotalPlayerExp();
  SignIn("ann");
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsLoggedIn());
  CloseBoxes();
  Save();

  TakeUp("tablet");
  Win(2);
  SignIn("ann");
  CloseBoxes();
  EXPECT_EQ(Wins(), 5);
  EXPECT_EQ(ZORProgressionManager::instance()->GetTotalPlayerExp(), experience);
  Win();
  Save();

  TakeUp("phone");
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsLoggedIn()) << "its tokens are in the save";
  EXPECT_EQ(Wins(), 6);

  // The phone saves while its clock is ten days ahead. The next win must reach the tablet all the same.
  engine::Clock::Wait(240 * 3600.0);
  Save();
  engine::Clock::Wait(-240 * 3600.0);
  Win();
  Save(CloudSaveType::SaveWithRules);
  TakeUp("tablet");
  EXPECT_EQ(Wins(), 7);
}

TEST_F(CloudSaveTest, DevicesMergeTheirProgressOfEveryKind) {
  const engine::DateTime today(2025, 6, 4);
  const auto earn = [&](int more) {
    const auto challenges = ZORDailyChallengesManager::instance();
    for (int day = 1; day <= 2 + more; ++day) {
      challenges->SetDataForDay(today.AddDays(-3 * day - more), ZORDailyChallengeStatus::CompletedOnTime, 900 + day, 60,
                                40);
    }
    for (int day = 2 + more; day < 5 + more; ++day) {
      ZORDailyStreakManager::instance()->LogDailyWinStreak(today.AddDays(-day), false, false);
    }
    ZORProgressionManager::instance()->AddExpToPlayer(3'000 + 500 * static_cast<uint32_t>(more), false, false);
    ZORTravelEventsManager::instance()->activeEvent()->SetEventProgress(4 + 3 * more);
    game->Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
    game->Tap(game->Card("6D")->object());
    GoOn();
  };
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  for (int more = 0; more < 2; ++more) {
    TakeUp(more == 0 ? "phone" : "tablet");
    CloseBoxes();
    earn(more);
    Save();
  }
  std::string games[2];
  for (int round = 0; round < 4; ++round) {
    TakeUp(round % 2 == 0 ? "phone" : "tablet");
    Save();
    games[round % 2] = WhatFollowsThePlayer();
  }
  EXPECT_EQ(games[0], games[1]);
  for (int day = 2; day <= 5; ++day) {
    EXPECT_TRUE(ZORDailyStreakManager::instance()->IsActivityLogged(today.AddDays(-day))) << day;
  }
  EXPECT_EQ(Statistics().GetNumGamesEverWon(), 2);
  EXPECT_EQ(ZORTravelEventsManager::instance()->activeEvent()->GetEventProgress(), 7);
  EXPECT_EQ(ZORDailyChallengesManager::instance()->archives()->GetTotalNumberOfCrownsEarned(), 5);
  EXPECT_GT(ZORProgressionManager::instance()->GetTotalPlayerExp(), 6'500u);
}

TEST_F(CloudSaveTest, AWinCountsAlthoughAnotherDeviceIsFurtherInItsEvent) {
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  ZORTravelEventsManager::instance()->activeEvent()->SetEventProgress(6);
  Save();
  server.SetDamage([](const std::string&) { return HttpServer::Reply{}; });
  TakeUp("phone");
  ZORTravelEventsManager::instance()->DealNextEventGame();
  game->Deal(AlmostWonGame::DEAL, ZORDealBaseType::TravelEvent);
  game->Run(8.0);
  server.SetDamage(nullptr);
  game->Tap(game->Card("6D")->object());
  EXPECT_TRUE(game->logic()->gameWonPendingAnim());
  ZORCloudSaveManager::instance()->OnAppResume();
  AwaitAnswers();
  EXPECT_EQ(Statistics().GetNumGamesEverWon(), 1);
  EXPECT_EQ(ZORTravelEventsManager::instance()->activeEvent()->GetEventProgress(), 6);
}

TEST_F(CloudSaveTest, NoTutorialAfterAWinOnAnotherDevice) {
  TakeUp("tablet");
  SignIn("ann");
  CloseBoxes();
  game->Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
  game->Tap(game->Card("6D")->object());
  GoOn();
  Save();
  TakeUp("phone");
  SignIn("ann");
  CloseBoxes();
  game->logic()->DealNextGame();
  EXPECT_FALSE(game->logic()->IsTutorialDeal());
}

TEST_F(CloudSaveTest, ASettingOfAnotherDeviceAppliesAtOnce) {
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  QuarrowGameManager::AsGM()->gameSettings().eventsEnabled = false;
  Save();
  server.SetDamage([](const std::string&) { return HttpServer::Reply{}; });
  TakeUp("phone");
  game->Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
  game->Run(1.0);
  const auto isEventsButtonThere = [] {
    const auto button = ZOREventsHubManager::instance()->eventsPlayfieldButton().As<engine::Component>();
    return !button->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active).empty();
  };
  EXPECT_TRUE(isEventsButtonThere());
  server.SetDamage(nullptr);
  ZORCloudSaveManager::instance()->OnAppResume();
  AwaitAnswers();
  game->Run(0.5);
  EXPECT_FALSE(isEventsButtonThere());
}

TEST_F(CloudSaveTest, ADamagedCloudCopyChangesNothing) {
  TakeUp("tablet");
  Win(3);
  SignIn("ann");
  CloseBoxes();
  Save();
  TakeUp("phone");
  SignIn("ann");
  CloseBoxes();
  Save();
  TakeUp("tablet");
  Win(2);
  Save();

  using Reply = HttpServer::Reply;
  const auto with = [](const char* key, const std::string& value) {
    return [key, value](std::string answer) {
      engine::Json json, piece;
      engine::Json::Parse(answer, json);
      engine::Json::Parse(value, piece);
      engine::Json chunk = json["GameData"][0];
      chunk.Set(key, piece);
      return Reply{.body = engine::Json::Object({{"GameData", engine::Json::List({chunk})}}).ToText()};
    };
  };
  const std::string bomb = engine::ToBase64(engine::Gzip(std::string(300'000'000, 'x')));
  const AccountServer::Damage damages[] = {
      [](std::string) { return Reply{}; },
      [](std::string answer) { return Reply{.body = answer, .hangUp = true}; },
      [](std::string answer) { return Reply{.body = answer.substr(0, answer.size() / 2)}; },
      [](std::string answer) { return Reply{.status = 500, .body = answer}; },
      [](std::string) { return Reply{.body = "<html>Please log in</html>"}; },
      [](std::string) { return Reply{.body = R"({"GameData":5})"}; },
      [](std::string) { return Reply{.body = R"({"GameData":[7]})"}; },
      with("ChunkData", "\"H4sIAAAA\""),
      with("ChunkData", "\"no game\""),
      with("ChunkData", "null"),
      with("ChunkData", '"' + bomb + '"'),
      with("ChunkVersion", "-3"),
      with("DeviceVersions", R"([{"DeviceId":"a","Version":"5"}])"),
  };
  server.SetDamage(damages[0]);
  TakeUp("phone");
  for (const AccountServer::Damage& damage : damages) {
    server.SetDamage(damage);
    ZORCloudSaveManager::instance()->OnAppResume();
    AwaitAnswers();
    Save();
    EXPECT_EQ(Wins(), 3) << &damage - damages;
  }
  server.SetDamage(nullptr);

  // A good answer arrives during a celebration, and another one while cards are dealt.
  game->Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
  game->Tap(game->Card("6D")->object());
  ASSERT_TRUE(game->RunUntil([this] { return game->logic()->IsDoingWinningSequence(); }));
  ZORCloudSaveManager::instance()->OnAppResume();
  AwaitAnswers();
  EXPECT_EQ(Wins(), 5);
  GoOn();
  EXPECT_EQ(Statistics().GetNumGamesEverWon(), 1);
  Save();
  TakeUp("tablet");
  EXPECT_EQ(Statistics().GetNumGamesEverWon(), 1);
  Win();
  Save();
  server.SetDamage(damages[0]);
  TakeUp("phone");
  server.SetDamage(nullptr);
  game->logic()->DealNextGame();
  game->Run(0.2);
  ZORCloudSaveManager::instance()->OnAppResume();
  AwaitAnswers();
  EXPECT_EQ(Wins(), 6);
  EXPECT_TRUE(game->RunUntil([this] { return game->logic()->gameState() == ZORGameLogic::State::Normal; }));
  EXPECT_TRUE(game->logic()->GetBoard().IsWhole());
}

// Two devices take turns on a bad network and with full disks, and are often killed. The environment variable ROUNDS
// makes the test longer, and FIRST is the seed of its random numbers.
TEST_F(CloudSaveTest, EveryWinCountsOnce) {
  const auto environment = [](const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
  };
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  std::mt19937 random(static_cast<uint32_t>(environment("FIRST", 7)));
  const auto chance = [&random](uint32_t of) { return random() % of == 0; };
  int expected = 0;
  for (int turn = 0; turn < 12 * environment("ROUNDS", 1); ++turn) {
    TakeUp(turn % 2 == 0 ? "phone" : "tablet");
    int unsaved = 0;
    const auto countWhatIsSaved = [&] {
      if (WinsOnDisk() == Wins()) expected += std::exchange(unsaved, 0);
    };
    for (int step = 0; step < 6; ++step) {
      const int won = static_cast<int>(random() % 3);
      Win(won);
      unsaved += won;
      if (chance(2)) continue;
      const Fate fates[] = {Fate::Arrives, Fate::Arrives, Fate::LosesItsAnswer, Fate::IsLate, Fate::IsLost};
      server.SetFateOfNextWrite(fates[random() % std::size(fates)]);
      // Either no file can be written, or only files that are smaller than the saved game.
      std::optional<FullDisk> full;
      if (chance(4)) full.emplace(chance(2) ? 100 : WriteSize() - 1);
      const auto type = chance(2) ? CloudSaveType::SaveWithoutRules : CloudSaveType::SaveWithoutLoading;
      QuarrowGameManager::AsGM()->SavePreferences({.force = true, .cloud = type});
      AwaitAnswers(static_cast<int>(random() % 7));
      if (chance(3)) server.LetLateWritesArrive();
      full.reset();
      countWhatIsSaved();
      if (chance(8)) break;
    }
    if (chance(2)) {
      countWhatIsSaved();
      Kill();
    } else {
      QuarrowGameManager::AsGM()->SavePreferences({.force = true});
      countWhatIsSaved();
      EXPECT_EQ(unsaved, 0);
    }
  }
  server.SetFateOfNextWrite(Fate::Arrives);
  server.LetLateWritesArrive();
  for (const char* device : {"phone", "tablet", "phone", "tablet"}) {
    TakeUp(device);
    Save();
    Save();
  }
  EXPECT_EQ(Wins(), expected);
  TakeUp("phone");
  EXPECT_EQ(Wins(), expected);
}

TEST_F(CloudSaveTest, SwitchingToAnotherAccountAsksFirst) {
  TakeUp("tablet");
  Win(9);
  ZORProgressionManager::instance()->AddExpToPlayer(800, false, false);
  SignIn("bob");
  CloseBoxes();
  Save();

  TakeUp("phone");
  Win(4);
  SignIn("ann");
  CloseBoxes();
  Save();
  const std::string ann = ZORAuthenticationManager::instance()->currGamePlayerID();
  ZORAuthenticationManager::instance()->LogOutAuth(Provider::Google);

  SignIn("bob");
  LookEverywhere("another game", false);
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsAccountSwitchPending());
  Save();                               // the game may save while the question is open
  game->PressKey(engine::Key::Escape);  // Escape answers no
  AwaitAnswers();
  EXPECT_FALSE(ZORAuthenticationManager::instance()->IsAccountSwitchPending());
  EXPECT_EQ(ZORAuthenticationManager::instance()->currGamePlayerID(), ann);
  EXPECT_EQ(Wins(), 4);
  CloseBoxes();
  game->Run(3.0);

  Win(2);  // these wins haven't been sent to the cloud yet
  SignIn("bob");
  game->Tap("Button2");
  game->Run(0.5);
  AwaitAnswers();
  EXPECT_EQ(Wins(), 9);
  game->SavePicture("the other game");
  const auto bar = QuarrowUIManager::gameInstance()->progressionBarController->currentlyDisplayedElement();
  std::string shown;
  for (const auto& label : bar->GetComponents<engine::Label>(engine::Scope::Children)) shown += label->text() + " ";
  EXPECT_NE(shown.find("Level 3"), std::string::npos) << shown;
  EXPECT_NE(ZORAuthenticationManager::instance()->currGamePlayerID(), ann);

  TakeUp("laptop");
  SignIn("ann");
  EXPECT_EQ(Wins(), 6);
}

TEST_F(CloudSaveTest, NoWinIsLostWhenTheServerRestoresABackup) {
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  Win(2);
  Save();
  server.MakeBackup();
  now = now.AddHours(1);
  TakeUp("tablet");
  Win(5);
  Save();
  TakeUp("phone");
  EXPECT_EQ(Wins(), 7);
  server.RestoreBackup();
  int expected = 7;
  for (const char* device : {"phone", "tablet", "phone", "tablet", "phone"}) {
    now = now.AddHours(1);
    TakeUp(device);
    Win(3);
    expected += 3;
    Save();
  }
  TakeUp("tablet");
  EXPECT_EQ(Wins(), expected);
}

// The letters P, T and N stand for the phone, the tablet and a new device. A digit is the number of games that the
// device wins, and "r" means that it resets its statistics while it is offline.
TEST_F(CloudSaveTest, AResetRemovesOnlyWinsThatTheDeviceKnew) {
  struct Case {
    const char* steps;
    int wins;
  };
  for (const Case& one : {Case{"P9 T0 Pr Tr T5 P0", 5},
                          {"P9 T0 Pr P3 Tr T5 P0", 8},
                          {"P9 Pr P2 N4 P0", 6},
                          {"P9 Nr N4 P0", 13},
                          {"P9 T0 Pr T0 T4 Tr T1 P2 T0 P0", 3}}) {
    SCOPED_TRACE(one.steps);
    PutDown();
    for (const std::string& name : std::exchange(devices, {})) fs::remove_all(root + name);
    const std::string player = "player of " + std::string(one.steps);
    std::istringstream steps(one.steps);
    std::string step;
    for (std::set<char> known; steps >> step;) {
      const bool isOffline = step[1] == 'r';
      const bool isNew = !isOffline && known.insert(step[0]).second;
      if (isOffline) server.SetDamage([](const std::string&) { return HttpServer::Reply{.status = 500}; });
      TakeUp(std::string(1, step[0]));
      if (isOffline) {
        Statistics().ResetAllRecords();
        Save(CloudSaveType::DontSave);
        server.SetDamage(nullptr);
        continue;
      }
      Win(step[1] - '0');
      if (isNew) SignIn(player);
      CloseBoxes();
      Save();
    }
    EXPECT_EQ(Wins(), one.wins);
  }
}

// The phone has saved while its clock was ten days ahead. So later wins look as if the phone had sent them already.
TEST_F(CloudSaveTest, UnsentWinsReachTheCloudBeforeTheAccountChanges) {
  for (const Fate fate : {Fate::Arrives, Fate::LosesItsAnswer, Fate::IsLost}) {
    SCOPED_TRACE(static_cast<int>(fate));
    const std::string number = std::to_string(static_cast<int>(fate));
    const auto journey = [] { return ZORTravelEventsManager::instance()->activeEvent(); };
    TakeUp("tablet" + number);
    SignIn("bob" + number);
    CloseBoxes();
    journey()->SetEventProgress(2);
    Save();
    TakeUp("phone" + number);
    SignIn("ann" + number);
    CloseBoxes();
    engine::Clock::Wait(240 * 3600.0);
    Save();
    engine::Clock::Wait(-240 * 3600.0);
    game->Run(2.0);  // the events look at the clock once a second
    ZORAuthenticationManager::instance()->LogOutAuth(Provider::Google);
    Win(6);
    journey()->SetEventProgress(5);
    ZORTravelEventsManager::instance()->DealNextEventGame();  // the next player must not get this deal
    game->Run(4.0);
    server.SetFateOfNextWrite(fate);
    BeginToSignIn("bob" + number);
    EXPECT_TRUE(game->WaitUntil([] { return ZORAuthenticationManager::instance()->IsAccountSwitchPending(); }));
    game->Run(1.0);
    game->Tap("Button2");
    AwaitAnswers();
    EXPECT_EQ(Wins(), 0);
    EXPECT_EQ(journey()->GetEventProgress(), 2);
    EXPECT_FALSE(ZORTravelEventsManager::instance()->IsPlayingEventDeal());
    TakeUp("laptop" + number);
    SignIn("ann" + number);
    EXPECT_EQ(Wins(), 6);
    EXPECT_EQ(journey()->GetEventProgress(), 5);
  }
}

TEST_F(CloudSaveTest, BothDevicesHaveTheSameLooksThroughDarkModeAndBack) {
  const auto choose = [&](const ZORLooks& looks, bool isDark) {
    const auto logic = game->logic();
    logic->ChangeBackground(looks.background);
    logic->ChangeCardVisuals(looks.cardFace, looks.cardBack, false);
    if (!isDark) logic->CacheCurrentCustomizationOptions();
    QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled = isDark;
    game->Run(0.5);
  };
  const auto ids = [](const ZORLooks& looks) {
    return std::array{looks.background->UniqueId(), looks.cardFace->UniqueId(), looks.cardBack->UniqueId()};
  };
  const auto looksOf = [&](const std::array<int32_t, 3>& wanted) {
    return ZORLooks{game->looks().GetBackgroundForIdOrDefault(wanted[0]),
                    game->looks().GetCardFaceForIdOrDefault(wanted[1]),
                    game->looks().GetCardBackForIdOrDefault(wanted[2])};
  };
  TakeUp("phone");
  const std::array<int32_t, 3> first = ids(game->logic()->looks()), dark = ids(game->looks().GetDarkModeLooks());
  std::array<int32_t, 3> other = first;
  for (int32_t id = 1; other[0] == first[0] || other[0] == dark[0]; ++id) {
    if (const auto background = game->looks().GetBackgroundForId(id)) other[0] = background->UniqueId();
  }
  other[2] = first[2] == 0 ? 1 : 0;
  choose(looksOf(other), false);
  SignIn("ann");
  CloseBoxes();
  Save();
  TakeUp("tablet");
  SignIn("ann");
  CloseBoxes();
  Save();
  EXPECT_EQ(ids(game->logic()->looks()), other) << "at the first sign-in";
  const char* devices[] = {"phone", "tablet"};
  int turn = 0;
  for (const auto& [looks, isDark] : {std::pair(first, false),
                                      {other, false},
                                      {dark, true},
                                      {other, false},
                                      {first, false},
                                      {dark, true},
                                      {first, false}}) {
    TakeUp(devices[turn % 2]);
    choose(looksOf(looks), isDark);
    Save();
    TakeUp(devices[++turn % 2]);
    Save();
    EXPECT_EQ(ids(game->logic()->looks()), looks) << turn;
    EXPECT_EQ(QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled, isDark) << turn;
    if (isDark) EXPECT_NE(ids(game->logic()->lastSavedLooks()), dark) << turn;
  }
  // One device turns on dark mode before it has heard of the card face that the other device chose.
  std::array<int32_t, 3> otherFace = first;
  while (otherFace[1] == first[1] || otherFace[1] == dark[1]) ++otherFace[1];
  choose(looksOf(otherFace), false);
  Save();
  server.SetDamage([](const std::string&) { return HttpServer::Reply{}; });
  TakeUp(devices[(turn + 1) % 2]);
  choose(looksOf(dark), true);
  server.SetDamage(nullptr);
  Save();
  Save();
  EXPECT_EQ(game->logic()->looks().cardFace->UniqueId(), otherFace[1]);
  EXPECT_FALSE(QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled) << "over light cards";
}

TEST_F(CloudSaveTest, ReturningDuringASlowSaveStillLoadsTheCloudCopy) {
  TakeUp("phone");
  SignIn("ann");
  CloseBoxes();
  Save();
  Win();
  server.SetSecondsOfSave(1.0);
  const size_t saves = server.numRequests("/save"), loads = server.numRequests("/load");
  engine::Frame::Pause(true);
  EXPECT_TRUE(game->WaitUntil([&] { return server.numRequests("/save") > saves; }));
  engine::Frame::Pause(false);
  game->Run(0.5);
  AwaitAnswers();
  EXPECT_GT(server.numRequests("/load"), loads);
}

// A PC offers only Apple's sign-in, because Google's window never opens there.
TEST_F(CloudSaveTest, TheSettingsOpenTheSignIn) {
  TakeUp("phone");
  const auto ui = QuarrowUIManager::gameInstance();
  const auto open = [&] {
    CloseBoxes();
    ui->ShowSettingsMenu();
    game->Run(1.0);
    game->SavePicture("settings with account");
    for (const auto& row : ui->settingsMenu->GetAllListViewEntriesForID("SETTINGS_CLOUD_SAVE")) {
      if (row->object()->isActiveInTree()) game->Tap(row->object());
    }
    game->Run(1.0);
  };
  open();
  EXPECT_TRUE(game->Find("GoogleIn"));
  SignIn("ann");
  open();
  // Without a session, the server can't be told that the player signs out.
  ZORAuthenticationManager::instance()->ClearSessionToken();
  game->Tap("GoogleOut");
  AwaitAnswers();
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsLoggedIn());
  game->Run(4.0);
  open();
  game->Tap("GoogleOut");
  game->Run(1.0);
  LookEverywhere("sign out question", false);
  game->Run(0.5);  // the screen has only just turned and ignores taps for a moment
  game->Tap("Button2");
  AwaitAnswers();
  EXPECT_FALSE(ZORAuthenticationManager::instance()->IsLoggedIn());
  engine::Device::facts().hasDesktop = true;
  game->Run(4.0);
  open();
  EXPECT_FALSE(game->Find("GoogleIn"));
  EXPECT_TRUE(game->Find("AppleIn"));
  game->SavePicture("sign in on a PC");
}

TEST_F(CloudSaveTest, TheSignInButtonsWorkOnceTheServerHasAnswered) {
  TakeUp("phone");
  const auto account = ZORAuthenticationManager::instance();
  account->ClearSessionToken();
  ZORCloudSavePrompts::ShowCloudSavePopup("Test");
  game->Run(0.5);
  const auto buttons = game->Find("GoogleIn")->GetComponentInParent<engine::CanvasGroup>();
  EXPECT_LT(buttons->alpha(), 1.0f);
  account->LoginToGameServer(true);
  AwaitAnswers();
  EXPECT_EQ(buttons->alpha(), 1.0f);
}

TEST_F(CloudSaveTest, ASlowSignInCanBeCancelled) {
  TakeUp("phone");
  server.SetSecondsOfLink(2.0);
  BeginToSignIn("ann");
  game->Run(1.0);
  game->Tap("Cancel");
  AwaitAnswers();
  EXPECT_FALSE(ZORAuthenticationManager::instance()->IsLoggedIn());
  game->Run(4.0);
  server.SetSecondsOfLink(0.0);
  game->Tap("GoogleIn");
  AwaitAnswers();
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsLoggedIn());
}

// A merge counts a win as new if the last copy that device and cloud had in common lacks the win.
TEST_F(CloudSaveTest, AChangedCommonCopyLastsUntilTheNextMerge) {
  TakeUp("phone");
  Win(3);
  SignIn("ann");
  CloseBoxes();
  Save();
  ZORCloudSaveManager::instance()->ApplyGivenResetOnCachedFiles(engine::Callback<ZORPlayerPrefs&>(
      [](auto& copy) { copy.SetInt(std::string("ZORStat.") + ZORStatistics::STAT_LIFETIME_RV_WATCHED, 1); }));
  TakeUp("tablet");
  SignIn("ann");
  CloseBoxes();
  Win();
  Save();
  TakeUp("phone");
  EXPECT_EQ(Wins(), 3 + 4 - 1);
}

TEST_F(CloudSaveTest, TheWaitForTheCloudCopyShowsOnce) {
  TakeUp("phone");
  CloseBoxes();
  const auto client = ZORCloudSaveClientKSCloud::instance();
  int32_t arrivals = 0;
  const engine::Callback<> arrive([&arrivals] { arrivals++; });
  client->DisplayLoadingPopupWithAction(arrive);
  game->Run(1.8);
  const std::string text = game->Find("Text")->GetComponent<engine::Label>()->text();
  EXPECT_TRUE(text.starts_with("Your game is on its way...<")) << text;
  game->PressKey(engine::Key::Escape);
  game->Run(0.5);
  EXPECT_EQ(arrivals, 0);
  LookEverywhere("loading");
  game->Run(4.0);
  EXPECT_EQ(arrivals, 1);
  client->DisplayLoadingPopupWithAction(arrive);
  game->Run(1.0);
  EXPECT_FALSE(QuarrowUIManager::gameInstance()->GetTopDisplayedView());
}

TEST_F(CloudSaveTest, LateAnswersDoNotBringThePreviousAccountBack) {
  const auto account = [] { return ZORAuthenticationManager::instance(); };
  TakeUp("tablet");
  Win(9);
  SignIn("bob");
  CloseBoxes();
  Save();
  const std::string bob = account()->currGamePlayerID();

  TakeUp("phone");
  Win(4);
  SignIn("ann");
  CloseBoxes();
  Save();
  account()->LogOutAuth(Provider::Google);
  game->Run(4.0);

  const auto ask = [&](std::string_view path, const auto& request) {
    const size_t before = server.numRequests(path);
    request();
    EXPECT_TRUE(game->WaitUntil([&] { return server.numRequests(path) > before; }));
  };
  server.SetDamage([](const std::string& answer) { return HttpServer::Reply{.body = answer, .delay = 3.0}; });
  ask("/load", [] { ZORCloudSaveClientKSCloud::instance()->LoadLatestCloud(); });
  server.SetDamage(nullptr);
  ask("/link", [&] { BeginToSignIn("bob"); });
  server.SetSecondsOfLogin(3.0);
  ask("/login", [&] {
    account()->ClearSessionToken();
    account()->LoginToGameServer(true);
  });
  server.SetSecondsOfLogin(0.0);
  EXPECT_TRUE(game->WaitUntil([&] { return account()->IsAccountSwitchPending(); }));
  game->Run(1.0);
  game->Tap("Button2");
  AwaitAnswers();
  EXPECT_EQ(account()->currGamePlayerID(), bob);
  EXPECT_EQ(Wins(), 9);
}

TEST_F(CloudSaveTest, TheServerIsNotAskedAgainForADeletedPlayer) {
  TakeUp("phone");
  server.DeletePlayers();
  const size_t before = server.numRequests();
  ZORAuthenticationManager::instance()->ClearSessionToken();
  game->Run(70.0);
  AwaitAnswers();
  AwaitAnswers();
  EXPECT_EQ(server.numRequests(), before + 1);
}

// Apple's page returns to the game by a link, and any other page could open such a link, too. So the game accepts only
// a link with the "state" that it gave to Apple's page.
TEST_F(CloudSaveTest, AppleSignInAcceptsOnlyItsOwnLink) {
  TakeUp("phone");
  const auto account = ZORAuthenticationManager::instance();
  const std::string tokens = "quarrow://play?applecallback=1&identity_token=ann==&access_token=a==&refresh_token=r==";
  const auto comeBack = [&](const std::string& link) {
    engine::Frame::Pause(true);
    engine::Frame::Pause(false);
    account->HandleAppleSignInUrl(link);
    AwaitAnswers();
    game->Run(4.0);
  };
  const auto open = [&] {
    ZORCloudSavePrompts::ShowCloudSavePopup("Test");
    game->Run(1.0);
    game->Tap("AppleIn");
    const std::string page = engine::Device::openedLinks().back();
    EXPECT_NE(page.find("/apple/auth/authorize?"), std::string::npos);
    return "&state=" + ZORUtil::GetUrlParamByName("state", page);
  };
  open();
  comeBack(tokens + "&state=guessed");
  EXPECT_FALSE(account->IsLoggedIn()) << "a page that wants to plant its own account";
  EXPECT_TRUE(game->Find("Button1")) << "the player hears that it failed";
  game->SavePicture("sign in failed");
  CloseBoxes();
  comeBack(tokens + open());
  EXPECT_TRUE(account->IsLoggedIn(Provider::Apple));
  CloseBoxes();
  ZORCloudSavePrompts::ShowCloudSavePopup("Test");
  game->Run(1.0);
  LookEverywhere("sign out");
  game->Tap("AppleOut");
  game->Run(1.0);
  game->Tap("Button2");
  AwaitAnswers();
  EXPECT_FALSE(account->IsLoggedIn());
}

TEST(AccountsTest, AreNotThereWithoutAnAddress) {
  TableGame game(AlmostWonGame::DEAL);
  EXPECT_FALSE(ZORAuthenticationManager::IsFeatureAvailable());
  EXPECT_FALSE(ZORCloudSaveManager::IsFeatureAvailable());
  EXPECT_FALSE(QuarrowGameManager::AsGM()->nicknameManager);
}

}  // namespace ZOR

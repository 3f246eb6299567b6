#include <filesystem>
#include <random>

#include "account/AccountServer.h"
#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveManager.h"
#include "account/screens/ZAVKSCloudSaveSignInPopupController.h"
#include "engine/core/Encoding.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

namespace fs = std::filesystem;
using Fate = AccountServer::Fate;
using Provider = ZORAuthenticationProvider;

constexpr const char* GOOGLE = "com.kestrine.zavnativeandroidutils.ZORGoogleSignIn";

// Several devices of which one is in the player's hands.
class CloudSaveTest : public FreshGame {
 protected:
  ~CloudSaveTest() override {
    game.reset();
    for (const std::string& name : devices) fs::remove_all(root + name);
  }

  // Opens the game there, and waits until it has heard of the others.
  void TakeUp(const std::string& device) {
    PutDown();
    fs::remove_all(root);
    if (fs::exists(root + device)) fs::rename(root + device, root);
    fs::create_directories(root);  // or the game would take its files along
    inHand = device;
    devices.insert(device);
    game =
        std::make_unique<TableGame>(AlmostWonGame::DEAL, engine::Screen::Device{}, ZORDealBaseType::Tutorial, [this] {
          server.SetAddresses();
          engine::Phone::Answer(GOOGLE, "StartGoogleSignOutFlow", nullptr);
        });
    AwaitAnswers();
  }
  void PutDown() {
    game.reset();
    if (!inHand.empty()) fs::rename(root, root + std::exchange(inHand, ""));
  }
  // What isn't saved is lost.
  void Kill() {
    QuarrowGameManager::AsGM()->SetSavingIsAllowed(false);
    PutDown();
  }
  void AwaitAnswers() {
    for (int round = 0; round < 6; ++round) {
      EXPECT_TRUE(engine::Http::Settle());
      game->Run(0.05);
    }
  }

  // Through the phone's window, in which the player chooses an account.
  void SignIn(const std::string& account) {
    const std::string claims = R"({"sub":")" + account + R"(","email":"a@b.example"})";
    const std::string token = "e30." + ZORUtil::Base64UrlEncode(claims) + ".";
    engine::Phone::Answer(GOOGLE, "StartGoogleSignInFlow", [account, token](const engine::JavaCall& call) {
      call.Argument<std::shared_ptr<engine::JavaProxy>>(2)->Invoke("OnCallback", {true, account, token, ""});
      return engine::JavaValue();
    });
    ZORCloudSavePrompts::ShowCloudSavePopup("Test");
    game->Run(1.0);
    game->SavePicture("sign in");
    game->Tap("GoogleIn");
    AwaitAnswers();
    game->Run(1.0);
  }
  void CloseBoxes() {
    QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
    game->Run(0.5);
  }

  // Any figure that only grows.
  void Win(int times = 1) { Statistics().UpdateCumulativeRecord(times, {ZORStatistics::STAT_LIFETIME_RV_WATCHED}); }
  int Wins() const { return Statistics().GetCumulativeRecord(ZORStatistics::STAT_LIFETIME_RV_WATCHED)->value(); }
  ZORStatistics& Statistics() const { return *game->logic()->statisticsBase(); }
  void Save(CloudSaveType type = CloudSaveType::SaveWithoutRules) {
    QuarrowGameManager::AsGM()->SavePreferences({.force = true, .cloud = type});
    AwaitAnswers();
  }

  AccountServer server;
  std::unique_ptr<TableGame> game;
  std::string inHand;
  std::set<std::string> devices;
};

}  // namespace

TEST_F(CloudSaveTest, TheGameFollowsItsPlayer) {
  TakeUp("phone");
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
}

// Two devices in turn, on a bad network, with games that are killed.
TEST_F(CloudSaveTest, EveryWinCountsOnce) {
  for (const char* device : {"phone", "tablet"}) {
    TakeUp(device);
    SignIn("ann");
    CloseBoxes();
    Save();
  }
  std::mt19937 random(7);
  const auto chance = [&random](uint32_t of) { return random() % of == 0; };
  int expected = 0;
  for (int turn = 0; turn < 14; ++turn) {
    TakeUp(turn % 2 == 0 ? "phone" : "tablet");
    int unsaved = 0;
    for (int step = 0; step < 6; ++step) {
      const int won = static_cast<int>(random() % 3);
      Win(won);
      unsaved += won;
      if (chance(2)) continue;
      server.SetFateOfNextWrite(chance(3) ? Fate::LosesItsAnswer : chance(3) ? Fate::IsLost : Fate::Arrives);
      Save(chance(2) ? CloudSaveType::SaveWithoutRules : CloudSaveType::SaveWithoutLoading);
      expected += std::exchange(unsaved, 0);
    }
    if (chance(3)) {
      Kill();
    } else {
      QuarrowGameManager::AsGM()->SavePreferences({.force = true});
      expected += unsaved;
    }
  }
  server.SetFateOfNextWrite(Fate::Arrives);
  for (const char* device : {"phone", "tablet", "phone", "tablet"}) {
    TakeUp(device);
    Save();
    Save();
  }
  EXPECT_EQ(Wins(), expected);
  TakeUp("phone");
  EXPECT_EQ(Wins(), expected);
}

TEST_F(CloudSaveTest, AnotherAccountAsksFirst) {
  TakeUp("tablet");
  Win(9);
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
  game->SavePicture("another game");
  EXPECT_TRUE(ZORAuthenticationManager::instance()->IsAccountSwitchPending());
  Save();                               // a pause, say
  game->PressKey(engine::Key::Escape);  // means no
  AwaitAnswers();
  EXPECT_FALSE(ZORAuthenticationManager::instance()->IsAccountSwitchPending());
  EXPECT_EQ(ZORAuthenticationManager::instance()->currGamePlayerID(), ann);
  EXPECT_EQ(Wins(), 4);
  CloseBoxes();
  game->Run(3.0);

  SignIn("bob");
  game->Tap("Button2");
  game->Run(0.5);
  AwaitAnswers();
  EXPECT_EQ(Wins(), 9);
  EXPECT_NE(ZORAuthenticationManager::instance()->currGamePlayerID(), ann);
}

TEST(AccountsTest, AreNotThereWithoutAnAddress) {
  TableGame game(AlmostWonGame::DEAL);
  EXPECT_FALSE(ZORAuthenticationManager::IsFeatureAvailable());
  EXPECT_FALSE(ZORCloudSaveManager::IsFeatureAvailable());
  EXPECT_FALSE(QuarrowGameManager::AsGM()->nicknameManager);
}

}  // namespace ZOR

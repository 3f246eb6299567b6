#include "app/ZAVABTestManager.h"
#include "app/ZORAndroidInstallReferrer.h"
#include "app/ZORLinkManager.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesCrownRestore.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/ReportedEvent.h"
#include "harness/StillApp.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using engine::Device;
using engine::Phone;

constexpr const char* REFERRER_CLASS = "com.kestrine.zavnativeandroidutils.ZORInstallReferrer";

// What launch links did, in order.
std::vector<std::string> done;

class Tests final : public ZAVABTestManager {
 public:
  void InitializeTests(bool) override {}
  void HandleLaunchUrl(const std::string& test, const std::string& group) override {
    done.push_back(test + " " + group);
    throw std::runtime_error("no such test");
  }
};

class Rewards final : public ZORVisualCustomizationUnlockableRewards {
 public:
  void AttemptRewardRestoreAFromUrl(const std::string& code, const std::string& hash) override {
    done.push_back("rewards " + code + " " + hash);
  }
};

// An app root with only the parts that launch links need.
class App : public StillApp {
 public:
  bool AttemptMultiRestore(const engine::Dictionary<std::string, std::string>& parameters) override {
    std::string text = "several";
    for (const auto& [name, number] : parameters) text += " " + name + "=" + number;
    done.push_back(text);
    return true;
  }
  std::shared_ptr<ZORAndroidInstallReferrer> CreateAndroidInstallReferrer() override {
    return engine::Make<ZORAndroidInstallReferrer>();
  }

 protected:
  void OnWake() override {
    ZORGameManagerBase::OnWake();
    visualCustomizationUnlockableRewards = engine::Make<Rewards>();
  }
  void OnStart() override { ZORGameManagerBase::OnStart(); }
  void OnFrame() override { ZORGameManagerBase::OnFrame(); }
};

class LaunchLinkTest : public FreshGame {
 protected:
  LaunchLinkTest() { done.clear(); }
  static engine::Ref<App> Start(Game& game) {
    const auto app = engine::SceneObject::Create("App")->AddComponent<App>();
    EXPECT_TRUE(game.RunUntil([&] { return app->isInitialized(); }, 1.0));
    return app;
  }
};

// Returns a link like those that customer support sends.
std::string MultiRestore(const std::string& data, const std::string& sent) {
  return "quarrow://launch?mrst=" + sent + "&mrsth=" + ZORGameManagerBase::MULTI_RESTORE_DATA_MD5_SALT.CalcHash(data);
}

TEST_F(LaunchLinkTest, EachManagerGetsItsParametersOfALink) {
  struct Case {
    std::string link;
    std::vector<std::string> done;
  };
  const Case CASES[] = {
      {"quarrow://launch?abtest=Hints&abbucket=B&urwd=1&urwdh=x", {"Hints B", "rewards 1 x"}},
      {"https://quarrow.example/?to=q://parameters&URWD=2&urwdh=y", {"rewards 2 y"}},
      {"quarrow://launch%3Furwd%3D3%26urwdh%3Dz", {"rewards 3 z"}},
      {"quarrow://play?urwd=1&urwdh=x", {}},
      {"://launch?urwd=1&urwdh=x", {}},
      {"", {}},
      {"quarrow://launch?urwd=1&urwdh=", {}},
      {MultiRestore("a:1|b_2:20|a:3|c:|:4|d:5e:6", "a:1|b_2:20|a:3|c:|:4|d:5e:6"), {"several a=1 b_2=20 d=5 e=6"}},
      {MultiRestore("a:1|b:2", "a:1%257Cb:2"), {"several a=1 b=2"}},
      {"quarrow://launch?mrst=a:1&mrsth=00000000000000000000000000000000", {}},
  };
  for (const bool isLaunch : {false, true}) {
    for (const Case& one : CASES) {
      done.clear();
      Game game;
      engine::SceneObject::Create("Tests")->AddComponent<Tests>();
      if (isLaunch) Device::ReceiveAddress(one.link);
      Start(game);
      if (!isLaunch) Device::ReceiveAddress(one.link);
      EXPECT_EQ(done, one.done) << one.link << (isLaunch ? " at the start" : " later");
    }
  }
}

TEST_F(LaunchLinkTest, RestoredCrownsSurviveLoadingTheSavedGame) {
  const std::string code = std::to_string(int64_t{0x07E90501} << 32 | 0x07E9050C);  // 1 to 12 May 2025
  const std::string hash = ZORDailyChallengesCrownRestore::MD5_SALT.CalcHash(code);
  Game game("scenes/Main", {}, [&] { Device::ReceiveAddress("quarrow://launch?dccr=" + code + "&dccrh=" + hash); });
  ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  game.Step();
  EXPECT_EQ(ZORDailyChallengesManager::instance()->archives()->GetTotalNumberOfCrownsEarned(), 12);
}

TEST_F(LaunchLinkTest, NoLinkOpensAScreenBetweenTheLastCardAndItsWin) {
  AlmostWonGame game;
  game.Tap(game.Card("6D")->object());
  Device::ReceiveAddress("quarrow://launch?events=1");
  EXPECT_TRUE(game.RunUntil([&game] { return game.logic()->IsDoingWinningSequence(); }));
  EXPECT_FALSE(ZAVUIManager::instance()->GetTopDisplayedView());
}

TEST_F(LaunchLinkTest, DigestsOfRefusedCodesStayOutOfTheLog) {
  Game game("scenes/Main");
  const auto app = QuarrowGameManager::AsGM();
  ASSERT_TRUE(game.RunUntil([&] { return app->isInitialized(); }));
  std::vector<std::string> lines;
  engine::LogLines() += engine::CallbackList<engine::LogLevel, const std::string&>::Listener(
      [&lines](engine::LogLevel, const std::string& line) { lines.push_back(line); });
  for (const char* kind : {"mrst", "prgrst", "kert", "urwd"}) {
    Device::ReceiveAddress(engine::Format("quarrow://launch?{0}=31337&{0}h=5ec2e7", kind));
  }
  app->gameLogic->AttemptWinningAnimPackRestoreFromUrl("31337", "5ec2e7");
  EXPECT_GE(std::count_if(lines.begin(), lines.end(),
                          [](const std::string& line) { return line.find("does not match") != std::string::npos; }),
            5);
  for (const std::string& line : lines) EXPECT_EQ(line.find("5ec2e7"), std::string::npos) << line;
}

TEST_F(LaunchLinkTest, TheLinkManagerReadsEachLinkAsItWasMeant) {
  for (const char* link : {"quarrow://launch?c=a%26b", "quarrow%3A%2F%2Flaunch%3Fc%3Da%2526b"}) {
    Game game;
    const auto links = engine::SceneObject::Create("Links")->AddComponent<ZORLinkManager>();
    Start(game);
    Device::ReceiveAddress(link);
    EXPECT_TRUE(links->IsLinkPending("c", "a&b")) << link;
  }
}

TEST_F(LaunchLinkTest, KeepsTheLatestRestoreUntilTheGameHasStarted) {
  Game game;
  const auto app = engine::SceneObject::Create("App")->AddComponent<App>();
  for (const char* link : {"q://launch?urwd=1&urwdh=a", "q://launch?urwd=2&urwdh=b&pzlr=1&pzlrh=c"})
    app->LaunchUrl(link);
  EXPECT_TRUE(done.empty());
  EXPECT_TRUE(game.RunUntil([&] { return app->isInitialized(); }, 1.0));
  EXPECT_EQ(done, std::vector<std::string>{"rewards 2 b"});
}

// --- Notifications ---

TEST_F(LaunchLinkTest, ATappedNotificationIsHandledOnce) {
  Game game("scenes/Main");
  const auto tap = [&game](const char* data) {
    engine::CurrentActivity().Call<engine::JavaObject>("getIntent").Call("putExtra", "data", data);
    engine::Frame::Pause(true);
    engine::Frame::Pause(false);
    game.Run(0.1);
  };
  const auto clicks = [] { return engine::Reports::Sent("TreasureData", "NotificationClicked"); };
  engine::CurrentActivity()
      .Call<engine::JavaObject>("getIntent")
      .Call("putExtra", "data", R"({"parameter_notification_id":7})");
  game.Run(1.0);
  ASSERT_EQ(clicks().size(), 1u) << "it launched the game";
  tap(R"({"parameter_notification_id":8,"parameter_notification_time_interval":1.5,"x":1})");
  ASSERT_EQ(clicks().size(), 2u);
  EXPECT_EQ(OwnPartOf(clicks().back().content),
            R"({"parameter_notification_id":8,"parameter_notification_time_interval":1.5,)"
            R"("td_session_event":"NotificationClicked"})");
  for (const char* other : {"", "[1]", "{", R"({"x":1})"}) tap(other);
  EXPECT_EQ(clicks().size(), 2u);
}

// --- Where the player came from ---

// Sets the answers of the store's referrer service, one for each request. The last answer is repeated.
void AnswerReferrer(std::vector<engine::JavaArguments> answers) {
  Phone::Answer("Details", "getInstallReferrer", "UTM_Source%3DAd%26c=Summer%20Sale");
  Phone::Answer(REFERRER_CLASS, "getInstallReferrer",
                [answers, next = std::make_shared<size_t>(0)](const engine::JavaCall& call) {
                  const auto listener = call.Argument<std::shared_ptr<engine::JavaProxy>>(1);
                  Phone::OnOwnThread([listener, answer = answers[std::min((*next)++, answers.size() - 1)]] {
                    listener->Invoke("OnInstallReferrerDataReceived", answer);
                  });
                  return nullptr;
                });
}

TEST_F(LaunchLinkTest, AsksTheStoreForTheReferrerUntilItAnswers) {
  const engine::JavaArguments known{Phone::NewObject("Details"), 0, "OK"}, nothing{nullptr, 0, "?"},
      busy{nullptr, 1, "busy"}, gone{nullptr, -1, "gone"}, unsupported{nullptr, 2, "no"};
  struct Case {
    std::vector<engine::JavaArguments> answers;
    size_t requests;
    std::optional<std::string> referrer;
  };
  const Case CASES[] = {
      {{known}, 1, "utm_source=ad&c=summer sale"},
      {{busy, gone, known}, 3, "utm_source=ad&c=summer sale"},
      {{busy}, 3, std::nullopt},
      {{nothing}, 1, std::nullopt},
      {{unsupported}, 1, ""},
  };
  for (const Case& one : CASES) {
    Game game;
    AnswerReferrer(one.answers);
    const auto referrer = engine::Make<ZORAndroidInstallReferrer>();
    std::vector<std::string> heard;
    const engine::Callback<const std::string&> hear([&heard](const std::string& text) { heard.push_back(text); });
    referrer->WaitForInstallReferrerData(hear);
    referrer->DoFirstUpdate();
    for (int i = 0; i < 5; ++i) {
      Phone::Settle();
      game.Step();
    }
    EXPECT_EQ(Phone::Calls(REFERRER_CLASS).size(), one.requests);
    EXPECT_EQ(referrer->installReferrerString(), one.referrer);
    EXPECT_EQ(heard.size(), one.referrer ? 1u : 0u);

    ZORDictionaryStorage saved;
    referrer->SaveMyData(saved);
    const auto later = engine::Make<ZORAndroidInstallReferrer>();
    later->LoadMyData(saved);
    EXPECT_EQ(later->installReferrerString(), one.referrer);
    later->WaitForInstallReferrerData(hear);
    later->DoFirstUpdate();
    EXPECT_EQ(Phone::Calls(REFERRER_CLASS).size(), one.requests + (one.referrer ? 0u : 1u));
    EXPECT_EQ(heard.size(), one.referrer ? 1u : 0u) << "it is handed over once";
    Phone::Settle();
  }
}

TEST_F(LaunchLinkTest, TheReferrerOfANewPlayerIsFollowedAsALink) {
  Game game;
  AnswerReferrer({{Phone::NewObject("Details"), 0, "OK"}});
  const auto links = engine::SceneObject::Create("Links")->AddComponent<ZORLinkManager>();
  Start(game);
  Phone::Settle();
  game.Step();
  EXPECT_EQ(links->currentDeeplinkOpenType(), DeeplinkOpenType::InstallReferrer);
  EXPECT_TRUE(links->IsLinkPending("c", "summer sale"));
}

}  // namespace
}  // namespace ZOR

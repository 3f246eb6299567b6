#include "services/network/ZORAnalyticsManager.h"

#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"
#include "services/network/ZORFirebaseHandler.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;
using Services = AnalyticsServices;

// The analytics of the real game.
class AnalyticsManagerTest : public FreshGame {
 protected:
  void Start(const char* blockedEvents = "", bool hasAttribution = true) {
    Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamString", [=](const engine::JavaCall& call) {
      const bool isList = call.Argument<std::string>(0) == "RemoteAnalyticsBlocked";
      return isList ? engine::JavaValue(blockedEvents) : call.arguments[1];
    });
    Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamBool", [=](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "appsflyer" ? engine::JavaValue(hasAttribution) : call.arguments[1];
    });
    game.Open("scenes/Main");
    game.Run(0.5);
  }
  static std::string Latest(const char* service, const char* event) {
    const auto sent = Reports::Sent(service, event);
    return sent.empty() ? "" : sent.back().content.ToText();
  }

  Game game;
};

TEST_F(AnalyticsManagerTest, TheCrashReporterHearsTheLatestOfWhatWaitedForIt) {
  constexpr int kLines = 10'000;
  for (int i = 0; i < kLines; ++i) ZORFirebaseCrashlyticsHandler::Log(std::to_string(i));
  ZORFirebaseCrashlyticsHandler::SetCustomKey("key", "value");
  ZORFirebaseHandler::AddOnFirebaseInitializedListener(
      engine::Callback<>(&ZORFirebaseCrashlyticsHandler::OnFirebaseInitialized));
  ZORFirebaseHandler::Initialize();
  game.Step();
  const auto lines = Reports::Sent("Crashlytics", "Log");
  ASSERT_FALSE(lines.empty());
  EXPECT_LT(lines.size(), 1000u);
  EXPECT_EQ(lines.back().content.AsText(), std::to_string(kLines - 1));
  EXPECT_EQ(Reports::Sent("Crashlytics", "SetCustomKey").size(), 1u);
}

TEST_F(AnalyticsManagerTest, SendsEachEventWhereItBelongs) {
  Start("Spam, Eggs");
  ZORFirebaseHandler::Initialize();
  game.Step();

  ZORAnalyticsManager::LogEvent(Services::FlurryAndTD, "X", {{"a", "1"}, {"parameter_b", "2"}});
  EXPECT_EQ(Latest("TreasureData", "X"), R"({"parameter_a":"1","parameter_b":"2","td_session_event":"X"})");
  EXPECT_EQ(Latest("Firebase", "X") + Latest("AppsFlyer", "X"), "");
  EXPECT_EQ(Reports::Sent("Crashlytics").back().content.AsText(), "[Analytics] X");

  ZORAnalyticsManager::LogEvent(Services::FirebaseAndAppsFlyer, "Y", {{"a", "1"}});
  EXPECT_EQ(Latest("Firebase", "Y") + Latest("AppsFlyer", "Y"), R"({"a":"1"}{"a":"1"})");
  EXPECT_EQ(Latest("TreasureData", "Y"), "");

  for (const char* blocked : {"Spam", "Eggs"}) {
    ZORAnalyticsManager::LogEvent(Services::All, blocked);
    EXPECT_EQ(Latest("TreasureData", blocked) + Latest("Firebase", blocked), "");
  }
  ZORAnalyticsManager::LogEventWithTypedParameters(Services::FirebaseAndTD, "Typed", {{"n", 12}, {"f", true}});
  EXPECT_EQ(Latest("Firebase", "Typed"), R"({"n":12,"f":true})");
  EXPECT_EQ(Latest("TreasureData", "Typed"), R"({"parameter_n":12,"parameter_f":true,"td_session_event":"Typed"})");

  ZORAnalyticsManager::FirePopupClickedEvent("Sale", "No", {{"popup_name", "ignored"}, {"size", "2"}});
  EXPECT_EQ(Latest("TreasureData", "PopupClicked"),
            R"({"parameter_popup_name":"Sale","parameter_popup_option":"No","parameter_size":"2",)"
            R"("td_session_event":"PopupClicked"})");
}

TEST_F(AnalyticsManagerTest, AServiceCanBeSwitchedOffRemotely) {
  Start("", false);
  ZORAnalyticsManager::LogEvent(Services::FirebaseAndAppsFlyer, "Y");
  EXPECT_EQ(Latest("Firebase", "Y"), "{}");
  EXPECT_EQ(Latest("AppsFlyer", "Y"), "");
  const auto analytics = ZORAnalyticsManager::instance();
  EXPECT_FALSE(analytics->AreAnalyticsServicesEnabled({Services::Firebase, Services::AppsFlyer}));
}

TEST_F(AnalyticsManagerTest, WhoAsksWhileOthersAreAnsweredIsAnsweredToo) {
  Start();
  const auto analytics = ZORAnalyticsManager::instance();
  EXPECT_EQ(analytics->advertisingID(), "00000000-0000-0000-0000-000000000000");
  int answers = 0;
  analytics->RefreshAdvertisingIDAsync(
      {analytics, [&] {
         ++answers;
         analytics->AddCallbackForAdvertisingIdFetched({analytics, [&] { ++answers; }});
         analytics->RefreshAdvertisingIDAsync({analytics, [&] { ++answers; }});
         throw std::runtime_error("no");
       }});
  game.Run(0.2);
  EXPECT_EQ(answers, 3);
}

}  // namespace
}  // namespace ZOR

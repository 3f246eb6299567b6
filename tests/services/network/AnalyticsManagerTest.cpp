#include "services/network/ZORAnalyticsManager.h"

#include "app/ZORLinkManager.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/render/Screen.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORTimeSpan.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/ReportedEvent.h"
#include "services/network/ZORAppsFlyerManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"
#include "services/network/ZORFirebaseHandler.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;
using Services = AnalyticsServices;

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
    ZORFirebaseHandler::Initialize();
    game.Run(8.0);  // on the first day, attribution starts some seconds late
  }
  static engine::Json Content(const char* service, const char* event) {
    const auto sent = Reports::Sent(service, event);
    return sent.empty() ? engine::Json() : sent.back().content;
  }
  static std::string Latest(const char* service, const char* event) {
    const engine::Json content = Content(service, event);
    return content.isNull() ? "" : content.ToText();
  }
  static std::string Own(const char* event) { return OwnPartOf(Content("TreasureData", event)); }

  Game game;
};

TEST_F(AnalyticsManagerTest, TheCrashReporterGetsTheLatestLinesFromBeforeItsStart) {
  constexpr int kLines = 10'000;
  for (int i = 0; i < kLines; ++i) ZORFirebaseCrashlyticsHandler::Log(std::to_string(i));
  ZORFirebaseCrashlyticsHandler::SetCustomKey("key", "value");
  ZORFirebaseHandler::AddOnFirebaseInitializedListener(
      engine::Callback<>(&ZORFirebaseCrashlyticsHandler::OnFirebaseInitialized));
  ZORFirebaseHandler::Initialize();
  Phone::Settle();
  game.Step();
  const auto lines = Reports::Sent("Crashlytics", "Log");
  ASSERT_FALSE(lines.empty());
  EXPECT_LT(lines.size(), 1000u);
  EXPECT_EQ(lines.back().content.AsText(), std::to_string(kLines - 1));
  EXPECT_EQ(Reports::Sent("Crashlytics", "SetCustomKey").size(), 1u);
}

TEST_F(AnalyticsManagerTest, SendsEachEventWhereItBelongs) {
  Start("Spam, Eggs");

  ZORAnalyticsManager::LogEvent(Services::FlurryAndTD, "X", {{"a", "1"}, {"parameter_b", "2"}});
  EXPECT_EQ(Own("X"), R"({"parameter_a":"1","parameter_b":"2","td_session_event":"X"})");
  EXPECT_EQ(Latest("Firebase", "X") + Latest("AppsFlyer", "X"), "");
  EXPECT_EQ(Reports::Sent("Crashlytics").back().content.AsText(), "[Analytics] X");

  ZORAnalyticsManager::LogEvent(Services::FirebaseAndAppsFlyer, "Y", {{"a", "1"}});
  EXPECT_EQ(Latest("Firebase", "Y") + Latest("AppsFlyer", "Y"), R"({"a":"1"}{"a":"1"})");
  EXPECT_EQ(Latest("TreasureData", "Y"), "");

  for (const char* blocked : {"Spam", "Eggs"}) {
    ZORAnalyticsManager::LogEvent(Services::All, blocked);
    EXPECT_EQ(Latest("TreasureData", blocked) + Latest("Firebase", blocked), "");
  }
  ZORAnalyticsManager::LogEventWithTypedParameters(Services::FirebaseAndTD, "Two words", {{"n", 12}, {"2nd", 2}});
  EXPECT_EQ(Latest("Firebase", "Two_words"), R"({"n":12})");
  ZORAnalyticsManager::LogEventWithTypedParameters(Services::FirebaseAndTD, "Flag", {{"f", true}});
  EXPECT_EQ(Latest("Firebase", "Flag"), "") << "that service takes none";
  EXPECT_EQ(Own("Flag"), R"({"parameter_f":true,"td_session_event":"Flag"})");

  ZORAnalyticsManager::FirePopupClickedEvent("Sale", "No", {{"popup_name", "ignored"}, {"size", "2"}});
  EXPECT_EQ(Own("PopupClicked"), R"({"parameter_popup_name":"Sale","parameter_popup_option":"No","parameter_size":"2",)"
                                 R"("td_session_event":"PopupClicked"})");
}

TEST_F(AnalyticsManagerTest, EveryEventSaysWhoPlays) {
  Start();
  ZORAnalyticsManager::LogEvent(Services::TreasureData, "X");
  const int64_t number = Content("TreasureData", "X")["eventsequence"].AsWhole();
  ZORAnalyticsManager::LogEvent(Services::TreasureData, "X");
  const engine::Json event = Content("TreasureData", "X");
  EXPECT_EQ(event["eventsequence"].AsWhole(), number + 1);
  EXPECT_EQ(event["DataSource_Name"].AsText(), "BOTH_TD_KSES_ON");
  EXPECT_EQ(event["device_width"].AsWhole(), engine::Screen::width());
  EXPECT_EQ(event["setting_sounds"].AsText(), "On");
  EXPECT_EQ(event["limit_ad_tracking"].AsFlag(true), !ZORAnalyticsManager::instance()->advertisingTrackingLimited())
      << "the service knows it the other way round";
  EXPECT_FALSE(event.Has("parameter_af_status")) << "not known yet";
  for (const auto& [key, value] : event.members()) EXPECT_FALSE(value.isNull()) << key;
}

TEST_F(AnalyticsManagerTest, EachMilestoneIsToldOnce) {
  using Type = ZORConversionEventType;
  Start();
  const auto told = [](const char* name) {
    return Reports::Sent("Firebase", name).size() * 100 + Reports::Sent("AppsFlyer", name).size() * 10 +
           Reports::Sent("TreasureData", name).size();
  };
  for (int32_t i = 0; i < 2; ++i) {
    for (const int32_t games : {11, 12}) ZORConversionValueAnalytics::LogEvent(Type::GamesDealt, games);
    ZORConversionValueAnalytics::LogEvent(Type::PaidInterstitialAndRVImpression, 30);
  }
  EXPECT_EQ(told("games_dealt_11"), 0u);
  EXPECT_EQ(told("games_dealt_12"), 110u);
  EXPECT_EQ(told("paid_imp_30"), 111u) << "the game's own, for both kinds of impressions";
  ZORConversionValueAnalytics::LogEventWithNameOverride(Type::GamesDealt, 14, "two_weeks");
  ZORConversionValueAnalytics::LogEvent(Type::GamesDealt, 14);
  EXPECT_EQ(told("two_weeks"), 110u);
  EXPECT_EQ(told("games_dealt_14"), 0u) << "it has been told";

  ZORDictionaryStorage saved;
  ZORAnalyticsManager::instance()->SaveMyData(saved);
  EXPECT_EQ(saved.GetString("CVA_gamesDealt_LoggedValues", ""), "12 14 ");

  const engine::DateTime install(2025, 6, 1, 23);
  const auto analytics = ZORAnalyticsManager::instance();
  analytics->FireDailyAnalyticsEvents({install, install.AddDays(2)});
  EXPECT_EQ(told("ThirdDay"), 0u);
  for (int32_t i = 0; i < 2; ++i) analytics->FireDailyAnalyticsEvents({install, install.AddDays(2).AddHours(2)});
  EXPECT_EQ(told("ThirdDay"), 110u);
}

TEST_F(AnalyticsManagerTest, ALinkThatBroughtThePlayerIsFollowedOnce) {
  using OpenType = DeeplinkOpenType;
  const auto followed = [](OpenType type, ZORLinkParameters parameters) {
    std::string text;
    for (const auto& [key, value] : ZORAppsFlyerManager::GetDeeplinkParameters(type, std::move(parameters))) {
      text += key + "=" + value.AsText() + " ";
    }
    return text;
  };
  EXPECT_EQ(followed(OpenType::AppsFlyer_Direct, {{"deep_link_value", "xyz"}, {"link", "quarrow://a?c=abc&welcome"}}),
            "deep_link_value=xyz link=quarrow://a?c=abc&welcome c=xyz welcome= ");
  EXPECT_EQ(followed(OpenType::AppsFlyer_Deferred_UDL, {{"campaign", "spring"}, {"x", ""}}),
            "campaign=spring c=spring ");

  std::shared_ptr<engine::JavaProxy> library;
  Phone::Answer("attribution.AttributionLibrary", "init", [&](const engine::JavaCall& call) {
    library = call.Argument<std::shared_ptr<engine::JavaProxy>>(2);
    return nullptr;
  });
  Start();
  ASSERT_TRUE(library);
  library->Invoke("onConversionDataSuccess",
                  {R"({"af_status":"Non-organic","campaign":"spring","is_first_launch":true,"deep_link_value":"a"})"});
  game.Step();
  EXPECT_EQ(ZORLinkManager::instance()->currentDeeplinkOpenType(), OpenType::AppsFlyer_Deferred_GCD);
  library->Invoke("onDeepLinking", {"FOUND", true, R"({"deep_link_value":"a"})"});
  game.Step();
  EXPECT_EQ(ZORLinkManager::instance()->currentDeeplinkOpenType(), OpenType::AppsFlyer_Deferred_GCD);
  EXPECT_EQ(Content("TreasureData", "GetConversionData")["parameter_dl_value"].AsText(), "a");
  EXPECT_EQ(Content("TreasureData", "GetConversionData")["parameter_af_campaign"].AsText(), "spring");
}

TEST_F(AnalyticsManagerTest, AServiceCanBeSwitchedOffRemotely) {
  Start("", false);
  ZORAnalyticsManager::LogEvent(Services::FirebaseAndAppsFlyer, "Y");
  EXPECT_EQ(Latest("Firebase", "Y"), "{}");
  EXPECT_EQ(Latest("AppsFlyer", "Y"), "");
  const auto analytics = ZORAnalyticsManager::instance();
  EXPECT_FALSE(analytics->AreAnalyticsServicesEnabled({Services::Firebase, Services::AppsFlyer}));
}

TEST_F(AnalyticsManagerTest, ARequestDuringAnAnswerIsAnsweredToo) {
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

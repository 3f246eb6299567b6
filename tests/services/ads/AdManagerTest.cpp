#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowAdManager.h"
#include "services/ads/ZORAdParamsProvider.h"

namespace ZOR {
namespace {

using engine::Phone;

const std::string LIBRARY = "com.kestrine.advertising.EngineAdControl";

class AdManagerTest : public FreshGame {
 protected:
  AdManagerTest() : timers(Add<ZORTimerManager>()), ads(Add<QuarrowAdManager>()) {
    engine::Clock::Hold(engine::DateTime(2025, 6, 4, 12));
    Phone::Answer(LIBRARY, "new", [this](const engine::JavaCall& call) {
      listener = call.Argument<std::shared_ptr<engine::JavaProxy>>(1);
      return Phone::NewObject(LIBRARY);
    });
  }
  void Frame(float seconds = 0.02f) {
    engine::Frame::Run(seconds);
    timers->DoUpdate({seconds, seconds});
  }
  void Tell(const char* event) {
    listener->Invoke(event, {});
    Frame();
  }
  engine::Callback<> Write(char c) {
    return {ads, [this, c] { log += c; }};
  }
  bool DisplayAd() { return ads->DisplayAd(Write('s'), Write('f'), Write('n')); }

  const engine::Ref<ZORTimerManager> timers;
  const engine::Ref<QuarrowAdManager> ads;
  std::shared_ptr<engine::JavaProxy> listener;
  std::string log;
};

TEST_F(AdManagerTest, EveryRequestEndsInACallback) {
  EXPECT_FALSE(DisplayAd());
  EXPECT_EQ(log, "n") << "without a library";
  ads->InitializeAds(false);
  EXPECT_FALSE(DisplayAd());
  EXPECT_EQ(log, "nn") << "the library has none";
  Phone::Answer(LIBRARY, "displayAd",
                [](const engine::JavaCall&) -> engine::JavaValue { throw engine::JavaError("busy"); });
  EXPECT_FALSE(DisplayAd());
  EXPECT_EQ(log, "nnn") << "the library fails";

  Phone::Answer(LIBRARY, "displayAd", true);
  log.clear();
  EXPECT_TRUE(DisplayAd());
  EXPECT_FALSE(DisplayAd());
  EXPECT_EQ(log, "sn");
  EXPECT_TRUE(ads->ShouldIgnoreInputBelowAd());
  Tell("adDismissed");
  Tell("adDismissed");
  EXPECT_EQ(log, "snf");
  EXPECT_FALSE(ads->isShowingAd());
  EXPECT_EQ(ads->interstitialAdsShownLifetime(), 1);

  // The ad library doesn't report the end of the next two ads. The first ad ends when another ad is requested, and the
  // second ad ends by itself.
  log.clear();
  DisplayAd();
  engine::Clock::Wait(8.0);
  EXPECT_TRUE(DisplayAd());
  EXPECT_EQ(log, "sfs");
  for (int i = 0; i < 80; ++i) Frame(0.1f);
  EXPECT_EQ(log, "sfsf");
}

TEST_F(AdManagerTest, AnAdMayFollowAnother) {
  Phone::Answer(LIBRARY, "displayAd", true);
  ads->InitializeAds(false);
  ads->DisplayAd(Write('1'), {ads, [this] { DisplayAd(); }});
  Tell("adDismissed");
  EXPECT_EQ(log, "1s");
  Tell("adDismissed");
  EXPECT_EQ(log, "1sf");

  // The second request ends the first ad. The first ad's callback then starts another ad, so the second request is
  // refused.
  log.clear();
  ads->DisplayAd(Write('1'), {ads, [this] { DisplayAd(); }});
  engine::Clock::Wait(8.0);
  EXPECT_FALSE(ads->DisplayAd(Write('!'), Write('!'), Write('n')));
  Tell("adDismissed");
  EXPECT_EQ(log, "1snf");
}

TEST_F(AdManagerTest, ParametersArriveOnAnotherThread) {
  Phone::Answer(LIBRARY, "getAdparamInt", 60);
  const engine::Callback<> again = Write('a');
  ZORAdManager::RegisterOnAdParamsReadyCB(again);
  ZORAdManager::RegisterOnAdParamsReadyCB({ads, [this, again] {
                                             log += 'b';
                                             ZORAdManager::RegisterOnAdParamsReadyCB(Write('c'));
                                           }});
  ZORAdManager::RegisterOnAdParamsReadyCB(again);
  EXPECT_EQ(ZORAdManager::GetAdParamInt("seconds", 5), 5);
  ads->InitializeAds(false);
  std::thread([this] { listener->Invoke("adParamsReady", {}); }).join();
  EXPECT_EQ(log, "");
  EXPECT_FALSE(ZORAdManager::adParamsReceived());
  Frame();
  EXPECT_EQ(log, "bca");
  EXPECT_EQ(ZORAdManager::GetAdParamInt("seconds", 5), 60);
  ZORAdManager::RegisterOnAdParamsReadyCB(Write('!'));
  EXPECT_EQ(log, "bca!");
  Tell("adParamsReady");
  EXPECT_EQ(log, "bca!");
}

TEST_F(AdManagerTest, WithoutInternetItTriesAgain) {
  engine::Device::facts().reachability = engine::Reachability::None;
  ads->InitializeAds(false);
  const auto first = listener;
  engine::Frame::Focus(true);
  for (int i = 0; i < 30; ++i) Frame(0.1f);
  EXPECT_EQ(listener, first);
  engine::Device::facts().reachability = engine::Reachability::Carrier;
  for (int i = 0; i < 30; ++i) Frame(0.1f);
  EXPECT_NE(listener, first);
  first->Invoke("adParamsReady", {});
  Frame();
  EXPECT_FALSE(ZORAdManager::adParamsReceived()) << "the old library isn't heard any more";
  const auto second = listener;
  for (int i = 0; i < 30; ++i) Frame(0.1f);
  EXPECT_EQ(listener, second);
}

TEST_F(AdManagerTest, NoAdFollowsARewardAtOnce) {
  ads->InitializeAds(false);
  struct Case {
    double secondsAgo;
    const char* errorInfo;
  };
  for (const Case& one : {Case{29.4, "Rewarded Cooldown: 29"}, Case{29.6, ""}}) {
    ZORDictionaryStorage saved;
    saved.SetDateTime("lastTimeRewarded", engine::Clock::UtcNow().AddSeconds(-one.secondsAgo));
    ads->LoadMyData(saved);
    ads->ClearAdStatus();
    EXPECT_EQ(ads->ShouldShowInterstitial(), one.errorInfo[0] == 0);
    EXPECT_EQ(ads->GetAdStatus() ? ads->GetAdStatus()->errorInfo : "", one.errorInfo);
  }
}

TEST_F(AdManagerTest, ReadsListsOfParameters) {
  using Provider = ZORAdParamsProvider;
  using List = std::vector<std::string>;
  EXPECT_EQ(Provider::AdParamArrayWrapperStringToArray(R"({"arraydata":["a","b"]})"), (List{"a", "b"}));
  for (const char* text : {"", "{}", "[", R"({"arraydata":"a"})"}) {
    EXPECT_EQ(Provider::AdParamArrayWrapperStringToArray(text), List()) << text;
  }
}

TEST_F(AdManagerTest, AVideoWithoutARewardIsNoInterstitial) {
  ads->InitializeAds(false);
  EXPECT_FALSE(ads->DisplayedIncentivizedAd(Write('s'), Write('f'), Write('n')));
  Phone::Answer(LIBRARY, "displayRewardedAd", true);
  EXPECT_TRUE(ads->DisplayedIncentivizedAd(Write('s'), Write('f'), Write('n')));
  EXPECT_EQ(ads->GetLastAdFlurryParams()["display_type"], "Rewarded");
  Tell("adDismissed");
  EXPECT_EQ(log, "nsf");
  EXPECT_EQ(ads->interstitialAdsShownLifetime(), 0);
}

TEST_F(AdManagerTest, EmptyReportsOfAdsAreNotSent) {
  ads->InitializeAds(false);
  const auto report = [this](const char* json) {
    listener->Invoke("logAdData", {json});
    Frame();
  };
  report(R"({"eventdata":[]})");
  report("{}");
  EXPECT_TRUE(engine::Reports::Sent("TreasureData", "AdData").empty());
}

}  // namespace
}  // namespace ZOR

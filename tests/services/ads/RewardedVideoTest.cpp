#include <gtest/gtest.h>

#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "services/ads/ZORAdManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using engine::Phone;
using engine::Reports;

const std::string LIBRARY = "com.kestrine.advertising.EngineAdControl";

class RewardedVideoTest : public testing::Test {
 protected:
  // The phone's library has two kinds of videos, but only the second kind is available. The test says how each video
  // ends.
  void UseFullPhone() {
    Phone::Answer(LIBRARY, "new", [this](const engine::JavaCall& call) {
      listener = call.Argument<std::shared_ptr<engine::JavaProxy>>(1);
      return Phone::NewObject(LIBRARY);
    });
    Phone::Answer(LIBRARY, "getRewardedTierNames", R"({"arraydata":["a","b",3]})");
    Phone::Answer(LIBRARY, "displayRewardedAdWithTierName",
                  [](const engine::JavaCall& call) { return call.Argument<std::string>(0) == "b"; });
    Phone::Answer(LIBRARY, "displayInternalRewardedAd", false);
    ads()->InitializeAds(true);
  }
  static engine::Ref<ZORAdManager> ads() { return ZORAdManager::instance(); }

  engine::Callback<> Write(char c) {
    return {ads(), [this, c] { log += c; }};
  }
  bool Request(const char* tier = "") {
    game.Run(1.1);  // an earlier request would count as a double tap
    return ads()->DisplayRewardedVideo({.onAdShowStarted = Write('s'),
                                        .onAdRewarded = Write('r'),
                                        .onAdSkipped = Write('k'),
                                        .onNoAdShown = Write('n'),
                                        .adEventParams = {{"shop", "pieces", 3}},
                                        .tierName = tier});
  }
  void Tell(const char* event, engine::JavaArguments arguments = {}) {
    listener->Invoke(event, std::move(arguments));
    game.Step();
  }
  static engine::Json Latest(const char* event) {
    const auto sent = Reports::Sent("TreasureData", event);
    return sent.empty() ? engine::Json() : sent.back().content;
  }

  AlmostWonGame game;
  std::shared_ptr<engine::JavaProxy> listener;
  std::string log;
};

TEST_F(RewardedVideoTest, WithoutAdsAnOfferIsAGift) {
  EXPECT_TRUE(Request());
  EXPECT_FALSE(ads()->DisplayRewardedVideo({.onAdRewarded = Write('!')})) << "a second tap";
  Phone::Settle();
  game.Step();
  EXPECT_EQ(log, "sr");
  EXPECT_FALSE(ads()->IsAdDisplayOrRewardProcessing());
  EXPECT_FALSE(ads()->ShouldShowInterstitial()) << "not so soon";
  EXPECT_EQ(game.logic()->statisticsBase()->GetSingleIntRecord(ZORStatistics::STAT_LIFETIME_RV_WATCHED)->value(), 1);
  const engine::Json event = Latest("RVRewarded");
  EXPECT_EQ(event["parameter_Reward_Detail"].AsText(), "pieces_3");
  EXPECT_EQ(event["parameter_Gained_Reward"].AsWhole(), 3);
  EXPECT_EQ(event["parameter_rv_event_tier"].AsText() + event["parameter_AdSource"].AsText(),
            "InternalVideoInternalVideo");
  EXPECT_FALSE(Latest("RVCompleted").isNull());
}

TEST_F(RewardedVideoTest, AVideoIsRewardedSkippedOrFails) {
  UseFullPhone();
  EXPECT_TRUE(Request());
  Tell("adDismissed");
  Tell("adRewarded", {0});
  EXPECT_EQ(log, "sr");
  EXPECT_EQ(Latest("RVRewarded")["parameter_rv_event_tier"].AsText(), "b");

  log.clear();
  EXPECT_TRUE(Request());
  Tell("adRewarded", {2});
  EXPECT_EQ(log, "sk");

  log.clear();
  EXPECT_FALSE(Request("a"));
  EXPECT_EQ(log, "n");
  EXPECT_EQ(Latest("RVFailed")["parameter_Failed_Reason"].AsText(), "Tiers: a, b failed.");

  log.clear();
  EXPECT_TRUE(Request());
  Tell("adDismissed");
  game.Run(8.0);
  EXPECT_EQ(log, "sn") << "it went, and no word of it came";
  EXPECT_FALSE(ads()->IsAdDisplayOrRewardProcessing());
}

TEST_F(RewardedVideoTest, AVideoThatNeverEndsBlocksNothing) {
  UseFullPhone();
  Phone::Answer(LIBRARY, "isAdDisplaying", true);
  EXPECT_TRUE(Request());
  game.Run(9.0);
  EXPECT_TRUE(ads()->IsAdDisplayOrRewardProcessing());
  Phone::Answer(LIBRARY, "isAdDisplaying", false);
  EXPECT_FALSE(ads()->IsAdDisplayOrRewardProcessing());
  EXPECT_TRUE(Request());
  Tell("adRewarded", {0});
  Tell("adRewarded", {0});
  EXPECT_EQ(log, "ssr") << "only the latest is paid";

  // After the clock was set back, the next video isn't delayed.
  log.clear();
  EXPECT_TRUE(Request());
  engine::Clock::Wait(-86'400.0);
  EXPECT_FALSE(ads()->ShouldIgnoreInputBelowAd());
  EXPECT_TRUE(Request());
  Tell("adRewarded", {0});
  EXPECT_EQ(log, "ssr");
}

// A player who has solved all challenges so far is offered tomorrow's.
TEST_F(RewardedVideoTest, TheChallengeOfTomorrowIsAGift) {
  const engine::DateTime today(2025, 6, 4);
  const auto challenges = ZORDailyChallengesManager::instance();
  for (int32_t daysAgo = 0; daysAgo < 400; ++daysAgo) {
    challenges->SetDataForDay(today.AddDays(-daysAgo), ZORDailyChallengeStatus::CompletedLate, 0, 60, 40);
  }
  const auto deal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, today);
  deal->LoadEncodedDealOrder(game.logic()->currDealBase()->GetEncodedDealOrder());
  game.logic()->DealGame(deal, false);
  game.Run(3.0);
  game.WinToResults();
  game.Run(3.0);
  game.Tap("Button1");  // refuses reminders
  game.Run(1.0);
  game.Tap("Next");
  game.Run(1.0);
  game.SavePicture("offer of tomorrow");
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([this, today] {
    Phone::Settle();
    const auto now = game.logic()->currDealBase();
    return now->date() == today.AddDays(1) && game.logic()->gameState() == ZORGameLogic::State::Normal;
  }));
  EXPECT_FALSE(Latest("RVRewarded").isNull());
  EXPECT_FALSE(ZAVUIManager::instance()->IsResultsUIShowing());
}

TEST_F(RewardedVideoTest, WithoutInternetThePlayerIsTold) {
  engine::Device::facts().reachability = engine::Reachability::None;
  EXPECT_FALSE(Request());
  EXPECT_EQ(log, "");
  EXPECT_TRUE(ZAVUIManager::instance()->GetTopDisplayedView());
}

}  // namespace
}  // namespace ZOR

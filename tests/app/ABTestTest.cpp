#include <map>

#include "app/ZAVABTestManager.h"
#include "engine/core/Random.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"
#include "quarrow/QuarrowAdManager.h"

namespace ZOR {
namespace {

constexpr const char* ADS = "com.kestrine.advertising.EngineAdControl";

// The game has one A/B test with two buckets, "plain" and "bold".
class ABTestTest : public FreshGame {
 protected:
  ABTestTest() {
    config->testName = "Cards";
    config->buckets = {{.id = 0, .weight = 0.5f, .name = "plain"}, {.id = 1, .weight = 0.5f, .name = "bold"}};
    config->bucketSelectedAnalyticEvent = "ab_Cards";
  }
  // Starts the game with the files of earlier starts. A link may have opened the game.
  std::shared_ptr<ZAVABTest> Start(bool isNew, const std::string& link = {}) {
    Restart();
    Add<StillApp>();
    engine::Phone::Answer(ADS, "getAdparamInt", [this](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "ABTestState" ? collapse : call.Argument<int32_t>(1);
    });
    const auto tests = Add<ZAVABTestManager>();
    if (!link.empty()) tests->HandleLaunchUrl("AB_CARDS", link);
    tests->LoadMyData(store);
    const auto test = tests->CreateABTest(config.get());
    test->LoadMyData(store);
    Add<QuarrowAdManager>()->InitializeAds(false);
    tests->DoFirstUpdate();
    tests->InitializeTests(isNew);
    while (!ZORAdManager::adParamsReceived()) {
      engine::Phone::Settle();
      engine::Frame::Run(0.1);
    }
    tests->SaveMyData(store);
    return test;
  }
  static std::string BucketOf(const std::shared_ptr<ZAVABTest>& test) {
    return test->GetBucket() ? test->GetBucket()->name : "none";
  }

  const std::shared_ptr<ZAVABTestScriptableObject> config = engine::Make<ZAVABTestScriptableObject>();
  int32_t collapse = 0;
  ZORDictionaryStorage store;
};

TEST_F(ABTestTest, APlayerKeepsTheBucketUntilTheTestIsDecided) {
  std::map<std::string, int> buckets;
  for (int player = 0; player < 200; player++) {
    store = {};
    buckets[BucketOf(Start(true))]++;
  }
  EXPECT_EQ(buckets.size(), 2u);
  EXPECT_GT(buckets["bold"], 60);
  EXPECT_GT(buckets["plain"], 60);

  const std::string own = BucketOf(Start(false));
  for (int day = 0; day < 5; day++) EXPECT_EQ(BucketOf(Start(false)), own);
  collapse = own == "plain" ? 2 : 1;
  EXPECT_EQ(BucketOf(Start(false)), own) << "not in the middle of a session";
  const auto decided = Start(false);
  EXPECT_NE(BucketOf(decided), own);
  EXPECT_TRUE(decided->IsCollapsed());
}

TEST_F(ABTestTest, ALinkPutsThePlayerIntoTheBucketThatItNames) {
  config->targetedUserTypes = ZAVABUserTypes::New;
  EXPECT_EQ(BucketOf(Start(false)), "none");
  for (const char* name : {"bold", "plain", "bold"}) EXPECT_EQ(BucketOf(Start(false, name)), name);
  EXPECT_EQ(BucketOf(Start(false)), "bold");
  config->allowBucketingViaLaunchUrl = false;
  EXPECT_EQ(BucketOf(Start(false, "plain")), "bold");
}

}  // namespace
}  // namespace ZOR

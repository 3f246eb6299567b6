#include "care/ZORSurveyPrompter.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"

namespace ZOR {
namespace {

// The survey invites the buckets "red" and "green" of an A/B test, and has a page of its own for "green".
TEST(SurveyTest, GoesToTheBucketsThatAreInvited) {
  ScreenGame game;
  engine::SceneObject::Create("App")->AddComponent<StillApp>();
  engine::Device::facts().language = engine::SystemLanguage::English;
  for (const auto& [bucket, page] :
       {std::pair("red", "https://all"), {"green", "https://green"}, {"blue", ""}, {"", ""}}) {
    ZORSurveyData survey{.url = "https://all",
                         .requiredFirebaseBucketGroup = "colours",
                         .requiredFirebaseTestNames = {"red", "green"},
                         .firebaseOverrideUrls = {"", "https://green"}};
    if (*bucket) survey.firebaseABTests["colours"] = bucket;
    const auto prompter =
        engine::Make<ZORSurveyPrompter>(engine::Function<ZORSurveyData()>([survey] { return survey; }));
    EXPECT_EQ(prompter->AttemptToShowSurveyPrompt(), *page != 0) << bucket;
    if (!*page) continue;
    game.Settle();
    game.Tap("Button2");
    game.Settle();
    EXPECT_EQ(engine::Device::openedLinks().back(), page) << bucket;
  }
}

}  // namespace
}  // namespace ZOR

#include "care/ZORAppRater.h"

#include "app/ZORGameManagerBase.h"
#include "care/ZORSurveyPrompter.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"

namespace ZOR {
namespace {

using engine::StoreReview;
using engine::StoreReviewError;

class AppRaterTest : public testing::Test {
 protected:
  AppRaterTest() {
    On(0);
    rater->LoadMyData(empty);
    rater->SetupWithListOfPromptDays(3, 365, {3, 7, 14});
  }
  void On(double day) { engine::Clock::Hold(engine::DateTime(2030, 1, 1, 12).AddDays(day)); }
  bool IsAsked(double day) {
    On(day);
    const bool isAsked = rater->Show();
    game.Settle();
    game.Run(0.3);  // waits for the store's answer
    return isAsked;
  }

  ScreenGame game;
  ZORDictionaryStorage empty;
  std::shared_ptr<ZORAppRater> rater = engine::Make<ZORAppRater>();
};

TEST_F(AppRaterTest, AsksOnceAStageAndAgainAfterAYear) {
  for (const auto& [day, isAsked] : {std::pair(2.0, false),
                                     {3.0, true},
                                     {4.0, false},
                                     {7.0, true},
                                     {15.0, true},
                                     {16.0, false},
                                     {379.0, false},
                                     {381.0, false},
                                     {384.0, true}}) {
    EXPECT_EQ(IsAsked(day), isAsked) << day;
  }
  EXPECT_EQ(StoreReview::timesShown(), 4);
  EXPECT_FALSE(game.ui()->WillAnyViewBeShowing());
}

TEST_F(AppRaterTest, WhereTheStoreFailsTheGameAsksAndTakesNoForAnAnswer) {
  StoreReview::storeAnswers(StoreReviewError::ErrorRequestingFlow, StoreReviewError::NoError);
  EXPECT_TRUE(IsAsked(3));
  ASSERT_TRUE(game.ui()->WillAnyViewBeShowing());
  game.Tap("CheckBox");
  game.Tap("Button1");
  game.Settle();
  EXPECT_FALSE(IsAsked(8));
  EXPECT_TRUE(IsAsked(3 + 365 + 1) == false && IsAsked(3 + 365 + 1 + 3)) << "another year";
}

TEST_F(AppRaterTest, AGameMayReplaceTheStoresRating) {
  StoreReview::storeAnswers(StoreReviewError::ErrorRequestingFlow, StoreReviewError::NoError);
  int timesRated = 0, timesDismissed = 0;
  rater->messageBoxConfig().customRateAction = engine::Callback<>([&] { timesRated++; });
  rater->onDismissedCallback = engine::Callback<>([&] { timesDismissed++; });
  EXPECT_TRUE(IsAsked(3));
  game.Tap("Button2");
  game.Settle();
  EXPECT_EQ(timesRated, 1);
  EXPECT_EQ(timesDismissed, 1);
}

TEST_F(AppRaterTest, ASurveyInvitesTwiceUnlessItIsTaken) {
  engine::SceneObject::Create("App")->AddComponent<StillApp>();
  ZORSurveyData survey{.url = "https://survey.example/1"};
  const auto prompter = engine::Make<ZORSurveyPrompter>(engine::Function<ZORSurveyData()>([&] { return survey; }));
  const auto isInvited = [&](double day, const char* answer) {
    On(day);
    const bool isShown = prompter->AttemptToShowSurveyPrompt();
    game.Settle();
    if (isShown) game.Tap(answer);
    game.Settle();
    return isShown;
  };
  EXPECT_TRUE(isInvited(10, "Button1"));
  EXPECT_FALSE(isInvited(12, "Button1"));
  EXPECT_TRUE(isInvited(13, "Button1"));
  EXPECT_FALSE(isInvited(20, "Button1"));
  survey.version = 2;
  EXPECT_TRUE(isInvited(21, "Button2"));
  EXPECT_EQ(engine::Device::openedLinks().back(), survey.url);
  EXPECT_FALSE(isInvited(30, "Button1"));
  survey.version = 3;
  engine::Device::facts().language = engine::SystemLanguage::French;
  EXPECT_FALSE(isInvited(40, "Button1"));
}

}  // namespace
}  // namespace ZOR

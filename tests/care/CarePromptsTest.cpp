#include "app/ZORDarkModePrompt.h"
#include "app/ZORDisableDarkModePrompt.h"
#include "app/ZORThemeEventSpecifications.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORThreadManager.h"
#include "care/ZORAppRater.h"
#include "care/ZORHelpshiftProvider.h"

#include "care/ZORSurveyPrompter.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/SupportChat.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "quarrow/QuarrowNotificationManager.h"

namespace ZOR {
namespace {

class Chat final : public ZORHelpshiftProvider {
 protected:
  void ReceivedCustomerServiceResponseNotification(int32_t) override {}
  void ViewedResponse() override {}
};

void OfferSeason(int32_t month) {
  const auto events = engine::Make<ZORThemeEvents>();
  static std::shared_ptr<ZORThemeEvents> held;  // the open message needs this object
  held = events;
  events->themeEventSpecs(engine::Assets::Load<ZORThemeEventSpecifications>("settings/Seasons"));
  events->ShowThemeEventMessageboxForEventPeriod(*events->GetThemeEventForDate(engine::DateTime(2025, month, 25)));
}

void EndChat(engine::NotificationPermission permission) {
  engine::Notifications::permission(permission);
  for (const char* event : {"conversationStart", "helpshiftSessionEnded"}) engine::SupportChat::Tell(event);
}

void AskForStars() {
  static std::shared_ptr<ZORAppRater> rater;
  rater = engine::Make<ZORAppRater>();
  engine::StoreReview::storeAnswers(engine::StoreReviewError::PlayStoreNotFound, engine::StoreReviewError::NoError);
  ZORDictionaryStorage empty;
  rater->LoadMyData(empty);
  rater->SetupWithListOfPromptDays(3, 365, {0});
  EXPECT_TRUE(rater->Show());
}

void InviteToSurvey() {
  static std::shared_ptr<ZORSurveyPrompter> prompter;
  engine::Device::facts().language = engine::SystemLanguage::English;
  prompter = engine::Make<ZORSurveyPrompter>(
      engine::Function<ZORSurveyData()>([] { return ZORSurveyData{.url = "https://survey.example/1"}; }));
  EXPECT_TRUE(prompter->AttemptToShowSurveyPrompt());
}

struct Prompt {
  const char* name;
  void (*show)();
};
const Prompt PROMPTS[] = {
    {"spring", [] { OfferSeason(4); }},
    {"winter", [] { OfferSeason(12); }},
    {"dark mode", [] { engine::Make<ZORDarkModePrompt>()->ShowDarkModeMessageBox(); }},
    {"bright mode", [] { engine::Make<ZORDisableDarkModePrompt>()->ShowDisableDarkModeMessageBox(); }},
    {"stars", AskForStars},
    {"survey", InviteToSurvey},
    {"answers", [] { EndChat(engine::NotificationPermission::NotRequested); }},
    {"answers refused", [] { EndChat(engine::NotificationPermission::Denied); }},
    {"welcome", [] { ScreenGame::ui()->ShowWelcomeBackPopup(); }},
    {"quit", [] { ScreenGame::ui()->ShowQuitPopup(); }},
};

TEST(CarePromptsTest, FitEveryScreen) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("App")->AddComponent<StillApp>();
    engine::SceneObject::Create("Threads")->AddComponent<ZORThreadManager>();
    engine::SceneObject::Create("Notifications")->AddComponent<QuarrowNotificationManager>();
    engine::SceneObject::Create("Chat")->AddComponent<Chat>();
    game.Settle();
    for (const Prompt& prompt : PROMPTS) {
      prompt.show();
      game.Settle();
      EXPECT_TRUE(game.ui()->IsViewDisplayed()) << prompt.name;
      game.Check(std::string("care ") + prompt.name);
      game.ui()->DismissAllViewsImmediately();
      game.Settle();
    }
  });
}

}  // namespace
}  // namespace ZOR

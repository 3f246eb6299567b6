#include "app/ZORPrivacyPolicy.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORUpdateAppPrompt.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

constexpr const char* kLibrary = "com.kestrine.advertising.EngineAdControl";

// A start of the game on some day, with some remote parameters: which box comes up?
class StartupPromptsTest : public FreshGame {
 protected:
  std::string BoxAfterStart(double day, const std::string& terms = {}, int32_t version = 0,
                            const char* press = nullptr) {
    Game game("scenes/Start", {.width = 720, .height = 1280}, [&] {
      engine::Clock::Hold(engine::DateTime(2025, 6, 4, 12).AddDays(day));
      engine::Phone::Answer(kLibrary, "getAdparamString", [terms](const engine::JavaCall& call) {
        const bool isAsked = call.Argument<std::string>(0) == "TermsOfServiceUpdatePromptVersion" && !terms.empty();
        return isAsked ? terms : call.Argument<std::string>(1);
      });
      engine::Phone::Answer(kLibrary, "getAdparamInt", [version](const engine::JavaCall& call) {
        return call.Argument<std::string>(0) == "UpdatePromptVersionNumber" ? version : call.Argument<int32_t>(1);
      });
    });
    EXPECT_TRUE(
        game.RunUntil([] { return QuarrowGameManager::AsGM() && QuarrowGameManager::AsGM()->isInitialized(); }));
    game.Run(3.0);
    if (std::getenv("PICTURES")) game.SavePicture("start " + std::to_string(day));
    const auto box = game.Find("Title");
    const std::string title = box ? box->GetComponent<engine::Label>()->text() : "";
    if (press) {
      game.Tap(press);
      game.Run(1.0);
    }
    engine::Frame::Pause(true);
    return title;
  }
};

TEST_F(StartupPromptsTest, NewTermsHaveToBeAcceptedOnce) {
  EXPECT_EQ(BoxAfterStart(0, "2025", 0, "Close"), "") << "a new player has accepted those of today";
  EXPECT_EQ(BoxAfterStart(1, "2025"), "");
  EXPECT_EQ(BoxAfterStart(2, "2026"), "Quarrow Solitaire");
  EXPECT_EQ(BoxAfterStart(3, "2026", 0, "Button1"), "Quarrow Solitaire") << "nothing was accepted yet";
  EXPECT_EQ(BoxAfterStart(4, "2026"), "");
  EXPECT_EQ(BoxAfterStart(5), "") << "nothing is announced any more";
}

TEST_F(StartupPromptsTest, ANewVersionIsOfferedOnThreeDays) {
  BoxAfterStart(0, {}, 0, "Close");  // of the pages for new players
  const int32_t next = engine::Device::facts().appVersionCode + 1;
  for (const double day : {1.0, 2.0, 3.0}) {
    EXPECT_EQ(BoxAfterStart(day, {}, next, "Button1"), "Update available") << day;
    EXPECT_EQ(BoxAfterStart(day + 0.1, {}, next), "") << day;
  }
  EXPECT_EQ(BoxAfterStart(4, {}, next), "");
  EXPECT_EQ(BoxAfterStart(4.1, {}, next + 1, "Button2"), "Update available") << "a still newer one";
  EXPECT_EQ(BoxAfterStart(5, {}, next + 1), "");
  EXPECT_EQ(BoxAfterStart(6, {}, next - 1), "");
}

TEST_F(StartupPromptsTest, LooksRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("App")->AddComponent<StillApp>();
    const auto check = [&](const char* name) {
      game.Settle();
      game.Check(name);
      game.ui()->DismissAllViewsImmediately();
    };
    engine::Make<ZORPrivacyPolicy>()->ShowPrivacyPolicyMessageBox(nullptr);
    check("prompt privacy");
    engine::Make<ZORTermsOfServiceUpdatePrompt>()->Show();
    check("prompt terms");
    engine::Make<ZORUpdateAppPrompt>()->Show();
    check("prompt update");
  });
}

}  // namespace
}  // namespace ZOR

#include "events/core/ZOREventsHubManager.h"
#include "events/travel/JourneyGame.h"
#include "foundation/ZORDateTime.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

// Checks all screens of a journey on the smallest phone, in three languages and both orientations.
class JourneyScreens : public JourneyGame {
 public:
  JourneyScreens() { ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers(); }

  void InEachLanguage(const std::function<void()>& show) {
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      for (const engine::Screen::Device& screen : {engine::Screen::Device{720, 1280}, {1280, 720}}) {
        Resize(screen);
        name = engine::Format(" {0} {1}", screen.width, language);
        show();
      }
    }
  }
  void Look(const std::string& what) {
    Settle();
    EXPECT_EQ(ScreenGame::Flaws(), "") << what << name;
    SavePicture("journey " + what + name);
    ui()->DismissAllViewsImmediately();
    Run(0.2);
  }

 private:
  std::string name;
};

TEST(JourneyScreensTest, FitAllTexts) {
  JourneyScreens game;
  const engine::DateTime now = ZORDateTime::UtcNow(), end = game.event().GetEventEndTime().ToUniversalTime();
  game.InEachLanguage([&] {
    game.event().ResetEventProgress();
    EXPECT_TRUE(game.manager().AttemptToShowStartupPrompt());
    game.Look("begins");

    game.event().SetEventProgress(12);
    game.event().blockerDefinition().SetBlockerState(ZORSagaMapBlockerState::InProgress);
    game.event().blockerDefinition().SetBlockerUnblockTime(now.AddHours(11));
    game.manager().ShowEventView("Test");
    game.Settle();
    game.Tap("Level 13");
    game.Look("barrier");

    engine::Clock::Hold(end.AddHours(-23));
    EXPECT_TRUE(game.manager().AttemptToShowStartupPrompt());
    game.Look("ends soon");
    engine::Clock::Hold(now);
  });
  engine::Clock::Hold(end.AddSeconds(5));
  ASSERT_TRUE(game.RunUntil([&] { return !game.manager().activeEvent(); }));
  game.ui()->DismissAllViewsImmediately();
  game.manager().expiredEvent()->MarkEventAttempted();
  game.InEachLanguage([&] {
    game.manager().expiredEvent()->ResetEventEndedPopupSeenFlag();
    EXPECT_TRUE(game.manager().AttemptToShowEventExpiredPrompt());
    game.Look("has ended");
  });
}

}  // namespace
}  // namespace ZOR

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "engine/ui/Label.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventPlayfieldButtonToastConfig.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

QuarrowUIManager& UI() {
  return *QuarrowUIManager::gameInstance();
}

// The events' button is hidden from new players until they have found an event.
void EndLockout(const EventGame& game) {
  game.events->hub->RemoveEventLockoutForNewUsers();
  game.events->hub->UpdatePlayfieldButton();
}

ZOREventsPrompt PromptOf(const EventGame& game) {
  const auto event = game.events->deals->activeEvent();
  return {.title = ZORLocalization::Get(LocKey::ZOR::EVENTS_HUB_PROMPT_HEADER),
          .text = ZORLocalization::Get(LocKey::ZOR::EVENTS_HUB_PROMPT_DESCRIPTION),
          .image = event->eventDefinition()->eventPromptIcon(),
          .event = event,
          .showTimer = true,
          .play = {ZORLocalization::Get(LocKey::ZOR::PLAY_NOW)},
          .close = {ZORLocalization::Get(LocKey::ZOR::CLOSE)},
          .checkBoxText = ZORLocalization::Get(LocKey::ZOR::DAILY_CHALLENGE_IN_GAME_REMINDER_OPT_OUT)};
}

TEST(EventScreensTest, LookRightOnEveryScreen) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    EventGame game(shape);
    EndLockout(game);
    TestDealEventsManager& deals = *game.events->deals;
    deals.activeEvent()->SetEventProgress(4);
    for (const auto& manager : game.events->hub->eventManagers()) {
      if (const auto& event = manager->activeEvent()) event->rewardsStatus()->SetCurrentRewardStatusValue(1);
    }
    deals.activeEvent()->rewardsStatus()->SetNewlyEarned(true);
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      const auto check = [&](const char* what) {
        game.Run(1.0);
        const std::string name = engine::Format("events, {0}, {1}x{2}, {3}", what, shape.width, shape.height, language);
        EXPECT_EQ(ScreenGame::Flaws(), "") << name;
        game.SavePicture(name);
        UI().DismissAllViewsImmediately();
      };
      game.events->hub->ShowEventsHub();
      check("hub");
      game.events->hub->ShowEventsRewardCollection();
      check("badges");
      game.events->hub->ShowEventsPrompt(PromptOf(game));
      check("prompt");
      UI().ShowPlayMenu();
      check("menu");
      for (const bool isRightHanded : {true, false}) {
        QuarrowGameManager::AsGM()->SetRightHandMode(isRightHanded);
        game.events->hub->UpdatePlayfieldButton();
        UI().EnqueueToast(ZORToastManagerToastType::EventPlayfieldButton,
                          engine::Make<ZOREventPlayfieldButtonToastConfig>(
                              &deals, ZORLocalization::Get(LocKey::ZOR::EVENTS_HUB_PROMPT_DESCRIPTION)));
        check(isRightHanded ? "button" : "button for left hands");
        UI().DismissCurrentToast(true);
        game.Run(0.5);
      }
    }
  }
}

// The badge was won on 31 December, and the player sees it in the new year.
TEST(EventScreensTest, ANewBadgeIsShownInItsOwnYear) {
  EventGame game;
  EndLockout(game);
  const auto& status = game.events->deals->activeEvent()->rewardsStatus();
  status->SetCurrentRewardStatusValue(1);
  status->SetNewlyEarned(true);
  status->SetRewardEarnedDateTime({2024, 12, 31, 12});
  game.events->hub->ShowEventsRewardCollection();
  game.Run(1.0);
  const auto screen = UI().GetShowingUI<ZOREventsRewardCollectionController>();
  EXPECT_EQ(screen->currentlyDisplayedElement()->rewardScreenYearText->text(), "2024");
}

TEST(EventScreensTest, StayRightWhenTheDeviceTurnsAndTheirEventEnds) {
  struct Screen {
    void (*open)(const EventGame& game);
    bool staysOpen = true;
  };
  for (const Screen& screen :
       {Screen{[](const EventGame& game) { game.events->hub->ShowEventsHub(); }},
        Screen{[](const EventGame& game) { game.events->hub->ShowEventsRewardCollection(); }},
        Screen{[](const EventGame& game) { game.events->hub->ShowEventsPrompt(PromptOf(game)); }, false}}) {
    EventGame game;
    EndLockout(game);
    const auto event = game.events->deals->activeEvent();
    event->rewardsStatus()->SetCurrentRewardStatusValue(1);
    screen.open(game);
    game.Run(1.0);
    game.Resize({.width = 1920, .height = 1080});
    game.Run(0.5);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    engine::Clock::Hold(event->GetEventEndTime().AddSeconds(2).ToUniversalTime());
    game.Run(3.0);
    EXPECT_FALSE(game.events->deals->activeEvent());
    EXPECT_EQ(UI().IsViewDisplayed(), screen.staysOpen) << "nobody is thrown out, but what a prompt offers has gone";
    EXPECT_EQ(ScreenGame::Flaws(), "");
  }
}

TEST(EventScreensTest, TheButtonsBubbleCoversNoScreen) {
  EventGame game;
  EndLockout(game);
  const auto type = ZORToastManagerToastType::EventPlayfieldButton;
  UI().EnqueueToast(type, engine::Make<ZOREventPlayfieldButtonToastConfig>(game.events->deals.get(), "Text"));
  game.Run(1.0);
  EXPECT_TRUE(UI().IsToastOfTypeQueuedOrShowing(type));
  game.PressKey(engine::Key::N);
  game.Run(0.1);
  EXPECT_TRUE(UI().IsViewDisplayed());
  EXPECT_FALSE(UI().IsToastOfTypeQueuedOrShowing(type));
}

TEST(EventScreensTest, TheHubCanBeOpenedAgainWhileItCloses) {
  EventGame game;
  game.events->hub->ShowEventsHub();
  game.Run(1.0);
  game.Tap("Close");
  game.Step();
  game.events->hub->ShowEventsHub();
  game.Run(1.0);
  EXPECT_TRUE(game.events->hub->IsEventsHubDisplayed());
  EXPECT_TRUE(Game::Find("PlayFirst"));
}

TEST(EventScreensTest, AnIdleFrameWithEventsAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  EventGame game;
  EndLockout(game);
  game.events->deals->DealNextEventGame();
  game.Run(4.0);
  const auto twoFrames = [&game] {
    game.Step();
    game.Step();
  };
  ASSERT_TRUE(game.events->hub->GetPlayfieldButtonRectTransform());
  EXPECT_EQ(AllocationsOf(twoFrames), 0u);
  game.events->hub->ShowEventsHub();
  game.Run(2.1);
  EXPECT_EQ(AllocationsOf(twoFrames), 0u);
}

TEST(EventScreensTest, TheDealsClockStopsWhileEventScreensAreOpen) {
  EventGame game;
  EndLockout(game);
  game.events->deals->DealNextEventGame();
  game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); });
  game.logic()->StartGameplayTimerIfNeeded();
  game.Run(1.0);
  const float before = game.logic()->gameplayTime();
  EXPECT_GT(before, 0.5f);
  game.events->hub->ShowEventsHub();
  game.Run(3.0);
  EXPECT_LT(game.logic()->gameplayTime(), before + 0.1f);
}

}  // namespace
}  // namespace ZOR

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventsHubController.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "harness/ScreenGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

QuarrowUIManager& UI() {
  return *QuarrowUIManager::gameInstance();
}

TEST(EventScreensTest, Look) {
  EventGame game;
  game.events->deals->activeEvent()->SetEventProgress(4);
  game.SavePicture("events-table");
  game.events->hub->ShowEventsHub();
  game.Run(1.0);
  game.SavePicture("events-hub");
  auto& status = *game.events->deals->activeEvent()->rewardsStatus();
  status.SetCurrentRewardStatusValue(1);
  status.SetNewlyEarned(true);
  game.events->hub->ShowEventsRewardCollection();
  game.Run(1.0);
  game.SavePicture("events-rewards");
  UI().DismissAllViewsImmediately();
  game.events->hub->ShowEventsPrompt({.title = "Mount Fuji",
                                      .text = "A new journey begins. Ten deals lead to the top!",
                                      .image = game.events->deals->activeEvent()->eventDefinition()->eventPromptIcon(),
                                      .event = game.events->deals->activeEvent(),
                                      .showTimer = true,
                                      .play = {"Play now"},
                                      .close = {"Later"},
                                      .checkBoxText = "Don't show again"});
  game.Run(1.0);
  game.SavePicture("events-prompt");
}

}  // namespace
}  // namespace ZOR

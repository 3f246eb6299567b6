#pragma once

#include "cards/ZORDealBase.h"
#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {

// The whole game in the middle of a journey.
template <class Manager>
class JourneyGame : public AlmostWonGame {
 public:
  JourneyGame(engine::DateTime now, const engine::Screen::Device& screen)
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // a goal that is reached would wait for the player
    BeginAt(10'500);                                               // far from a new level, which would hold it up
  }

  static Manager& manager() { return *Manager::instance(); }
  static ZORSagaMapEventInstance& event() { return *manager().activeEvent(); }
  static engine::Ref<ZOREventsHubSagaMapScreenController> map() {
    return engine::Scenes::FindComponent<ZOREventsHubSagaMapScreenController>();
  }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Until touches count again.
  void Settle() {
    Run(0.5);
    EXPECT_TRUE(RunUntil([] { return ui()->IsInputEnabled(); }, 20.0));
    Run(0.5);
  }
  // On to what follows it. A goal of the day that was reached waits for the player.
  void PassVictory() {
    const auto isOver = [this] { return !logic()->IsDoingWinningSequence(); };
    if (isOver()) return;
    Run(0.5);
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    RunUntil([&] { return isOver() || engine::Scenes::FindComponent<ZORGoalsController>(); }, 20.0);
    if (!isOver()) {
      Run(1.5);
      Tap("Close");
    }
    EXPECT_TRUE(RunUntil(isOver, 30.0));
  }
  // The deal in play becomes one that a tap wins.
  void Triumph() {
    Deal(DEAL, logic()->currDealBase()->type());
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
    Win();
    Run(0.5);
    PassVictory();
  }
  void WinLevel() {
    Triumph();
    Settle();
  }
};

}  // namespace ZOR

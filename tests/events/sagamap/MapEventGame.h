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

// The whole game in the middle of an event that has a map.
template <class Manager>
class MapEventGame : public AlmostWonGame {
 public:
  explicit MapEventGame(const engine::Screen::Device& screen, engine::DateTime now)
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // a goal that is reached would wait for the player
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
  // The deal in play becomes one that a tap wins.
  void AlmostTriumph() {
    Deal(DEAL, logic()->currDealBase()->type());
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
  }
  // The celebration begins.
  void Triumph() {
    AlmostTriumph();
    Win();
    Run(1.0);
  }
  // The celebration ends with a tap. A goal of the day that was reached waits for the player.
  void LeaveTable() {
    const auto isOver = [this] { return !logic()->IsDoingWinningSequence(); };
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    RunUntil([&] { return isOver() || engine::Scenes::FindComponent<ZORGoalsController>(); }, 20.0);
    for (int i = 0; i < 6 && !isOver(); i++) {  // it takes no tap while it celebrates
      Run(1.5);
      if (Find("Close")) Tap("Close");
    }
    EXPECT_TRUE(RunUntil(isOver, 30.0));
  }
  void BeginLevel() {
    manager().DealNextEventGame();
    Run(3.0);
  }
  // To where the map begins to move.
  void WinAndGoOn() {
    BeginLevel();
    Triumph();
    LeaveTable();
  }
  // Up to what follows.
  void WinLevel() {
    Triumph();
    LeaveTable();
    Settle();
  }
};

class MapEventTest : public FreshGame {
 protected:
  // Another player, without any files.
  void BeginAnew() {
    std::filesystem::remove_all(root);
    std::filesystem::create_directories(root);
    Restart();
  }
};

}  // namespace ZOR

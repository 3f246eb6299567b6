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
    // The screen of a reached goal would wait for the player.
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);
  }

  static Manager& manager() { return *Manager::instance(); }
  static ZORSagaMapEventInstance& event() { return *manager().activeEvent(); }
  static engine::Ref<ZOREventsHubSagaMapScreenController> map() {
    return engine::Scenes::FindComponent<ZOREventsHubSagaMapScreenController>();
  }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Waits until touches count again.
  void Settle() {
    Run(0.5);
    EXPECT_TRUE(RunUntil([] { return ui()->IsInputEnabled(); }, 20.0));
    Run(0.5);
  }
  // Replaces the deal in play by one that a tap on the six of diamonds wins.
  void AlmostTriumph() {
    Deal(DEAL, logic()->currDealBase()->type());
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
  }
  // Wins the deal and waits until the celebration has begun.
  void Triumph() {
    AlmostTriumph();
    Win();
    Run(1.0);
  }
  // Ends the celebration with a tap, and closes the screen of a goal if one was reached.
  void LeaveTable() {
    const auto isOver = [this] { return !logic()->IsDoingWinningSequence(); };
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    RunUntil([&] { return isOver() || engine::Scenes::FindComponent<ZORGoalsController>(); }, 20.0);
    for (int i = 0; i < 6 && !isOver(); i++) {  // this screen ignores taps while it celebrates
      Run(1.5);
      if (Find("Close")) Tap("Close");
    }
    EXPECT_TRUE(RunUntil(isOver, 30.0));
  }
  void BeginLevel() {
    manager().DealNextEventGame();
    Run(3.0);
  }
  // Wins a level and skips the celebration, so that the map begins to move.
  void WinAndGoOn() {
    BeginLevel();
    Triumph();
    LeaveTable();
  }
  // Wins the level in play and waits until touches count again.
  void WinLevel() {
    Triumph();
    LeaveTable();
    Settle();
  }
};

class MapEventTest : public FreshGame {
 protected:
  // Deletes all saved files, as for a new player.
  void BeginAnew() {
    std::filesystem::remove_all(root);
    std::filesystem::create_directories(root);
    Restart();
  }
};

}  // namespace ZOR

#pragma once

#include "cards/ZORDealBase.h"
#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "goals/ZORGoalsManager.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {

// The whole game with the week's journey, from Tuesday to Friday: on a Wednesday, unless the test says otherwise.
class JourneyGame : public AlmostWonGame {
 public:
  explicit JourneyGame(const engine::Screen::Device& screen = {}, engine::DateTime now = {2026, 3, 4, 12})
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // a goal that is reached would wait for the player
    BeginAt(10'500);                                               // far from a new level, which would hold it up
  }

  static ZORTravelEventsManager& manager() { return *ZORTravelEventsManager::instance(); }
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
  // The deal in play becomes one that a tap wins. The celebration begins.
  void Triumph() {
    Deal(DEAL, logic()->currDealBase()->type());
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
    Win();
    Run(1.0);
  }
  // The celebration ends with a tap.
  void LeaveTable() {
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    EXPECT_TRUE(RunUntil([this] { return !logic()->IsDoingWinningSequence(); }, 30.0));
  }
  // Up to what follows.
  void WinLevel() {
    Triumph();
    LeaveTable();
    Settle();
  }
};

}  // namespace ZOR

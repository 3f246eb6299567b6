#pragma once

#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// The whole game on a Saturday, with the weekend's garden, and a player who knows where its flowers are.
class GardenGame : public AlmostWonGame {
 public:
  using Cell = ZORRoyalGardenCell;

  explicit GardenGame(const engine::Screen::Device& screen = {.width = 720, .height = 1280},
                      engine::DateTime now = engine::DateTime(2026, 3, 7, 12))
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {}

  static engine::Ref<ZORRoyalGardenEventsManager> manager() { return ZORRoyalGardenEventsManager::instance(); }
  static engine::Ref<ZORRoyalGardenEventInstance> event() { return manager()->activeEvent(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Opens the garden for a player who knows it already.
  void OpenGarden() {
    manager()->hasSeenRoyalGardenFTUE = manager()->hasRoyalGardenPointerDismissed = true;
    manager()->ShowRoyalGardenScreen("Test");
    Run(0.8);
  }
  // Merges the events with their own saved copy, as the cloud may send it.
  static void MergeOwnCloud() {
    ZORDictionaryStorage cloud;
    const auto hub = ZOREventsHubManager::instance();
    hub->SaveMyData(cloud);
    hub->MergeNewDataFromCloud(cloud, nullptr);
  }
  static glm::vec2 PlaceOfCell(Cell cell) {
    const auto garden = manager()->GetGameScreen();
    return glm::vec2(
        garden->screenCamera()->WorldToScreenPoint(garden->gardenBoardView()->GetWorldPositionForGridPosition(cell)));
  }
  void Water(Cell cell) { Tap(PlaceOfCell(cell)); }
  static std::vector<Cell> HiddenFlowers() {
    std::vector<Cell> cells;
    const auto& garden = event()->gardenGameData();
    for (const auto& piece : garden.boardPieces) {
      for (const Cell cell : piece.positions) {
        if (!garden.IsRevealed(cell.x, cell.y)) cells.push_back(cell);
      }
    }
    return cells;
  }
  // Waters all hidden flowers, with as many cans as that takes.
  void FindAllFlowers() {
    const std::vector<Cell> cells = HiddenFlowers();
    event()->AwardWateringCans(static_cast<int32_t>(cells.size()));
    for (const Cell cell : cells) Water(cell);
  }
};

}  // namespace ZOR

#pragma once

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventProgressView.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "events/jigsaw/ZORJigsawWorldSpaceButton2D.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// The whole game on a Monday, with the week's jigsaw, whose first pieces wait in the box.
class JigsawGame : public AlmostWonGame {
 public:
  explicit JigsawGame(const engine::Screen::Device& screen = {})
      : AlmostWonGame(Type::Random, screen, [] { engine::Clock::Hold(engine::DateTime(2026, 3, 2, 12)); }) {}

  static engine::Ref<ZORJigsawEventsManager> manager() { return ZORJigsawEventsManager::instance(); }
  static engine::Ref<ZORJigsawEventInstance> event() { return manager()->activeEvent(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Opens the board for a player who knows it already.
  void OpenBoard() {
    manager()->HandleEventPuzzleViewed();
    manager()->hasJigsawPointerDismissed = true;
    manager()->ShowPuzzleUI("Test");
    Settle();
  }
  // Places all pieces that were won, and goes on to the next picture if this one is finished.
  void Build() {
    do {
      PlaceAll();
      if (event()->GetCurrentPuzzleData()->IsPuzzleCompleted()) break;
      if (event()->holdingAreaPieceCount() == 0 && event()->GetTotalPendingAwardedPieces() > 0) Tap("Box");
      Settle();
    } while (event()->holdingAreaPieceCount() > 0);
    if (!event()->GetCurrentPuzzleData()->IsPuzzleCompleted()) return;
    Tap("PlayGold");
    Settle();
  }
  // Waits until touches count again and no piece flies.
  void Settle() {
    Run(0.5);
    RunUntil([] { return ui()->IsInputEnabled(); }, 10.0);
    Run(0.5);
  }
  // Taps a piece that waits beside the board.
  void TapPiece(int32_t slot) {
    const auto piece = manager()->jigsawProgressView()->GetPieceObject(event()->currentPuzzleIndex(),
                                                                       event()->holdingAreaPieces()[slot]);
    ASSERT_TRUE(piece) << "no piece waits at " << slot;
    const engine::Ref<engine::Camera> camera = Find("Camera")->GetComponent<engine::Camera>();
    Tap(glm::vec2(camera->WorldToScreenPoint(piece->transform()->position())));
  }
  void PlaceAll() {
    for (int32_t slot = 0; slot < ZORJigsawEventInstance::HOLDING_AREA_CAPACITY; slot++) {
      if (event()->holdingAreaPieces()[slot] >= 0) TapPiece(slot);
    }
    Settle();
  }
};

}  // namespace ZOR

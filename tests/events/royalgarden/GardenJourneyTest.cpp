#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr engine::Screen::Device UPRIGHT{.width = 1080, .height = 1920};

// On a Saturday, when the garden is on.
class GardenGame : public AlmostWonGame {
 public:
  explicit GardenGame(const engine::Screen::Device& screen = UPRIGHT)
      : AlmostWonGame(Type::Random, screen, [] { engine::Clock::Hold(engine::DateTime(2026, 3, 7, 12)); }) {}
  static engine::Ref<ZORRoyalGardenEventsManager> manager() { return ZORRoyalGardenEventsManager::instance(); }
};

TEST(GardenJourneyTest, LOOK) {
  int i = 0;
  for (const auto& shape : kScreenShapes) {
    GardenGame game(shape);
    game.manager()->OnFTUEEnded();
    game.manager()->hasSeenRoyalGardenFTUE = true;
    game.manager()->ShowRoyalGardenScreen("Test");
    game.Run(1.5);
    game.SavePicture("garden_shape" + std::to_string(i++));
  }
}

TEST(GardenJourneyTest, LOOK2) {
  GardenGame game;
  game.manager()->ShowRoyalGardenScreen("Test");
  game.Run(1.5);
  game.SavePicture("garden_info");
  game.Tap(glm::vec2(540, 960));
  game.Run(1.0);
  game.SavePicture("garden_pointer");
}

TEST(GardenJourneyTest, LOOK3) {
  GardenGame game;
  game.manager()->OnFTUEEnded();
  game.manager()->hasSeenRoyalGardenFTUE = true;
  game.manager()->ShowRoyalGardenScreen("Test");
  game.Run(1.5);
  const auto event = game.manager()->activeEvent();
  event->AwardWateringCans(200);
  for (int tier = 0; tier < 3; tier++) {
    const std::string name = "garden_tier" + std::to_string(tier);
    const auto board = game.manager()->GetGameScreen()->gardenBoardView();
    const auto camera = game.manager()->GetGameScreen()->screenCamera();
    const auto pieces = event->gardenGameData().boardPieces;
    int i = 0;
    for (const auto& piece : pieces) {
      for (const auto& cell : piece.positions) {
        game.Tap(glm::vec2(camera->WorldToScreenPoint(board->GetWorldPositionForGridPosition(cell))));
        game.Run(0.3);
        if (i++ == 7) game.SavePicture(name + "_half");
      }
    }
    game.Run(1.6);
    game.SavePicture(name + "_wave");
    game.Run(6.0);
    game.SavePicture(name + "_done");
    game.Tap("PlayGold");
    game.Run(0.9);
    game.SavePicture(name + "_sparkle");
    game.Run(3.0);
    game.SavePicture(name + "_next");
  }
}

}  // namespace
}  // namespace ZOR

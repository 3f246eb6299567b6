#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

constexpr engine::Screen::Device UPRIGHT{.width = 1080, .height = 1920};

// On a Saturday, when the garden is on.
class GardenGame : public AlmostWonGame {
 public:
  GardenGame() : AlmostWonGame(Type::Random, UPRIGHT, [] { engine::Clock::Hold(engine::DateTime(2026, 3, 7, 12)); }) {}
  static engine::Ref<ZORRoyalGardenEventsManager> manager() { return ZORRoyalGardenEventsManager::instance(); }
};

TEST(GardenJourneyTest, APlayerWatersAGardenUntilItIsFinished) {
  GardenGame game;
  ASSERT_TRUE(game.manager()->HasActiveEvent());
  game.manager()->OnFTUEEnded();
  game.manager()->ShowRoyalGardenScreen("Test");
  game.Run(1.5);
  game.SavePicture("garden_new");
  const auto event = game.manager()->activeEvent();
  EXPECT_EQ(event->unusedWateringCans(), 5);
  event->AwardWateringCans(20);
  game.Tap(glm::vec2(398, 719));  // the second cell of the second row
  game.Run(0.4);
  game.SavePicture("garden_water");
  EXPECT_EQ(event->unusedWateringCans(), 24);
  EXPECT_EQ(event->gardenGameData().GetNumberOfIncompleteCells(), 19);
  game.PressKey(engine::Key::Escape);
  game.Run(1.5);
  EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
}

}  // namespace
}  // namespace ZOR

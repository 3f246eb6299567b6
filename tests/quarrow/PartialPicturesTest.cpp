#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "events/braintraining/BrainTrainingGame.h"
#include "events/jigsaw/JigsawGame.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapPlayer.h"
#include "harness/TableGame.h"

namespace ZOR {
namespace {

constexpr engine::Screen::Device kUpright{.width = 450, .height = 800}, kLying{.width = 800, .height = 450};

// The renderer draws only the changed part of each frame. Such frames are compared here with frames that are drawn as a
// whole.
class ShownFrames {
 public:
  explicit ShownFrames(Game& game, size_t buffers = 2) : _game(game), _count(buffers) {}
  ~ShownFrames() { engine::Stage::Get().buffers.clear(); }

  void Watch(double seconds, const char* what) {
    if (testing::Test::HasFailure()) return;
    for (int frame = 0; frame < static_cast<int>(seconds * 60.0); ++frame) {
      Fit();
      _game.Step();
      if (frame % 3 == 0 && !IsRight()) {
        ADD_FAILURE() << what << ", frame " << frame;
        _game.SavePicture("whole frame");
        return;
      }
    }
  }

 private:
  void Fit() {
    auto& buffers = engine::Stage::Get().buffers;
    if (!buffers.empty() && buffers.front()->size() == engine::Screen::size()) return;
    buffers.clear();
    while (buffers.size() < _count) {
      buffers.push_back(engine::RenderTarget::Create(engine::Screen::width(), engine::Screen::height(),
                                                     engine::RenderTarget::Depth::WithDepth));
    }
    engine::Stage::Get().Invalidate();
  }
  bool IsRight() {
    const auto shown = engine::Graphics::Snapshot(*engine::Stage::Get().buffers.front());
    const auto whole = _game.Picture();
    return std::ranges::equal(shown->pixels(), whole->pixels());
  }

  Game& _game;
  size_t _count;
};

TEST(PartialPicturesTest, ADealAndItsCelebrationAreDrawnRight) {
  AlmostWonGame game(ZORDealBaseType::Random, kUpright);
  ShownFrames frames(game);
  game.logic()->DealReplay();
  frames.Watch(3.0, "deal");
  game.Win();
  frames.Watch(6.0, "celebration");
  game.Tap(engine::Screen::size() * 0.2f);
  frames.Watch(2.0, "results");
}

// Only the loading screen is drawn until it fades.
TEST(PartialPicturesTest, TheStartOfTheGameIsDrawnRight) {
  Game game("scenes/Start", kUpright);
  ShownFrames frames(game);
  frames.Watch(1.5, "launch");
  EXPECT_FALSE(engine::Scenes::FindObject("Loading Screen"));
}

TEST(PartialPicturesTest, AnOpeningMenuIsDrawnRight) {
  AlmostWonGame game(ZORDealBaseType::Random, kUpright);
  ShownFrames frames(game, 3);
  frames.Watch(0.5, "table");
  const auto ui = QuarrowUIManager::gameInstance();
  ui->ShowPlayMenu();
  frames.Watch(1.5, "menu");
  ui->DismissAllViewsImmediately();
  ui->ShowStatisticsMenu();
  frames.Watch(1.5, "statistics");
  engine::Screen::Simulate(kLying);
  frames.Watch(1.0, "turned");
}

TEST(PartialPicturesTest, EventsWithTheirOwnCamerasAreDrawnRight) {
  {
    JigsawGame game(kUpright);
    ShownFrames frames(game);
    frames.Watch(0.2, "table behind the jigsaw");
    game.manager()->ShowPuzzleUI("Test");
    frames.Watch(3.0, "jigsaw");
  }
  {
    BrainTrainingGame game(kUpright);
    game.OpenMemory();
    ShownFrames frames(game);
    frames.Watch(0.2, "memory game");
    game.TapCard(0);
    frames.Watch(1.0, "turning card");
  }
  Game game("scenes/test/Maps", kUpright);
  const auto player = engine::Scenes::FindComponent<ZORSagaMapPlayer>();
  ASSERT_TRUE(game.RunUntil([&] { return !!player->world(); }, 10.0));
  ShownFrames frames(game);
  frames.Watch(2.0, "map");
  player->world()->scroller()->OnWheel({0.0f, 0.5f});
  frames.Watch(2.0, "gliding map");
}

}  // namespace
}  // namespace ZOR

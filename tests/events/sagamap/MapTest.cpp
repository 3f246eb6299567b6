#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapPlayer.h"
#include "harness/Game.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

// The scene in which maps are tried, with its first map open.
class MapGame : public Game {
 public:
  explicit MapGame(const engine::Screen::Device& screen = {.width = 1080, .height = 1920})
      : Game("scenes/test/Maps", screen) {
    EXPECT_TRUE(RunUntil([this] { return player() && player()->world(); }, 10.0));
    Run(1.0);
  }
  engine::Ref<ZORSagaMapPlayer> player() const { return engine::Scenes::FindComponent<ZORSagaMapPlayer>(); }
  ZORSagaMapNodeState StateOf(int32_t level) const {
    return player()->world()->scroller()->GetNodeForLevel(level)->activeButton()->currentState();
  }
};

TEST(MapTest, AWonLevelLeadsToTheNext) {
  MapGame game;
  game.Tap("Play");
  EXPECT_FALSE(ZAVUIManager::instance()->IsInputEnabled());
  game.Run(5.0);
  EXPECT_TRUE(ZAVUIManager::instance()->IsInputEnabled());
  EXPECT_EQ(game.player()->world()->currentDisplayedLevel(), 2);
  EXPECT_EQ(game.StateOf(1), ZORSagaMapNodeState::Achieved);
  EXPECT_EQ(game.StateOf(2), ZORSagaMapNodeState::Unlocked);
  EXPECT_EQ(game.StateOf(3), ZORSagaMapNodeState::Locked);
}

}  // namespace
}  // namespace ZOR

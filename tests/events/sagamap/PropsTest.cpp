#include <gtest/gtest.h>

#include <set>

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "events/sagamap/ZORSagaMapImageHolder.h"
#include "events/sagamap/ZORSagaMapPropsDefinitions.h"
#include "events/sagamap/ZORSagaMapPropsZone.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

TEST(SagaMapPropsTest, TheCoastHasSomethingElseOnEachTile) {
  const Game game;
  const auto coast = engine::Assets::Load<ZORSagaMapPropsDefinitions>("maps/coast/Props");
  ASSERT_TRUE(coast);
  const auto tileAt = [&coast](int32_t element, int32_t numLevels) {
    const auto side = element % 2 == 0 ? ZORSagaMapSegmentType::Right : ZORSagaMapSegmentType::Left;
    const int32_t firstNode = element == 0 ? 0 : 3 * element - 2;
    const auto zone =
        coast->GetZoneObjectForZoneType(side, ZORSagaMapPropsZoneType::ZoneA, 999, element, firstNode, numLevels);
    return zone ? zone->name() : "none";
  };
  for (int32_t element = 0; element <= 10; ++element) {
    EXPECT_EQ(tileAt(element, 30), "coast" + std::to_string(element));
  }
  // Longer maps repeat the tiles.
  EXPECT_EQ(tileAt(11, 100), "coast1");
  EXPECT_EQ(tileAt(19, 100), "coast9");
}

TEST(SagaMapPropsTest, SceneryDrawnByLotIsTheSameEachTime) {
  const Game game("scenes/test/Scenery");
  const auto scenery = engine::Scenes::FindComponent<ZORSagaMapImageHolderGroupLogic>();
  const auto draw = [&scenery](int32_t element) {
    scenery->Randomize(element);
    std::string shown;
    for (const engine::Transform* place : scenery->transform()->children()) {
      const auto picture = place->GetComponent<engine::SpriteRenderer>();
      shown += place->object()->isActive() ? picture->sprite()->texture()->name() + " " : "- ";
    }
    return shown;
  };
  std::set<std::string> kinds;
  for (int32_t element = 0; element < 60; ++element) {
    const std::string shown = draw(element);
    kinds.insert(shown);
    draw(element + 1);
    EXPECT_EQ(draw(element), shown);
    if (element % 3 == 2) EXPECT_EQ(shown, "- - - ");
  }
  EXPECT_GE(kinds.size(), 6u);
}

}  // namespace
}  // namespace ZOR
